using System.Text.Json.Nodes;
using graph;
using QMNet;

namespace StrategicalMap;

/// <summary>A location: where one can walk, and what stands there for good. It never changes; each message makes a new one.</summary>
public sealed class LocationTemplate : GraphLike
{
    private readonly bool[] _tiles, _busy;
    private readonly MapObject[] _mapObjects;

    /// <param name="tiles">Cells that can be walked on, row by row; those missing at the end cannot.</param>
    public LocationTemplate(string id, string sceneId, int columns, int rows, IReadOnlyList<bool> tiles, IEnumerable<MapObject> mapObjects)
    {
        if (columns <= 0 || rows <= 0) throw new ArgumentException($"The location \"{id}\" has no size.");
        (Id, SceneId, width, height) = (id, sceneId == "" ? id : sceneId, columns, rows);
        _tiles = new bool[checked(columns * rows)];
        for (var i = 0; i < Math.Min(_tiles.Length, tiles.Count); i++) _tiles[i] = tiles[i];
        _mapObjects = [.. mapObjects];
        _busy = new bool[_tiles.Length];
        foreach (var thing in _mapObjects)
            if (Contains(thing.Position)) _busy[PositionToIndex(thing.Position)] = true;
    }

    public string Id { get; }
    /// <summary>Names the land that the player sees.</summary>
    public string SceneId { get; }
    public int width { get; }
    public int height { get; }

    public int NodeCount => _tiles.Length;
    public int Width => width;
    public IReadOnlyList<MapObject> MapObjects => _mapObjects;

    public static LocationTemplate Parse(JsonNode? json) => new(json.Text("id"), json.Text("sceneId"), json.Int("columns"), json.Int("rows"),
        [.. json.Items("terrain").Select(cell => cell.Int() == 1)],
        json.Items("objects").Select(MapObject.Parse).Where(thing => thing.MapObjectType != MapObject.Type.None));

    /// <summary>It would look the same, and the same ways lead through it.</summary>
    public bool IsLike(LocationTemplate other) =>
        (Id, SceneId, width, height) == (other.Id, other.SceneId, other.width, other.height)
        && _tiles.SequenceEqual(other._tiles) && _mapObjects.SequenceEqual(other._mapObjects);

    public int PositionToIndex(GridPosition pos) => pos.x + pos.y * width;
    public GridPosition PositionFromIndex(int index) => new(index % width, index / width);

    public bool CanStandAt(int index) => _tiles[index];
    public bool CanStandAtPos(GridPosition pos) => Contains(pos) && CanStandAt(PositionToIndex(pos));
    public bool Busy(int index) => _busy[index];
    public bool PosIsBusy(GridPosition pos) => Contains(pos) && Busy(PositionToIndex(pos));
    /// <summary>A hero may stop there.</summary>
    public bool IsReachable(GridPosition pos) => CanStandAtPos(pos) && !PosIsBusy(pos);

    /// <summary>
    /// Where a hero goes who is sent to a cell: there, or to the cell around it that is nearest to the hero. Null when there
    /// is none, and always for what lies at the edge.
    /// </summary>
    public GridPosition? FindGoodGpos(GridPosition gp, GridPosition hero)
    {
        if (IsReachable(gp)) return gp;
        if (gp.x < 1 || gp.x > width - 2 || gp.y < 1 || gp.y > height - 2) return null;
        GridPosition? best = null;
        for (var y = gp.y - 1; y <= gp.y + 1; y++)
            for (var x = gp.x - 1; x <= gp.x + 1; x++)
            {
                var near = new GridPosition(x, y);
                if (IsReachable(near) && (best == null || near.Magnitude(hero) < best.Value.Magnitude(hero))) best = near;
            }
        return best;
    }

    public int GetNeighborCellsWithoutUnits(int index, bool flying, Span<int> cells)
    {
        int x = index % width, y = index / width, count = 0;
        // This order decides which of several equally short routes is walked.
        if (y > 0) Take(index - width, cells);
        if (x > 0) Take(index - 1, cells);
        Take(index, cells);
        if (x < width - 1) Take(index + 1, cells);
        if (y < height - 1) Take(index + width, cells);
        return count;

        void Take(int cell, Span<int> into)
        {
            if (flying || _tiles[cell] && !_busy[cell]) into[count++] = cell;
        }
    }

    private bool Contains(GridPosition pos) => pos.x >= 0 && pos.y >= 0 && pos.x < width && pos.y < height;
}
