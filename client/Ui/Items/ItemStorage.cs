using QMResources;
using Slot = Equipment.Slot;

namespace UI;

/// <summary>
/// The cards of a bag or a storage, in the order in which they lie there: the things, then the resources, then as many empty
/// places as the owner says. It is kept up to date piece by piece with what the server pushes.
/// </summary>
/// <param name="newestLast">A new thing lies behind all others, before them otherwise.</param>
public class ItemStorage(IResourceManager resourceManager, bool newestLast = false)
{
    private const string Premium = "quillcoins";

    private readonly FilterHolder _filter = new();
    private readonly List<SellableItem> _items = [], _emptySlots = [];
    private List<SellableItem> _resources = [];
    private IReadOnlyDictionary<string, long> _amounts = new Dictionary<string, long>();
    private Func<int> _getFreeSlots = () => 0;
    private Func<string, float> _getCapacity = _ => -1;
    private bool _showOnlyTradeable;
    private long _premium;

    /// <summary>The player chose a card, or the grid did as asked.</summary>
    public event Action<SellableItem>? OnItemSelected;
    /// <summary>Other cards are shown, or in another order.</summary>
    public event Action? Changed;
    /// <summary>The card is the same, what it shows is not: an amount, or a thing that was enhanced.</summary>
    public event Action<SellableItem>? OnItemChanged;

    /// <summary>What is seen, in order.</summary>
    public IReadOnlyList<SellableItem> Cards { get; private set; } = [];

    public bool HidesEmptySlots
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>What stands before the things.</summary>
    protected virtual IEnumerable<SellableItem> Front => [];
    private IEnumerable<SellableItem> All => Front.Concat(_items).Concat(_resources);

    /// <param name="getCapacity">How much of the room for a resource is taken; below 0 for no limit.</param>
    public void Init(IEnumerable<Equipment> things, IReadOnlyDictionary<string, long> resources, Func<string, float>? getCapacity = null,
        Func<int>? getFreeSlots = null, long premium = 0, bool showOnlyTradeable = false)
    {
        (_getCapacity, _getFreeSlots, _premium, _showOnlyTradeable) = (getCapacity ?? (_ => -1), getFreeSlots ?? (() => 0), premium, showOnlyTradeable);
        _items.Clear();
        _items.AddRange(things.Select(MakeCard));
        if (!newestLast) _items.Reverse();
        _resources = [];
        UpdateResources(resources);
        Refresh();
    }

    /// <summary>The server may tell twice of one thing.</summary>
    public void ThingAdded(Equipment thing)
    {
        if (_items.Exists(card => card.Id == thing.Id)) return;
        _items.Insert(newestLast ? _items.Count : 0, MakeCard(thing));
        Refresh();
    }

    public void ThingDropped(Equipment thing)
    {
        if (_items.Find(c => c.Thing == thing || c.Id == thing.Id) is { } card) _items.Remove(card);
        Refresh();
    }

    public void ThingDropped(string id)
    {
        _items.RemoveAll(card => card.Id == id);
        Refresh();
    }

    /// <summary>The server gives an enhanced thing a new id.</summary>
    public void ThingUpgraded(Equipment thing)
    {
        if (_items.Find(c => c.Thing == thing || c.Id == thing.Id) is not { } card) return;
        card.Id = thing.Id;
        Tell(card);
    }

    /// <summary>The resources as they are now. A card whose resource is still there stays, with all that is marked on it.</summary>
    public void ResourcesUpdated(IReadOnlyDictionary<string, long> resources)
    {
        UpdateResources(resources);
        Refresh();
    }

    /// <summary>The premium currency belongs to the account and so is in no table of resources.</summary>
    public void UpdateQuillcoins(long amount)
    {
        _premium = amount;
        ResourcesUpdated(_amounts);
    }

    /// <summary>An order about it was sent, or has failed. The end of one that succeeds is seen by what it changes.</summary>
    public void SetCardAwaitBlock(string id, bool isWaiting)
    {
        foreach (var card in All.Where(card => card.Id == id)) card.IsWaiting = isWaiting;
    }

    /// <summary>Also when it is filtered out.</summary>
    public bool Holds(SellableItem card) => All.Contains(card);

    /// <summary>As a click on the card does.</summary>
    public bool Select(SellableItem card)
    {
        if (card.Kind == CardKind.EmptySlot || card.IsWaiting) return false;
        OnItemSelected?.Invoke(card);
        return true;
    }

    public bool SelectItem(string id) => Select(c => c.Kind is CardKind.Thing or CardKind.Resource && c.Id == id);

    /// <summary>The first thing, else the first resource, else anything; not the one that is about to leave.</summary>
    public bool SelectFirstItem(string idToAvoid = "") =>
        Select(c => c.Kind == CardKind.Thing && c.Id != idToAvoid)
        || Select(c => c.Kind == CardKind.Resource && c.Id != idToAvoid)
        || Select(c => c.Id != idToAvoid);

    public bool SelectNextResource(string idToAvoid) => Select(c => c.Kind == CardKind.Resource && c.Id != idToAvoid);

    public void FilterSlots(Slot slot)
    {
        _filter.SlotFilter = slot;
        Refresh();
    }

    /// <summary>Finds anew what is shown; also for when the number of free places may have changed.</summary>
    public void Refresh()
    {
        var shown = All.Where(card => _filter.Filter(card.Content!)).ToList();
        Cards = shown; // whoever is asked for the free places may count them
        // Who looks for a helmet does not look for an empty place.
        var free = HidesEmptySlots || _filter.SlotFilter != Slot.None ? 0 : Math.Max(0, _getFreeSlots());
        while (_emptySlots.Count < free) _emptySlots.Add(new(CardKind.EmptySlot, "", null));
        shown.AddRange(_emptySlots.Take(free));
        Changed?.Invoke();
    }

    protected virtual SellableItem MakeCard(Equipment thing) => new(CardKind.Thing, thing.Id, new EquipmentItem(thing));

    private bool Select(Func<SellableItem, bool> isWanted) =>
        Cards.FirstOrDefault(card => card is { Kind: not CardKind.EmptySlot, IsWaiting: false } && isWanted(card)) is { } found && Select(found);

    protected void Tell(SellableItem card)
    {
        card.IsWaiting = false;
        card.Looks?.Invoke();
        OnItemChanged?.Invoke(card);
    }

    private void UpdateResources(IReadOnlyDictionary<string, long> resources)
    {
        var earlier = _resources.ToDictionary(card => card.Id);
        (_amounts, _resources) = (resources, []);
        foreach (var (id, amount) in resources.Where(r => r.Key != Premium).Append(new(Premium, _premium)))
        {
            if (amount <= 0 || !resourceManager.TryGetResource(id, out var resource) || _showOnlyTradeable && !resource.IsTradeable) continue;
            var isNew = !earlier.TryGetValue(id, out var card);
            card ??= new(CardKind.Resource, id, new ResourceItem(resource, amount));
            _resources.Add(card);
            var progress = _getCapacity(id);
            var (hasMoved, isFuller) = (card.Content!.Value != amount, card.Progress != progress);
            (card.Content.Value, card.Progress) = (amount, progress);
            if (hasMoved) Tell(card);
            else if (isFuller && !isNew) OnItemChanged?.Invoke(card);
        }
    }
}
