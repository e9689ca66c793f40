using SkiaSharp;

namespace Engine.Painting;

/// <summary>Leather, wood, gold and paper: what every surface is painted with. The caller disposes the paints.</summary>
public static class Brushes
{
    private static readonly Lazy<SKShader> LeatherGrain = new(() => MakeGrain(.5f, 1.5f, .34f)), PaperGrain = new(() => MakeGrain(.035f, .05f, .3f)),
        WoodGrain = new(() => MakeGrain(.03f, .6f, .42f));

    public static SKPaint Fill(uint colour, int alpha = 255) => new() { IsAntialias = true, Color = Tone.Sk(colour, alpha) };

    public static SKPaint Line(uint colour, float width, int alpha = 255) =>
        new() { IsAntialias = true, IsStroke = true, StrokeWidth = width, Color = Tone.Sk(colour, alpha) };

    /// <summary>Colours from top to bottom.</summary>
    public static SKPaint Down(float from, float to, params IEnumerable<uint> colours) => new()
    {
        IsAntialias = true,
        Shader = SKShader.CreateLinearGradient(new(0, from), new(0, to), [.. colours.Select(c => Tone.Sk(c))], SKShaderTileMode.Clamp),
    };

    /// <summary>Colours from a middle outward, at places between 0 and 1.</summary>
    public static SKPaint Glow(SKPoint middle, float radius, params (float At, SKColor Colour)[] stops) => new()
    {
        IsAntialias = true,
        Shader = SKShader.CreateRadialGradient(middle, radius, [.. stops.Select(s => s.Colour)], [.. stops.Select(s => s.At)], SKShaderTileMode.Clamp),
    };

    /// <summary>Gold that catches the light in two places; a line instead of a filling when it has a width.</summary>
    public static SKPaint Gilt(float width, float height, float line = 0) => new()
    {
        IsAntialias = true, IsStroke = line > 0, StrokeWidth = line,
        Shader = SKShader.CreateLinearGradient(new(0, 0), new(width, height),
            [Tone.Sk(Tone.GiltLight), Tone.Sk(Tone.Gilt), Tone.Sk(Tone.GiltDeep), Tone.Sk(0xF2CB74), Tone.Sk(0x9A6726), Tone.Sk(Tone.GiltDeep)],
            [0, .2f, .45f, .62f, .82f, 1], SKShaderTileMode.Clamp),
    };

    /// <summary>The grain of a material, as light and dark veils to lay over any colour.</summary>
    public static SKPaint Leather(int alpha = 255) => Grain(LeatherGrain, alpha);
    public static SKPaint Paper(int alpha = 255) => Grain(PaperGrain, alpha);
    public static SKPaint Wood(int alpha = 255) => Grain(WoodGrain, alpha);

    /// <summary>A closed outline with straight edges, for the caller to dispose.</summary>
    public static SKPath Polygon(params SKPoint[] corners)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly(corners, true);
        return builder.Detach();
    }

    public static void Shadow(SKCanvas canvas, SKRect rect, float radius, float blur, float down, int alpha = 150)
    {
        using var paint = Fill(0x050203, alpha);
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        rect.Offset(0, down);
        canvas.DrawRoundRect(rect, radius, radius, paint);
    }

    /// <summary>A gilt stud with a red gem.</summary>
    public static void Stud(SKCanvas canvas, float x, float y, float radius)
    {
        using var dark = Fill(0x140A05);
        canvas.DrawCircle(x, y + .6f, radius + 1.2f, dark);
        using var gold = Glow(new(x - radius * .35f, y - radius * .4f), radius * 1.5f,
            (0, Tone.Sk(0xFFF6D0)), (.45f, Tone.Sk(Tone.Gilt)), (1, Tone.Sk(0x6A3F14)));
        canvas.DrawCircle(x, y, radius, gold);
        using var ring = Line(0x5A3410, .9f, 200);
        canvas.DrawCircle(x, y, radius * .62f, ring);
        using var gem = Glow(new(x - radius * .2f, y - radius * .25f), radius * .7f, (0, Tone.Sk(0xFF9A7A)), (.45f, Tone.Sk(0xB02A22)), (1, Tone.Sk(0x4A0C0C)));
        canvas.DrawCircle(x, y, radius * .48f, gem);
    }

    private static SKPaint Grain(Lazy<SKShader> grain, int alpha) =>
        new() { IsAntialias = true, Shader = grain.Value, Color = SKColors.White.WithAlpha((byte)alpha) };

    private static SKShader MakeGrain(float across, float down, float strength)
    {
        const int size = 256;
        using var bitmap = Bitmaps.New(size, size);
        var pixels = Bitmaps.Pixels(bitmap);
        float Bump(float u, float v) => Noise.Fbm(u * across + 60, v * down * .45f + 60, 4);
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
            {
                var n = Seamless(Bump, x, y, size) - .5f;
                var veil = Math.Min(MathF.Abs(n) * strength * 2, .6f);
                pixels[y * size + x] = n > 0 ? Bitmaps.Pack(new(veil * .9f, veil * .75f, veil * .5f, veil * .8f)) : Bitmaps.Pack(new(0, 0, 0, veil));
            }
        return bitmap.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat);
    }

    /// <summary>A pattern crossed with shifted copies of itself, so that its tile has no seams.</summary>
    internal static float Seamless(Func<float, float, float> pattern, int x, int y, int size)
    {
        float fx = x / (float)size, fy = y / (float)size;
        return (pattern(x, y) * (1 - fx) + pattern(x - size, y) * fx) * (1 - fy) + (pattern(x, y - size) * (1 - fx) + pattern(x - size, y - size) * fx) * fy;
    }
}
