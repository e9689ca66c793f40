namespace Practice.Battle;

/// <summary>Ten by ten hexagons with a few rocks. Odd rows lie half a cell to the left, and the rim is out of bounds.</summary>
internal sealed class Arena
{
    public const int Columns = 10, Rows = 10;

    private const int Free = 0, Obstacle = 3;

    /// <summary>None of them parts the field or stands where armies line up.</summary>
    private static readonly int[][] _layouts = [[34, 45, 55], [25, 43, 56, 74], [33, 46, 64], [24, 35, 65, 74]];

    private readonly int[] _obstacles = Random.Shared.GetItems(_layouts, 1)[0];

    public IEnumerable<int> Codes => Enumerable.Range(0, Columns * Rows).Select(c => _obstacles.Contains(c) ? Obstacle : Free);

    /// <summary>Where a troop of one side begins: all spread over the edge, and those for whom it is too short before them.</summary>
    public static int StartCell(bool isLeft, int index, int count)
    {
        const int rows = Rows - 2;
        var (line, place) = Math.DivRem(index, rows);
        var row = 1 + (2 * place + 1) * rows / (2 * Math.Min(rows, count - line * rows));
        return row * Columns + (isLeft ? 1 + line : Columns - 2 - line);
    }

    public static int Distance(int a, int b)
    {
        var ((ax, az), (bx, bz)) = (Axes(a), Axes(b));
        var (x, z) = (ax - bx, az - bz);
        return Math.Max(Math.Abs(x + z), Math.Max(Math.Abs(x), Math.Abs(z)));
    }

    public bool IsFree(int cell) => IsInside(cell) && !_obstacles.Contains(cell);

    /// <summary>The cells a troop can go to, each with the steps it takes. Those who fly pass over everything but land on free ground only.</summary>
    public Dictionary<int, int> Reach(int from, int speed, bool isFlying, ICollection<int> taken)
    {
        if (isFlying)
            return Enumerable.Range(0, Columns * Rows)
                .Where(c => IsFree(c) && !taken.Contains(c) && Distance(from, c) <= speed)
                .ToDictionary(c => c, c => Distance(from, c));
        var steps = new Dictionary<int, int> { [from] = 0 };
        var edge = new Queue<int>([from]);
        while (edge.TryDequeue(out var cell))
            foreach (var next in Around(cell).Where(c => IsFree(c) && !taken.Contains(c)))
                if (steps[cell] < speed && steps.TryAdd(next, steps[cell] + 1)) edge.Enqueue(next);
        steps.Remove(from);
        return steps;
    }

    public static bool IsInside(int cell) => cell / Columns is > 0 and < Rows - 1 && cell % Columns is > 0 and < Columns - 1;

    private static int[] Around(int cell)
    {
        var odd = cell / Columns % 2;
        return [cell - Columns - odd, cell - Columns - odd + 1, cell + Columns - odd, cell + Columns - odd + 1, cell - 1, cell + 1];
    }

    private static (int X, int Z) Axes(int cell)
    {
        var row = cell / Columns;
        return (cell % Columns - (row + row % 2) / 2, row);
    }
}
