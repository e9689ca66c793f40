using Practice.Doors;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Map;

/// <summary>Heroes come to the map and go from it.</summary>
internal sealed class Arrival(MapNode map, Locations locations, Crowd crowd) : IFeature
{
    /// <summary>A hero's client has been told anew of everything around it, as after a break of its line.</summary>
    public event Action<Hero>? Updated;

    public void Open(Entrance entrance)
    {
        map.On("Reflection.RequireLocationState", (line, _) =>
        {
            line.Send("World.Location", locations.Of(line.Hero).Shown);
            // Clients keep no milestone from one run to the next.
            if (line.Hero.CheckpointId is { Length: > 0 } id) line.Send("Reflection.CheckedIn", new { checkpointId = id });
        });
        map.On("Reflection.RequireOwnProfile", (line, _) => Crowd.SendOwn(line));
        map.On("Reflection.FullUpdate", (line, _) => LookAround(line));
        map.On("Reflection.RequestHeroes", (line, _) =>
            line.Send("Reflection.HeroList", new { heroes = Others(line.Hero).Select(crowd.Card) }));
        map.Opened += LeaveElsewhere;
        map.Closed += line =>
        {
            if (map.Of(line.Hero) == null)
                crowd.Tell(line.Hero.LocationId, "Reflection.HeroDisconnected", new { line.Hero.Id });
        };
    }

    private IEnumerable<Hero> Others(Hero hero) => crowd.Heroes(hero.LocationId).Where(h => h != hero);

    private void LookAround(Line line)
    {
        var hero = line.Hero;
        Crowd.SendOwn(line);
        foreach (var other in Others(hero))
        {
            line.Send("Reflection.Hero", crowd.Card(other));
            if (other.CityId == "") line.Send("Reflection.HeroIsCome", Crowd.Spot(other));
        }
        foreach (var bot in crowd.Bots(hero.LocationId))
        {
            line.Send("Reflection.Bot", bot.Shown);
            if (bot.IsAsleep) line.Send("Reflection.HeroIsGone", new { bot.Id });
        }
        crowd.Introduce(hero);
        Updated?.Invoke(hero);
    }

    /// <summary>A hero is in one place only: whoever enters with it a second time takes it over.</summary>
    private void LeaveElsewhere(Line line)
    {
        foreach (var old in map.Lines.Where(l => l.Hero == line.Hero && l != line))
        {
            old.Send("Reflection.Disconnected", new { reason = "second-connection" });
            old.Close();
        }
    }
}
