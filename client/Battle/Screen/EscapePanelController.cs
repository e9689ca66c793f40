using Engine.Widgets;
using QMNet;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>
/// Two ways to leave the field: for nothing, or for crystals and without losses. From a duel, which costs no troops, there is
/// nothing to buy.
/// </summary>
public sealed class EscapePanelController : BattleWindow
{
    private const int Width = 270;

    private BattleController _controller = null!;
    private bool _isDuel;
    private WindowFrame? _frame;

    protected override WindowFrame Frame => _frame ??= Window(Say("flee.dialog.caption"), _isDuel ? Way(Say("flee.tip.duel"), RunAway()) : Column(16,
        Paragraph(Say("flee.message"), 2 * Width + 16),
        Columns(16,
            Way(Say("flee.tip.unsafe"), RunAway()),
            Way(Say("flee.tip.safe"), Button(
                BattleResultLayout.Price("flee.button.safe", PremiumAPI.BattleRetreatCost), () => Retreat(true), ButtonStyle.Agree).Named("flee.safe")))),
        Hide);

    public void Open() => Show();

    private void Initialize(BattleController controller, IBattleNetManager battle) => (_controller, _isDuel) = (controller, battle.BattleState?.IsDuel == true);

    private GameButton RunAway() => Button(Say("flee.button.unsafe"), () => Retreat(false), icon: "flying-flag").Named("flee.unsafe");

    private void Retreat(bool isSafe)
    {
        Hide();
        _controller.Retreat(isSafe);
    }

    private static Stack Way(string tip, GameButton button) =>
        Column(14, Paragraph(tip, Width - 40, TextStyle.Ink).FillHigh(), button.At(Spot.Top)).On(Skin.Parchment, 20, 18).Sized(Width, 190);
}
