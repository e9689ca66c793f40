/*
 * Adds up the dominance of each people's heroes and lists those heroes. Total and the list of
 * members both rest on Ranked, which leaves out heroes without dominance, so the sum matches the
 * rows shown. Nothing is stored here: both are worked out from Fame at each request.
 */
using Practice.Doors;
using Practice.Saves;

namespace Practice.Ratings;

/// <summary>How strong the peoples are, and their heroes who have earned a rank.</summary>
internal sealed class RaceRatings(Fame fame, Store store) : IFeature
{
    /// <summary>
    /// Peoples come from this list and not from the heroes, so one without any ranked hero still
    /// appears, with 0.
    /// </summary>
    private readonly string[] _races = [.. World.Read<Race[]>("races.json").Select(race => race.Id)];

    public void Open(Entrance entrance)
    {
        entrance.Get("/statistics/dominance/races", _ => new
        {
            races = _races.Select(race => new { raceId = race, dominance = Total(race) }).OrderByDescending(race => race.dominance),
        });
        entrance.Get("/statistics/dominance/races/{race}", call =>
        {
            var race = call.Route("race");
            // Without this check an unknown people would look like one with no ranked heroes.
            if (!_races.Contains(race)) throw new Refusal("race.unknown", "There is no such people.", 404);
            return new { dominanceTotal = Total(race), members = Ranked(race).Select(Shown) };
        });
    }

    private long Total(string race) => Ranked(race).Sum(hero => fame.Of(hero).Dominance);

    /// <summary>The strongest first, so that those of one rank stand together.</summary>
    private IEnumerable<Hero> Ranked(string race) =>
        fame.Heroes.Where(hero => hero.RaceId == race && fame.Of(hero).Dominance > 0).OrderByDescending(hero => fame.Of(hero).Dominance);

    /// <summary>
    /// Select passes the index from 0 as place. A former dominance of 0 gives an empty former rank,
    /// while 500 gives "none" and 4,000 "captain".
    /// </summary>
    private object Shown(Hero hero, int place)
    {
        var record = fame.Of(hero);
        return new
        {
            position = place + 1,
            userId = store.OwnerOf(hero).Id,
            heroId = hero.Id,
            hero.Name,
            hero.RaceId,
            prevRankId = record.FormerDominance > 0 ? Fame.Rank(record.FormerDominance) : "",
            rankId = Fame.Rank(record.Dominance),
            record.Dominance,
        };
    }

    private sealed record Race(string Id);
}
