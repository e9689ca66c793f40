/*
 * Checks that a piece of ground painted alone matches the same piece cut from a larger painting,
 * so that neighbouring parts show no seam.
 */
using Engine.Painting;
using SkiaSharp;

namespace Tests.Painting;

public sealed class GroundTests
{
    [Fact]
    public void Parts_painted_apart_fit_together()
    {
        var land = new Land
        {
            Seed = 3, Turn = 45,
            Water = Stroke(0, 4, 12, 7, 1.5f), Road = Stroke(2, 0, 9, 8, .8f), Woods = Stroke(6, 0, 6, 8, 3), Rock = Stroke(11, 1, 11, 2, 2),
        };
        // Pixels for each unit of land.
        const int cell = 24;
        using var whole = Ground.Paint(land, new(-2, 0, 12, 8), cell);
        using var part = Ground.Paint(land, new(4, 3, 9, 7), cell);
        using var same = new SKBitmap();
        // The part begins 6 units right of and 3 below the whole's corner (4 - -2 and 3 - 0),
        // which is 144 and 72 pixels.
        whole.ExtractSubset(same, SKRectI.Create(6 * cell, 3 * cell, part.Width, part.Height));
        // Soft edges are never the same to the last pixel, but nobody may see where the parts meet.
        using SKBitmap near = Small(part), far = Small(same);
        // The difference is summed over three channels, so it could reach 765; up to 40 passes.
        for (var y = 0; y < near.Height; y++)
            for (var x = 0; x < near.Width; x++) Assert.InRange(Difference(near.GetPixel(x, y), far.GetPixel(x, y)), 0, 40);
    }

    /// <summary>
    /// Shrinking to a quarter evens out single pixels at soft edges.
    /// </summary>
    private static SKBitmap Small(SKBitmap bitmap) =>
        bitmap.Resize(new SKImageInfo(bitmap.Width / 4, bitmap.Height / 4), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest));

    private static Action<SKCanvas> Stroke(float x0, float y0, float x1, float y1, float width) => canvas =>
    {
        using var white = Brushes.Line(0xFFFFFF, width);
        canvas.DrawLine(x0, y0, x1, y1, white);
    };

    private static int Difference(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);
}
