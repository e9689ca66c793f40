using Engine.Widgets;
using QMNet;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>Two ways to leave the field: for nothing, or for crystals and without losses.</summary>
public sealed class EscapePanelController : BattleWindow
{
    private const int Width = 270;

    private BattleController _controller = null!;
    private WindowFrame? _frame;

    protected override WindowFrame Frame => _frame ??= Window(Say("flee.dialog.caption"), Column(16,
        Paragraph(Say("flee.message"), 2 * Width + 16),
        Columns(16,
            Way(Say("flee.tip.unsafe"), Button(Say("flee.button.unsafe"), () => Retreat(false), icon: "flying-flag").Named("flee.unsafe")),
            Way(Say("flee.tip.safe"), Button(
                BattleResultLayout.Price("flee.button.safe", PremiumAPI.BattleRetreatCost), () => Retreat(true), ButtonStyle.Agree).Named("flee.safe")))),
        Hide);

    public void Open() => Show();

    private void Initialize(BattleController controller) => _controller = controller;

    private void Retreat(bool isSafe)
    {
        Hide();
        _controller.Retreat(isSafe);
    }

    private static Stack Way(string tip, GameButton button) =>
        Column(14, Paragraph(tip, Width - 40, TextStyle.Ink).FillHigh(), button.At(Spot.Top)).On(Skin.Parchment, 20, 18).Sized(Width, 190);
}
