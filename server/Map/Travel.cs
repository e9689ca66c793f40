/*
 * Lists the ways out of the portal or city where a hero is, and takes the hero along one of them.
 * Both requests build on Routes, so a hero can only take a way that would also be listed. Port
 * checks the stop, settles the fare or the level, and leaves the change of place to Move, which
 * tells those around and raises Arrived.
 */
using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Map;

/// <summary>Portals lead to every other portal and city; from inside a city the way is paid for instead of walked.</summary>
internal sealed class Travel(Locations locations, Crowd crowd, EventBus bus, Ledger ledger) : IFeature
{
    private const int CityFare = 35;

    /// <summary>
    /// These are both the places one can travel to and the places one can set out from.
    /// </summary>
    private static readonly string[] _stops = ["World.Teleport", "World.City"];

    /// <summary>A hero has come to a location of this id.</summary>
    public event Action<Hero, string>? Arrived;

    public void Open(Entrance entrance)
    {
        entrance.Get($"{Entrance.Hero}/teleports", call => new { routes = Routes(call.Hero).Select(r => Shown(call.Hero, r.Location, r.Stop)) });
        entrance.Post($"{Entrance.Hero}/port-hero", Port);
    }

    /// <summary>
    /// Checks neither level nor fare, so callers do that first. Clearing CityId puts the hero
    /// outside, beside the stop.
    /// </summary>
    public void Move(Hero hero, Location location, (int X, int Y) cell)
    {
        // This has to come before the hero's fields change: LocationId still names the land being
        // left, whose crowd must hear of it.
        crowd.Tell(hero.LocationId, "Reflection.HeroDisconnected", new { hero.Id }, hero);
        (hero.LocationId, hero.CityId, hero.X, hero.Y) = (location.Id, "", cell.X, cell.Y);
        bus.Send(hero, "HeroEvents.LocationEntered", new { locationId = location.Id });
        Arrived?.Invoke(hero, location.Id);
    }

    /// <summary>A portal names the lands that are closed still, and why. A city sells only ways that its guest may go.</summary>
    private IEnumerable<(Location Location, MapThing Stop)> Routes(Hero hero) =>
        from location in locations.All
        where !location.IsApart && (hero.Level >= location.MinLevel || locations.Of(hero).Thing(hero.CityId)?.Type != "World.City")
        from stop in location.Things
        where _stops.Contains(stop.Type) && stop.Id != hero.CityId
        select (location, stop);

    /// <summary>
    /// Routes drops closed lands for a guest of a city, so isAvailable can be false only for a way
    /// from elsewhere.
    /// </summary>
    private static object Shown(Hero hero, Location location, MapThing stop) => new
    {
        id = stop.Id,
        isAvailable = hero.Level >= location.MinLevel,
        modelId = stop.ModelId ?? "teleport",
        destination = new { locationId = location.Id, minimapId = location.SceneId, cityId = stop.Id, stop.X, stop.Y },
        filters = new[] { Json.Named("Teleport.LowerBoundLevelFilter", new { isAvailable = hero.Level >= location.MinLevel, level = location.MinLevel }) },
    };

    private void Port(Call call)
    {
        var hero = call.Hero;
        // With no match this yields a pair of nulls, which the test of stop below catches.
        var (location, stop) = Routes(hero).FirstOrDefault(r => r.Stop.Id == call.Body.Text("routeId"));
        var here = locations.Of(hero).Thing(hero.CityId)?.Type;
        if (stop == null || !_stops.Contains(here)) throw new Refusal("portal.closed", "This way is closed.");
        // The fare is taken before the move, so if that throws, the hero stays. No level is
        // checked here, as Routes has done it for cities.
        if (here == "World.City") ledger.GiveCrystals(call.Account, -CityFare, "city-teleport");
        else if (hero.Level < location.MinLevel)
            throw new Refusal("hero.level", "The hero is too young for this.", 400, location.MinLevel);
        Move(hero, location, location.FreeBeside(stop.X, stop.Y));
    }
}
