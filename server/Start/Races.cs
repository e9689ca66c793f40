/*
 * Loads the races once, finds them by id for other code and lists them for clients in the form
 * that Shown gives them.
 */
using Practice.Doors;

namespace Practice.Start;

internal sealed class Races : IFeature
{
    public sealed record Restriction(int MinLevel);

    public sealed record Race(string Id, string[] Classes, int HeroPrice, Restriction? Restriction);

    private readonly Race[] _all = World.Read<Race[]>("races.json");

    /// <summary>
    /// Gives null for an unknown id.
    /// </summary>
    public Race? Find(string id) => Array.Find(_all, race => race.Id == id);

    public void Open(Entrance entrance) => entrance.Open("GET", "/races", _ => new { races = _all.Select(Shown) });

    /// <summary>
    /// A race that anybody may choose has null as its restriction.
    /// </summary>
    private static object Shown(Race race) => new
    {
        race.Id,
        race.Classes,
        race.HeroPrice,
        restriction = race.Restriction is { } r ? Json.Named("Race.LevelRestriction", r) : null,
    };
}
