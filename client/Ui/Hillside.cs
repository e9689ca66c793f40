using Engine.Painting;
using SkiaSharp;

namespace UI;

/// <summary>A hill with figures and models on it, for pictures that tell something.</summary>
internal static class Hillside
{
    /// <summary>Scenes are laid out on such a ground.</summary>
    public const int Width = 1600, Height = 950;

    /// <summary>Highest in the middle, with grass on its edge.</summary>
    public static void Rise(SKCanvas canvas, float ground, float rise, uint colour, uint depth, int seed)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, Height);
        for (var x = 0; x <= Width; x += 3)
        {
            var middle = 1 - MathF.Pow((x - 800) / 800f, 2);
            builder.LineTo(x, ground - rise * middle - 18 * Noise.Fbm(x * .004f, seed, 3) - 7 * Noise.Hash(x, seed));
        }
        builder.LineTo(Width, Height);
        using var path = builder.Detach();
        using var paint = Brushes.Down(ground - rise, Height, colour, depth, depth);
        canvas.DrawPath(path, paint);
    }

    /// <param name="x">Where its foot stands.</param>
    /// <param name="turn">In degrees; what has fallen lies on its side.</param>
    public static void Put(SKCanvas canvas, Picture picture, float x, float y, float wide, float turn = 0)
    {
        using (picture)
        {
            var (bitmap, scale) = (picture.Bitmap, wide / picture.Bitmap.Width);
            using (var shadow = Brushes.Glow(new(x, y), wide * .6f, (0, new(0, 0, 0, 150)), (1, SKColor.Empty)))
            {
                canvas.Save();
                canvas.Scale(1, .25f, x, y);
                canvas.DrawCircle(x, y, wide * .6f, shadow);
                canvas.Restore();
            }
            canvas.Save();
            canvas.Translate(x, y);
            canvas.RotateDegrees(turn);
            canvas.Scale(scale);
            using var image = SKImage.FromBitmap(bitmap);
            canvas.DrawImage(image, -picture.Foot.X * bitmap.Width, -picture.Foot.Y * bitmap.Height, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            canvas.Restore();
        }
    }
}
