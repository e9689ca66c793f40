/*
 * Draws the single signs of a chart straight onto the canvas the caller has scaled to cells. Since
 * y grows downwards, heights are subtracted from the foot. Most signs lay a wash, then a shade,
 * then ink over it, and those with corners go through Fill. Variation comes in only by the
 * arguments, such as size, luck or seed.
 */
using Engine.Painting;
using SkiaSharp;

namespace StrategicalMap;

/// <summary>The little drawings of which a chart is made, with pen and a thin wash. Units are cells; the place is that of the foot.</summary>
internal static class ChartSigns
{
    private const uint Ink = 0x4A2E18;

    public static void Tree(SKCanvas canvas, float x, float foot, float tall, bool isRound)
    {
        using var leaves = Brushes.Fill(isRound ? 0x8E9C4Cu : 0x6E8448u);
        using var shade = Brushes.Fill(0x3E5228, 150);
        using var line = Brushes.Line(Ink, .055f, 225);
        // The trunk comes first and reaches .3 of the height, while either crown begins lower, at
        // about .2, and hides its upper end.
        canvas.DrawLine(x, foot, x, foot - tall * .3f, line);
        if (isRound)
        {
            var r = tall * .34f;
            canvas.DrawCircle(x, foot - tall * .56f, r, leaves);
            // Angles run clockwise from the right, so the filled segment goes from the upper right
            // to the lower left and shades the lower right side. The ink circle follows, so that
            // the shade does not cover it.
            canvas.DrawArc(new(x - r, foot - tall * .56f - r, x + r, foot - tall * .56f + r), -60, 180, false, shade);
            canvas.DrawCircle(x, foot - tall * .56f, r, line);
            return;
        }
        var half = tall * .26f;
        Fill(canvas, leaves, line, (x - half, foot - tall * .2f), (x, foot - tall), (x + half, foot - tall * .2f));
        Fill(canvas, shade, null, (x, foot - tall), (x + half, foot - tall * .2f), (x + half * .2f, foot - tall * .2f));
    }

    /// <summary>A peak with its dark side to the right, hatched.</summary>
    public static void Peak(SKCanvas canvas, float x, float foot, float tall, int seed)
    {
        // The seed moves only the summit sideways; the foot always stays centred on x.
        var (half, top) = (tall * .62f, x + tall * .16f * (Noise.Hash(seed, 3) - .5f));
        using var face = Brushes.Fill(0xDCC396);
        using var shade = Brushes.Fill(0x8A6844, 200);
        using var line = Brushes.Line(Ink, .075f, 235);
        // Shared by the shade and the pen line, so that the ridge is inked exactly where the dark
        // side begins.
        var crest = (x + half * .18f, foot - tall * .45f);
        Fill(canvas, face, null,
            (x - half, foot), (x - half * .4f, foot - tall * .62f), (top, foot - tall), (x + half * .5f, foot - tall * .5f), (x + half, foot));
        Fill(canvas, shade, null, (top, foot - tall), (x + half * .5f, foot - tall * .5f), (x + half, foot), (x + half * .3f, foot), crest);
        // Drawn by hand and not by Fill, because the outline must stay open: a closed one would
        // put a line along the ground. The second stroke runs from the summit down the ridge and
        // stops above the foot.
        using var builder = new SKPathBuilder();
        builder.MoveTo(x - half, foot);
        builder.LineTo(x - half * .4f, foot - tall * .62f);
        builder.LineTo(top, foot - tall);
        builder.LineTo(x + half * .5f, foot - tall * .5f);
        builder.LineTo(x + half, foot);
        builder.MoveTo(top, foot - tall);
        builder.LineTo(crest.Item1, crest.Item2);
        builder.LineTo(x + half * .05f, foot - tall * .2f);
        using var path = builder.Detach();
        // Keeps the sharp summit from ending in a long mitred spike.
        line.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(path, line);
    }

    /// <summary>Three standing stones.</summary>
    public static void Menhirs(SKCanvas canvas, float x, float foot)
    {
        using var face = Brushes.Fill(0xC8B48C);
        using var line = Brushes.Line(Ink, .06f, 230);
        foreach (var (at, tall) in new[] { (-.3f, .55f), (.3f, .5f), (0, .75f) })
        {
            // Only the height varies between the stones; their widths are fixed. The stone of .75
            // has its shoulder at about .64, above which it narrows to a slightly crooked tip.
            float middle = x + at, shoulder = foot - tall * .85f;
            Fill(canvas, face, line, (middle - .12f, foot), (middle - .1f, shoulder), (middle + .02f, foot - tall), (middle + .1f, shoulder), (middle + .12f, foot));
        }
    }

    public static void Bloom(SKCanvas canvas, float x, float foot, float luck)
    {
        // Above .7 the blossoms are reddish, otherwise ochre. The chart asks for them only with
        // luck above .35, so both colours occur.
        using var petal = Brushes.Fill(luck > .7f ? 0xB85A3Cu : 0xC89438u, 190);
        canvas.DrawCircle(x, foot - .3f, .09f, petal);
        canvas.DrawCircle(x + .3f, foot - .5f, .07f, petal);
    }

    public static void Tuft(SKCanvas canvas, float x, float foot)
    {
        using var line = Brushes.Line(Ink, .045f, 120);
        // The blades start close together and spread: a lean of .16 begins .064 from the middle.
        foreach (var lean in new[] { -.16f, 0, .16f }) canvas.DrawLine(x + lean * .4f, foot, x + lean, foot - .3f, line);
    }

    /// <summary>Two crests that catch the light; the place is their middle.</summary>
    public static void Wave(SKCanvas canvas, float x, float y, uint colour)
    {
        using var light = Brushes.Line(colour, .08f, 220);
        light.StrokeCap = SKStrokeCap.Round;
        // Two ovals side by side, of which only the lower arc is drawn, 10 to 170 degrees; between
        // them, at x, the line rises to a crest.
        foreach (var left in new[] { x - .38f, x }) canvas.DrawArc(new(left, y - .2f, left + .38f, y + .1f), 10, 160, false, light);
    }

    /// <summary>Billows on a flat foot, each with a curl of the pen, and their shadow on the land.</summary>
    public static void Cloud(SKCanvas canvas, float x, float foot, float wide, bool isTurned)
    {
        (float X, float Y, float Radius)[] billows = [(-.04f, -.22f, .19f), (.18f, -.16f, .14f), (-.25f, -.13f, .13f), (.35f, -.08f, .08f), (-.39f, -.07f, .07f)];
        canvas.Save();
        canvas.Translate(x, foot);
        // A negative scale across mirrors the cloud, so one set of billows gives two shapes. Save
        // and Restore keep this from the caller's drawing.
        canvas.Scale(isTurned ? -wide : wide, wide);
        using var shadow = Brushes.Fill(Ink, 70);
        shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, .04f);
        canvas.DrawOval(0, .07f, .44f, .06f, shadow);
        using var builder = new SKPathBuilder();
        foreach (var billow in billows) builder.AddCircle(billow.X, billow.Y, billow.Radius);
        // Fills the gaps between the billows down to the flat foot.
        builder.AddRect(new(-.39f, -.12f, .35f, 0));
        using var outline = builder.Detach();
        // The face covers the inner half of the line, and with it all that is no edge.
        using var edge = Brushes.Line(Tone.Mix(Ink, 0xEEDDB4, .2f), .024f);
        using var face = Brushes.Down(-.3f, 0, 0xFFFAEA, 0xF8EED6, 0xDCCAA6);
        canvas.DrawPath(outline, edge);
        canvas.DrawPath(outline, face);
        using var pen = Brushes.Line(Ink, .01f, 170);
        pen.StrokeCap = SKStrokeCap.Round;
        // Only the three largest billows have room for a curl.
        foreach (var (at, high, radius) in billows[..3])
        {
            canvas.DrawArc(SKRect.Create(at - radius * .6f, high - radius * .6f, radius * 1.2f, radius * 1.2f), 180, 180, false, pen);
            // Takes up where the first arc ends: for a radius of .19 both are .114 right of the
            // billow's middle, so the two read as one stroke curling inwards.
            canvas.DrawArc(SKRect.Create(at - radius * .2f, high - radius * .4f, radius * .8f, radius * .8f), 0, 200, false, pen);
        }
        canvas.DrawLine(-.3f, .035f, .06f, .035f, pen);
        canvas.DrawLine(.12f, .035f, .5f, .035f, pen);
        canvas.Restore();
    }

    private static void Fill(SKCanvas canvas, SKPaint face, SKPaint? line, params SKPoint[] corners)
    {
        // The corners are closed into one shape. Without a line only the wash is laid, as for
        // shades that lie inside an outline.
        using var builder = new SKPathBuilder();
        builder.AddPoly(corners, true);
        using var path = builder.Detach();
        canvas.DrawPath(path, face);
        if (line != null) canvas.DrawPath(path, line);
    }

    public static void Fill(SKCanvas canvas, SKPaint face, SKPaint? line, params (float X, float Y)[] corners) =>
        Fill(canvas, face, line, [.. corners.Select(c => new SKPoint(c.X, c.Y))]);
}
