/*
 * Paints glows, rays and laurel wreaths with Skia. Each Painted holds a callback that takes a
 * canvas and a size, and lays out its shapes from that size. Sun and Make put blurred triangles
 * over a glow; MakeWreath sets pairs of leaves along two arcs and leaves their shape and shading
 * to Leaf. Around turns an angle and a radius into a point for all of these. Angles are in radians
 * and, as y grows downwards, run clockwise from the right.
 */
using Engine.Painting;
using Engine.Widgets;
using SkiaSharp;

namespace UI;

/// <summary>The light behind great moments.</summary>
internal static class Glory
{
    /// <summary>
    /// A wreath narrower than Small has 7 pairs of leaves to a branch instead of 11, each leaf 1.45
    /// times as large.
    /// </summary>
    private const int Leaves = 11, FewLeaves = 7, Small = 60, SunSpill = 46;

    /// <summary>For winners, and a cold gleam for the others.</summary>
    public static readonly Painted Rays = Make(0xFFC860, 14), Gloom = Make(0x8090B0, 0);

    /// <summary>Rays all around, for a light that turns. They reach out over their place.</summary>
    public static readonly Painted Sun = new((canvas, w, h) =>
    {
        const int rays = 16;
        // The light goes SunSpill past half the width, at a width of 100 out to 96; Spill is set
        // from the same constant and has to grow with it.
        var (middle, far) = (new SKPoint(w / 2, h / 2), w / 2 + SunSpill);
        using var glow = Brushes.Glow(middle, far, (0, Tone.Sk(0xFFD070, 200)), (.55f, Tone.Sk(0xFFB040, 90)), (1, Tone.Sk(0xFF9020, 0)));
        canvas.DrawCircle(middle, far, glow);
        using var light = Brushes.Glow(middle, far, (0, Tone.Sk(0xFFE090, 190)), (.6f, Tone.Sk(0xFFC860, 120)), (1, Tone.Sk(0xFFB040, 0)));
        light.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f);
        for (var i = 0; i < rays; i++)
        {
            // The rays stand about .39 apart, and are .2 and .1 wide in turn, so gaps stay between
            // them.
            var (turn, half) = (MathF.Tau * i / rays, i % 2 == 0 ? .1f : .05f);
            using var ray = Brushes.Polygon(middle, Around(middle, far, turn - half), Around(middle, far, turn + half));
            canvas.DrawPath(ray, light);
        }
    }) { Spill = SunSpill, TakesTime = true };

    /// <summary>
    /// Static fields are set in the order they are written: Gold has to come before Wreath, and
    /// Wreath before Laurels, or the later ones would take in null.
    /// </summary>
    private static readonly Metal Gold = new(0xD89A34, 0xFFE9A8, 0x8A5418, 0xDBA040, 0x4A2A0C);

    /// <summary>Two branches of golden laurel with red berries, open at the top.</summary>
    public static readonly Painted Wreath = MakeWreath(Gold);

    /// <summary>For the first three: gold, silver and bronze.</summary>
    public static readonly IReadOnlyList<Painted> Laurels =
        [Wreath, MakeWreath(new(0x98A4B6, 0xFFFFFF, 0x566072, 0xB4C0D0, 0x262C36)), MakeWreath(new(0xB0653A, 0xFFC89C, 0x66321A, 0xB46C40, 0x34160A))];

    /// <summary>What leaves are beaten from: two colours from foot to tip of the half in the light, two of the other, and the edge.</summary>
    private sealed record Metal(uint LitFoot, uint LitTip, uint DarkFoot, uint DarkTip, uint Edge);

    private static Painted MakeWreath(Metal metal) => new((canvas, w, h) =>
    {
        var (middle, radius) = (new SKPoint(w / 2, h / 2), w * .4f);
        // Fine leaves would be a blur.
        var (leaves, large) = w < Small ? (FewLeaves, 1.45f) : (Leaves, 1);
        using var shadow = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadow(0, w * .012f, w * .012f, w * .012f, Tone.Sk(0x0A0402, 200)) };
        // The leaves gather in a layer, and the shadow is made from their joint outline at
        // Restore, so no leaf throws one on its neighbour.
        canvas.SaveLayer(shadow);
        // From the tips down: each leaf covers the foot of the next.
        for (var i = leaves - 1; i >= 0; i--)
            foreach (var side in (int[])[-1, 1])
            {
                var share = i / (leaves - 1f);
                // π/2 is the bottom. With share going from 0 to 1, a branch runs from .16 to 2.66
                // away from there, which leaves about .48 open on each side of the top.
                var turn = MathF.PI / 2 - side * (.16f + 2.5f * share);
                // The direction ahead is the tangent of the ring, the way the branch grows.
                // Lengths shrink from .17 of the width at the bottom to .115 at the tips, before
                // large is applied.
                var (foot, ahead, length) = (Around(middle, radius, turn), turn - side * MathF.PI / 2, w * (.17f - .055f * share) * large);
                // Adding side turns the leaf out of the ring and subtracting it turns the next one
                // inwards, on both branches.
                Leaf(canvas, metal, foot, ahead + side * .62f, length);
                Leaf(canvas, metal, foot, ahead - side * .5f, length * .9f);
                // Berries sit at steps 1, 4, 7 and 10 of 11, or at 1 and 4 of 7.
                if (i % 3 == 1) Brushes.Stud(canvas, foot.X, foot.Y, w * .016f);
            }
        canvas.Restore();
    }) { TakesTime = true };

    private static Painted Make(uint colour, int rays) => new((canvas, w, h) =>
    {
        SKPoint middle = new(w / 2, h * .44f);
        using var glow = Brushes.Glow(middle, h * .43f, (0, Tone.Sk(colour, 190)), (.4f, Tone.Sk(colour, 80)), (1, Tone.Sk(colour, 0)));
        canvas.DrawRect(0, 0, w, h, glow);
        using var light = Brushes.Glow(middle, h * .43f, (0, Tone.Sk(colour, 150)), (.5f, Tone.Sk(colour, 90)), (1, Tone.Sk(colour, 0)));
        light.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3);
        // With 0 rays, as for Gloom, only the glow is painted.
        for (var i = 0; i < rays; i++)
        {
            var (turn, half) = (MathF.Tau * i / rays + .1f, i % 2 == 0 ? .085f : .045f);
            using var ray = Brushes.Polygon(middle, Around(middle, h * .43f, turn - half), Around(middle, h * .43f, turn + half));
            canvas.DrawPath(ray, light);
        }
    }) { TakesTime = true };

    /// <summary>Its two halves catch the light differently.</summary>
    private static void Leaf(SKCanvas canvas, Metal metal, SKPoint foot, float turn, float length)
    {
        var tip = Around(foot, length, turn);
        SKPoint along = new(MathF.Cos(turn), MathF.Sin(turn)), across = new(-along.Y, along.X);
        using var edge = Brushes.Line(metal.Edge, length * .05f);
        foreach (var half in (int[])[-1, 1])
        {
            using var builder = new SKPathBuilder();
            // A quadratic curve goes only half the way to its control point: .42 aside makes each
            // half about .21 of the length wide.
            var (ahead, aside) = (length * .45f, half * length * .42f);
            var belly = foot + new SKPoint(along.X * ahead + across.X * aside, along.Y * ahead + across.Y * aside);
            builder.MoveTo(foot);
            builder.QuadTo(belly, tip);
            builder.Close();
            using var path = builder.Detach();
            // Compares the side this half faces with light from the upper left. For a leaf that
            // points right, the upper half gives .8 and is lit, the lower gives -.8.
            var isLit = -(across.X * half) * .6f - across.Y * half * .8f > 0;
            SKColor[] colours = isLit ? [Tone.Sk(metal.LitFoot), Tone.Sk(metal.LitTip)] : [Tone.Sk(metal.DarkFoot), Tone.Sk(metal.DarkTip)];
            using var gold = new SKPaint
            {
                IsAntialias = true,
                Shader = SKShader.CreateLinearGradient(foot, tip, colours, SKShaderTileMode.Clamp),
            };
            canvas.DrawPath(path, gold);
            // Close adds the line from tip back to foot, so the edges of the two halves also draw
            // the rib in the middle.
            canvas.DrawPath(path, edge);
        }
    }

    private static SKPoint Around(SKPoint middle, float radius, float turn) => middle + new SKPoint(MathF.Cos(turn) * radius, MathF.Sin(turn) * radius);
}
