using SkiaSharp;

namespace Engine.Painting;

internal enum Soil { Open, Blooms, Woods, Road, Rock, Wet }

/// <summary>Tufts, flowers and pebbles on the ground, each a small stamp painted once and put down many times.</summary>
internal static class Litter
{
    private const int PerCell = 4;
    private static readonly Dictionary<(Climate, float, float), Stamps> Known = [];

    private sealed record Stamps(SKImage[] Tufts, SKImage[] Ferns, SKImage[] Flowers, SKImage[] Pebbles);

    public static void Strew(Land land, SKRectI cells, int cell, SKBitmap bitmap, Func<float, float, Soil> soil)
    {
        var stamps = For(land, cell * land.Detail);
        using var canvas = new SKCanvas(bitmap);
        // Those that begin in the cells around reach into this part.
        for (var j = (cells.Top - 1) * PerCell; j < (cells.Bottom + 1) * PerCell; j++)
            for (var i = (cells.Left - 1) * PerCell; i < (cells.Right + 1) * PerCell; i++)
            {
                float u = (i + Noise.Hash(i + 31, j + land.Seed)) / PerCell, v = (j + Noise.Hash(i, j + 77 + land.Seed)) / PerCell;
                if (Pick(land, stamps, soil(u, v), i, j, u, v) is { } stamp)
                    canvas.DrawImage(stamp,
                        MathF.Floor(u * cell) - cells.Left * cell - stamp.Width / 2,
                        MathF.Floor(v * cell) - cells.Top * cell - stamp.Height / 2, SKSamplingOptions.Default);
            }
    }

    private static SKImage? Pick(Land land, Stamps stamps, Soil soil, int i, int j, float u, float v)
    {
        var luck = Noise.Hash(i * 7 + land.Seed * 13, j * 11);
        var pick = (int)(luck * 997);
        SKImage? One(SKImage[] of, int which) => of.Length == 0 ? null : of[which % of.Length];
        // Grass grows in patches.
        var patch = soil == Soil.Open ? Noise.At(u * .9f + land.Seed, v * .9f + 50) : 0;
        return soil switch
        {
            Soil.Open when luck < patch * 1.15f - .16f => One(stamps.Tufts, pick),
            Soil.Open when luck > .985f => One(stamps.Pebbles, pick),
            Soil.Open when luck > .93f && patch > .55f => One(stamps.Flowers, (int)(Noise.At(u * .25f, v * .25f) * 7)),
            Soil.Blooms when luck < .55f => One(luck < .38f ? stamps.Flowers : stamps.Tufts, (int)(Noise.At(u * .4f, v * .4f) * 5) + pick % 2),
            Soil.Woods when luck < .5f => One(stamps.Ferns, pick),
            Soil.Road when luck < .16f => One(stamps.Pebbles, pick),
            Soil.Rock when luck < .3f => One(stamps.Pebbles, pick),
            _ => null,
        };
    }

    private static Stamps For(Land land, float size)
    {
        lock (Known)
        {
            if (Known.TryGetValue((land.Climate, size, land.Turn), out var known)) return known;
            var (climate, turn) = (land.Climate, land.Turn);
            return Known[(climate, size, turn)] = new(
                climate.Tufts is var (dark, light) ? [.. Enumerable.Range(0, 6).Select(i => Tuft(size, turn, i, dark, light))] : [],
                climate.Ferns is var (deep, pale) ? [.. Enumerable.Range(0, 4).Select(i => Tuft(size, turn, i + 9, deep, pale))] : [],
                climate.Flowers ? [Flower(size, turn, 0xFFF4D8, 0xF0B040), Flower(size, turn, 0xF2C04A, 0xB8642A), Flower(size, turn, 0xD8A0E0, 0xFFF0B0),
                    Flower(size, turn, 0xE8705A, 0xFFE0A0)] : [],
                [.. Enumerable.Range(0, 3).Select(i => Pebble(size, turn, i))]);
        }
    }

    private static SKImage Stamp(int size, float turn, Action<SKCanvas, SKPaint> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Math.Max(4, size), Math.Max(4, size), SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(size / 20f);
        surface.Canvas.RotateDegrees(-turn, 10, 10);
        using var brush = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        paint(surface.Canvas, brush);
        return surface.Snapshot();
    }

    private static SKImage Tuft(float cell, float turn, int seed, uint dark, uint light) => Stamp((int)(cell * 20 / 64), turn, (canvas, paint) =>
    {
        paint.Color = new SKColor(20, 20, 5, 60);
        canvas.DrawOval(11, 17.5f, 7, 2, paint);
        for (var i = 0; i < 8; i++)
        {
            var lean = Noise.Hash(i * 3, seed * 5) * 14 - 7;
            paint.Color = Tone.Sk(Tone.Mix(dark, light, i / 9f + .1f * Noise.Hash(i, seed)), 225);
            paint.StrokeWidth = 1.35f;
            canvas.DrawLine(10 + lean * .3f, 18, 10 + lean, 10 - 6 * Noise.Hash(seed, i), paint);
        }
    });

    private static SKImage Flower(float cell, float turn, uint petals, uint heart) => Stamp((int)(cell * 16 / 64), turn, (canvas, paint) =>
    {
        for (var i = 0; i < 4; i++)
        {
            float x = 5 + 11 * Noise.Hash(i, (int)petals & 31), y = 6 + 9 * Noise.Hash((int)heart & 31, i);
            paint.Color = new SKColor(25, 25, 8, 80);
            canvas.DrawCircle(x + .9f, y + 1.4f, 2.4f, paint);
            paint.Color = Tone.Sk(petals);
            canvas.DrawCircle(x, y, 2.2f, paint);
            paint.Color = Tone.Sk(heart);
            canvas.DrawCircle(x, y, .9f, paint);
        }
    });

    private static SKImage Pebble(float cell, float turn, int seed) => Stamp((int)(cell * 16 / 64), turn, (canvas, paint) =>
    {
        for (var i = 0; i < 3; i++)
        {
            float x = 5 + 10 * Noise.Hash(i, seed + 3), y = 7 + 8 * Noise.Hash(seed, i + 9), r = 1.6f + 2.2f * Noise.Hash(i, seed);
            paint.Color = new SKColor(25, 18, 8, 110);
            canvas.DrawOval(x + .9f, y + 1.1f, r * 1.15f, r * .85f, paint);
            paint.Color = Tone.Sk(0x8F8168);
            canvas.DrawOval(x, y, r * 1.1f, r * .8f, paint);
            paint.Color = Tone.Sk(0xCDBE9C);
            canvas.DrawOval(x - r * .25f, y - r * .3f, r * .6f, r * .35f, paint);
        }
    });
}
