using SkiaSharp;

namespace Engine.Painting;

/// <summary>An arched card with a gilt rim on which a figure is painted, standing on the board in a wooden foot.</summary>
public static class Standee
{
    /// <summary>The card in its own units; pictures are painted at any multiple of it.</summary>
    public const float Width = 100, Height = 142;
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    public static Picture Paint(Figure figure, uint team, float scale = 2) => new(
        Bitmaps.New((int)(Width * scale), (int)(Height * scale), canvas =>
        {
            canvas.Scale(scale);
            Card(canvas);
            using (var field = Arch(14, 13, 68, 116.4f))
            {
                canvas.Save();
                canvas.ClipPath(field, antialias: true);
                Backdrop(canvas, team);
                canvas.Restore();
                Place(canvas, figure, field, scale);
            }
            Foot(canvas);
        }), new(.49f, .96f), 1);

    public static SKPath Arch(float x, float y, float width, float height)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(x, y + height);
        path.LineTo(x, y + width * .52f);
        path.CubicTo(x, y + width * .16f, x + width * .22f, y, x + width / 2, y);
        path.CubicTo(x + width * .78f, y, x + width, y + width * .16f, x + width, y + width * .52f);
        path.LineTo(x + width, y + height);
        path.Close();
        return path.Detach();
    }

    /// <summary>A sky in the colour of the side, a glow behind the head, dark hills below; 100 x 142 units.</summary>
    public static void Backdrop(SKCanvas canvas, uint team)
    {
        using (var sky = Brushes.Down(10, 130, Tone.Mix(team, 0x0A0810, .35f), team, Tone.Mix(team, 0x0A0608, .55f))) canvas.DrawRect(0, 0, Width, Height, sky);
        using (var glow = Brushes.Glow(new(42, 58), 52, (0, Tone.Sk(Tone.Mix(team, 0xFFE6B0, .62f), 235)), (.5f, Tone.Sk(Tone.Mix(team, 0xFFD890, .35f), 110)),
            (1, Tone.Sk(team, 0)))) canvas.DrawRect(0, 0, Width, Height, glow);
        for (var layer = 0; layer < 2; layer++)
        {
            using var hills = new SKPathBuilder();
            hills.MoveTo(0, Height);
            for (var x = 0; x <= Width; x += 4) hills.LineTo(x, 104 + layer * 10 - 20 * Noise.Fbm(x * .045f + layer * 9, layer, 3));
            hills.LineTo(Width, Height);
            using var outline = hills.Detach();
            using var paint = Brushes.Fill(Tone.Mix(team, 0x0C0709, .5f + layer * .22f), 230);
            canvas.DrawPath(outline, paint);
        }
    }

    /// <summary>The thickness seen on the right side, then the gilt rim with a dark groove inside.</summary>
    private static void Card(SKCanvas canvas)
    {
        void Layer(float x, float y, float width, float height, SKPaint paint)
        {
            using var arch = Arch(x, y, width, height);
            using (paint) canvas.DrawPath(arch, paint);
        }
        Layer(10.5f, 6, 84, 132, Brushes.Fill(0x1C110A));
        Layer(9.5f, 6.8f, 84, 130, Brushes.Fill(0x8A6236));
        Layer(6, 5, 84, 132, Brushes.Fill(0x20130B));
        Layer(7.2f, 6.2f, 81.6f, 129.6f, new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new(0, 0), new(96, 140), [Tone.Sk(Tone.GiltLight), Tone.Sk(0xE9BC5C), Tone.Sk(0x9A6524), Tone.Sk(0xD9A546),
                Tone.Sk(0x74461A)], [0, .25f, .55f, .75f, 1], SKShaderTileMode.Clamp),
        });
        Layer(12.6f, 11.6f, 70.8f, 119, Brushes.Fill(0x3A2110));
    }

    /// <summary>The figure may reach over the rim a little: it stands before the card and throws its shadow on it.</summary>
    private static void Place(SKCanvas canvas, Figure figure, SKPath field, float scale)
    {
        var size = 84 * figure.Size;
        using var relief = Relief.Paint(figure, (int)(size * scale));
        using var image = SKImage.FromBitmap(relief);
        var at = SKRect.Create(48 - size / 2, 70 - size / 2 - figure.Lift, size, size);
        using var shadow = new SKPaint
        {
            ColorFilter = SKColorFilter.CreateBlendMode(new SKColor(10, 4, 8, 150), SKBlendMode.SrcIn), ImageFilter = SKImageFilter.CreateBlur(2.4f, 2.4f),
        };
        canvas.Save();
        canvas.ClipPath(field, antialias: true);
        canvas.Translate(4, 5);
        canvas.DrawImage(image, at, Smooth, shadow);
        canvas.Restore();
        canvas.DrawImage(image, at, Smooth);
    }

    private static void Foot(SKCanvas canvas)
    {
        using var wood = Brushes.Down(126, 140, 0xF2CC78, 0xA06C2A, 0x5A3515);
        canvas.DrawRoundRect(3, 126, 92, 13, 4, 4, wood);
        using var line = Brushes.Line(0x2A170B, 1.2f);
        canvas.DrawRoundRect(3, 126, 92, 13, 4, 4, line);
    }
}
