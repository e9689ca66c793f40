using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;
using Practice.Trade;

namespace Practice.Workshop;

/// <summary>What lies ready for the craftsmen: the hero's bag, and its storage in the city where it is.</summary>
internal sealed class Bench(Storehouse storehouse, Ledger ledger) : IService
{
    /// <summary>Refuses what storage and bag together do not hold.</summary>
    public static void Check(Hero hero, Storage storage, IReadOnlyCollection<Amount> needs)
    {
        foreach (var (id, count) in needs)
            if (storage.Resources.GetValueOrDefault(id) + hero.Resources.GetValueOrDefault(id) < count)
                throw new Refusal("308", $"Not enough {id}.", 400, id) { Kind = "Exception.Resource" };
    }

    /// <summary>From the storage first, and the rest from the bag. Either all is there, or nothing is taken.</summary>
    public void Take(Hero hero, Storage storage, IReadOnlyCollection<Amount> needs, string reason)
    {
        Check(hero, storage, needs);
        foreach (var (id, count) in needs)
        {
            var stored = Math.Min(count, storage.Resources.GetValueOrDefault(id));
            if (stored > 0) storehouse.Take(hero, storage, new(id, stored));
            ledger.Take(hero, id, count - stored, reason);
        }
    }

    public Thing Find(Hero hero, Storage storage, string id) => Thing.Find(hero.Things.Where(t => !t.IsWorn).Concat(storage.Things), id);

    public void Destroy(Hero hero, Storage storage, Thing thing, string reason)
    {
        if (hero.Things.Contains(thing)) ledger.DropThing(hero, thing, reason);
        else
            storehouse.Take(hero, storage, new(thing));
    }
}
