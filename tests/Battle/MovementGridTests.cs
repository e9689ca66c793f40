/*
 * Checks the geometry of the hexagonal field: where a cell lies, which cell a place belongs to,
 * and which cells surround another. MovementGrid must agree with the hexagons of the board, and
 * AOEHighliter must keep to the edges of the field.
 */
using Engine.Boards;
using Microsoft.Xna.Framework;
using Quillmere.Battle;

namespace Tests.Battle;

public class MovementGridTests
{
    private readonly MovementGrid _grid = new();

    [Fact]
    public void Cells_lie_in_rows_of_which_the_odd_ones_are_shifted()
    {
        Assert.Equal(Vector3.Zero, _grid.CellToPosition(0));
        // Each row lies 1.5 further along negative z, and an odd row begins half a cell to the
        // left. Cell 0 therefore has both 10 and 11 as neighbours below.
        Assert.Equal(new Vector3(-.8660254f, 0, -1.5f), _grid.CellToPosition(10));
        Assert.Equal(new Vector3(.8660254f, 0, -1.5f), _grid.CellToPosition(11));
        Assert.All(Enumerable.Range(0, 100), cell => Assert.Equal(cell, _grid.PositionToIndex(_grid.CellToPosition(cell))));
        // On the board they are the hexagons that are drawn there.
        Assert.All(Enumerable.Range(0, 100), cell =>
        {
            var place = MovementGrid.ToBoard(_grid.CellToPosition(cell));
            // The column is the remainder and the row the quotient by ten, so cell 42 is column 2
            // of row 4.
            Assert.Equal(new Point(cell % 10, cell / 10), Hex.CellOf(place));
            Assert.True(Vector3.Distance(_grid.CellToPosition(cell), MovementGrid.FromBoard(place)) < .0001f);
        });
    }

    /// <summary>
    /// Halfway between two rows the even one wins: -.75 is half a row and gives 0, -2.25 is one and
    /// a half and gives 2.
    /// </summary>
    [Theory]
    [InlineData(-.74f, 0)]
    [InlineData(-.75f, 0)] // halfway it is the even row
    [InlineData(-.76f, 1)]
    [InlineData(-2.25f, 2)]
    public void A_place_belongs_to_the_row_whose_middle_is_nearest(float z, int row) => Assert.Equal(row, _grid.PositionToCell(new(3, 5, z)).row);

    /// <summary>
    /// Cells beyond an edge are left out and do not wrap into the next row. With six rows cell 55
    /// loses its two neighbours below, and with twelve rows cell 105 keeps all six.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "0 1 10 11")]
    [InlineData(10, 1, "0 10 11 20")]
    [InlineData(44, 1, "34 35 43 44 45 54 55")]
    [InlineData(99, 1, "88 89 98 99")]
    [InlineData(55, 1, "44 45 54 55 56", 6)] // a field may be longer or shorter than it is wide
    [InlineData(105, 1, "95 96 104 105 106 115 116", 12)]
    public void A_wide_spell_covers_the_cells_around(int cell, int radius, string covered, int rows = 10) =>
        Assert.Equal(PlayedBattle.Cells(covered), AOEHighliter.Around(cell, radius, 10, rows).Order());

    /// <summary>
    /// The cell itself, 6 around it and 12 around those make 19. Cell 44 is far enough from the
    /// edges to lose none.
    /// </summary>
    [Fact]
    public void Two_steps_around_are_nineteen_cells() => Assert.Equal(19, AOEHighliter.Around(44, 2, 10, 10).Distinct().Count());
}
