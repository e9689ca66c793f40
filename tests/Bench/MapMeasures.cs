using System.Diagnostics;
using graph;
using StrategicalMap;

namespace Tests.Bench;

/// <summary>Round so many walls that nearly every cell is looked at.</summary>
public abstract class RouteMeasure(string what, double budget, string unit) : Measure(what, budget, unit)
{
    private const int Side = 150, Rounds = 50;
    private readonly List<int> _route = new(Side * Side);
    private readonly LocationTemplate _maze = new("maze", "", Side, Side,
        [.. from y in Enumerable.Range(0, Side) from x in Enumerable.Range(0, Side) select x % 6 != 3 || y == (x % 12 == 3 ? 0 : Side - 2)], []);

    protected abstract double Read();

    public override double Take()
    {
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
