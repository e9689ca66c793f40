/*
 * Holds the ground as one flat array and answers questions about it by arithmetic on Width.
 * GetNeighborCells is the base of all walking: both the ring search behind GetCellsAround and
 * RouteSearch, which calls back into this map, go from cell to cell through it. Distances on open
 * ground, and a flyer's reach beyond one step, come from CellPosition instead. Both must agree on
 * how odd rows are shifted, or routes would no longer be shortest.
 */
namespace Quillmere.Battle;

/// <summary>The ground of one battle: hexagons in rows, with a border that nobody enters.</summary>
public sealed class BattlerMap : IMapper
{
    public const byte PASSABLE = 0, UNPASSABLE = 1, UNIT = 2, OBSTACLE = 3;

    private readonly byte[] _map;
    private readonly RouteSearch _search;

    /// <param name="map">What lies on each cell, row by row.</param>
    /// <param name="width">Cells of one row.</param>
    public BattlerMap(byte[] map, int width)
    {
        // Row and column arithmetic relies on full rows. An empty map passes, as the model's first
        // one with width 1 does. The array is kept, not copied.
        if (width <= 0 || map.Length % width != 0) throw new ArgumentException($"{map.Length} cells do not make rows of {width}.");
        (_map, Width) = (map, width);
        _search = new(this, map.Length);
    }

    public int Width { get; }
    public byte this[int cellIndex] => _map[cellIndex];

    public int GetRow(int cellIndex) => cellIndex / Width;
    public int GetCol(int cellIndex) => cellIndex % Width;

    /// <summary>
    /// Only UNPASSABLE and OBSTACLE block, so a cell marked UNIT still counts as passable.
    /// </summary>
    public IEnumerable<int> GetPassable() => All().Where(i => !HasObstacle(i));
    public IEnumerable<int> GetCells() => All().Where(IsInMap);
    public IEnumerable<int> GetObstacles() => All().Where(i => _map[i] == OBSTACLE);
    public bool HasObstacles(IEnumerable<int> path) => path.Any(HasObstacle);

    public int FlyingDistance(int cellIndex1, int cellIndex2) =>
        CellPosition.Of(cellIndex1, Width).DistanceEstimationTo(CellPosition.Of(cellIndex2, Width));

    /// <summary>
    /// A walker gets no route to a blocked goal, since neighbours leave it out; the start itself is
    /// not tested for obstacles.
    /// </summary>
    public IReadOnlyList<int> GetRoute(int cellIndex1, int cellIndex2, bool flying, IEnumerable<int>? addObstacles = null) =>
        _search.Find(cellIndex1, cellIndex2, flying, Listed(addObstacles));

    public IEnumerable<int> GetNeighborCells(int tileInd, bool flying = false, IEnumerable<int>? addObstacles = null)
    {
        // An odd row lies half a cell towards column 0, so its pairs begin one column earlier.
        // With Width 10, cell 34 in row 3 has 23 and 24 above, 43 and 44 below; cell 24 in row 2
        // has 14 and 15, 34 and 35.
        var above = tileInd - Width - (GetRow(tileInd) & 1);
        var below = above + 2 * Width;
        if (IsFree(above)) yield return above;
        if (IsFree(above + 1)) yield return above + 1;
        if (IsFree(below)) yield return below;
        if (IsFree(below + 1)) yield return below + 1;
        if (IsFree(tileInd - 1)) yield return tileInd - 1;
        if (IsFree(tileInd + 1)) yield return tileInd + 1;

        // IsInMap must come first: it turns away indexes outside the array before HasObstacle
        // reads it. Flyers skip both kinds of obstacle, but not the border.
        bool IsFree(int cell) => IsInMap(cell) && (flying || !HasObstacle(cell) && addObstacles?.Contains(cell) != true);
    }

    public IEnumerable<int> GetCellsAround(int tileInd, int range, bool isFlying, IEnumerable<int>? addObstacles = null) =>
        range <= 1 ? GetNeighborCells(tileInd, isFlying, addObstacles)
        : isFlying ? GetCellsInRange(tileInd, range).Where(IsInMap)
        : GetGroundCellsAround(tileInd, range, Listed(addObstacles));

    public IEnumerable<int> GetCellsInRange(int centerInd, int range) => All().Where(i => FlyingDistance(centerInd, i) <= range);

    /// <summary>Ring by ring, the nearest first.</summary>
    private IEnumerable<int> GetGroundCellsAround(int tileInd, int range, ICollection<int>? addObstacles)
    {
        if (tileInd < 0 || tileInd >= _map.Length) return [];
        var reached = new List<int> { tileInd };
        var isKnown = new bool[_map.Length];
        isKnown[tileInd] = true;
        // The list is result and queue at once. Fixing its end before each ring makes newly found
        // cells wait for the next one: with range 2, the first round expands the start, the second
        // its neighbours.
        for (int ring = 0, next = 0; ring < range && next < reached.Count; ring++)
            for (var end = reached.Count; next < end; next++)
                foreach (var cell in GetNeighborCells(reached[next], false, addObstacles))
                {
                    if (isKnown[cell]) continue;
                    isKnown[cell] = true;
                    reached.Add(cell);
                }
        return reached.Skip(1);
    }

    private IEnumerable<int> All() => Enumerable.Range(0, _map.Length);
    private bool HasObstacle(int cell) => _map[cell] is UNPASSABLE or OBSTACLE;

    private bool IsInMap(int cell)
    {
        // With Width 10 and 60 cells, rows 1 to 4 and columns 1 to 8 remain, so 11 is inside and
        // 19 is not. Negative indexes fail the first comparison.
        var column = cell % Width;
        return cell >= Width && cell < _map.Length - Width && column > 0 && column < Width - 1;
    }

    /// <summary>A search asks for the same cells again and again: they are worked out once.</summary>
    private static ICollection<int>? Listed(IEnumerable<int>? cells) => cells == null ? null : cells as ICollection<int> ?? [.. cells];
}
