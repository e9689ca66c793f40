/*
 * Loads the locations named in locations.json once and finds them by id or by hero. The order of
 * that file matters, because heroes without a valid position are settled in the first. The loaded
 * objects are shared, so what happens to a bot is seen by everyone.
 */
using Practice.Doors;
using Practice.Saves;

namespace Practice.Map;

internal sealed class Locations : IService
{
    private readonly Location[] _all = [.. World.Read<string[]>("locations.json").Select(Load)];

    public IReadOnlyList<Location> All => _all;

    public Location Get(string id) => Array.Find(_all, l => l.Id == id) ?? throw new Refusal("location.unknown", "There is no such place.", 404);

    /// <summary>
    /// May move the hero: one whose location is unknown or whose cell is not open is settled first.
    /// </summary>
    public Location Of(Hero hero)
    {
        // The map may have been redrawn since this hero was last here.
        if (!Array.Exists(_all, l => l.Id == hero.LocationId && l.IsOpen(hero.X, hero.Y))) Settle(hero);
        return Get(hero.LocationId);
    }

    /// <summary>Puts a hero where new heroes begin.</summary>
    public void Settle(Hero hero) => Settle(hero, _all[0]);

    public static void Settle(Hero hero, Location location) =>
        (hero.LocationId, hero.CityId, hero.X, hero.Y) = (location.Id, "", location.Start[0], location.Start[1]);

    private static Location Load(string id)
    {
        var location = World.Read<Location>($"locations/{id}.json");
        // Where the file draws a bot is also its home.
        foreach (var bot in location.Bots) (bot.LocationId, bot.HomeX, bot.HomeY) = (id, bot.X, bot.Y);
        return location;
    }
}
