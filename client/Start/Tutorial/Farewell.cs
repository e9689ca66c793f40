using Engine.Painting;
using SkiaSharp;

namespace Tutor;

/// <summary>The last scene of the tutorial's game: whoever has won it stands on the hill, and the others lie in the grass.</summary>
internal static class Farewell
{
    /// <summary>The light that lies on all of it: the sun goes down, or has gone behind smoke.</summary>
    private const uint Evening = 0xEAC8BC, Night = 0x606EA6;
    /// <summary>The scene is laid out on such a ground.</summary>
    private const int Width = 1600, Height = 950;
    private static readonly string[] Enemies = ["units/spider", "units/troll", "units/dragon_dark"];

    public static SKBitmap Paint(PictureTable pictures, int width, int height, bool isWin) => Bitmaps.New(width, height, canvas =>
    {
        var hero = (Figure: pictures["heroes/super-hero"], Team: Tone.Own);
        var enemies = Enemies.Select(name => (Figure: pictures[name], Team: Tone.Enemy)).ToArray();
        Sky.Dusk(canvas, width, height, .46f);
        canvas.Scale(width / 1600f, height / 900f);
        canvas.Translate(0, -50); // the words lie over the foot of it
        Hill(canvas, 590, 110, 0x3E4A2C, 0x1A2014, 3);
        foreach (var (x, y, size, seed) in new[] { (120f, 640f, 250f, 1), (310, 590, 190, 2), (1300, 585, 200, 3), (1490, 650, 270, 4), (1130, 545, 120, 5), (470, 560, 130, 6) })
            Put(canvas, Trees.Fir(seed, Miniature.BoardPitch), x, y, size);
        using (var light = Brushes.Glow(new(800, 420), 420, (0, Tone.Sk(0xFFE6A0, 150)), (.5f, Tone.Sk(0xFFB860, 50)), (1, Tone.Sk(0xFFB860, 0))))
            canvas.DrawCircle(800, 420, 420, light);
        if (isWin)
        {
            Put(canvas, Card(hero), 800, 600, 190);
            foreach (var (enemy, (x, y, turn)) in enemies.Zip([(500f, 640f, -78f), (1060, 650, 82), (1240, 690, 74)])) Put(canvas, Card(enemy), x, y, 130, turn);
        }
        else
        {
            foreach (var (enemy, (x, y, size)) in enemies.Zip([(610f, 580f, 130f), (985, 585, 145), (800, 560, 180)])) Put(canvas, Card(enemy), x, y, size);
            Put(canvas, Card(hero), 700, 690, 150, 80);
        }
        Hill(canvas, 745, 20, 0x1C2214, 0x0A0C08, 11);
        using var air = Brushes.Fill(isWin ? Evening : Night);
        air.BlendMode = SKBlendMode.Multiply;
        canvas.DrawRect(0, 0, Width, Height, air);
    });

    private static Picture Card((Figure Figure, uint Team) who) => Standee.Paint(who.Figure, who.Team);

    /// <summary>Highest in the middle, with grass on its edge.</summary>
    private static void Hill(SKCanvas canvas, float ground, float rise, uint colour, uint depth, int seed)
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
    private static void Put(SKCanvas canvas, Picture picture, float x, float y, float wide, float turn = 0)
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
