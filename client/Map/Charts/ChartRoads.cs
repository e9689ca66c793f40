using Engine.Boards;
using SkiaSharp;

namespace StrategicalMap;

/// <summary>Finds the roads among the cells of a location and draws each in one stroke, without the steps of the grid.</summary>
internal sealed class ChartRoads(DrawnGround ground)
{
    private const int Smoothness = 3;
    private static readonly (int X, int Y)[] Ways = [(1, 0), (0, 1), (-1, 0), (0, -1), (1, 1), (-1, 1), (-1, -1), (1, -1)];

    private readonly HashSet<((int, int), (int, int))> _walked = [];

    public SKPath Draw()
    {
        using var builder = new SKPathBuilder();
        var cells = (from y in Enumerable.Range(0, ground.Height) from x in Enumerable.Range(0, ground.Width) where IsRoad(x, y) select (x, y)).ToArray();
        // From ends and crossings first; what is left then are rings.
        foreach (var start in cells.Where(cell => Next(cell).Count() != 2).Concat(cells))
            foreach (var next in Next(start)) Walk(builder, start, next);
        return builder.Detach();
    }

    private void Walk(SKPathBuilder builder, (int X, int Y) from, (int X, int Y) to)
    {
        if (_walked.Contains((from, to))) return;
        List<(int X, int Y)> way = [from];
        while (_walked.Add((from, to)))
        {
            _walked.Add((to, from));
            way.Add(to);
            var ahead = Next(to).Where(cell => cell != from).ToArray();
            if (ahead.Length != 1) break;
            (from, to) = (to, ahead[0]);
        }
        for (var i = 0; i < way.Count; i++)
        {
            // The ends stay where they are, for other roads begin there.
            var reach = Math.Min(Smoothness, Math.Min(i, way.Count - 1 - i));
            var near = way.GetRange(i - reach, 2 * reach + 1);
            var at = new SKPoint((float)near.Average(c => c.X) + .5f, (float)near.Average(c => c.Y) + .5f);
            if (i == 0) builder.MoveTo(at); else builder.LineTo(at);
        }
    }

    /// <summary>A slanting way counts only where no straight one leads round.</summary>
    private IEnumerable<(int X, int Y)> Next((int X, int Y) cell) =>
        from way in Ways
        where IsRoad(cell.X + way.X, cell.Y + way.Y) && (way.X == 0 || way.Y == 0 || !IsRoad(cell.X + way.X, cell.Y) && !IsRoad(cell.X, cell.Y + way.Y))
        select (cell.X + way.X, cell.Y + way.Y);

    private bool IsRoad(int x, int y) => x >= 0 && y >= 0 && x < ground.Width && y < ground.Height && ground.At(x, y) is Terrain.Road or Terrain.Bridge;
}
