using Engine.Painting;
using Engine.Widgets;
using SkiaSharp;

namespace UI;

/// <summary>The light behind great moments.</summary>
internal static class Glory
{
    /// <summary>For winners, and a cold gleam for the others.</summary>
    public static readonly Painted Rays = Make(0xFFC860, 14), Gloom = Make(0x8090B0, 0);

    private static Painted Make(uint colour, int rays) => new((canvas, w, h) =>
    {
        SKPoint middle = new(w / 2, h * .44f);
        using var glow = Brushes.Glow(middle, h * .43f, (0, Tone.Sk(colour, 190)), (.4f, Tone.Sk(colour, 80)), (1, Tone.Sk(colour, 0)));
        canvas.DrawRect(0, 0, w, h, glow);
        using var light = Brushes.Glow(middle, h * .43f, (0, Tone.Sk(colour, 150)), (.5f, Tone.Sk(colour, 90)), (1, Tone.Sk(colour, 0)));
        light.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3);
        for (var i = 0; i < rays; i++)
        {
            SKPoint At(float turn) => middle + new SKPoint(MathF.Cos(turn) * h * .43f, MathF.Sin(turn) * h * .43f);
            var (turn, half) = (MathF.Tau * i / rays + .1f, i % 2 == 0 ? .085f : .045f);
            using var ray = Brushes.Polygon(middle, At(turn - half), At(turn + half));
            canvas.DrawPath(ray, light);
        }
    }) { TakesTime = true };
}
