/*
 * Checks how a location is read from the server's JSON and how ways are found on it. Small lands
 * are drawn as rows of text, and GetRoute is compared first with ways written out by hand and
 * then, on random lands, with a slow search kept here as the yardstick. Both searches must agree
 * cell by cell, ties included, not just in length.
 */
using System.Text.Json.Nodes;
using graph;
using StrategicalMap;

namespace Tests.Map;

public class LocationTests
{
    /// <summary>'.' can be walked on, '#' not, and on 'o' something stands.</summary>
    internal static LocationTemplate Draw(params string[] rows)
    {
        var cells = string.Concat(rows);
        // Only '#' closes the ground; an 'o' stays walkable terrain with an object on it. The
        // object takes its row before its column: in rows of three, index 5 gives row 1, column 2.
        return new("vale", "", rows[0].Length, rows.Length, [.. cells.Select(c => c != '#')],
            from cell in cells.Index()
            where cell.Item == 'o'
            select new MapObject("city", "c", "human", cell.Index / rows[0].Length, cell.Index % rows[0].Length, MapObject.Type.City));
    }

    [Fact]
    public void A_location_is_read_as_the_server_tells_it()
    {
        var vale = LocationTemplate.Parse(JsonNode.Parse("""
            {"id":"vale","sceneId":"","columns":3,"rows":2,"terrain":[1,0,2,1,1],"objects":[
              {"$type":"World.Hire","id":"Mill","x":1,"y":1,"modelId":"orc"},{"$type":"World.Teleport","id":"gate","x":9,"y":0,"modelId":"x"},
              {"$type":"World.SettingNpc","id":"tam","x":0,"y":0,"modelId":"elf","portraitId":"p"},{"$type":"World.Cloud","x":0,"y":1}]}
            """));
        // An empty sceneId falls back to the id of the location.
        Assert.Equal("vale", vale.SceneId);
        // The gate's x of 9 and y of 0 turn into row 0, column 9, even though that is outside the
        // grid. Its modelId is dropped, and the cloud is left out altogether.
        Assert.Equal(
            [
                new("hire", "Mill", "orc", 1, 1, MapObject.Type.Village),
                new("teleport", "gate", "", 0, 9, MapObject.Type.Teleport),
                new("npc", "tam", "elf", 0, 0, MapObject.Type.NPC, "p"),
            ],
            vale.MapObjects);
        // Takes in one cell beyond each edge, so positions outside the grid are tried too.
        GridPosition[] all = [.. from y in Enumerable.Range(-1, 4) from x in Enumerable.Range(-1, 5) select new GridPosition(x, y)];
        // The terrain lacks its last cell: nobody can stand there.
        Assert.Equal([new(0, 0), new(0, 1), new(1, 1)], all.Where(vale.CanStandAtPos));
        // Of the three cells with ground, 0,0 is taken by tam and 1,1 by the Mill, which leaves
        // 0,1.
        Assert.Equal([new(0, 1)], all.Where(vale.IsReachable));
        Assert.Throws<ArgumentException>(() => LocationTemplate.Parse(JsonNode.Parse("""{"id":"void","rows":4}""")));
    }

    /// <summary>
    /// The cases also settle that steps are not diagonal, that a closed start may be left, that an
    /// occupied goal gives no way, and that a way to one's own cell is that cell.
    /// </summary>
    [Theory]
    [InlineData("0,0 1,0 1,1", "...", "...", "...")]
    [InlineData("1,1 1,0 0,0", "...", "...", "...")]
    [InlineData("0,0 0,1 0,2 1,2 2,2 2,1 2,0", ".#.", ".o.", "...")]
    [InlineData("0,0 1,0", "#..", "...", "...")]
    [InlineData("0,0 -> 2,2", "..#", ".#.", "#..")]
    [InlineData("0,0 -> 1,1", "...", ".o.", "...")]
    [InlineData("1,1", "...", "...", "...")]
    public void The_way_is_short_and_always_the_same(string way, params string[] rows)
    {
        var vale = Draw(rows);
        GridPosition[] cells = [.. way.Split(' ').Where(c => c != "->").Select(c => new GridPosition(c[0] - '0', c[2] - '0'))];
        Assert.Equal(way.Contains("->") ? [] : cells, vale.GetRoute(cells[0], cells[^1]).Select(vale.PositionFromIndex));
    }

    /// <summary>The rule of the choice, written out plainly, must lead to the same steps on any land.</summary>
    [Fact]
    public void The_quick_search_walks_as_the_plain_one()
    {
        // The fixed seed gives the same sixty lands on each run. About a quarter of the cells are
        // closed, and start or goal may be among them.
        var random = new Random(7);
        for (var round = 0; round < 60; round++)
        {
            var rows = Enumerable.Range(0, 14).Select(_ => string.Concat(Enumerable.Range(0, 17).Select(_ => random.Next(4) == 0 ? '#' : '.'))).ToArray();
            var vale = Draw(rows);
            GridPosition from = new(random.Next(17), random.Next(14)), to = new(random.Next(17), random.Next(14));
            Assert.Equal(Plainly(vale, vale.PositionToIndex(from), vale.PositionToIndex(to)), vale.GetRoute(from, to));
        }
    }

    private static List<int> Plainly(LocationTemplate vale, int start, int goal)
    {
        var (open, closed, cameFrom, g) = (new List<int> { start }, new HashSet<int>(), new Dictionary<int, int>(), new Dictionary<int, float> { [start] = 0 });
        var near = new int[5];
        while (open.Count > 0)
        {
            // MinBy takes the first of equals, so the order in which cells were added to the list
            // decides ties and thereby the exact way.
            var current = open.MinBy(cell => g[cell] + GraphExtension.NodeDistance(cell, goal, vale.Width));
            if (current == goal)
            {
                List<int> route = [goal];
                while (cameFrom.TryGetValue(route[0], out var before)) route.Insert(0, before);
                return route;
            }
            open.Remove(current);
            closed.Add(current);
            foreach (var next in near[..vale.GetNeighborCellsWithoutUnits(current, false, near)])
            {
                // A closed cell is not looked at again, and an open one only for a strictly
                // shorter way. It then keeps its place in the list, which matters for ties.
                if (closed.Contains(next) || open.Contains(next) && g[current] + 1 >= g[next]) continue;
                (cameFrom[next], g[next]) = (current, g[current] + 1);
                if (!open.Contains(next)) open.Add(next);
            }
        }
        return [];
    }
}
