/*
 * Paints the ground into one bitmap, layer over layer, so the order in Paint decides what covers
 * what. Soft washes come first from a small picture that is stretched, then fields, waters, roads,
 * signs and clouds, drawn in units of cells. Paper grain and ageing follow in pixels over
 * everything. Area turns the cells of some terrains into one hand-drawn outline, which the washes,
 * fields and waters share.
 */
using Engine.Boards;
using Engine.Painting;
using SkiaSharp;

namespace StrategicalMap;

/// <summary>Draws a location as an old map: washes of colour and brown ink on parchment. One unit is one cell.</summary>
/// <param name="sceneId">Decides about its waters and clouds.</param>
public sealed class ChartPainter(DrawnGround ground, string sceneId = "")
{
    /// <summary>Pixels of the longer side, and of one cell at most.</summary>
    private const int Side = 1600, LargestCell = 44, WetCell = 6;
    private const uint Ink = 0x4A2E18, Green = 0x8E9A54;
    /// <summary>
    /// Both in cells, for Area: how far an outline may stray, and how widely its corners are
    /// rounded.
    /// </summary>
    private const float Wobble = .16f, Corner = 1.1f;

    /// <summary>
    /// Row by row from the top, so that a sign further down is painted later and stands in front of
    /// those behind it.
    /// </summary>
    private readonly (int X, int Y)[] _cells = [.. from y in Enumerable.Range(0, ground.Height) from x in Enumerable.Range(0, ground.Width) select (x, y)];
    private readonly MinimapEffectsController _effects = new(ground, MinimapEffectSettingsHolder.GetSettings(sceneId));
    private readonly uint _paper = ground.Land switch { "cave" => 0xD8C6A0, "marsh" => 0xE0D8B0, "winter" => 0xF0EBDC, _ => 0xEEDDB4 };

    public SKBitmap Paint()
    {
        // Whole pixels for one cell. A ground of 50 by 30 gets 32 and a picture of 1600 by 960;
        // one of 20 by 20 would get 80 but is held at 44. The lower bound of 4 lets a very large
        // ground exceed Side.
        var cell = Math.Clamp(Side / Math.Max(ground.Width, ground.Height), 4, LargestCell);
        return Bitmaps.New(ground.Width * cell, ground.Height * cell, canvas =>
        {
            var all = new SKRect(0, 0, ground.Width * cell, ground.Height * cell);
            // Drawn before the canvas is scaled, since its target is given in pixels; the linear
            // filter blurs it as it grows.
            using (var wet = Wet()) canvas.DrawImage(wet, all, new SKSamplingOptions(SKFilterMode.Linear));
            canvas.Scale(cell);
            Fields(canvas);
            Waters(canvas);
            Roads(canvas);
            foreach (var (x, y) in _cells) Sign(canvas, x, y);
            _effects.Clouds(canvas);
            // Grain and age are measured in pixels; under the cell scale they would come out many
            // times too coarse.
            canvas.ResetMatrix();
            using var grain = Brushes.Paper(150);
            canvas.DrawPaint(grain);
            Age(canvas, ground.Width * cell, ground.Height * cell);
        });
    }

    /// <summary>What was painted on wet paper has no sharp edges: it is painted small.</summary>
    private SKImage Wet()
    {
        // The small bitmap is only a step on the way; the image made from it belongs to the
        // caller, who disposes of it.
        using var small = Bitmaps.New(ground.Width * WetCell, ground.Height * WetCell, canvas =>
        {
            canvas.Clear(Tone.Sk(_paper));
            canvas.Scale(WetCell);
            Meadows(canvas);
            Wash(canvas, Green, 130, Terrain.Wood);
            Wash(canvas, 0x9A7C58, 110, Terrain.Mountain, Terrain.Rocks);
        });
        return SKImage.FromBitmap(small);
    }

    /// <summary>Fresh grass and dry, as a hasty brush leaves them.</summary>
    private void Meadows(SKCanvas canvas)
    {
        foreach (var (x, y) in _cells)
        {
            // One dab for each block of three by three cells. Its radius of 4.5 reaches beyond the
            // block, so neighbouring dabs run into each other and the blocks do not show.
            if (x % 3 != 0 || y % 3 != 0) continue;
            var fresh = Noise.At(x * .13f + 4, y * .13f + 9);
            // The further the noise is from the middle, the stronger the tint: .75 gives green
            // with an alpha of 27 + 8 = 35, and .5 leaves only the 8.
            var colour = Tone.Sk(fresh > .5f ? Green : 0xD8B070, (int)(110 * MathF.Abs(fresh - .5f)) + 8);
            using var tint = Brushes.Glow(new(x + 1.5f, y + 1.5f), 4.5f, (0, colour), (1, SKColor.Empty));
            canvas.DrawCircle(x + 1.5f, y + 1.5f, 4.5f, tint);
        }
    }

    private void Wash(SKCanvas canvas, uint colour, int alpha, params Terrain[] kinds)
    {
        using var area = Area(kinds);
        using var wash = Brushes.Fill(colour, alpha);
        // The blur is scaled with the canvas, so it is counted in cells too.
        wash.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, .45f);
        canvas.DrawPath(area, wash);
    }

    /// <summary>Furrows, each field its own way.</summary>
    private void Fields(SKCanvas canvas)
    {
        using var area = Area(Terrain.Field);
        if (area.IsEmpty) return;
        using var corn = Brushes.Fill(0xDCA840, 120);
        canvas.DrawPath(area, corn);
        using var furrow = Brushes.Line(Ink, .05f, 110);
        canvas.Save();
        // The outline wobbles across the cells, so furrows are clipped to it. The edge is drawn
        // after Restore, or the clip would cut off its outer half.
        canvas.ClipPath(area);
        foreach (var (x, y) in _cells)
        {
            if (ground.At(x, y) != Terrain.Field) continue;
            // Three furrows, at .17, .5 and .83, all slanting down to the right at 45 degrees.
            // Each leaves the cell where the same furrow enters the next one, so lines run through
            // the whole field unbroken.
            for (var part = .17f; part < 1; part += .33f)
            {
                canvas.DrawLine(x + part, y, x + 1, y + 1 - part, furrow);
                canvas.DrawLine(x, y + 1 - part, x + part, y + 1, furrow);
            }
        }
        canvas.Restore();
        using var edge = Brushes.Line(Ink, .06f, 150);
        canvas.DrawPath(area, edge);
    }

    private void Waters(SKCanvas canvas)
    {
        // Bridges count as water here, so the stream is not interrupted beneath them; Roads draws
        // the way across afterwards.
        using var area = Area(Terrain.Water, Terrain.Bridge);
        if (area.IsEmpty) return;
        _effects.Waters(canvas, area);
        using var shore = Brushes.Line(Ink, .11f, 220);
        canvas.DrawPath(area, shore);
    }

    private void Roads(SKCanvas canvas)
    {
        using var path = new ChartRoads(ground).Draw();
        // First a wide ink line, then a narrower opaque one on top, which leaves an ink border of
        // .08 on either side. All roads are in one path, so no border crosses a junction.
        foreach (var (colour, width) in new[] { (Ink, .46f), (0xE6C488u, .3f) })
        {
            using var line = Brushes.Line(colour, width, colour == Ink ? 190 : 255);
            (line.StrokeCap, line.StrokeJoin) = (SKStrokeCap.Round, SKStrokeJoin.Round);
            canvas.DrawPath(path, line);
        }
    }

    private void Sign(SKCanvas canvas, int x, int y)
    {
        // A hash of .5 leaves the sign at its usual place, others shift it a little, so that the
        // grid does not show. Luck is hashed from other numbers, so size and kind do not simply
        // follow the shift.
        float left = x + .5f + .3f * (Noise.Hash(x, y) - .5f), foot = y + .85f + .2f * (Noise.Hash(y, x) - .5f), luck = Noise.Hash(x + 31, y + 7);
        switch (ground.At(x, y))
        {
            // Every second cell of a wood, as on a chessboard, has its tree; the others need luck
            // above .5. Cells that match no case stay without a sign.
            case Terrain.Wood when (x + y) % 2 == 0 || luck > .5f: ChartSigns.Tree(canvas, left, foot, .95f + .35f * luck, luck > .45f); break;
            // A peak spans about two cells each way, hence one for each block of two by two, moved
            // towards its middle. Since && binds before ||, great luck puts one on any other
            // mountain cell.
            case Terrain.Mountain when x % 2 == 0 && y % 2 == 0 || luck > .93f:
                ChartSigns.Peak(canvas, left + .5f, foot + .8f, 1.5f + .9f * luck, x + y);
                break;
            case Terrain.Rocks: ChartSigns.Peak(canvas, left, foot, .8f, x + y); break;
            case Terrain.Menhirs: ChartSigns.Menhirs(canvas, left, foot); break;
            case Terrain.Flowers when luck > .35f: ChartSigns.Bloom(canvas, left, foot, luck); break;
            case Terrain.Grass when luck > .9f: ChartSigns.Tuft(canvas, left, foot); break;
        }
    }

    /// <summary>Where one of these is, with an edge such as a hand draws it.</summary>
    private SKPath Area(params ReadOnlySpan<Terrain> kinds)
    {
        var runs = new List<SKRectI>();
        for (var y = 0; y < ground.Height; y++)
            for (var x = 0; x < ground.Width; x++)
            {
                // Collects one run of matching cells, with x ending just past it: cells 2 to 4
                // give from 2 and x 5. The loop's own step then skips only the cell that ended the
                // run.
                var from = x;
                while (x < ground.Width && kinds.Contains(ground.At(x, y))) x++;
                // What lies at the edge goes on beyond it.
                if (x > from) runs.Add(new(from == 0 ? -2 : from, y == 0 ? -2 : y, x == ground.Width ? x + 2 : x, y == ground.Height - 1 ? y + 3 : y + 1));
            }
        // Callers get an empty path, not null, and dispose of it like any other.
        if (runs.Count == 0) return new SKPath();
        using var region = new SKRegion();
        // The region merges the runs of all rows, so only the outer boundary is left and no lines
        // between rows.
        region.SetRects([.. runs]);
        using var blocks = region.GetBoundaryPath();
        using var round = SKPathEffect.CreateCorner(Corner);
        using var wobble = SKPathEffect.CreateDiscrete(.7f, Wobble);
        using var smooth = SKPathEffect.CreateCorner(Corner / 2);
        // A composed effect applies its inner part first: corners are rounded, then shaken, then
        // the shaken line is smoothed again.
        using var hand = new SKPaint { PathEffect = SKPathEffect.CreateCompose(smooth, SKPathEffect.CreateCompose(wobble, round)) };
        return hand.GetFillPath(blocks) ?? new SKPath();
    }

    /// <summary>The paper is older at its edges, and has been folded.</summary>
    private static void Age(SKCanvas canvas, float width, float height)
    {
        // The stroke runs along the rim, so half of it falls outside: at a width of 1600 it is 80
        // wide and darkens some 40 pixels inwards, softened by the blur.
        using (var burn = Brushes.Line(0x6A3C14, width * .05f, 130))
        {
            burn.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, width * .025f);
            canvas.DrawRect(0, 0, width, height, burn);
        }
        using var dark = Brushes.Line(0x4A2A10, 1.6f, 40);
        using var light = Brushes.Line(0xFFF6DC, 1.6f, 70);
        // Three upright folds and one level fold across the middle. The light line two pixels
        // beside each dark one makes it look like a crease.
        foreach (var part in new[] { .25f, .5f, .75f })
        {
            canvas.DrawLine(width * part, 0, width * part, height, dark);
            canvas.DrawLine(width * part + 2, 0, width * part + 2, height, light);
        }
        canvas.DrawLine(0, height / 2, width, height / 2, dark);
        canvas.DrawLine(0, height / 2 + 2, width, height / 2 + 2, light);
    }
}
