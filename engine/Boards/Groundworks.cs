/*
 * Draws cell by cell on a canvas where one unit is one cell. Roads draws its lines in white only,
 * while Over adds fields and bridges in colour, chosen by the terrain of each cell. Every shape
 * looks at the neighbouring cells in the map to decide where it ends or joins, so cells drawn one
 * by one fit together. Variation comes from hashes of the coordinates, not from kept state.
 */
using Engine.Painting;
using SkiaSharp;

namespace Engine.Boards;

/// <summary>What people have made of the ground: roads, the bridges on which they cross water, and fields.</summary>
internal sealed class Groundworks(TerrainMap map)
{
    private const float RoadWidth = .7f, DeckWidth = .66f, Landing = .34f;
    private const int Planks = 7, Furrows = 6;
    private static readonly (uint Soil, uint Crop)[] Crops = [(0x8A6A34, 0xDDBB58), (0x5E5426, 0x8FA83E), (0x6E4E2C, 0x9A7444)];
    private static readonly (int X, int Y)[] Sides = [(0, -1), (1, 0), (0, 1), (-1, 0)];

    /// <summary>From each side on which a road goes on to the next, so that it rounds its corners.</summary>
    public void Roads(SKCanvas canvas)
    {
        using var white = Brushes.Line(0xFFFFFF, RoadWidth);
        white.StrokeCap = SKStrokeCap.Round;
        foreach (var (x, y) in TerrainMap.Seen(canvas))
        {
            if (!map.IsRoad(x, y)) continue;
            var middle = new SKPoint(x + .5f, y + .5f);
            // An end is the middle of a shared side, the same point that the neighbour reckons, so
            // their lines meet there.
            SKPoint[] ends = [.. Sides.Where(s => map.IsRoad(x + s.X, y + s.Y)).Select(s => new SKPoint(middle.X + s.X * .5f, middle.Y + s.Y * .5f))];
            if (ends.Length == 2)
            {
                using var builder = new SKPathBuilder();
                builder.MoveTo(ends[0]);
                // The middle only pulls the curve. In cell (3, 2) with roads above and to the left
                // it passes (3.375, 2.375); between opposite sides it is straight.
                builder.QuadTo(middle, ends[1]);
                using var bend = builder.Detach();
                canvas.DrawPath(bend, white);
                continue;
            }
            // With round caps this is a dot as wide as the road, the only mark of a road cell
            // without neighbours.
            canvas.DrawLine(middle, middle + new SKPoint(.01f, 0), white);
            foreach (var end in ends) canvas.DrawLine(middle, end, white);
        }
    }

    public void Over(SKCanvas canvas)
    {
        foreach (var (x, y) in TerrainMap.Seen(canvas))
            if (map[x, y] == Terrain.Field) Field(canvas, x, y);
            else if (map[x, y] == Terrain.Bridge) Bridge(canvas, x, y);
    }

    /// <summary>Drawn from left to right, and turned when it leads the other way.</summary>
    private void Bridge(SKCanvas canvas, int x, int y)
    {
        var isTurned = !map.IsRoad(x - 1, y) && !map.IsRoad(x + 1, y);
        bool Ends(int side) => map[x + (isTurned ? 0 : side), y + (isTurned ? side : 0)] != Terrain.Bridge;
        // Only an end of the bridge reaches .34 onto the bank; inner cells stop at their edge,
        // where the next goes on.
        float from = Ends(-1) ? -Landing : 0, to = Ends(1) ? 1 + Landing : 1, top = (1 - DeckWidth) / 2, bottom = top + DeckWidth;
        canvas.Save();
        canvas.Translate(x, y);
        // This swaps x and y instead of rotating, so the shadow still falls to the right and down.
        if (isTurned) canvas.Concat(new SKMatrix(0, 1, 0, 1, 0, 0, 0, 0, 1));
        using var shade = Brushes.Fill(0x06121A, 110);
        canvas.DrawRect(from + .1f, top + .1f, to - from, DeckWidth + .06f, shade);
        using var dark = Brushes.Fill(0x2E1B0C);
        canvas.DrawRect(from, top, to - from, DeckWidth, dark);
        // A bridge of one cell runs from -2.38 to 9.38 and gets planks -2 to 9; an inner cell gets
        // 0 to 6.
        for (var i = (int)MathF.Round(from * Planks); i < to * Planks; i++)
        {
            float luck = Noise.Hash(x * Planks + i, y * 31), uneven = .03f * Noise.Hash(i, x + y);
            using var plank = Brushes.Fill(Tone.Mix(0x7A5430, 0xC09A66, luck));
            // The height grows by as much as the top rises, so only the upper ends are uneven. The
            // gaps let the dark deck show.
            canvas.DrawRect((i + .09f) / Planks, top - uneven, .82f / Planks, DeckWidth + uneven, plank);
        }
        using var rail = Brushes.Line(0x4A2E16, .085f);
        using var light = Brushes.Line(0xD8B47C, .03f);
        using var post = Brushes.Fill(0x3A2210);
        foreach (var side in new[] { top, bottom })
        {
            canvas.DrawLine(from, side, to, side, rail);
            canvas.DrawLine(from, side - .02f, to, side - .02f, light);
            // Gives three posts; the .01 keeps rounding in the sum from losing the last.
            for (var at = from; at <= to + .01f; at += (to - from) / 2) canvas.DrawCircle(at, side, .075f, post);
        }
        canvas.Restore();
    }

    /// <summary>A patch of fields is sown with one thing.</summary>
    private void Field(SKCanvas canvas, int x, int y)
    {
        // Goes left, then up, to a corner that all cells of a rectangular patch share: in one from
        // (4, 2) to (6, 3), cell (6, 3) ends at (4, 2). The same corner gives the same hash and
        // crop.
        var (left, top) = (x, y);
        while (left > 0 && map[left - 1, y] == Terrain.Field) left--;
        while (top > 0 && map[left, top - 1] == Terrain.Field) top--;
        // Taking .01 off keeps the index at 2 even for a hash of 1.
        var (soil, crop) = Crops[(int)(Noise.Hash(left, top) * (Crops.Length - .01f))];
        // Asks for cells beyond the rim too, such as column -1, so the map must answer for them.
        float Edge(int dx, int dy) => map[x + dx, y + dy] == Terrain.Field ? 0 : .1f;
        float from = x + Edge(-1, 0), to = x + 1 - Edge(1, 0), high = y + Edge(0, -1), low = y + 1 - Edge(0, 1);
        using var ground = Brushes.Fill(soil, 215);
        canvas.DrawRect(from, high, to - from, low - high, ground);
        for (var i = 0; i < Furrows; i++)
        {
            var at = y + (i + .5f) / Furrows;
            // At an open upper edge the first furrow, at .083, falls within the margin of .1 and
            // is left out.
            if (at < high || at > low) continue;
            using var row = Brushes.Line(crop, .1f, 225);
            using var light = Brushes.Line(Tone.Mix(crop, 0xFFFFFF, .45f), .028f, 200);
            for (var part = 0; part < 4; part++)
            {
                float begin = Math.Max(from, x + part / 4f), end = Math.Min(to, x + (part + 1) / 4f);
                // Each quarter of a furrow shifts by up to .015, so that it looks drawn by hand; x
                // * 4 + part goes on counting into the next cell.
                var lean = .03f * (Noise.Hash(x * 4 + part, y * Furrows + i) - .5f);
                canvas.DrawLine(begin, at + lean, end, at + lean, row);
                canvas.DrawLine(begin, at + lean - .03f, end, at + lean - .03f, light);
            }
        }
    }
}
