using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using SkiaSharp;

namespace UI.Clans;

/// <summary>The city in the evening before the fight, behind the banners.</summary>
internal static class SiegeScenery
{
    /// <summary>Degrees by which one looks down on the city.</summary>
    private const float LowView = 22;

    /// <summary>What takes longest of it.</summary>
    private static readonly Lazy<SKImage> City = new(() =>
    {
        using var city = Scenery.Paint("city", LowView).Cropped();
        return SKImage.FromBitmap(city.Bitmap);
    });

    public static readonly Painted Evening = new((canvas, w, h) =>
    {
        using var frame = new SKRoundRect(new(0, 0, w, h), 6);
        canvas.Save();
        canvas.ClipRoundRect(frame, antialias: true);
        Sky.Dusk(canvas, w, h, .62f);
        using (var ground = Brushes.Down(h * .8f, h, 0x3A3A2A, 0x14120E)) canvas.DrawOval(w / 2, h * 1.08f, w * .75f, h * .3f, ground);
        var (high, wide) = (h * .8f, h * .8f * City.Value.Width / City.Value.Height);
        canvas.DrawImage(City.Value, SKRect.Create((w - wide) / 2, h * .96f - high, wide, high), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using (var night = Brushes.Glow(new(w / 2, h / 2), w * .6f, (0, SKColor.Empty), (.45f, SKColor.Empty), (1, new(8, 5, 14, 190)))) canvas.DrawRect(0, 0, w, h, night);
        canvas.Restore();
        using var rim = Brushes.Line(0x8A6030, 1.4f);
        canvas.DrawRoundRect(frame, rim);
    }) { TakesTime = true };

    /// <summary>For when the hero is close by: the evening is there at once then.</summary>
    public static void Prepare() => Task.Run(() => City.Value).Counted();
}
