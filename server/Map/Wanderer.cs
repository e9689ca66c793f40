/*
 * Plays one hero who walks a route of cells from a file, round and round. Open puts him on the
 * first cell, and from then on Walk keeps itself going through Pulse: 6 seconds of rest at a goal,
 * .7 seconds between steps.
 */
using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;

namespace Practice.Map;

/// <summary>A hero whom the server plays, so that nobody is alone on the road.</summary>
internal sealed class Wanderer(People people, Locations locations, Crowd crowd, Walking walking, Pulse pulse) : IFeature
{
    private int _next;

    public Hero? Hero { get; private set; }

    public void Open(Entrance entrance)
    {
        var part = World.Read<Part>("wanderer.json");
        Hero = people[part.Person];
        (Hero.X, Hero.Y) = (part.Route[0][0], part.Route[0][1]);
        crowd.Wanderers.Add(Hero);
        Walk(Hero, part.Route);
    }

    private void Walk(Hero hero, int[][] route)
    {
        var goal = route[_next];
        if ((hero.X, hero.Y) == (goal[0], goal[1]))
        {
            _next = (_next + 1) % route.Length;
            pulse.AfterReal(6, () => Walk(hero, route));
            return;
        }
        // The next turn is booked before the step, so neither a blocked way nor a step that throws
        // ends the walk.
        pulse.AfterReal(.7, () => Walk(hero, route));
        if (hero.Status == IFigure.AtEase && locations.Of(hero).StepToward(hero, goal[0], goal[1]) is var (x, y))
            walking.Move(hero, x, y);
    }

    private sealed record Part(string Person, int[][] Route);
}
