using Engine.Boards;
using Engine.Painting;
using SkiaSharp;

namespace StrategicalMap;

/// <summary>What each land has of its own on its chart: the colours of its waters, and clouds. One unit is one cell.</summary>
internal sealed class MinimapEffectsController(DrawnGround ground, MinimapEffectSettings settings)
{
    private const uint Depth = 0x0D485C;
    /// <summary>Clouds that would fit side by side on the chart.</summary>
    private const float Across = 6.5f;
    /// <summary>Where they may stand, in parts of the chart: near its edges, where least is to be found.</summary>
    private static readonly (float X, float Y)[] Sky =
        [(.1f, .17f), (.46f, .07f), (.87f, .13f), (.09f, .46f), (.92f, .58f), (.2f, .93f), (.78f, .96f)];

    /// <summary>Darker toward the shore, with lines that follow it, as engravers draw the sea.</summary>
    public void Waters(SKCanvas canvas, SKPath area)
    {
        using var water = Brushes.Fill(settings.WaterColor);
        canvas.DrawPath(area, water);
        canvas.Save();
        canvas.ClipPath(area, antialias: true);
        using var shade = Brushes.Line(Tone.Mix(settings.WaterColor, Depth, .5f), 1.5f, 120);
        shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, .3f);
        canvas.DrawPath(area, shade);
        foreach (var (width, alpha) in new[] { (1.3f, 70), (.75f, 120) })
        {
            using var line = Brushes.Line(Tone.Mix(settings.WaterColor, Depth, .8f), width, alpha);
            canvas.DrawPath(area, line);
            using var between = Brushes.Line(settings.WaterColor, width - .1f);
            canvas.DrawPath(area, between);
        }
        for (var y = 0; y < ground.Height; y++)
            for (var x = 0; x < ground.Width; x++)
                if (ground.At(x, y) == Terrain.Water && Noise.Hash(x + 5, y + 11) > .72f) ChartSigns.Wave(canvas, x + .5f, y + .5f, settings.SpecularColor);
        canvas.Restore();
    }

    public void Clouds(SKCanvas canvas)
    {
        if (!settings.ShowClouds) return;
        foreach (var (i, place) in Sky.Index())
        {
            var luck = Noise.Hash(i, ground.Width);
            float x = place.X * ground.Width, foot = place.Y * ground.Height, wide = Math.Min(ground.Width, ground.Height) / Across * (.8f + .35f * luck);
            if (!HidesWay(new(x - wide / 2, foot - wide * .4f, x + wide / 2, foot))) ChartSigns.Cloud(canvas, x, foot, wide, isTurned: i % 2 == 0);
        }
    }

    private bool HidesWay(SKRect cloud)
    {
        for (var y = Math.Max(0, (int)cloud.Top); y < Math.Min(ground.Height, cloud.Bottom); y++)
            for (var x = Math.Max(0, (int)cloud.Left); x < Math.Min(ground.Width, cloud.Right); x++)
                if (ground.At(x, y) is Terrain.Road or Terrain.Bridge) return true;
        return false;
    }
}
