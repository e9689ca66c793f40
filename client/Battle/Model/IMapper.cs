namespace Quillmere.Battle;

/// <summary>
/// Answers what lies where on the arena. Troops are not part of it: cells that they block are handed in as obstacles.
/// </summary>
public interface IMapper
{
    /// <summary>Cells without an obstacle, the border included.</summary>
    IEnumerable<int> GetPassable();
    /// <summary>Cells inside the border.</summary>
    IEnumerable<int> GetCells();
    /// <summary>Cells on which something stands to be seen.</summary>
    IEnumerable<int> GetObstacles();
    bool HasObstacles(IEnumerable<int> path);
    /// <summary>Cells of one row.</summary>
    int Width { get; }
    /// <summary>Steps between two cells when nothing is in the way.</summary>
    int FlyingDistance(int cellIndex1, int cellIndex2);
    /// <summary>Both ends included; empty when there is no way.</summary>
    IReadOnlyList<int> GetRoute(int cellIndex1, int cellIndex2, bool flying, IEnumerable<int>? addObstacles = null);
    IEnumerable<int> GetNeighborCells(int tileInd, bool flying = false, IEnumerable<int>? addObstacles = null);
    /// <summary>
    /// Where a troop can be after so many steps, at least one. With more steps than one a flyer is told all cells in
    /// reach, its own and blocked ones too.
    /// </summary>
    IEnumerable<int> GetCellsAround(int tileInd, int range, bool isFlying, IEnumerable<int>? addObstacles = null);
    /// <summary>All cells up to this distance, border and centre included.</summary>
    IEnumerable<int> GetCellsInRange(int centerInd, int range);
    int GetRow(int cellIndex);
    int GetCol(int cellIndex);
}
