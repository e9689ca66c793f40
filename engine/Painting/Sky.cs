/*
 * Paints a dusk in two steps: a small bitmap of sky and clouds, filled row by row in parallel and
 * stretched over the canvas, then four ridges as paths on top. The order matters, because each
 * layer covers part of the one before it. The horizon ties both steps together: Row shifts the sky
 * by it, and Ridge hangs its crests from it.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Engine.Painting;

/// <summary>A far view behind a board: the evening sun over ridges, each nearer one darker, with mist between them.</summary>
public static class Sky
{
    private const int MostPixels = 960;

    /// <param name="horizon">Where the sun sets, 0..1 from the top.</param>
    public static SKBitmap Dusk(int width, int height, float horizon = .33f) =>
        Bitmaps.New(width, height, canvas => Dusk(canvas, width, height, horizon));

    /// <summary>Clouds are soft: they are painted small and enlarged. The ridges are sharp at any scale of the canvas.</summary>
    public static void Dusk(SKCanvas canvas, float width, float height, float horizon = .33f)
    {
        var ramp = new Ramp((0, 0x1B1A3A), (.3f, 0x4A3560), (.52f, 0xA85A5A), (.68f, 0xF0A060), (.8f, 0xFFDC98), (1, 0xFFEFC0));
        // Only wide views are reduced: 1920 by 1080 becomes 960 by 540, while 800 by 600 stays as
        // it is.
        var size = new SKSizeI((int)Math.Min(width, MostPixels), (int)(height * Math.Min(1, MostPixels / width)));
        using var clouds = Bitmaps.New(size.Width, size.Height);
        var address = clouds.GetPixels();
        // Each row writes only its own pixels and the ramp is only read, so no lock is needed. The
        // call returns when all rows are done, before the bitmap is drawn.
        Parallel.For(0, size.Height, y => Row(address, y, size.Width, size.Height, horizon, ramp));
        using (var image = SKImage.FromBitmap(clouds))
            canvas.DrawImage(image, new SKRect(0, 0, width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
        canvas.Save();
        // Ridges are measured on a field of 1280 by 720, whatever the size of the canvas.
        canvas.Scale(width / 1280, height / 720);
        // From the farthest to the nearest, so that nearer ridges hide the feet of those behind.
        for (var layer = 0; layer < 4; layer++) Ridge(canvas, layer, 720 * horizon);
        canvas.Restore();
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static unsafe void Row(nint address, int y, int width, int height, float horizon, Ramp dusk)
    {
        // Counts on four bytes to a pixel and rows without padding.
        var row = (uint*)address + y * width;
        for (var x = 0; x < width; x++)
        {
            // The shift brings the horizon to v = .47, where the glow has its middle: at horizon
            // .33 the row a third of the way down gives .33 + .47 - .33.
            float u = x / (float)width, v = y / (float)height + .47f - horizon;
            var cloud = Noise.Smooth(.46f, .78f, Noise.Fbm(u * 3.5f + 3, v * 11 + 2, 5));
            // At the heart of the glow this is .47 * 1.25 + .3 = .89, near the bright end of the
            // ramp; it falls off faster upwards than sideways.
            var at = v * 1.25f + .3f * MathF.Exp(-((u - .5f) * (u - .5f) * 9 + (v - .47f) * (v - .47f) * 22));
            var colour = Vector3.Lerp(dusk[at], dusk[at + .2f] * new Vector3(1, .86f, .86f), cloud * .7f);
            // Darkens the sides by up to half, more strongly towards the top.
            row[x] = Bitmaps.Pack(new(colour * (1 - .5f * Noise.Smooth(.3f, .8f, MathF.Abs(u - .5f) + .3f * (1 - y / (float)height))), 1));
        }
    }

    private static void Ridge(SKCanvas canvas, int layer, float horizon)
    {
        uint[] tones = [0xA8687A, 0x7A4C70, 0x4C3658, 0x2A2440];
        using var ridge = new SKPathBuilder();
        ridge.MoveTo(0, 720);
        // The last step lands on 1281, just past the right edge, so no gap shows there.
        for (var x = 0; x < 1283; x += 3)
        {
            // The layer shifts the noise, so each ridge has its own outline, and nearer ones are
            // more finely jagged.
            var rough = Noise.Ridge(x * (.0022f + layer * .0012f) + layer * 7, layer * 3.3f, 5);
            // From the farthest to the nearest, the base sinks from horizon - 8 to horizon + 94
            // and the swing shrinks from 170 to 44. Crests are lower in the middle, which keeps
            // the view to the sun open.
            ridge.LineTo(x, horizon - 8 + layer * 34 - rough * (170 - layer * 42) * (.55f + .6f * MathF.Abs(x / 1280f - .5f)));
        }
        ridge.LineTo(1283, 720);
        using var path = ridge.Detach();
        // The second colour is the mist at the foot; its share falls from .42 to .15 as the ridges
        // come nearer.
        using var paint = Brushes.Down(horizon - 138 + layer * 30, horizon + 92 + layer * 20,
            Tone.Mix(tones[layer], 0x1C1838, .25f), Tone.Mix(tones[layer], 0xFFC890, .42f - layer * .09f));
        canvas.DrawPath(path, paint);
    }
}
