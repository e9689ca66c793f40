/*
 * Gathers crafts, offers and search results from the bag and all storages of the hero. Both Query
 * methods are lazy iterators: they read the lists when they are enumerated, so the controller can
 * run a kept search again and get the present state. The bag is yielded first and then storage
 * after storage, an order that the controller's grouping by StorageId keeps on screen.
 */
using Containers;
using Crafting;
using Player;
using QMResources;
using Storage;

namespace Property;

/// <summary>Looks through all cities at once.</summary>
public static class PropertyStorageExtensions
{
    public static IEnumerable<CraftingState> GetCraftingStates(this HeroStorage storage) => storage.All.SelectMany(state => state.crafting);
    public static IEnumerable<StorageBlock> GetMarketLots(this HeroStorage storage) =>
        storage.All.SelectMany(state => state.blocks).Where(block => block.IsInMarket);

    /// <summary>What is put aside for a craft, and offers whose terms are unknown, are left out. A craft has no quality yet.</summary>
    public static IEnumerable<QueryResult> Query(this HeroStorage storage, IHeroBag heroBag, HeroMarket heroMarket, ItemQuery query, IStuffFactory stuffFactory)
    {
        foreach (var thing in heroBag.BagContents.Where(IsFit)) yield return new(thing.Id, new EquipmentItem(thing), PropertyId.BAG);
        foreach (var state in storage.All)
        {
            foreach (var thing in state.things.Where(IsFit)) yield return new(thing.Id, new EquipmentItem(thing), state.id);
            // A craft is tested as quality 0, which fits an empty mask or one with the lowest bit
            // set. Mask 6 has only bits 1 and 2, so it leaves crafts out; mask 1 lets them in.
            foreach (var craft in state.crafting.Where(craft => query.IsItemFit(craft.Level, craft.Slot, 0)))
                yield return new(craft.CraftId, new EquipmentItem(Equipment.CreateFromCraft(craft, stuffFactory)), state.id, IsInCrafting: true);
            // The result carries the block's id instead of the thing's, because the lot is looked
            // up by it when the card is described.
            foreach (var block in state.blocks)
                if (block is { IsInMarket: true, Thing: { } thing } && IsFit(thing) && heroMarket.TryGetLot(block.Id, out var lot))
                    yield return new(block.Id, new EquipmentItem(thing), state.id, IsInMarket: true, IsLotExpired: lot.IsExpired);
        }

        bool IsFit(Equipment thing) => query.IsItemFit(thing.Level, thing.slot, thing.quality);
    }

    public static IEnumerable<QueryResult> Query(this HeroStorage storage, IHeroResources heroResources, HeroMarket heroMarket, ResourceQuery query,
        IResourceManager resourceManager)
    {
        foreach (var (id, count) in heroResources.Resources.Where(IsFit)) yield return new(id, Amount(id, count), PropertyId.BAG);
        foreach (var state in storage.All)
        {
            foreach (var (id, count) in state.resources.Where(IsFit)) yield return new(id, Amount(id, count), state.id);
            // The lot is looked up once for each block, before its resources, as they share its
            // expiry. The result keeps the resource's id, so 40 lying in a city and 10 on offer
            // there give two results with the same id, told apart by IsInMarket.
            foreach (var block in state.blocks.Where(block => block.IsInMarket))
                if (heroMarket.TryGetLot(block.Id, out var lot))
                    foreach (var (id, count) in block.Resources.Where(amount => query.IsResourceFit(amount.resId)))
                        yield return new(id, Amount(id, count), state.id, IsInMarket: true, IsLotExpired: lot.IsExpired);
        }

        // Entries with a count of 0 can remain in the lists and would otherwise show up as empty
        // cards.
        bool IsFit(KeyValuePair<string, long> amount) => amount.Value > 0 && query.IsResourceFit(amount.Key);
        ResourceItem Amount(string id, long count) => new(id, count, resourceManager);
    }
}
