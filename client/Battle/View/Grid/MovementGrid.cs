using System.Collections;
using Engine.Boards;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>
/// Where the cells of the field lie. The battle reckons in units of which a cell is the root of 3 wide, and its rows go
/// toward -z; on the board a cell is 1 wide and z goes the other way. Only here the one becomes the other.
/// </summary>
public sealed class MovementGrid
{
    private const float xDist = 1.7320508f, zDist = 1.5f, offXSet = -.8660254f;
    private const float FlashTime = .25f;
    private static readonly Vector3 Origin = Hex.At(0, 0);

    private readonly GridMesh _mesh = new();
    private Board? _board;
    private int _rows;

    /// <summary>Cells in a row, as the server counts them.</summary>
    public int Width { get; private set; } = 10;

    public GridSpriter Markers { get; } = new();

    /// <summary>Draws the field on a board from now on.</summary>
    /// <param name="cells">Those that can be played on.</param>
    public void Lay(Board board, int width, int rows, IEnumerable<int> cells)
    {
        (_board, Width, _rows) = (board, width, rows);
        _mesh.Outline(cells.Select(PlaceOf));
        Markers.Init(board, PlaceOf);
        board.Drawing += Draw;
    }

    public Vector3 CellToPosition(int cellInd)
    {
        var (col, row) = (cellInd % Width, cellInd / Width);
        return new(col * xDist + (row % 2 == 0 ? 0 : offXSet), 0, -row * zDist);
    }

    public Vector3 CellToPosition(CellPosition cell) => CellToPosition(cell.col + cell.row * Width);

    public IEnumerable<Vector3> CellsToPositions(IEnumerable<int> cells) => cells.Select(CellToPosition);

    /// <summary>The row whose middle is nearest, and in it the nearest cell. It may lie beyond the field.</summary>
    public CellPosition PositionToCell(Vector3 pos)
    {
        var row = (int)MathF.Round(-pos.Z / zDist);
        return new((int)MathF.Round((pos.X - (row % 2 == 0 ? 0 : offXSet)) / xDist), row);
    }

    public int PositionToIndex(Vector3 pos)
    {
        var cell = PositionToCell(pos);
        return cell.col + cell.row * Width;
    }

    /// <summary>The cell under a pixel of the window; null beside the field, of which the rim is a part.</summary>
    public CellPosition? CellAt(Vector2 pixel)
    {
        if (_board == null) return null;
        var cell = PositionToCell(FromBoard(_board.Camera.ToGround(pixel)));
        return cell.col >= 0 && cell.col < Width && cell.row >= 0 && cell.row < _rows ? cell : null;
    }

    public static Vector3 ToBoard(Vector3 position) => Origin + ToBoardWay(position);

    /// <summary>For ways and heights, which begin anywhere.</summary>
    public static Vector3 ToBoardWay(Vector3 way) => new Vector3(way.X, way.Y, -way.Z) / xDist;

    public static Vector3 FromBoard(Vector3 place)
    {
        var way = (place - Origin) * xDist;
        return way with { Z = -way.Z };
    }

    /// <summary>Lights up sets of cells; null lights none. The last set lies on top.</summary>
    public void Highlight(int[]? blueInds, int[]? lightBlueInds, int[]? redInds, int[]? lightRedInds, int[]? greenInds, int[]? grayInds, int[]? yellowInds)
    {
        HideAOE();
        Paint((GridColour.Green, greenInds), (GridColour.Red, redInds), (GridColour.LightRed, lightRedInds), (GridColour.Blue, blueInds),
            (GridColour.LightBlue, lightBlueInds), (GridColour.Gray, grayInds), (GridColour.Yellow, yellowInds));
    }

    /// <summary>Sets of cells with a line around each of them, for looking at what a troop could do.</summary>
    public void HighlightWithBorder(int[]? greenInds, int[]? redInds, int[]? blueInds, int[]? otherInds, int[]? ranged)
    {
        Highlight(blueInds, null, redInds, null, greenInds, otherInds, null);
        _mesh.Border([.. new[] { greenInds, redInds, blueInds, ranged }.SelectMany(set => Borders(set ?? []))]);
    }

    public void RemoveHighlight()
    {
        HideAOE();
        Paint();
    }

    /// <summary>All cells within so many steps of one, over whatever is lit.</summary>
    public void ShowAOE(int centerCell, int radius)
    {
        if (radius <= 0) return;
        _mesh.Cover([.. AOEHighliter.Around(centerCell, radius, Width).Select(PlaceOf)]);
        _board?.Change();
    }

    public void HideAOE()
    {
        _mesh.Cover([]);
        _board?.Change();
    }

    /// <summary>A touch that hit nothing is answered by the whole field.</summary>
    public void Flash() => Project.Current.Loop.Routines.Run(Flashing());

    private void Paint(params ReadOnlySpan<(GridColour Colour, int[]? Cells)> sets)
    {
        _mesh.Clear();
        foreach (var (colour, cells) in sets)
            if (cells != null) _mesh.Fill(colour, [.. cells.Select(PlaceOf)]);
        _board?.Change();
    }

    private Vector3 PlaceOf(int cell) => ToBoard(CellToPosition(cell));

    /// <summary>The edges behind which a cell of the set has no neighbour of the set.</summary>
    private IEnumerable<(Vector3 From, Vector3 To)> Borders(int[] cells)
    {
        foreach (var cell in cells)
        {
            var odd = cell / Width % 2;
            // Clockwise from the lower right, as the corners are counted.
            int[] neighbours = [cell + Width + 1 - odd, cell + Width - odd, cell - 1, cell - Width - odd, cell - Width + 1 - odd, cell + 1];
            for (var i = 0; i < 6; i++)
                if (!cells.Contains(neighbours[i])) yield return (PlaceOf(cell) + Hex.Corner(i), PlaceOf(cell) + Hex.Corner(i + 1));
        }
    }

    private void Draw(BoardBatch batch, float time)
    {
        _mesh.Draw(_board!.Atlas, batch);
        Markers.Draw(batch, time);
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
