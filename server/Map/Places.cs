using Practice.Controls;
using Practice.Doors;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Map;

/// <summary>
/// Cities, villages, portals and dungeon mouths are all entered the same way. Clients leave a place more often than
/// they are in one, which does no harm.
/// </summary>
internal sealed class Places(MapNode map, EventBus bus, Locations locations, Crowd crowd, Commands commands) : IFeature
{
    private const int Reach = 4;

    private static readonly string[] _doors = ["World.City", "World.Hire", "World.Teleport", "World.Dungeon", "World.PersonalDungeon"];

    /// <summary>A hero has gone into a place of this id.</summary>
    public event Action<Hero, string>? Entered;

    public void Open(Entrance entrance)
    {
        map.On("Reflection.EnterCity", (line, message) => Enter(line, message.Text("cityId")));
        map.On("Reflection.LeaveCity", (line, _) => Leave(line));
        commands.Add("go", "PLACE", order => Go(order.Hero, order.Word(0)));
    }

    /// <summary>Puts a hero beside a place of its location, for those who have no time to walk.</summary>
    private void Go(Hero hero, string id)
    {
        var location = locations.Of(hero);
        var place = location.Thing(id) ?? throw new Refusal("practice.command", $"Here are: {string.Join(", ", location.Things.Select(t => t.Id))}");
        (hero.X, hero.Y) = location.FreeBeside(place.X, place.Y);
        crowd.Tell(hero.LocationId, "Reflection.HeroIsCome", Crowd.Spot(hero));
    }

    private void Enter(Line line, string id)
    {
        var hero = line.Hero;
        var location = locations.Of(hero);
        var place = location.Thing(id);
        var refusal = place == null || !_doors.Contains(place.Type) ? "unknown-place"
            : location.IsBattlefield && place.Type == "World.City" ? "besieged"
            : ((IFigure)hero).StepsTo(place.X, place.Y) > Reach ? "far"
            : hero.Status == IFigure.Fighting ? "busy"
            : null;
        if (refusal != null)
        {
            line.Send("Reflection.CityEnteringCanceled", new { reason = refusal });
            return;
        }
        hero.CityId = id;
        crowd.Tell(hero.LocationId, "Reflection.HeroIsGone", new { hero.Id }, hero);
        bus.Send(hero, "HeroEvents.CityEntered", new { hero.LocationId, hero.CityId });
        Entered?.Invoke(hero, id);
    }

    private void Leave(Line line)
    {
        var hero = line.Hero;
        if (hero.CityId == "") return;
        bus.Send(hero, "HeroEvents.CityLeft", new { hero.LocationId, hero.CityId });
        hero.CityId = "";
        crowd.Tell(hero.LocationId, "Reflection.HeroIsCome", Crowd.Spot(hero), hero);
    }
}
