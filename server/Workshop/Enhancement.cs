/*
 * Raises or lowers the enhancement of a thing for a price. Two addresses share the method Enhance
 * and differ only in the function they hand it, which charges the hero and returns the chance of
 * success. Prices and chances are worked out from the enhancement the thing has before the
 * attempt, by the same small formulas that Offer shows to the client. The command "anvil" queues
 * outcomes that replace the roll of the attempts that follow.
 */
using Practice.Catalogues;
using Practice.Controls;
using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;
using Practice.Trade;

namespace Practice.Workshop;

/// <summary>Makes things better. A failure takes back one step; with crystals the chance is better.</summary>
internal sealed class Enhancement(Things things, Bench bench, Storehouse storehouse, Ledger ledger, Commands commands) : IFeature
{
    /// <summary>
    /// Outcomes ordered by "anvil", used first in, first out, one for each attempt. The queue is
    /// shared, so the next attempt of whichever hero takes the next one.
    /// </summary>
    private readonly Queue<string> _fate = new();

    /// <summary>A hero has made a thing of this kind better.</summary>
    public event Action<Hero, string>? Enhanced;

    public void Open(Entrance entrance)
    {
        entrance.Get("/outfit/enhance/info", call =>
            Offer(things.Get(call.Query("modifierId")), call.QueryNumber("level"), call.QueryNumber("enhancement")));
        entrance.Post($"{Entrance.Hero}/enhance", call => Enhance(call, (kind, storage, thing) =>
        {
            bench.Take(call.Hero, storage, [Material(kind, thing.Level, thing.Enhancement), new("gold", Fee(kind, thing.Level))], "enhance");
            return Chance(thing.Enhancement);
        }));
        // This way takes crystals only, neither material nor gold.
        entrance.Post($"{Entrance.Hero}/enhance-crystal", call => Enhance(call, (kind, _, thing) =>
        {
            ledger.GiveCrystals(call.Account, -Crystals(kind, thing.Enhancement), "enhance");
            return SafeChance(thing.Enhancement);
        }));
        commands.Add("anvil", "succeed|fail|break", order =>
        {
            if (order.Word(0) is not ("succeed" or "fail" or "break")) throw new Refusal("practice.command", "An enhancement can succeed, fail or break the thing.");
            _fate.Enqueue(order.Word(0));
        });
    }

    /// <summary>
    /// .8 for a thing not yet enhanced, .5 at 3, and .1 from 7 on.
    /// </summary>
    private static double Chance(int count) => Math.Max(.1, .8 - .1 * count);

    /// <summary>
    /// 1 at 0, which is certain because NextDouble stays below 1; .8 at 4, and .5 from 10 on.
    /// </summary>
    private static double SafeChance(int count) => Math.Max(.5, 1 - .05 * count);

    /// <summary>
    /// Whole numbers only: a price of 25 at level 3 gives 10 + 75 / 10 = 17.
    /// </summary>
    private static int Fee(Things.Kind kind, int level) => 10 + kind.Price * level / 10;

    private static int Crystals(Things.Kind kind, int count) => kind.Quality * (count + 2);

    /// <summary>
    /// Only the first of the needs is asked for, a quarter more of it with each step. Of 10 units
    /// it takes 2 at enhancement 0 and all 10 at 3; a result below 1 becomes 1.
    /// </summary>
    private static Amount Material(Things.Kind kind, int level, int count)
    {
        var first = Recipes.Needs(kind, level)[0];
        return first with { Count = Math.Max(1, first.Count * (count + 1) / 4) };
    }

    /// <summary>The values that the thing will have, not what it gains.</summary>
    private static object Offer(Things.Kind kind, int level, int count) => new
    {
        improvements = Things.Listed(Things.Improvements(kind, level + count + 1)),
        price = new
        {
            resources = new[] { Material(kind, level, count) }.Select(m => new { resourceId = m.Id, m.Count }),
            goldFee = Fee(kind, level),
            crystals = Crystals(kind, count),
        },
        chance = Chance(count),
        crystalChance = SafeChance(count),
    };

    /// <param name="pay">Takes the price, and gives the chance that was paid for.</param>
    private void Enhance(Call call, Func<Things.Kind, Storage, Thing, double> pay)
    {
        var storage = storehouse.Here(call.Hero);
        var thing = bench.Find(call.Hero, storage, call.Body.Text("thingId"));
        var kind = things.Get(thing.TagId);
        // Refused before pay is called, so this costs nothing.
        if (kind.Slot == null) throw new Refusal("enhance.thing", "This cannot be made any better.");
        // Pay runs before the roll, and a refusal inside it ends the attempt with the thing
        // unchanged.
        var luck = pay(kind, storage, thing) > Random.Shared.NextDouble() ? "succeed" : "fail";
        // The price has been taken by now, so an ordered outcome costs as much as a rolled one.
        if (_fate.TryDequeue(out var fate)) luck = fate;
        // Listeners are called before the ledger changes the thing.
        if (luck == "succeed") Enhanced?.Invoke(call.Hero, thing.TagId);
        // Only an ordered outcome can be "break"; a roll never destroys. A failure at enhancement
        // 0 leaves it at 0.
        if (luck == "break") bench.Destroy(call.Hero, storage, thing, "broken-thing");
        else
            ledger.Enhance(call.Hero, thing, luck == "succeed" ? 1 : thing.Enhancement > 0 ? -1 : 0);
    }
}
