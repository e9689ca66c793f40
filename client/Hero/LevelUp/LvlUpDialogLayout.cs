/*
 * Builds the widgets of the level-up window and the captioned block that its sections share. Make
 * places the sections that the dialog owns and hands back the scroll view, which the dialog later
 * needs for its offset and animations.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.LevelUp;

/// <summary>The hero stands in its light; beside it one reads what is new.</summary>
internal static class LvlUpDialogLayout
{
    private const int Height = 480, ListWidth = 564, BlockWidth = 544;

    /// <summary>
    /// HeroInfo, HeroStats and NewTalents must exist already: the dialog sets them in Initialize,
    /// so its Frame may only be asked for after that.
    /// </summary>
    public static WindowFrame Make(LvlUpDialog dialog, out ScrollView list)
    {
        var frame = Window("", Column(14,
            Columns(16,
                dialog.HeroInfo,
                new ScrollView(Column(12, dialog.HeroStats, dialog.NewTalents, dialog.BagCapacities, dialog.Capabilities).At(Spot.Top))
                    .Sized(ListWidth, Height).As(out list)),
            Button(Say("levelup.get-level"), dialog.Leave, ButtonStyle.Primary, size: 26).Named("levelup.accept").Single().At(Spot.Top))).Named("levelup");
        // The banner hangs over the upper edge.
        frame.Widgets.Add(new Ghost(Text(Say("levelup.message.congratulation"), TextStyle.Title with { Size = 34, Colour = 0xFFF0B8, Shade = 0x2A0A08 })
            .At(Spot.Top)).On(Skin.Ribbon, 60, 6).At(Spot.Top, top: -42));
        return frame;
    }

    public static Widget Block(Widget title, Widget content) => Column(10, title, content).On(Skin.Page, 18, 12).Wide(BlockWidth);
}
