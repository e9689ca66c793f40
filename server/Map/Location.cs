using Practice.Doors;
using Practice.Saves;

namespace Practice.Map;

/// <summary>A location drawn in letters, one a cell, so that its file can be read and changed like a map.</summary>
internal sealed record Location(string Id, string SceneId, string Land, string Theme, int MinLevel, int[] Start, string[] Ground,
    MapThing[] Things, Bot[] Bots, Deposit[]? Deposits = null, Find[]? Finds = null, bool IsBattlefield = false)
{
    private const string Walkable = ".,=#f";

    public bool IsDungeon => Land == "cave";

    /// <summary>No portal leads there, only out.</summary>
    public bool IsApart => IsDungeon || IsBattlefield;

    public int Columns => Ground[0].Length;

    public int Rows => Ground.Length;

    public bool IsOpen(int x, int y) => x >= 0 && y >= 0 && x < Columns && y < Rows && Walkable.Contains(Ground[y][x]);

    /// <summary>Open ground that nothing stands on for good.</summary>
    public bool IsFree(int x, int y) => IsOpen(x, y) && At(x, y) == null;

    public MapThing? Thing(string id) => Array.Find(Things, t => t.Id == id);

    public MapThing? At(int x, int y) => Array.Find(Things, t => t.X == x && t.Y == y);

    public (int X, int Y) FreeBeside(int x, int y) =>
        Around(x, y).Cast<(int X, int Y)?>().FirstOrDefault(c => IsFree(c!.Value.X, c.Value.Y)) ?? (Start[0], Start[1]);

    /// <summary>The first cell of the shortest way; null when there is none.</summary>
    public (int X, int Y)? StepToward(IFigure figure, int x, int y)
    {
        // Searched from the goal, so that the step is the cell from which the figure is reached.
        var reached = new HashSet<(int, int)> { (x, y) };
        var edge = new Queue<(int X, int Y)>(reached);
        while (edge.TryDequeue(out var cell))
            foreach (var next in Around(cell.X, cell.Y))
            {
                if (next == (figure.X, figure.Y)) return cell;
                if (IsFree(next.X, next.Y) && reached.Add(next)) edge.Enqueue(next);
            }
        return null;
    }

    public object Shown => new
    {
        Id,
        SceneId,
        Columns,
        Rows,
        objects = Things.Select(t => Json.Named(t.Type, new { t.Id, t.X, t.Y, t.ModelId, t.PortraitId })),
        terrain = Ground.SelectMany((row, y) => row.Select((_, x) => IsOpen(x, y) ? 1 : 0)),
    };

    private static (int X, int Y)[] Around(int x, int y) => [(x, y + 1), (x + 1, y), (x - 1, y), (x, y - 1)];
}

/// <summary>Something that stands on the map for good: a city, a portal, somebody to talk to.</summary>
/// <param name="Units">Troops for hire there.</param>
internal sealed record MapThing(string Type, string Id, int X, int Y, string? ModelId = null, string? PortraitId = null, string[]? Units = null);

/// <summary>Where much of a resource lies; clients mark it on their charts.</summary>
internal sealed record Deposit(string Id, int X, int Y);

/// <summary>Something small that a hero can take along. It blocks nobody's way.</summary>
internal sealed record Find(string Id, string ModelId, int X, int Y, string ResourceId, int Count);
