namespace Practice.Battle;

/// <summary>Ten by ten hexagons; odd rows lie half a cell to the left, and the rim is out of bounds.</summary>
internal static class Field
{
    public const int Columns = 10, Rows = 10;

    /// <summary>Where the troop of a slot begins: the middle first, then up and down in turn.</summary>
    public static int Cell(int column, int slot) => (Rows / 2 + (slot % 2 == 0 ? slot / 2 : -1 - slot / 2)) * Columns + column;

    public static bool IsInside(int cell) =>
        cell / Columns is > 0 and < Rows - 1 && cell % Columns is > 0 and < Columns - 1;

    public static IEnumerable<int> Around(int cell)
    {
        var odd = cell / Columns % 2;
        int[] all = [cell - Columns - odd, cell - Columns - odd + 1, cell + Columns - odd, cell + Columns - odd + 1, cell - 1, cell + 1];
        return all.Where(IsInside);
    }

    public static int Distance(int a, int b)
    {
        var ((ax, az), (bx, bz)) = (Axes(a), Axes(b));
        var (x, z) = (ax - bx, az - bz);
        return Math.Max(Math.Abs(x + z), Math.Max(Math.Abs(x), Math.Abs(z)));
    }

    private static (int X, int Z) Axes(int cell)
    {
        var row = cell / Columns;
        return (cell % Columns - (row + row % 2) / 2, row);
    }
}
