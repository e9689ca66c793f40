/*
 * Paints the pictures of spells in code. The table maps each name to a function, so nothing is
 * painted until one is called; Make then prepares a scaled canvas, hands it to the painter and
 * wraps the bitmap with its foot and relative width. Ice takes its own way through the atlas,
 * because it is measured by the card it covers. Scatter comes from Noise.Hash with fixed numbers,
 * a different second number for each use, so that shapes vary without any stored random state.
 */
using Engine.Boards;
using Engine.Painting;
using SkiaSharp;

namespace Quillmere.Battle;

/// <summary>What spells are made of: white or pale, so that any colour can be laid over it. All are painted on a square of 100 units or a part of it.</summary>
internal static class SpellPictures
{
    /// <summary>
    /// Pixels for 100 units, so one unit is 1.92 pixels and a beam of 25 by 100 becomes 48 by 192.
    /// </summary>
    private const int Most = 192;

    /// <summary>By the names of the table of lights.</summary>
    public static readonly IReadOnlyDictionary<string, Func<Picture>> All = new Dictionary<string, Func<Picture>>
    {
        ["runes"] = () => Make(100, 100, .5f, Runes),
        ["ring"] = () => Make(100, 100, .5f, Ring),
        ["dome"] = () => Make(100, 100, .5f, Dome),
        ["rime"] = () => Make(100, 100, .5f, Rime),
        ["flame"] = () => Make(50, 100, .5f, Flame),
        ["shard"] = () => Make(30, 100, .5f, Shard),
        ["beam"] = () => Make(25, 100, 1, Beam),
        ["bolt"] = () => Make(64, 100, 1, Bolt),
        ["gyre"] = () => Make(100, 34, .5f, Gyre),
        ["comet"] = () => Make(100, 32, .5f, Comet),
        ["icicle"] = () => Make(100, 32, .5f, Lance),
        ["cloud"] = () => Make(100, 50, .5f, Cloud),
    };

    /// <summary>Ice that encloses a troop's card; drawn in its place and size it fits.</summary>
    public static Sprite Ice(this Atlas atlas) => atlas.Get("ice", () => new(Bitmaps.New((int)(Standee.Width * 2), (int)(Standee.Height * 2), canvas =>
    {
        // The bitmap has two pixels for each unit of the card, so everything below is given in
        // card units.
        canvas.Scale(2);
        using var block = Standee.Arch(3, 2, 92, 137);
        // The block is filled at 165 of 255, which lets the card show through; the same outline
        // later serves as clip and rim.
        using (var body = Brushes.Down(0, 140, 0xF4FCFF, 0xA8DCF8, 0x78B8EC, 0xD8F2FF)) canvas.DrawPath(block, Veiled(body, 165));
        // Facets may reach past the block, so they are clipped to it. The clip must be undone
        // before the rim and icicles, or the outer half of the rim would be cut off.
        canvas.Save();
        canvas.ClipPath(block, antialias: true);
        for (var i = 0; i < 15; i++)
        {
            // Facets run from the rim inward and catch the light on one side.
            var (x, y) = (100 * Noise.Hash(i, 31), 140 * Noise.Hash(i, 32));
            using var outline = Brushes.Polygon(new(x, y), new(x + 26 * Noise.Hash(i, 33) - 6, y + 34), new(x - 16, y + 20 * Noise.Hash(i, 34) + 8));
            // Every third facet is blue and the others white, all faint enough to add up where
            // they overlap.
            using var light = Brushes.Fill(i % 3 == 0 ? 0x5C98D8u : 0xFFFFFFu, 70);
            canvas.DrawPath(outline, light);
        }
        canvas.Restore();
        using var rim = Brushes.Line(0xFFFFFF, 3, 230);
        canvas.DrawPath(block, rim);
        // Nine icicles hang from x 7 to 90.2, spread over the lower edge.
        for (var i = 0; i < 9; i++) Icicle(canvas, 7 + i * 10.4f, 8 + 12 * Noise.Hash(i, 35));
    }), new(.49f, .96f), 1), crops: false);

    /// <summary>
    /// The foot is a fraction of the height: .5 is the middle, 1 the lower edge, on which beam and
    /// bolt stand. Pixel sizes drop their fraction, so a width of 64 gives 122 pixels, while the
    /// relative width stays .64.
    /// </summary>
    private static Picture Make(int width, int height, float footY, Action<SKCanvas> paint)
    {
        const float scale = Most / 100f;
        return new(Bitmaps.New((int)(width * scale), (int)(height * scale), canvas =>
        {
            canvas.Scale(scale);
            paint(canvas);
        }), new(.5f, footY), width / 100f);
    }

    /// <summary>Signs between two rings, to lie on the ground.</summary>
    private static void Runes(SKCanvas canvas)
    {
        // The glow peaks at .82 of 50, a radius of 41, and so lies between the rings of 46 and 34.
        using var glow = Brushes.Glow(new(50, 50), 50, (.5f, White(0)), (.82f, White(90)), (1, White(0)));
        canvas.DrawRect(0, 0, 100, 100, glow);
        using var line = Brushes.Line(0xFFFFFF, 2);
        foreach (var radius in (float[])[46, 34]) canvas.DrawCircle(50, 50, radius, line);
        // Each sign is drawn at the top and turned about the centre. Its stem spans radius 44 to
        // 36, clear of both rings.
        for (var i = 0; i < 12; i++)
        {
            canvas.Save();
            canvas.RotateDegrees(i * 30, 50, 50);
            canvas.DrawLine(50, 6, 50, 14, line);
            // The two remainders choose side and slope separately, which gives four different
            // strokes in a pattern that repeats after six signs.
            canvas.DrawLine(50, 9, i % 3 == 0 ? 54 : 46, i % 2 == 0 ? 13 : 6, line);
            canvas.Restore();
        }
        for (var i = 0; i < 2; i++)
        {
            // Angles are in parts of a turn. The second triangle is turned by a sixth, so both
            // form a six-pointed star, and radius 33 keeps it just within the inner ring.
            SKPoint Corner(int corner) => new(50 + 33 * MathF.Sin((corner / 3f + i / 6f) * MathF.Tau), 50 + 33 * MathF.Cos((corner / 3f + i / 6f) * MathF.Tau));
            using var triangle = Brushes.Polygon(Corner(0), Corner(1), Corner(2));
            canvas.DrawPath(triangle, line);
        }
    }

    private static void Ring(SKCanvas canvas)
    {
        // Clear up to radius 31, full at 42, gone at 50: the outer side falls off faster than the
        // inner one.
        using var ring = Brushes.Glow(new(50, 50), 50, (.62f, White(0)), (.84f, White(255)), (.9f, White(150)), (1, White(0)));
        canvas.DrawRect(0, 0, 100, 100, ring);
    }

    /// <summary>A bubble, brighter toward its edge, in which the sun is reflected.</summary>
    private static void Dome(SKCanvas canvas)
    {
        // The brightest band is at .93 of 48, about radius 44.6; the drop to 40 after it softens
        // the rim.
        using var body = Brushes.Glow(new(50, 50), 48, (0, White(24)), (.7f, White(60)), (.93f, White(190)), (1, White(40)));
        canvas.DrawCircle(50, 50, 48, body);
        canvas.Save();
        // Turning the canvas carries the shine from the top to the upper left. The later squash
        // acts first on what is drawn, flattening the spot along the radius from 16 to 7.2 units
        // before it is turned.
        canvas.RotateDegrees(-38, 50, 50);
        using var shine = Brushes.Glow(new(50, 18), 16, (0, White(230)), (1, White(0)));
        canvas.Scale(1, .45f, 50, 18);
        canvas.DrawCircle(50, 18, 16, shine);
        canvas.Restore();
    }

    /// <summary>Frost that has grown over the ground.</summary>
    private static void Rime(SKCanvas canvas)
    {
        using var snow = Brushes.Glow(new(50, 50), 50, (0, White(170)), (.6f, White(110)), (1, White(0)));
        canvas.DrawRect(0, 0, 100, 100, snow);
        using var line = Brushes.Line(0xFFFFFF, 1.3f, 210);
        for (var i = 0; i < 11; i++)
        {
            canvas.Save();
            // Eleven steps of 32.7 degrees make 359.7, so the branches close the circle evenly.
            canvas.RotateDegrees(i * 32.7f, 50, 50);
            var length = 26 + 20 * Noise.Hash(i, 3);
            canvas.DrawLine(50, 50, 50, 50 - length, line);
            // Twigs shorten toward the tip and lean outward by 6 units. On a branch of 36, the
            // pair at 10 reaches 26 * .34, about 8.8 units, to each side.
            for (var at = 10f; at < length; at += 6)
                for (var side = -1; side <= 1; side += 2) canvas.DrawLine(50, 50 - at, 50 + side * (length - at) * .34f, 44 - at, line);
            canvas.Restore();
        }
    }

    private static void Flame(SKCanvas canvas)
    {
        // Three tongues rise from the same base, each smaller, sharper and more opaque: heights
        // 92, 68 and 44, alpha 90, 150 and 210. Their overlap makes the bright core, so the
        // largest comes first.
        for (var layer = 0; layer < 3; layer++)
        {
            using var builder = new SKPathBuilder();
            var (wide, high) = (22 - layer * 6f, 92 - layer * 24f);
            builder.MoveTo(25, 98);
            builder.CubicTo(25 - wide * 1.4f, 92, 25 - wide * .9f, 98 - high * .55f, 27, 98 - high);
            builder.CubicTo(27 + wide * .2f, 98 - high * .6f, 25 + wide * 1.5f, 86, 25, 98);
            using var tongue = builder.Detach();
            using var paint = Brushes.Fill(0xFFFFFF, 90 + layer * 60);
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.2f - layer * .6f);
            canvas.DrawPath(tongue, paint);
        }
    }

    /// <summary>A splinter of ice, its point up.</summary>
    private static void Shard(SKCanvas canvas)
    {
        void Side(uint colour, params SKPoint[] corners)
        {
            using var face = Brushes.Polygon(corners);
            using var paint = Brushes.Fill(colour, 240);
            canvas.DrawPath(face, paint);
        }
        // Both faces share the edge from (15, 2) to (13, 98); the difference in brightness makes
        // it look like a ridge.
        Side(0xFFFFFF, new(15, 2), new(3, 66), new(13, 98));
        Side(0xB8D4F0, new(15, 2), new(27, 70), new(13, 98));
    }

    /// <summary>Light that falls from above and fades upward.</summary>
    private static void Beam(SKCanvas canvas)
    {
        using var across = new SKPaint();
        across.Shader = SKShader.CreateLinearGradient(new(0, 0), new(25, 0), [SKColor.Empty, SKColors.White, SKColor.Empty], SKShaderTileMode.Clamp);
        canvas.DrawRect(0, 0, 25, 100, across);
        // DstIn keeps the colours already on the canvas and multiplies them by this paint's alpha,
        // so it must come after the light. Full strength lasts from y 50 to 92, then fades quickly
        // at the ground.
        using var fade = new SKPaint { BlendMode = SKBlendMode.DstIn };
        fade.Shader = SKShader.CreateLinearGradient(
            new(0, 0), new(0, 100), [SKColor.Empty, SKColors.White, SKColors.White, SKColor.Empty], [0, .5f, .92f, 1], SKShaderTileMode.Clamp);
        canvas.DrawRect(0, 0, 25, 100, fade);
    }

    /// <summary>Lightning that has struck below: a jagged way with some that end in the air.</summary>
    private static void Bolt(SKCanvas canvas)
    {
        using var builder = new SKPathBuilder();
        var at = new SKPoint(35, 0);
        builder.MoveTo(at);
        for (var i = 1; i <= 9; i++)
        {
            // The last point has no scatter and is exactly (32, 99): the middle of the 64 units,
            // where the foot of the picture is.
            at = new(float.Lerp(35, 32, i / 9f) + (i == 9 ? 0 : 15 * Noise.Hash(i, 5) - 7.5f), i * 11);
            builder.LineTo(at);
            if (i is not (2 or 4 or 6)) continue;
            var side = i == 4 ? -1 : 1;
            builder.LineTo(at.X + side * 6, at.Y + 8);
            builder.LineTo(at.X + side * 10, at.Y + 19);
            // Back to the fork, or the main way would go on from the end of the branch.
            builder.MoveTo(at);
        }
        using var way = builder.Detach();
        // One path is drawn three times, from a wide dim haze to a thin opaque core, which has no
        // blur and stays sharp.
        foreach (var (width, alpha, blur) in ((float, int, float)[])[(7, 80, 3), (3.2f, 190, 1), (1.5f, 255, 0)])
        {
            using var paint = Brushes.Line(0xFFFFFF, width, alpha);
            (paint.StrokeJoin, paint.StrokeCap) = (SKStrokeJoin.Miter, SKStrokeCap.Round);
            if (blur > 0) paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
            canvas.DrawPath(way, paint);
        }
    }

    /// <summary>Heavy, flat beneath, lit from the upper left.</summary>
    private static void Cloud(SKCanvas canvas)
    {
        for (var i = 0; i < 22; i++)
        {
            var side = Noise.Hash(i, 41) * 2 - 1;
            // The factor 1 - side² is 1 in the middle and 0 at the ends. Middle balls have radius
            // 16 and may rise by 11, outer ones have 9 and stay at y 31, which gives a domed top
            // over a level base.
            var (at, radius) = (new SKPoint(50 + side * 34, 31 - 11 * Noise.Hash(i, 42) * (1 - side * side)), 9 + 7 * (1 - side * side));
            // The first eight balls are dark and get partly covered by the paler ones. Moving the
            // glow's centre up and left sets the light side.
            using var ball = Brushes.Glow(new(at.X - radius * .3f, at.Y - radius * .4f), radius * 1.3f,
                (0, Tone.Sk(i < 8 ? 0x8C8C94u : 0xF4F4FFu, 210)), (.55f, Tone.Sk(i < 8 ? 0x606068u : 0xA8A8B4u, 150)), (1, Tone.Sk(0x505058, 0)));
            canvas.DrawCircle(at, radius, ball);
        }
    }

    /// <summary>A turn of a whirlwind, seen from above its edge.</summary>
    private static void Gyre(SKCanvas canvas)
    {
        for (var i = 0; i < 4; i++)
        {
            using var line = Brushes.Line(0xFFFFFF, 3.4f - i * .7f, 120 + i * 40);
            line.StrokeCap = SKStrokeCap.Round;
            if (i < 2) line.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2 - i);
            // Each arc is nested in the one before, starts 47 degrees later and sweeps 20 less,
            // from 235 down to 175, so none closes into an ellipse.
            canvas.DrawArc(SKRect.Create(5 + i * 4, 5 + i * 1.5f, 90 - i * 8, 24 - i * 3), -30 + i * 47, 235 - i * 20, false, line);
        }
    }

    /// <summary>A ball of fire that flies to the right.</summary>
    private static void Comet(SKCanvas canvas)
    {
        for (var i = 0; i < 12; i++)
        {
            var part = i / 11f;
            // From tail to head the balls grow from radius 5 to 14.5 and the scatter shrinks to
            // nothing, so the head sits on the axis. It ends at x 96.5, within the picture.
            var (at, radius) = (new SKPoint(12 + 70 * part, 16 + 5 * (1 - part) * (Noise.Hash(i, 51) * 2 - 1)), 5 + 9.5f * part);
            using var ball = Brushes.Glow(at, radius, (0, Tone.Sk(Tone.Mix(0xE04810, 0xFFC040, part), 220)), (1, Tone.Sk(0xC03008, 0)));
            canvas.DrawCircle(at, radius, ball);
        }
        // Drawn last, so that the hot core lies over the whole tail.
        using var heart = Brushes.Glow(new(83, 16), 13, (0, Tone.Sk(0xFFFFF0)), (.5f, Tone.Sk(0xFFE080, 240)), (1, Tone.Sk(0xFF9020, 0)));
        canvas.DrawCircle(83, 16, 13, heart);
    }

    /// <summary>A spear of ice that flies to the right.</summary>
    private static void Lance(SKCanvas canvas)
    {
        // Takes over the paint and disposes it, so callers make a new one for each call.
        void Side(SKPaint paint, params SKPoint[] corners)
        {
            using var face = Brushes.Polygon(corners);
            using (paint) canvas.DrawPath(face, paint);
        }
        // The pale upper and dark lower half meet along y 16, from the tip at 99 to the tail at 2.
        Side(Brushes.Down(4, 16, 0xFFFFFF, 0xBCE4FF), new(99, 16), new(72, 6), new(8, 13), new(2, 16));
        Side(Brushes.Down(16, 28, 0x78BCF0, 0x3C80D0), new(99, 16), new(72, 25), new(8, 19), new(2, 16));
        // Four barbs, at x 14 to 50, point up and down by turns and lean back toward the tail.
        for (var i = 0; i < 4; i++) Side(Brushes.Fill(0xD8F2FF, 235), new(14 + i * 12, 15), new(4 + i * 12, i % 2 == 0 ? 3 : 29), new(22 + i * 12, 17));
    }

    private static void Icicle(SKCanvas canvas, float x, float length)
    {
        // The length is capped at 15 so that the tip stays within y 141, where the gradient below
        // ends: a length of 18 is drawn as 15.
        using var outline = Brushes.Polygon(new(x - 4, 126), new(x + 4, 126), new(x + 1, 126 + Math.Min(length, 15)));
        using var paint = Brushes.Down(126, 141, 0xFFFFFF, 0xA0D4F8);
        canvas.DrawPath(outline, paint);
    }

    private static SKColor White(int alpha) => Tone.Sk(0xFFFFFF, alpha);

    /// <summary>
    /// The alpha of a paint also weakens its shader, so the gradient keeps its colours. The given
    /// paint itself is changed and returned; disposing it stays with the caller.
    /// </summary>
    private static SKPaint Veiled(SKPaint paint, byte alpha)
    {
        paint.Color = SKColors.White.WithAlpha(alpha);
        return paint;
    }
}
