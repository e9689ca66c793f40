/*
 * Checks neighbours, distances, routes and reach on a BattlerMap of ten by ten hexagons, built by
 * Map from a few closed cells. The outermost cells are a border where nobody can stand. Walkers go
 * round obstacles and flyers over them.
 */
using Quillmere.Battle;

namespace Tests.Battle;

public class BattlerMapTests
{
    private static readonly int[] OnWay = [13, 23, 33];

    /// <summary>
    /// Neighbours come above, below, left, right. In even rows those above and below have the same
    /// column and the next, in odd rows the one before and the same. A UNIT at 55 closes nothing
    /// here.
    /// </summary>
    [Theory]
    [InlineData(22, false, "12 13 32 33 21 23")]
    [InlineData(35, false, "24 25 44 45 34 36")]
    [InlineData(11, false, "21 12")]
    [InlineData(54, false, "44 63 53 55")]
    [InlineData(54, true, "43 44 63 64 53 55")]
    public void Neighbours_lie_inside_the_border_and_walkers_avoid_obstacles(int cell, bool flying, string expected)
    {
        var map = Map((43, BattlerMap.UNPASSABLE), (64, BattlerMap.OBSTACLE), (55, BattlerMap.UNIT));
        Assert.Equal(expected, string.Join(' ', map.GetNeighborCells(cell, flying)));
    }

    [Fact]
    public void Distances_agree_with_the_shortest_ways_on_an_open_field()
    {
        var map = Map();
        foreach (var from in map.GetCells())
            foreach (var to in map.GetCells())
                Assert.Equal(map.FlyingDistance(from, to), map.GetRoute(from, to, false).Count - 1);
    }

    [Fact]
    public void A_walker_goes_round_what_is_in_the_way_and_a_flyer_over_it()
    {
        // With 13 occupied, column 3 is shut from row 1 to 4, so the walk must pass below.
        var map = Map((23, BattlerMap.OBSTACLE), (33, BattlerMap.OBSTACLE), (43, BattlerMap.UNPASSABLE));
        var walk = map.GetRoute(32, 34, false, [13]);
        Assert.Equal((32, 34), (walk[0], walk[^1]));
        Assert.All(walk.Zip(walk.Skip(1)), step => Assert.Equal(1, map.FlyingDistance(step.First, step.Second)));
        Assert.False(map.HasObstacles(walk));
        Assert.DoesNotContain(13, walk);
        var flight = map.GetRoute(32, 34, true, OnWay);
        Assert.Equal([32, 33, 34], flight);
        Assert.True(map.HasObstacles(flight));
    }

    [Theory]
    [InlineData(22, 22, "22")]
    [InlineData(22, 9, "")]
    [InlineData(22, 54, "")]
    [InlineData(22, 100, "")]
    [InlineData(-3, 22, "")]
    public void Where_no_way_leads_there_is_none(int from, int to, string expected) =>
        Assert.Equal(expected, string.Join(' ', Map().GetRoute(from, to, false, [54])));

    [Fact]
    public void Reach_is_counted_in_steps_for_walkers_and_in_distance_for_flyers()
    {
        var map = Map((23, BattlerMap.OBSTACLE), (32, BattlerMap.OBSTACLE), (33, BattlerMap.UNPASSABLE));
        // 22 is shut in but for the cells above and to its left.
        Assert.Equal("12 13 21 11 14 31", string.Join(' ', map.GetCellsAround(22, 2, false)));
        // A reach of 0 still gives the free neighbours.
        Assert.Equal("12 13 21", string.Join(' ', map.GetCellsAround(22, 0, false)));
        Assert.Contains(23, map.GetCellsAround(22, 2, true));
        Assert.Contains(22, map.GetCellsAround(22, 2, true));
        // Cell 3 is two steps away but on the border, which GetCellsInRange does not leave out.
        Assert.DoesNotContain(3, map.GetCellsAround(22, 2, true));
        Assert.Contains(3, map.GetCellsInRange(22, 2));
    }

    private static BattlerMap Map(params (int Cell, byte Code)[] things)
    {
        // Cells that are not listed stay 0, which is open ground.
        var ground = new byte[100];
        foreach (var (cell, code) in things) ground[cell] = code;
        return new(ground, 10);
    }
}
