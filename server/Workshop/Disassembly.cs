/*
 * Turns a thing from the bag or the city's storage back into some of its materials. The first
 * address tells which resources can come and how many in all; the second destroys the thing, lets
 * Share deal out that number at random and Keep find a place for each part. Both count with Yield,
 * so what is announced is what is dealt.
 */
using Practice.Catalogues;
using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;
using Practice.Trade;

namespace Practice.Workshop;

/// <summary>Breaks things down. Half of what a thing takes comes back; who knows which half.</summary>
internal sealed class Disassembly(Things things, Bench bench, Storehouse storehouse, Ledger ledger, Skills skills) : IFeature
{
    public void Open(Entrance entrance)
    {
        const string path = $"{Entrance.Hero}/craft/disassemble";
        entrance.Get(path, call =>
        {
            var (kind, level) = (things.Get(call.Query("tagId")), call.QueryNumber("thingLevel"));
            return new { resources = Recipes.Needs(kind, level).Select(n => n.Id), resCount = Yield(kind, level) };
        });
        entrance.Post(path, call =>
        {
            var storage = storehouse.Here(call.Hero);
            var thing = bench.Find(call.Hero, storage, call.Body.Text("thingId"));
            bench.Destroy(call.Hero, storage, thing, "disassemble");
            // ToArray is needed: Keep moves goods, and without it this would happen only when the
            // answer is read, and again at each reading.
            return new { resources = Share(things.Get(thing.TagId), thing.Level).Select(part => Keep(call.Hero, storage, part)).ToArray() };
        });
    }

    /// <summary>
    /// Needs of 5 and 4 give 9 / 2 = 4, rounded down; a sum of 1 still gives 1.
    /// </summary>
    private static int Yield(Things.Kind kind, int level) => (int)Math.Max(1, Recipes.Needs(kind, level).Sum(n => n.Count) / 2);

    private static Amount[] Share(Things.Kind kind, int level)
    {
        var parts = Recipes.Needs(kind, level).Select(n => n with { Count = 0 }).ToArray();
        // Units are dealt one by one to a random part, so 4 units over two parts may fall 3 and 1,
        // or 4 and 0. The list of needs must not be empty.
        for (var i = Yield(kind, level); i > 0; i--)
        {
            var part = Random.Shared.Next(parts.Length);
            parts[part] = parts[part] with { Count = parts[part].Count + 1 };
        }
        return parts;
    }

    /// <summary>In the storage, else in the bag; the rest is lost.</summary>
    private object Keep(Hero hero, Storage storage, Amount part)
    {
        // Clamp turns the negative room of an overfull storage into 0. Of 10 units, with room for
        // 6 here and 3 in the bag, 6 are stored, 3 carried and 1 is lost.
        var stored = Math.Clamp(Storehouse.Capacity(part.Id, hero.Level, storage.Level) - storage.Held(part.Id), 0, part.Count);
        var carried = Math.Clamp(skills.Of(hero).GetValueOrDefault(part.Id) - hero.Resources.GetValueOrDefault(part.Id), 0, part.Count - stored);
        if (stored > 0) storehouse.Put(hero, storage, new(part.Id, stored));
        if (carried > 0) ledger.Give(hero, part.Id, carried, "disassemble");
        return new { part.Id, add = stored + carried, lost = part.Count - stored - carried };
    }
}
