/*
 * Checks the steps that clients announce and moves the hero when a step is allowed. Step refuses
 * or accepts, then Move stores the cell, tells the others nearby and raises Stepped. After that
 * Step looks for a checkpoint close by and remembers a new one with the hero.
 */
using Practice.Doors;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Map;

/// <summary>Heroes announce each cell they reach. Silence agrees; a step that cannot be is taken back.</summary>
internal sealed class Walking(MapNode map, Locations locations, Crowd crowd) : IFeature
{
    private const int MilestoneReach = 2;

    /// <summary>Somebody stands on a new cell.</summary>
    public event Action<Hero>? Stepped;

    public void Open(Entrance entrance) => map.On("Reflection.MoveHero", (line, message) => Step(line, message.Int("x"), message.Int("y")));

    private void Step(Line line, int x, int y)
    {
        var hero = line.Hero;
        var location = locations.Of(hero);
        var isStep = ((IFigure)hero).StepsTo(x, y) <= 1 && location.IsOpen(x, y) && location.At(x, y) == null;
        if (!isStep || hero.CityId != "" || hero.Status == IFigure.Fighting)
        {
            Console.WriteLine($"{hero.Name} cannot step from ({hero.X}; {hero.Y}) to ({x}; {y})");
            // Sends the cell the server still holds, so that the client can put its hero back
            // there.
            line.Send("Reflection.MoveIsCancelled", new { hero.X, hero.Y });
            return;
        }
        Console.WriteLine($"{hero.Name} is on ({x}; {y})");
        // StepsTo lets the hero's own cell through with 0 steps, but nobody needs to hear of it.
        if ((x, y) == (hero.X, hero.Y)) return;
        Move(hero, x, y);
        var milestone = Array.Find(location.Things, t => t.Type == "World.Checkpoint" && ((IFigure)hero).StepsTo(t.X, t.Y) <= MilestoneReach);
        // Walking on near the same checkpoint sends nothing again.
        if (milestone != null && milestone.Id != hero.CheckpointId)
        {
            hero.CheckpointId = milestone.Id;
            line.Send("Reflection.CheckedIn", new { checkpointId = milestone.Id });
        }
    }

    /// <summary>
    /// Does not test the cell; Step does so before, and Wanderer asks for a free step itself.
    /// </summary>
    public void Move(Hero hero, int x, int y)
    {
        (hero.X, hero.Y) = (x, y);
        crowd.Tell(hero.LocationId, "Reflection.CoordinateChanged", new { hero.Id, x, y }, hero);
        Stepped?.Invoke(hero);
    }
}
