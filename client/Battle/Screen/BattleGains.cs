/*
 * Shows what a battle has brought as a window of cards: experience, resources, crystals, then
 * loot. Render stores the result and opens the window, whose frame is built from that result when
 * first asked for; closing it raises Closed.
 */
using Engine.Widgets;
using QMResources;
using UI;

namespace Quillmere.Battle;

/// <summary>What the battle has brought, laid out as cards.</summary>
public sealed class BattleGains : BattleWindow
{
    private ItemRenderer _renderer = null!;
    private BattleResult _result = null!;
    private WindowFrame? _frame;

    public event Action? Closed;

    /// <summary>
    /// Built once and then kept, so _result must be set before the first access; Render therefore
    /// stores it before Show.
    /// </summary>
    protected override WindowFrame Frame => _frame ??= BattleResultLayout.Gains(Cards(), Hide);
    protected override bool ClosesBeside => false;

    public void Render(BattleResult result)
    {
        _result = result;
        Show();
    }

    public override void Hide()
    {
        // Without this check, a second call on a closed window would raise Closed again.
        if (!IsShowing) return;
        base.Hide();
        Closed?.Invoke();
    }

    protected override void Accept() => Hide();

    private void Initialize(ItemRenderer renderer) => _renderer = renderer;

    private IEnumerable<(ItemCard, string Name)> Cards()
    {
        if (_result.experience > 0) yield return Resource(new("experience", _result.experience), Say("battler.result.experience"));
        // Only increases are gains; a level of -30 is left out here.
        foreach (var resource in _result.resources.Where(r => r.Level > 0)) yield return Resource(new(resource.Id, resource.Level));
        if (_result.crystal > 0) yield return Resource(new("crystal", _result.crystal));
        foreach (var thing in _result.loot) yield return (_renderer.SetItem(new(BattleResultLayout.Gain), thing), thing.template.Name);

        (ItemCard, string) Resource(ResourceValueTuple amount, string? name = null) =>
            (_renderer.SetResource(new(BattleResultLayout.Gain), amount), name ?? Equipment.GetTagName(amount.resId));
    }
}
