using Practice.Doors;
using Practice.Saves;

namespace Practice.Map;

sealed class Locations : IService
{
    readonly Dictionary<string, Location> _all = World.Read<string[]>("locations.json")
        .Select(id => World.Read<Location>($"locations/{id}.json")).ToDictionary(l => l.Id);

    readonly string _first = World.Read<string[]>("locations.json")[0];

    public Location Get(string id) => _all.GetValueOrDefault(id) ?? throw new Refusal("location.unknown", "There is no such place.", 404);

    public Location Of(Hero hero) => _all[hero.LocationId];

    /// <summary>Puts a hero where new heroes begin.</summary>
    public void Settle(Hero hero)
    {
        var location = _all[_first];
        (hero.LocationId, hero.CityId, hero.X, hero.Y) = (location.Id, "", location.Start[0], location.Start[1]);
    }
}
