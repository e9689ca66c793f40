/*
 * Finds a hero's storages and changes their level, goods and blocks, sending an event to the hero
 * after each change. A storage comes into being when Get is first asked for it, under the id
 * "location/city". Put and Take handle a thing themselves and pass resources on to Change, which
 * alone writes the resource counts. Room is not checked by Put: callers use CheckRoom, or measure
 * with Slots and Capacity, beforehand. The crafts are shown here, but Crafting adds and removes
 * them.
 */
using Practice.Catalogues;
using Practice.Doors;
using Practice.Lines;
using Practice.Map;
using Practice.Saves;

namespace Practice.Trade;

/// <summary>The only writer of what heroes keep in cities. Each change is told to the hero's client as it is made.</summary>
internal sealed class Storehouse(EventBus bus, Things things, Recipes recipes, Locations locations) : IService
{
    private const string City = "World.City";

    /// <summary>Those that were ever used.</summary>
    public static List<Storage> Kept(Hero hero) => hero.Own.Of<List<Storage>>("storages");

    /// <summary>One in each city, whether the hero was ever there or not.</summary>
    public IEnumerable<Storage> Of(Hero hero) => locations.All.SelectMany(l => l.Things.Where(t => t.Type == City).Select(t => Get(hero, l.Id, t.Id)));

    /// <summary>
    /// Even a mere look adds an empty storage to the hero's list when there is none yet. So do not
    /// call this for a new city while going through Kept: a List that grows breaks its own
    /// enumeration.
    /// </summary>
    public Storage Get(Hero hero, string location, string city)
    {
        // This comes before the list is touched, so a wrong address leaves no storage behind.
        if (locations.Get(location).Thing(city)?.Type != City) throw new Refusal("location.unknown", "There is no such city.", 404);
        var (all, id) = (Kept(hero), $"{location}/{city}");
        if (all.Find(s => s.Id == id) is { } known) return known;
        all.Add(new() { Id = id });
        return all[^1];
    }

    /// <summary>In the city where the hero is.</summary>
    public Storage Here(Hero hero) => locations.Of(hero).Thing(hero.CityId)?.Type == City
        ? Get(hero, hero.LocationId, hero.CityId)
        : throw new Refusal("storage.outside", "The hero is in no city.");

    /// <summary>
    /// Level 1 has 8 slots, and each further level adds 4.
    /// </summary>
    public static int Slots(int level) => 4 + 4 * level;

    /// <summary>How much of each resource fits in; more for seasoned heroes, who carry more, too.</summary>
    public static long Capacity(string resource, int heroLevel, int level) => resource == "gold" ? 1_000_000L * level : 400L * level + Seasoned(heroLevel);

    /// <summary>
    /// Nothing up to level 10. At level 20 it is 24 * 10^1.1 = 302.1, cut to 302, so a storage of
    /// level 2 then holds 800 + 302 = 1102 of a resource. Gold does not use this.
    /// </summary>
    private static long Seasoned(int heroLevel) => heroLevel <= 10 ? 0 : (long)(24 * Math.Pow(heroLevel - 10, 1.1));

    /// <summary>
    /// Changes nothing, so it can be called before anything is paid or moved. Filling up exactly is
    /// allowed: with a capacity of 400 and 390 held, 10 more pass and 11 are refused.
    /// </summary>
    public static void CheckRoom(Hero hero, Storage storage, Goods goods)
    {
        if (goods.Thing != null && storage.ThingCount >= Slots(storage.Level)) throw new Refusal("storage.full", "The storage is full.");
        foreach (var (id, count) in goods.Resources)
            if (storage.Held(id) + count > Capacity(id, hero.Level, storage.Level))
                throw new Refusal("storage.room", "The storage has no room for so much.");
    }

    /// <summary>
    /// Charges nothing; the caller takes the price first. The event carries the step, not the new
    /// level.
    /// </summary>
    public void Enlarge(Hero hero, Storage storage)
    {
        storage.Level++;
        bus.Send(hero, "HeroEvents.StorageLevelUpdated", new { scope = storage.Id, levelDelta = 1 });
    }

    /// <summary>
    /// Adds without asking for room, as a finished craft is put in this way too.
    /// </summary>
    public void Put(Hero hero, Storage storage, Goods goods)
    {
        if (goods.Thing is { } thing)
        {
            storage.Things.Add(thing);
            bus.Send(hero, "HeroEvents.StorageThingsAdded", new { scope = storage.Id, things = new[] { things.Shown(thing) } });
        }
        Change(hero, storage, goods.Resources);
    }

    public void Take(Hero hero, Storage storage, Goods goods)
    {
        if (goods.Thing is { } thing)
        {
            if (!storage.Things.Remove(thing)) throw new Refusal("thing.unknown", "The storage does not have this thing.");
            bus.Send(hero, "HeroEvents.StorageThingRemoved", new { scope = storage.Id, thingId = thing.Id });
        }
        // All amounts are checked before Change writes the first, so a refusal here leaves every
        // resource as it was. Counts below 1 are refused because turning their sign would add
        // goods instead of taking them.
        foreach (var (id, count) in goods.Resources)
            if (count < 1 || storage.Resources.GetValueOrDefault(id) < count) throw new Refusal("storage.count", "The storage does not have so much.");
        Change(hero, storage, [.. goods.Resources.Select(r => r with { Count = -r.Count })]);
    }

    /// <summary>
    /// Only lists the block. The goods in it are not taken out of Things or Resources here; that is
    /// up to the caller.
    /// </summary>
    public void Block(Hero hero, Storage storage, Block block)
    {
        storage.Blocks.Add(block);
        bus.Send(hero, "HeroEvents.StorageBlockAddedEx", Shown(block, storage.Id));
    }

    /// <summary>The goods are nowhere then: whoever calls gives them to somebody.</summary>
    public void Release(Hero hero, Storage storage, Block block)
    {
        storage.Blocks.Remove(block);
        bus.Send(hero, "HeroEvents.StorageBlockRemoved", new { scope = storage.Id, blockId = block.Id });
    }

    /// <summary>
    /// The lists are lazy queries: they read the storage when the answer is written, not when this
    /// returns.
    /// </summary>
    public object Shown(Storage storage) => new
    {
        storage.Id,
        storageLevel = storage.Level,
        resources = storage.Resources.Select(r => new Amount(r.Key, r.Value)),
        things = storage.Things.Select(things.Shown),
        blocked = storage.Blocks.Select(b => Shown(b)),
        craft = storage.Crafts.Select(c => Shown(c, storage.Id)),
    };

    /// <summary>
    /// The time left stops at 0 for a craft that waits to be fetched. The price shown is the
    /// recipe's whole one, while Crafting asks less as time goes by.
    /// </summary>
    public object Shown(Craft craft, string scope)
    {
        var recipe = recipes.Get(craft.RecipeId);
        return new
        {
            craftId = craft.Id,
            tagId = recipe.Kind.Id,
            storageId = scope,
            regionId = recipe.Kind.Slot,
            recipe.Level,
            fastCraftPrice = recipe.Crystals,
            timeLeft = Math.Max(0, craft.FinishTime - Clock.Now),
            craft.StartTime,
        };
    }

    /// <summary>
    /// The scope is given when a block is sent alone, as in the event; inside a shown storage it
    /// stays null.
    /// </summary>
    private object Shown(Block block, string? scope = null) => new
    {
        scope,
        blockId = block.Id,
        blockReason = block.Reason,
        block.Goods.Resources,
        things = block.Goods.Thing is { } thing ? new[] { things.Shown(thing) } : [],
    };

    /// <summary>
    /// Adds signed counts and drops a resource that reaches 0, so 5 held and a change of -5 leave
    /// no entry. The event carries the changes, not the new totals. With no changes nothing is
    /// sent, which is the case when only a thing moves.
    /// </summary>
    private void Change(Hero hero, Storage storage, Amount[] changes)
    {
        if (changes.Length == 0) return;
        foreach (var (id, count) in changes)
        {
            storage.Resources[id] = storage.Resources.GetValueOrDefault(id) + count;
            if (storage.Resources[id] == 0) storage.Resources.Remove(id);
        }
        bus.Send(hero, "HeroEvents.StorageResourcesUpdated", new { scope = storage.Id, resources = changes });
    }
}
