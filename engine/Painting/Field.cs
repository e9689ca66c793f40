using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Engine.Painting;

/// <summary>Arithmetic on grids of numbers, from which reliefs, shadows and masks are made.</summary>
public static class Field
{
    /// <summary>Paints in white and reads how much is covered, 0..1.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float[] Mask(int width, int height, Action<SKCanvas> paint)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Alpha8, SKAlphaType.Premul));
        bitmap.Erase(SKColor.Empty);
        using (var canvas = new SKCanvas(bitmap)) paint(canvas);
        var from = bitmap.GetPixelSpan();
        var to = new float[width * height];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++) to[y * width + x] = from[y * bitmap.RowBytes + x] / 255f;
        return to;
    }

    /// <summary>Two passes of a box: close to a soft brush, and the cost does not grow with the radius.</summary>
    public static float[] Blur(float[] from, int width, int height, int radius)
    {
        if (radius < 1) return from;
        float[] a = new float[from.Length], b = new float[from.Length];
        Box(from, a, width, height, radius, 1, width);
        Box(a, b, height, width, radius, width, 1);
        Box(b, a, width, height, radius, 1, width);
        Box(a, b, height, width, radius, width, 1);
        return b;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Box(float[] from, float[] to, int length, int lines, int radius, int step, int line)
    {
        var share = 1f / (2 * radius + 1);
        for (var k = 0; k < lines; k++)
        {
            var start = k * line;
            float sum = 0;
            for (var i = -radius; i <= radius; i++) sum += from[start + Math.Clamp(i, 0, length - 1) * step];
            for (var i = 0; i < length; i++)
            {
                to[start + i * step] = sum * share;
                sum += from[start + Math.Min(i + radius + 1, length - 1) * step] - from[start + Math.Max(i - radius, 0) * step];
            }
        }
    }

    /// <summary>Between the four nearest numbers; x and y in cells of the grid.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float Sample(float[] field, int width, int height, float x, float y)
    {
        x = Math.Clamp(x - .5f, 0, width - 1.001f);
        y = Math.Clamp(y - .5f, 0, height - 1.001f);
        int ix = (int)x, iy = (int)y, at = iy * width + ix;
        float fx = x - ix, fy = y - iy;
        var right = ix + 1 < width ? 1 : 0;
        var down = iy + 1 < height ? width : 0;
        float top = field[at] + (field[at + right] - field[at]) * fx;
        float low = field[at + down] + (field[at + down + right] - field[at + down]) * fx;
        return top + (low - top) * fy;
    }
}
