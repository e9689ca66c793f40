/*
 * Counts a hero's battles and wins against other heroes as battles are settled, and serves them
 * together with its rank. The counts live in the hero's own saved data, and ranks are worked out
 * anew at each request.
 */
using Practice.Doors;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>Remembers how heroes fared against each other, and tells anybody where a hero stands among all.</summary>
internal sealed class Records(Store store, Aftermath aftermath) : IFeature
{
    private sealed class Record
    {
        public int Battles { get; set; }
        public int Wins { get; set; }
    }

    public void Open(Entrance entrance)
    {
        aftermath.Settled += (hero, other, hasWon) =>
        {
            // Battles against bots leave the record alone.
            if (other is not Hero) return;
            var record = Of(hero);
            record.Battles++;
            // A result of null adds a battle but no win.
            if (hasWon == true) record.Wins++;
        };
        entrance.Get("/statistics/users/{owner}/heroes/{played}", call => Tell(call.Route("owner"), call.Route("played")));
    }

    private object Tell(string owner, string id)
    {
        var hero = store.FindHero(owner, id);
        // Heroes still marked as tutorial ones take no place in the ranking.
        var all = store.Accounts.SelectMany(a => a.Heroes).Where(h => !h.IsTutorial).ToArray();
        var record = Of(hero);
        // A position is 1 plus the number of heroes strictly ahead, so equals share it: 5, 3 and 3
        // wins give 1, 2 and 2.
        return new
        {
            ratings = new
            {
                pvpPosition = 1 + all.Count(h => Of(h).Wins > record.Wins),
                lvlPosition = 1 + all.Count(h => h.Experience > hero.Experience),
                pvpCount = record.Battles,
                pvpWinCount = record.Wins,
            },
            // Nobody here wages the wars that bring it.
            dominance = 0,
        };
    }

    private static Record Of(Hero hero) => hero.Own.Of<Record>("record");
}
