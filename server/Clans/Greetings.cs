/*
 * Keeps the greetings of a clan for a day and pays gold for them. Greet adds one, Take marks those
 * for a hero as received and pays them together, and both go through Of first, which drops the old
 * ones, so limits and gifts concern the last day only.
 */
using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;

namespace Practice.Clans;

/// <summary>Members wish each other a good day, and each wish brings a little gold.</summary>
internal sealed class Greetings(ClanRoll roll, Ledger ledger) : IService
{
    private const long Day = 24 * 60 * 60 * 1000;
    private const int Gold = 40;

    /// <summary>Those of the last day; older ones are forgotten, and their senders may greet again.</summary>
    public IReadOnlyList<Greeting> Of(Clan clan)
    {
        // FindAll gives a list of its own, so the loop may remove from clan.Greetings. A greeting
        // exactly a day old goes too.
        foreach (var old in clan.Greetings.FindAll(g => Clock.Now - g.Time >= Day))
        {
            clan.Greetings.Remove(old);
            roll.Tell(clan, "GreetingRemoved", new { greeting = old });
        }
        return clan.Greetings;
    }

    public void Greet(Clan clan, Hero from, Hero to)
    {
        if (!clan.Members.ContainsKey(from.Id) || !clan.Members.ContainsKey(to.Id)) throw new Refusal("clan.member", "This hero is not in the clan any more.");
        if (from == to) throw new Refusal("658", "Nobody greets himself.");
        // Received greetings still count, so with three sent the fourth waits until one is a day
        // old. Of also clears the list for the next check.
        if (Of(clan).Count(g => g.From == from.Id) >= Clan.MaxGreetings) throw new Refusal("654", "No greetings are left for today.");
        if (clan.Greetings.Exists(g => g.From == from.Id && g.To == to.Id)) throw new Refusal("655", "This hero was greeted today.");
        clan.Greetings.Add(new(from.Id, to.Id, Clock.Now));
        roll.Tell(clan, "GreetingUpdated", new { greeting = clan.Greetings[^1] });
    }

    /// <summary>All that wait for the hero at once.</summary>
    public Amount[] Take(Clan clan, Hero hero)
    {
        var waiting = Of(clan).Where(g => g.To == hero.Id && !g.Received).ToArray();
        if (waiting is []) throw new Refusal("656", "Nobody has greeted this hero.");
        foreach (var greeting in waiting)
        {
            var taken = greeting with { Received = true };
            // Records are equal by value, so IndexOf finds the greeting, and the copy takes its
            // place in the order.
            clan.Greetings[clan.Greetings.IndexOf(greeting)] = taken;
            roll.Tell(clan, "GreetingUpdated", new { greeting = taken });
        }
        // Three greetings waiting make one gift of 120.
        var gift = new Amount("gold", Gold * waiting.Length);
        ledger.Give(hero, gift.Id, gift.Count, "greetings");
        return [gift];
    }
}
