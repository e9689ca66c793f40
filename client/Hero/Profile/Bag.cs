using Engine.Painting;
using Engine.Widgets;
using Player;
using QMResources;
using Slot = Equipment.Slot;

namespace UI.Profile;

/// <summary>
/// The things that the hero carries and does not wear, and after them the places that are free. Worn things take room in the
/// bag, too. One thing may be chosen, to be put on.
/// </summary>
public sealed class Bag
{
    private static readonly CardMark Wearable = new("check-mark", Tone.Good);

    private readonly IHeroStateHolder _heroState;
    private readonly IHeroEquipment _heroEquipment;
    private readonly IHeroBag _heroBag;

    public Bag(IHeroStateHolder heroState, IHeroEquipment heroEquipment, IHeroBag heroBag, IResourceManager resourceManager)
    {
        (_heroState, _heroEquipment, _heroBag) = (heroState, heroEquipment, heroBag);
        Things = new(resourceManager, newestLast: true);
        Things.OnItemSelected += card => SelectCard(card == Selected ? null : card);
        Things.Init(heroBag.BagContents, new Dictionary<string, long>(), getFreeSlots: () => _heroBag.FreeSlots);
        MarkWearable();
    }

    /// <summary>Something else is chosen, or there is something new to say of it.</summary>
    public event Action? SelectionChanged;
    /// <summary>All things are shown again.</summary>
    public event Action? FilterCleared;

    public ItemStorage Things { get; }
    public SellableItem? Selected { get; private set; }
    public Slot Filter { get; private set; }

    /// <summary>Whether the hero may put on what is chosen; if not, why.</summary>
    public bool CanPutOn(out string reason)
    {
        reason = "";
        var hero = _heroState.Identity;
        return Selected?.Thing is { } thing && thing.slot != Slot.Bag
            && _heroEquipment.IsEquipmentAvailable(thing, _heroState.Stats.Level, hero.Race, hero.ClassId, out reason);
    }

    public void FilterItems(Slot slot)
    {
        Filter = slot;
        SelectCard(null);
        Things.FilterSlots(slot);
        MarkWearable();
    }

    public void ClearFilter()
    {
        FilterItems(Slot.None);
        FilterCleared?.Invoke();
    }

    public void ThingAdded(Equipment thing)
    {
        Things.ThingAdded(thing);
        MarkWearable();
    }

    /// <summary>It has left the bag, be it to be worn.</summary>
    public void ThingDropped(Equipment thing)
    {
        SelectCard(null);
        Things.ThingDropped(thing);
    }

    public void ThingTakenOff(Equipment thing)
    {
        Things.ThingAdded(thing);
        ClearFilter();
    }

    public void ThingUpgraded(Equipment thing)
    {
        Things.ThingUpgraded(thing);
        SelectionChanged?.Invoke();
    }

    /// <summary>The hero can wear more than before, or carry more.</summary>
    public void HeroUpdated()
    {
        Things.Refresh();
        MarkWearable();
        SelectionChanged?.Invoke();
    }

    private void SelectCard(SellableItem? card)
    {
        Selected?.Selected = false;
        Selected = card;
        card?.Selected = true;
        SelectionChanged?.Invoke();
    }

    /// <summary>Who looks for something to wear sees at once what the hero has the level for.</summary>
    private void MarkWearable()
    {
        foreach (var card in Things.Cards)
        {
            if (card.Thing is not { } thing) continue;
            card.IsTooHigh = _heroState.Stats.Level < thing.Level;
            card.Mark = Filter is Slot.None or Slot.Bag || card.IsTooHigh ? null : Wearable;
        }
    }
}
