using System.Collections;
using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>
/// Where the cells of the field lie. The battle reckons in units of which a cell is the root of 3 wide, and its rows go
/// toward -z; on the board a cell is 1 wide and z goes the other way. Only here the one becomes the other.
/// </summary>
public sealed class MovementGrid : ICellLights
{
    private const float xDist = 1.7320508f, zDist = 1.5f, offXSet = -.8660254f;
    private const float FlashTime = .25f;
    private static readonly Vector3 Origin = Hex.At(0, 0);

    private readonly GridMesh _mesh = new();
    private readonly CellMarker _choice = new(0xFFF0C0), _acting = new(Tone.Active);
    private GridSpriter? _signs;
    private Board? _board;
    private int _rows;

    /// <summary>Cells in a row, as the server counts them.</summary>
    public int Width { get; private set; } = 10;

    /// <summary>False while nothing can be ordered yet: what is lit waits for it.</summary>
    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            _board?.Change();
        }
    } = true;

    /// <summary>False leaves the bare land: no lines, no lights, no cursor.</summary>
    public bool IsShown
    {
        get;
        set
        {
            field = value;
            _board?.Change();
        }
    } = true;

    public int? Choice { set => Mark(_choice, value); }
    public int? Acting { set => Mark(_acting, value); }

    /// <summary>Draws the field on a board from now on.</summary>
    /// <param name="cells">Those that can be played on.</param>
    public void Lay(Board board, int width, int rows, IEnumerable<int> cells)
    {
        (_board, Width, _rows) = (board, width, rows);
        _mesh.Outline(cells.Select(PlaceOf));
        _signs = new(board);
        board.Drawing += Draw;
    }

    public Vector3 CellToPosition(int cellInd)
    {
        var (col, row) = (cellInd % Width, cellInd / Width);
        return new(col * xDist + (row % 2 == 0 ? 0 : offXSet), 0, -row * zDist);
    }

    public IEnumerable<Vector3> CellsToPositions(IEnumerable<int> cells) => cells.Select(CellToPosition);

    /// <summary>The row whose middle is nearest, and in it the nearest cell. It may lie beyond the field.</summary>
    public CellPosition PositionToCell(Vector3 pos)
    {
        var row = (int)MathF.Round(-pos.Z / zDist);
        return new((int)MathF.Round((pos.X - (row % 2 == 0 ? 0 : offXSet)) / xDist), row);
    }

    public int PositionToIndex(Vector3 pos) => PositionToCell(pos).Index(Width);

    /// <summary>The cell under a pixel of the window; null beside the field, of which the rim is a part.</summary>
    public int? CellAt(Vector2 pixel)
    {
        if (_board == null) return null;
        var (col, row) = PositionToCell(FromBoard(_board.Camera.ToGround(pixel)));
        return col >= 0 && col < Width && row >= 0 && row < _rows ? col + row * Width : null;
    }

    public static Vector3 ToBoard(Vector3 position) => Origin + ToBoardWay(position);

    /// <summary>For ways and heights, which begin anywhere.</summary>
    public static Vector3 ToBoardWay(Vector3 way) => new Vector3(way.X, way.Y, -way.Z) / xDist;

    public static Vector3 FromBoard(Vector3 place)
    {
        var way = (place - Origin) * xDist;
        return way with { Z = -way.Z };
    }

    public void Light(CellLights lights)
    {
        _mesh.Light([.. new[] { lights.Green, lights.Red, lights.LightRed, lights.Blue, lights.LightBlue, lights.Gray, lights.Yellow }.Select(Places)]);
        _signs?.Put(Places(lights.MeleeSigns), Places(lights.RangeSigns), Places(lights.WeakRangeSigns));
        _board?.Change();
    }

    /// <summary>Draws a line around each set of cells that is lit, until others are.</summary>
    public void Border(params IReadOnlyCollection<int>[] sets)
    {
        _mesh.Border([.. sets.SelectMany(Borders)]);
        _board?.Change();
    }

    public void ShowArea(int cell, int radius)
    {
        _mesh.Cover(Places(AOEHighliter.Around(cell, radius, Width, _rows)));
        _board?.Change();
    }

    public void Flash() => Project.Current.Loop.Routines.Run(Flashing());

    private Vector3[] Places(IReadOnlyCollection<int> cells) => [.. cells.Select(PlaceOf)];
    private Vector3 PlaceOf(int cell) => ToBoard(CellToPosition(cell));

    /// <summary>The edges behind which a cell of the set has no neighbour of the set.</summary>
    private IEnumerable<(Vector3 From, Vector3 To)> Borders(IReadOnlyCollection<int> cells)
    {
        foreach (var cell in cells)
        {
            var odd = cell / Width % 2;
            // Clockwise from the lower right, as the corners are counted.
            int[] neighbours = [cell + Width + 1 - odd, cell + Width - odd, cell - 1, cell - Width - odd, cell - Width + 1 - odd, cell + 1];
            for (var i = 0; i < 6; i++)
                if (!cells.Contains(neighbours[i]) || IsAcross(cell, neighbours[i]))
                    yield return (PlaceOf(cell) + Hex.Corner(i), PlaceOf(cell) + Hex.Corner(i + 1));
        }
    }

    /// <summary>Counted on beyond the end of a row, a cell lies on the other side of the field.</summary>
    private bool IsAcross(int cell, int neighbour) => Math.Abs(cell % Width - neighbour % Width) > 1;

    private void Draw(BoardBatch batch, float time)
    {
        if (!IsShown) return;
        _mesh.DrawLines(batch);
        if (IsOpen)
        {
            _mesh.DrawLights(_board!.Atlas, batch);
            _acting.Draw(_board.Atlas, batch);
        }
        _choice.Draw(_board!.Atlas, batch);
        if (IsOpen) _signs!.Draw(batch);
    }

    private void Mark(CellMarker marker, int? cell)
    {
        marker.Place = cell is { } at ? PlaceOf(at) : null;
        _board?.Change();
    }

    private IEnumerator Flashing()
    {
        var loop = Project.Current.Loop;
        for (var t = 0f; t < FlashTime; t += loop.Delta)
        {
            SetMaterialFlash(4 * t * (FlashTime - t) / (FlashTime * FlashTime));
            yield return null;
        }
        SetMaterialFlash(0);
    }

    private void SetMaterialFlash(float f)
    {
        _mesh.Flash = f;
        _board?.Change();
    }
}
