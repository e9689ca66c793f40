using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.LevelUp;

/// <summary>The hero stands in its light; beside it one reads what is new.</summary>
internal static class LvlUpDialogLayout
{
    private const int Height = 480, ListWidth = 564, BlockWidth = 544;

    public static WindowFrame Make(LvlUpDialog dialog, out ScrollView list) => Window(Say("levelup.message.congratulation"), Column(16,
        Columns(16,
            dialog.HeroInfo,
            new ScrollView(Column(12, dialog.HeroStats, dialog.NewTalents, dialog.BagCapacities, dialog.Capabilities)).Sized(ListWidth, Height).As(out list)),
        Button(Say("levelup.get-level"), UIManager.Close, ButtonStyle.Primary, size: 22).Named("levelup.accept").Single().At(Spot.Top))).Named("levelup");

    public static Widget Block(Widget title, Widget content) => Column(10, title, content).On(Skin.Page, 18, 12).Wide(BlockWidth);
}
