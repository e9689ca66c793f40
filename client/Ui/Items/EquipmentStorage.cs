using Engine.Widgets;
using Player;
using QMResources;

namespace UI;

/// <summary>What the hero could wear in one place, the thing that is worn there before all others.</summary>
public sealed class EquipmentStorage(IHeroStateHolder heroState, IResourceManager resourceManager) : ItemStorage(resourceManager)
{
    public void Init(IEnumerable<Equipment> bagThings, Equipment? worn) =>
        Init(worn == null ? bagThings : bagThings.Append(worn), new Dictionary<string, long>());

    public int GetVisibleItemsCount() => Cards.Count;

    protected override SellableItem MakeCard(Equipment thing)
    {
        var card = base.MakeCard(thing);
        card.IsTooHigh = heroState.Stats.Level < thing.Level;
        if (thing.IsEquipped) card.Mark = new CardMark(RegionToggler.IconOf(thing.slot));
        return card;
    }
}
