/*
 * Builds the result plate, which stays hidden until ShowResult has filled both labels, and passes
 * a press of its button on through Leave.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

internal sealed class BattleOutcomeLayout
{
    private readonly RichLabel _outcome, _gain;
    private readonly Stack _plate;

    /// <summary>
    /// Leave is read at each press, so handlers may be added after construction; with none, a press
    /// does nothing.
    /// </summary>
    public BattleOutcomeLayout() => Root = Layers(
        Column(12,
            Ui.Text("", TextStyle.Title).As(out _outcome).At(Spot.Top),
            Ui.Text("").As(out _gain).At(Spot.Top),
            Button(I18N.Instance.GetString("battle.leave"), () => Leave?.Invoke(), ButtonStyle.Primary).Named("battle.leave").At(Spot.Top))
            .On(Skin.Panel, 42, 22).As(out _plate).Hidden().At(Spot.Middle)).Fill();

    public event Action? Leave;

    public Pile Root { get; }

    public void ShowResult(string outcome, string gain)
    {
        (_outcome.Text, _gain.Text) = (outcome, gain);
        _plate.Visible = true;
    }
}
