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
        canvas.DrawLine(x, foot, x, foot - tall * .3f, line);
        if (isRound)
        {
            var r = tall * .34f;
            canvas.DrawCircle(x, foot - tall * .56f, r, leaves);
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
        var (half, top) = (tall * .62f, x + tall * .16f * (Noise.Hash(seed, 3) - .5f));
        using var face = Brushes.Fill(0xDCC396);
        using var shade = Brushes.Fill(0x8A6844, 200);
        using var line = Brushes.Line(Ink, .075f, 235);
        var crest = (x + half * .18f, foot - tall * .45f);
        Fill(canvas, face, null,
            (x - half, foot), (x - half * .4f, foot - tall * .62f), (top, foot - tall), (x + half * .5f, foot - tall * .5f), (x + half, foot));
        Fill(canvas, shade, null, (top, foot - tall), (x + half * .5f, foot - tall * .5f), (x + half, foot), (x + half * .3f, foot), crest);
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
            float middle = x + at, shoulder = foot - tall * .85f;
            Fill(canvas, face, line, (middle - .12f, foot), (middle - .1f, shoulder), (middle + .02f, foot - tall), (middle + .1f, shoulder), (middle + .12f, foot));
        }
    }

    public static void Bloom(SKCanvas canvas, float x, float foot, float luck)
    {
        using var petal = Brushes.Fill(luck > .7f ? 0xB85A3Cu : 0xC89438u, 190);
        canvas.DrawCircle(x, foot - .3f, .09f, petal);
        canvas.DrawCircle(x + .3f, foot - .5f, .07f, petal);
    }

    public static void Tuft(SKCanvas canvas, float x, float foot)
    {
        using var line = Brushes.Line(Ink, .045f, 120);
        foreach (var lean in new[] { -.16f, 0, .16f }) canvas.DrawLine(x + lean * .4f, foot, x + lean, foot - .3f, line);
    }

    private static void Fill(SKCanvas canvas, SKPaint face, SKPaint? line, params SKPoint[] corners)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly(corners, true);
        using var path = builder.Detach();
        canvas.DrawPath(path, face);
        if (line != null) canvas.DrawPath(path, line);
    }

    public static void Fill(SKCanvas canvas, SKPaint face, SKPaint? line, params (float X, float Y)[] corners) =>
        Fill(canvas, face, line, [.. corners.Select(c => new SKPoint(c.X, c.Y))]);
}
