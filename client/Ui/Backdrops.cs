/*
 * Draws the large background pictures and the emblem in code, each as a function handed to
 * Painted. Dusk and Rift build up layers from back to front: the sky, rows of firs, in Rift the
 * two tints and the streak of light, and Darken over everything. The order of calls is therefore
 * the order of depth. Wood collects its trees from Fir in one path and fills it once.
 */
using Engine.Painting;
using Engine.Widgets;
using SkiaSharp;

namespace Quillmere.Shell;

/// <summary>Pictures behind what covers the whole screen.</summary>
internal static class Backdrops
{
    /// <summary>The evening over the realm, seen from the edge of a wood.</summary>
    public static readonly Painted Dusk = new((canvas, width, height) =>
    {
        Sky.Dusk(canvas, width, height, .54f);
        // From far to near the rows stand lower, grow taller, spread wider and turn darker. The
        // last has its ground at 1.02 of the height, so its feet are below the edge of the
        // picture.
        Wood(canvas, width, height, 0x30243C, .84f, .15f, 19, 12);
        Wood(canvas, width, height, 0x1B1428, .93f, .26f, 27, 3);
        Wood(canvas, width, height, 0x0C0812, 1.02f, .38f, 40, 8);
        Darken(canvas, width, height);
    }) { TakesTime = true };

    /// <summary>The same evening divided between two sides by a rift of light.</summary>
    public static Painted Rift(uint left, uint right) => new((canvas, width, height) =>
    {
        Sky.Dusk(canvas, width, height, .5f);
        Wood(canvas, width, height, 0x2A2034, .86f, .16f, 20, 12);
        Wood(canvas, width, height, 0x120C18, .97f, .28f, 30, 5);
        const float slant = .06f;
        // The rift leans: at a width of 1000 it runs from 560 at the top to 440 at the bottom.
        // Both tints use these two points, so they meet without a gap.
        float top = width * (.5f + slant), low = width * (.5f - slant);
        Tint(canvas, left, (0, 0), (top, 0), (low, height), (0, height));
        Tint(canvas, right, (width, 0), (top, 0), (low, height), (width, height));
        // The widest and faintest stroke comes first, and the sharp, opaque one last, so that the
        // glow lies around the core and not over it.
        foreach (var (line, alpha, blur) in new[] { (46f, 70, 26f), (14, 130, 8), (3.5f, 255, 0) })
        {
            using var light = Brushes.Line(line < 10 ? Tone.GiltLight : Tone.Active, line, alpha);
            if (blur > 0) light.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
            canvas.DrawLine(top, 0, low, height, light);
        }
        Darken(canvas, width, height);
    }) { TakesTime = true };

    /// <summary>The quill of the house in a gilt ring.</summary>
    public static readonly Painted Emblem = new((canvas, width, height) =>
    {
        // At 132 by 132 the centre is 66, 66 and the radius 62, which leaves 4 at each side.
        var (x, y, radius) = (width / 2, height / 2, width / 2 - 4);
        Brushes.Shadow(canvas, new(4, 4, width - 4, height - 4), radius, 9, 6, 190);
        using (var dark = Brushes.Fill(Tone.Night)) canvas.DrawCircle(x, y, radius + 1, dark);
        // The centre of the glow is moved up and left, as if light fell from there.
        using (var enamel = Brushes.Glow(new(x - 12, y - 16), radius * 1.5f, (0, Tone.Sk(0x8E3226)), (.7f, Tone.Sk(0x4C140F)), (1, Tone.Sk(0x22080A))))
            canvas.DrawCircle(x, y, radius, enamel);
        using (var rim = Brushes.Gilt(width, height, 6)) canvas.DrawCircle(x, y, radius - 3, rim);
        using (var groove = Brushes.Line(0x1A0A06, 1.2f, 200)) canvas.DrawCircle(x, y, radius - 7, groove);
        using var quill = Icons.Get("quill-ink");
        // From here on the units are those of the icon. The quill takes .52 of the width after a
        // margin of .24, which centres it: .24 + .26 = .5.
        canvas.Translate(width * .24f, height * .22f);
        canvas.Scale(width * .52f / Icons.Size);
        // Drawn before the gold, which covers the inner half of this stroke and leaves a dark
        // outline of 13 icon units.
        using (var edge = Brushes.Line(0x1A0805, 26)) canvas.DrawPath(quill, edge);
        using var gold = Brushes.Gilt(Icons.Size, Icons.Size);
        canvas.DrawPath(quill, gold);
    }, 132, 132) { Spill = 16 };

    /// <summary>Firs against the light, highest at the sides.</summary>
    private static void Wood(SKCanvas canvas, float width, float height, uint colour, float ground, float tallest, float apart, int seed)
    {
        using var wood = new SKPathBuilder();
        // Begins one step left of the picture and runs past its right side, so that trees cut by
        // the border fill the corners.
        for (var i = -1; i * apart < width + apart; i++)
        {
            var x = (i + .7f * Noise.Hash(i + 9, seed)) * apart;
            // 0 in the middle and 1 at the borders. Squared below, it gives .3 of the full height
            // in the middle, .475 halfway out and 1 at the border, before chance varies it.
            var side = MathF.Abs(x / width - .5f) * 2;
            var high = height * tallest * (.3f + .7f * side * side) * (.65f + .5f * Noise.Hash(i + 9, seed + 1));
            Fir(wood, x, height * ground + 8 * Noise.Hash(i + 9, seed + 2), high);
        }
        // The ground belongs to the same path and begins slightly above the line of the feet, so
        // that no sky shows between.
        wood.AddRect(new(0, height * (ground - .005f), width, height));
        using var path = wood.Detach();
        using var paint = Brushes.Down(height * (ground - tallest), height, Tone.Mix(colour, 0x6A4058, .35f), colour, colour);
        canvas.DrawPath(path, paint);
    }

    private static void Fir(SKPathBuilder wood, float x, float foot, float high)
    {
        const int tiers = 7;
        wood.MoveTo(x, foot - high);
        // Goes round the outline: steps 1 to 7 descend the right side, steps 8 to 14 climb the
        // left with tiers 7 to 1.
        for (var step = 1; step <= 2 * tiers; step++)
        {
            var right = step <= tiers;
            var tier = right ? step : 2 * tiers + 1 - step;
            // Tier 7 lies at the foot and is the widest, .17 of the height to each side. Without
            // the cast, the integer division would give 0 for all tiers above it.
            var (edge, y) = (high * .17f * tier / tiers * (right ? 1 : -1), foot - high * (1 - tier / (float)tiers));
            if (right)
            {
                wood.LineTo(x + edge, y + high * .03f);
                wood.LineTo(x + edge * .5f, y);
            }
            else
            {
                // The reverse of the right side: climbing, the notch comes before the tip, or the
                // two halves would not mirror each other.
                wood.LineTo(x + edge * .5f, y);
                wood.LineTo(x + edge, y + high * .03f);
            }
        }
        wood.Close();
    }

    private static void Tint(SKCanvas canvas, uint colour, params (float X, float Y)[] corners)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly([.. corners.Select(c => new SKPoint(c.X, c.Y))], true);
        using var area = builder.Detach();
        using var tint = Brushes.Fill(Tone.Mix(colour, 0xFFFFFF, .12f));
        // Multiplying colours the sky and firs beneath instead of covering them.
        tint.BlendMode = SKBlendMode.Multiply;
        canvas.DrawPath(area, tint);
    }

    /// <summary>Leaves the light in the middle, where the eye is to rest.</summary>
    private static void Darken(SKCanvas canvas, float width, float height)
    {
        // Clear at the centre, alpha 30 at .45 of the radius and 200 at its end; the centre sits a
        // little above the middle.
        using var shade = Brushes.Glow(new(width / 2, height * .45f), width * .68f, (0, SKColor.Empty), (.45f, new(6, 3, 10, 30)), (1, new(6, 3, 10, 200)));
        canvas.DrawRect(0, 0, width, height, shade);
    }
}
