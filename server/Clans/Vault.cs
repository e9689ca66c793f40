/*
 * Keeps counted resources and single things in one shared store, with a limit on each. Put adds
 * without looking at the limits, so CheckRoom has to come before it, while Take does its own
 * checking. In finds a vault by its storage name and adds a missing one to the dictionary, so that
 * what is laid in later stays there.
 */
using Practice.Doors;
using Practice.Saves;

namespace Practice.Clans;

/// <summary>What several heroes own together.</summary>
internal sealed class Vault
{
    public const int Slots = 40;

    public Dictionary<string, long> Resources { get; init; } = [];

    public List<Thing> Things { get; init; } = [];

    public static long Capacity(string resource) => resource == "gold" ? 1_000_000 : 5000;

    /// <summary>An empty one where nothing was ever kept.</summary>
    public static Vault In(Dictionary<string, Vault> vaults, string storage)
    {
        if (!vaults.TryGetValue(storage, out var vault)) vaults[storage] = vault = new();
        return vault;
    }

    public void CheckRoom(Goods goods)
    {
        if (goods.Thing != null && Things.Count >= Slots) throw new Refusal("storage.full", "The storage is full.");
        // The count is taken off the capacity rather than added to what is held, so a huge count
        // cannot overflow. With 4,900 of 5,000 held, 200 more are refused, as 4,900 > 4,800.
        foreach (var (id, count) in goods.Resources)
            if (Resources.GetValueOrDefault(id) > Capacity(id) - count) throw new Refusal("storage.room", "The storage has no room for so much.");
    }

    public void Put(Goods goods)
    {
        if (goods.Thing is { } thing) Things.Add(thing);
        foreach (var (id, count) in goods.Resources) Resources[id] = Resources.GetValueOrDefault(id) + count;
    }

    public void Take(Goods goods)
    {
        // All counts are checked before anything changes, so a refusal leaves the vault as it was.
        foreach (var (id, count) in goods.Resources)
            if (count < 1 || Resources.GetValueOrDefault(id) < count) throw new Refusal("storage.count", "The storage does not have so much.");
        if (goods.Thing is { } thing) Things.Remove(thing);
        foreach (var (id, count) in goods.Resources)
            if ((Resources[id] -= count) == 0) Resources.Remove(id);
    }
}

/// <summary>What the files of the world lay into a vault, the things by what they are.</summary>
internal sealed record Stock(string[] Things, Dictionary<string, long> Resources)
{
    public Vault Lay() => new() { Resources = new(Resources), Things = [.. Things.Select(tag => Catalogues.Things.Make(tag))] };
}
