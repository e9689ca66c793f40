namespace Quillmere.Battle;

/// <summary>A hexagon of the arena. Odd rows are shifted by half a cell towards column 0.</summary>
public readonly record struct CellPosition(int col, int row)
{
    /// <param name="width">Cells of one row, as the battle's map tells.</param>
    public static CellPosition Of(int index, int width) => new(index % width, index / width);

    public int Index(int width) => col + row * width;

    /// <summary>Steps from here to there on an open field.</summary>
    public int DistanceEstimationTo(CellPosition other)
    {
        var (a, b) = (Cube, other.Cube);
        return Math.Max(Math.Abs(a.X - b.X), Math.Max(Math.Abs(a.Y - b.Y), Math.Abs(a.Z - b.Z)));
    }

    /// <summary>Three axes, on which a step to any neighbour changes two by one.</summary>
    private (int X, int Y, int Z) Cube
    {
        get
        {
            var x = col - (row + (row & 1)) / 2;
            return (x, -x - row, row);
        }
    }
}
