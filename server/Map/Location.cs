using Practice.Doors;

namespace Practice.Map;

/// <summary>A location drawn in letters, one a cell, so that its file can be read and changed like a map.</summary>
sealed record Location(string Id, string SceneId, string Theme, int[] Start, string[] Ground, MapThing[] Things)
{
    const string Walkable = ".,=";

    public int Columns => Ground[0].Length;

    public int Rows => Ground.Length;

    public bool IsOpen(int x, int y) => x >= 0 && y >= 0 && x < Columns && y < Rows && Walkable.Contains(Ground[y][x]);

    public MapThing? Thing(string id) => Array.Find(Things, t => t.Id == id);

    public MapThing? At(int x, int y) => Array.Find(Things, t => t.X == x && t.Y == y);

    public object Shown => new
    {
        Id,
        SceneId,
        Columns,
        Rows,
        objects = Things.Select(t => Json.Named(t.Type, new { t.Id, t.X, t.Y, t.ModelId, t.PortraitId })),
        terrain = Ground.SelectMany((row, y) => row.Select((_, x) => IsOpen(x, y) ? 1 : 0)),
    };
}

/// <summary>Something that stands on the map for good: a city, a portal, somebody to talk to.</summary>
/// <param name="Units">Troops for hire there.</param>
sealed record MapThing(string Type, string Id, int X, int Y, string? ModelId = null, string? PortraitId = null, string[]? Units = null);
