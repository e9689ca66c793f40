/*
 * Counts battles between heroes and serves tables and single standings made from those counts and
 * from experience. Open hooks into settled battles, which change the record kept with the hero,
 * and adds the rank to what HeroState shows. Table and Tell both sort all heroes of Fame anew
 * through Order at each request, so no stored ranking has to be kept up to date.
 */
using Practice.Battle;
using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;

namespace Practice.Ratings;

/// <summary>Remembers how heroes fared against each other, and tells anybody where a hero stands among all.</summary>
internal sealed class HeroRatings(Fame fame, Store store, Aftermath aftermath, HeroState state) : IFeature
{
    private const int First = 10;

    public void Open(Entrance entrance)
    {
        aftermath.Settled += (hero, other, hasWon) =>
        {
            // Fights against figures that are not heroes leave the record as it was.
            if (other is not Hero) return;
            var record = fame.Of(hero);
            record.Battles++;
            // Anything but true adds a battle without a win.
            if (hasWon == true) record.Wins++;
        };
        string RankOf(Hero hero) => Fame.Rank(fame.Of(hero).Dominance);
        state.Whole.Add("rankId", RankOf);
        state.Profile.Add("rankId", RankOf);
        entrance.Get("/statistics/users/{owner}/heroes/{played}", call => Tell(store.FindHero(call.Route("owner"), call.Route("played"))));
        // Positions are taken from the whole order before it is cut, so a hero in 37th place gets
        // the first ten rows and its own with position 37.
        entrance.Get("/statistics/rating/level", call => Table(call.Hero, ByLevel));
        entrance.Get("/statistics/rating/pvp", call => Table(call.Hero, hero => fame.Of(hero).Battles));
        entrance.Get("/statistics/rating/pvpwin", call => Table(call.Hero, ByWins));
    }

    /// <summary>
    /// Sorts by experience rather than level, which parts heroes of the same level.
    /// </summary>
    private static long ByLevel(Hero hero) => hero.Experience;

    private long ByWins(Hero hero) => fame.Of(hero).Wins;

    /// <summary>Where all are alike the more experienced comes first.</summary>
    private Hero[] Order(Func<Hero, long> merit) => [.. fame.Heroes.OrderByDescending(merit).ThenByDescending(ByLevel)];

    /// <summary>The first heroes, and the asking one wherever it stands.</summary>
    private object Table(Hero asking, Func<Hero, long> merit) => new
    {
        members = Order(merit).Index().Where(place => place.Index < First || place.Item == asking).Select(place => new
        {
            position = place.Index + 1,
            place.Item.Name,
            place.Item.RaceId,
            userId = store.OwnerOf(place.Item).Id,
            heroId = place.Item.Id,
            place.Item.Level,
            pvpCount = fame.Of(place.Item).Battles,
            pvpWinCount = fame.Of(place.Item).Wins,
        }),
    };

    /// <summary>
    /// A hero outside the order, such as a tutorial hero, is found at -1 and so gets position 0;
    /// the first one gets 1.
    /// </summary>
    private object Tell(Hero hero)
    {
        var record = fame.Of(hero);
        return new
        {
            ratings = new
            {
                pvpPosition = Array.IndexOf(Order(ByWins), hero) + 1,
                lvlPosition = Array.IndexOf(Order(ByLevel), hero) + 1,
                pvpCount = record.Battles,
                pvpWinCount = record.Wins,
            },
            dominance = record.Dominance,
        };
    }
}
