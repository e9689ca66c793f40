using System.Numerics;
using SkiaSharp;

namespace Engine.Painting;

/// <summary>A painted picture, where its foot stands (0..1 from the left and the top), and its width in units of the board.</summary>
public sealed record Picture(SKBitmap Bitmap, Vector2 Foot, float Wide) : IDisposable
{
    /// <summary>Without the empty border, which would cost as much time to draw as the rest. This picture is disposed.</summary>
    public Picture Cropped()
    {
        var pixels = Bitmaps.Pixels(Bitmap);
        int width = Bitmap.Width, height = Bitmap.Height, left = width, top = height, right = 0, bottom = 0;
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                if (pixels[y * width + x] >> 24 < 4) continue;
                (left, right, top, bottom) = (Math.Min(left, x), Math.Max(right, x + 1), Math.Min(top, y), Math.Max(bottom, y + 1));
            }
        if (right - left == width && bottom - top == height || right == 0) return this;
        var part = Bitmaps.New(right - left, bottom - top, canvas => canvas.DrawBitmap(Bitmap, -left, -top, SKSamplingOptions.Default));
        using (this)
            return new(part, new((Foot.X * width - left) / (right - left), (Foot.Y * height - top) / (bottom - top)), Wide * (right - left) / width);
    }

    public void Dispose() => Bitmap.Dispose();
}
