using Practice.Doors;
using Practice.Lines;

namespace Practice.Map;

/// <summary>What a client asks for before it shows the map.</summary>
sealed class Arrival(MapNode map, Locations locations) : IFeature
{
    public void Open(Entrance entrance)
    {
        map.On("Reflection.RequireLocationState", (line, _) => line.Send("World.Location", locations.Of(line.Hero).Shown));
        map.On("Reflection.RequireOwnProfile", (line, _) => SendOwn(line));
        map.On("Reflection.FullUpdate", (line, _) =>
        {
            // With its first look at the map the tutorial is behind the player, who may then create heroes.
            line.Hero.IsRetired |= line.Hero.IsTutorial;
            SendOwn(line);
        });
    }

    static void SendOwn(Line line)
    {
        var hero = line.Hero;
        line.Send("Reflection.FullHero", new { hero.Id, hero.LocationId, hero.CityId, hero.X, hero.Y, rankId = "none", hero.Name, hero.ShieldDuration });
    }
}
