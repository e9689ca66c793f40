/*
 * Measures the strategic map: finding a route through a maze, painting frames full of moving
 * figures, and coming back from the city. The route measures need no screen and give the average
 * of many searches, with time or memory chosen by Read. The other two play a map built from rows
 * of characters, where 'h' is the hero and '#' an obstacle, and keep their best round.
 */
using System.Diagnostics;
using graph;
using StrategicalMap;

namespace Tests.Bench;

/// <summary>Round so many walls that nearly every cell is looked at.</summary>
public abstract class RouteMeasure(string what, double budget, string unit) : Measure(what, budget, unit)
{
    private const int Side = 150, Rounds = 50;
    /// <summary>
    /// Has room for every cell from the start and is used again by each search, so that growing it
    /// does not count as garbage.
    /// </summary>
    private readonly List<int> _route = new(Side * Side);
    /// <summary>
    /// Every sixth column from x = 3 is a wall with one gap, in turn at y = 0 and y = 148. From (0,
    /// 0) the route passes (3, 0), then (9, 148), then (15, 0), and so crosses nearly the whole
    /// height 24 times between walls.
    /// </summary>
    private readonly LocationTemplate _maze = new("maze", "", Side, Side,
        [.. from y in Enumerable.Range(0, Side) from x in Enumerable.Range(0, Side) select x % 6 != 3 || y == (x % 12 == 3 ? 0 : Side - 2)], []);

    /// <summary>
    /// A running total, of which only the difference between two readings means anything.
    /// </summary>
    protected abstract double Read();

    public override double Take()
    {
        // 500 searches go first, so that compiling and first-time allocations are over before the
        // first reading.
        for (var i = 0; i < 10 * Rounds; i++) Search();
        var before = Read();
        for (var i = 0; i < Rounds; i++) Search();
        return (Read() - before) / Rounds;
    }

    private void Search() => _maze.GetRoute(new(0, 0), new(Side - 1, Side - 1), _route);
}

public sealed class RouteGarbage() : RouteMeasure("a route across 150 x 150 cells: memory allocated", 0, "bytes")
{
    protected override double Read() => GC.GetAllocatedBytesForCurrentThread();
}

public sealed class RouteTime() : RouteMeasure("a route across 150 x 150 cells", 2, "ms")
{
    protected override double Read() => Stopwatch.GetElapsedTime(0).TotalMilliseconds;
}

/// <summary>The whole game in its window: 300 bots on the move, all over the land and around the hero.</summary>
public sealed class MapFrame() : Measure("a frame of the map with 300 moving figures", 1000 / 60.0, "ms")
{
    private const int Side = 100, Bots = 300, Batch = 25, Batches = 20;

    public override double Take()
    {
        var best = double.MaxValue;
        var rows = Enumerable.Range(0, Side).Select(y => string.Concat(Enumerable.Range(0, Side).Select(x => (x, y) == (50, 50) ? 'h' : x % 9 == 4 && y % 7 == 3 ? '#' : '.'))).ToArray();
        Map.PlayedMap.Play(rows, map =>
        {
            string[] kinds = ["wolf", "goblin", "orc", "troll", "spider", "bear"];
            I18N.Instance.SetServerStrings(string.Join('\n', kinds.Select(kind => $"bot.{kind}=Lost {kind}")));
            // Cells stay between 3 and 96 on both axes: bot-5 starts at (94, 26). After 94 bots
            // the cells repeat, so some figures share one.
            for (var i = 0; i < Bots; i++)
                map.Push("Reflection.Bot", $"bot-{i}", 3 + i * 37 % 94, 3 + i * 61 % 94, $",\"modelId\":\"{kinds[i % 6]}\",\"nameColor\":\"#FFB347\",\"templateId\":\"{kinds[i % 6]}\"");
            for (var batch = 0; batch < Batches; batch++)
            {
                // Odd batches send each bot one cell to the right, even ones back to its start, so
                // x never passes 97. The messages are sent before the clock starts; only the
                // frames are timed.
                for (var i = 0; i < Bots; i++) map.Push("Reflection.BotMoved", $"bot-{i}", 3 + i * 37 % 94 + batch % 2, 3 + i * 61 % 94);
                var before = Stopwatch.GetTimestamp();
                for (var i = 0; i < Batch; i++) map.Screen.Frames();
                best = Math.Min(best, Stopwatch.GetElapsedTime(before).TotalMilliseconds / Batch);
            }
        }, isPainted: true);
        return best;
    }
}

/// <summary>The land was kept while the hero was in the city.</summary>
public sealed class MapReturn() : Measure("from the city back to the map", 500, "ms")
{
    public override double Take()
    {
        var best = 0.0;
        var rows = Enumerable.Range(0, 60).Select(y => string.Concat(Enumerable.Range(0, 60).Select(x => (x, y) == (30, 30) ? 'h' : (x * y) % 9 == 4 ? '#' : '.'))).ToArray();
        Map.PlayedMap.Play(rows, map =>
        {
            map.Root.Add("land").Add(new MapLocationHelper(LocationLand.Guess(map.Map.Location)));
            // The first return is not counted; it makes ready what the five timed ones use again.
            Return();
            best = Best.Of(5, Return);

            double Return()
            {
                var start = Stopwatch.GetTimestamp();
                map.Line.LoadStrategicMap();
                map.Screen.Until(() => map.Line.Waits == false, "the map is shown");
                // One frame is painted within the time, so the figure ends with a picture and not
                // just with a loaded map.
                map.Screen.Frames();
                return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
        }, isPainted: true);
        return best;
    }
}
