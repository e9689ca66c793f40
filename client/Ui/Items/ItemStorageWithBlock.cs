using Containers;
using Crafting;
using Engine.Painting;
using Engine.Widgets;
using QMResources;
using Storage;

namespace UI;

/// <summary>
/// The cards of a storage, in which some things are spoken for: offered on the market, kept for a craft, or still being
/// made. They stand before the others.
/// </summary>
public sealed class ItemStorageWithBlock(IResourceManager resourceManager, IStuffFactory stuffFactory) : ItemStorage(resourceManager)
{
    internal static readonly CardMark OnMarket = new("price-tag"), Expired = new("price-tag", Tone.Bad), InCraft = new("anvil", 0xB8C8DC);

    private readonly List<SellableItem> _blocks = [], _crafts = [];
    private readonly IResourceManager _resourceManager = resourceManager;

    protected override IEnumerable<SellableItem> Front => _crafts.Concat(_blocks);

    public void Init(IEnumerable<Equipment> things, IReadOnlyDictionary<string, long> resources,
        IEnumerable<StorageBlock> blocks, IEnumerable<CraftingState> crafts,
        Func<string, float> getCapacity, Func<int> getFreeSlots, Func<string, bool> hasExpired, long premium, bool showOnlyTradeable)
    {
        _blocks.Clear();
        _crafts.Clear();
        foreach (var block in blocks) _blocks.InsertRange(0, CardsOf(block, block.IsInMarket && hasExpired(block.Id)));
        foreach (var craft in crafts) _crafts.Insert(0, Card(craft));
        Init(things, resources, getCapacity, getFreeSlots, premium, showOnlyTradeable);
    }

    public void AddBlock(StorageBlock block, bool hasExpired)
    {
        Remove(_blocks, block.Id);
        _blocks.InsertRange(0, CardsOf(block, hasExpired));
        Refresh();
    }

    /// <summary>The terms of the offer have come, or are others now.</summary>
    public void UpdateBlock(string id, bool hasExpired)
    {
        foreach (var card in _blocks.Where(card => card.Id == id))
        {
            card.Mark = hasExpired ? Expired : OnMarket;
            Tell(card);
        }
    }

    /// <summary>Offers run out by themselves. A card whose order is under way changes with the answer.</summary>
    public void UpdateBlocks(Func<string, bool> hasExpired)
    {
        foreach (var card in _blocks.Where(card => !card.IsWaiting && card.Mark == OnMarket && hasExpired(card.Id)))
        {
            card.Mark = Expired;
            Tell(card);
        }
    }

    public void RemoveBlock(string id)
    {
        Remove(_blocks, id);
        Refresh();
    }

    public void AddCraft(CraftingState craft)
    {
        Remove(_crafts, craft.CraftId);
        _crafts.Insert(0, Card(craft));
        Refresh();
    }

    public void RemoveCraft(string id)
    {
        Remove(_crafts, id);
        Refresh();
    }

    /// <summary>One for the thing, or one for each resource. Resources that a craft will use up are not shown.</summary>
    private IEnumerable<SellableItem> CardsOf(StorageBlock block, bool hasExpired)
    {
        IEnumerable<IItem> contents = block.Thing != null ? [new EquipmentItem(block.Thing)]
            : block.IsForCrafting ? [] : block.Resources.Select(amount => new ResourceItem(amount, _resourceManager));
        var mark = !block.IsInMarket ? InCraft : hasExpired ? Expired : OnMarket;
        return contents.Select(content => new SellableItem(CardKind.Block, block.Id, content) { Mark = mark });
    }

    private SellableItem Card(CraftingState craft) =>
        new(CardKind.Craft, craft.CraftId, new EquipmentItem(Equipment.CreateFromCraft(craft, stuffFactory))) { Mark = InCraft };

    private static void Remove(List<SellableItem> from, string id) => from.RemoveAll(card => card.Id == id);
}
