namespace StrategicalMap;

/// <summary>A cell of a location: column and row, as the server numbers them. Row 0 lies farthest from the viewer.</summary>
public readonly record struct GridPosition(int x, int y)
{
    /// <summary>Steps between two cells; every "how far" of the map is counted so.</summary>
    public int Magnitude(GridPosition other) => Math.Abs(other.x - x) + Math.Abs(other.y - y);

    public static int SqrDist(GridPosition p1, GridPosition p2) => (p1.x - p2.x) * (p1.x - p2.x) + (p1.y - p2.y) * (p1.y - p2.y);

    public static GridPosition operator +(GridPosition a, GridPosition b) => new(a.x + b.x, a.y + b.y);
    public static GridPosition operator -(GridPosition a, GridPosition b) => new(a.x - b.x, a.y - b.y);

    public override string ToString() => $"({x}; {y})";
}
