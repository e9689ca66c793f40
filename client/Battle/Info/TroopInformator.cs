/*
 * Binds a card to one troop: OnParamsChange runs Update, which rewrites the count and the enabled
 * state, while the tip reads the troop's values whenever Describe is called. Clicks are passed on
 * through OnClick, and the owner marks the card through Selected.
 */
using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>The card of one troop: how many are left of how many. Pointed at it tells their values, unless they are all dead.</summary>
internal sealed class TroopInformator
{
    private const int Size = 64;

    private readonly ItemCard _card = new(Size);
    private readonly TroopParams _troop;

    public TroopInformator(TroopParams troop, ItemRenderer renderer)
    {
        _troop = troop;
        renderer.SetUnit(_card, troop.Parms).Named("info." + troop.troopId).Tip(Describe);
        _card.Click += () => OnClick?.Invoke();
        troop.OnParamsChange += Update;
        // The event tells only of later changes, so the first count is written here.
        Update();
    }

    public event Action? OnClick;

    public string TroopId => _troop.troopId;
    public Widget Widget => _card;
    public bool Selected { set => _card.IsChosen = value; }

    private void Update() => (_card.Count, _card.Enabled) = ($"{_troop.Number}/{_troop.InitialCount}", _troop.IsAlive);

    private Widget? Describe()
    {
        if (!_troop.IsAlive) return null;
        var unit = _troop.Parms;
        // The name is escaped, or signs of markup in it would be read as such.
        return Column(8,
            Text(Markup.Escape(unit.unitName), TextStyle.Name with { Size = 19 }),
            Table(2, 18, 6,
                Value("crossed-swords", 0xF0B070, $"{unit.pAtkMin}-{unit.pAtkMax}"), Value("magic-swirl", 0xC8A0FF, $"{unit.mAtkMin}-{unit.mAtkMax}"),
                Value("hearts", 0xF07060, $"{unit.health}"), Value("sands-of-time", 0xE8D8A0, $"{unit.initiative}"))).On(Skin.Tooltip, 14, 10);
    }
}
