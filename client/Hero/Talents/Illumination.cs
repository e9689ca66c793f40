/*
 * Paints the ornaments of the talent page in code: a border of vines, golden rays, and the
 * coloured ground behind a first letter. Border and Radiance are ready-made pictures whose
 * functions get the size when they are painted; Ground makes one for each colour and keeps it.
 * Initial builds the empty widget for the letter, and its caller fills it with what Split and
 * Ground return.
 */
using System.Globalization;
using Engine.Painting;
using Engine.Widgets;
using SkiaSharp;
using static Engine.Widgets.Ui;

namespace UI.Talents;

/// <summary>What monks would paint into a book: a border of vines, and large first letters on gold and enamel.</summary>
internal static class Illumination
{
    public const int InitialSize = 46;

    private const int Reach = 56;
    private const float Inset = 12, Wave = 3, Step = 13;
    private const uint Stem = 0x7C7A3A;
    private static readonly uint[] Berries = [0xA83226, 0xC8922E, 0x2F5FA6, 0xC8922E];
    private static readonly TextStyle Letter = new(Face.Heavy, 42, 0xFFE9B0, 0x200C08);

    /// <summary>Lies over the parchment.</summary>
    public static readonly Painted Border = new((canvas, w, h) =>
    {
        // Clockwise from the top left, and the modulo below leads the last corner back to the
        // first. The direction matters: PaintVine puts its berries on the right of its way, which
        // is the inner side here.
        var corners = new SKPoint[] { new(Inset, Inset), new(w - Inset, Inset), new(w - Inset, h - Inset), new(Inset, h - Inset) };
        for (var i = 0; i < corners.Length; i++) PaintVine(canvas, corners[i], corners[(i + 1) % corners.Length]);
        // After the vines, so that the studs cover their ends.
        foreach (var corner in corners) Brushes.Stud(canvas, corner.X, corner.Y, 6);
    });

    /// <summary>Golden rays from behind a picture.</summary>
    public static readonly Painted Radiance = new((canvas, w, h) =>
    {
        const int rays = 20;
        // The radius is half the height and Reach more, 188 for a picture 264 high, so the light
        // shows around it. Spill takes the same constant.
        var (middle, reach) = (new SKPoint(w / 2, h * .45f), h * .5f + Reach);
        using (var glow = Brushes.Glow(middle, reach, (0, Tone.Sk(0xFFD060)), (.6f, Tone.Sk(0xFFC040, 200)), (1, Tone.Sk(0xFFC040, 0))))
            canvas.DrawCircle(middle, reach, glow);
        using var light = Brushes.Glow(middle, reach, (0, Tone.Sk(0xE89018)), (.65f, Tone.Sk(0xE89018, 230)), (1, Tone.Sk(0xE89018, 0)));
        for (var i = 0; i < rays; i++)
        {
            // Rays stand 18 degrees apart, and .22 to either side makes each about 8 degrees wide,
            // with about 10 left open between.
            using var ray = Brushes.Polygon(middle, At(i - .22f), At(i + .22f));
            canvas.DrawPath(ray, light);
        }

        SKPoint At(float ray) => new(middle.X + MathF.Cos(ray * MathF.Tau / rays) * reach, middle.Y + MathF.Sin(ray * MathF.Tau / rays) * reach);
    }) { Spill = Reach };

    /// <summary>
    /// Keyed by colour alone, since the size comes only with the painting; one entry serves widgets
    /// of any size.
    /// </summary>
    private static readonly Dictionary<uint, Painted> Grounds = [];

    /// <summary>The first letter of a text on a ground of this colour, and the rest of the text.</summary>
    public static (string Initial, string Others) Split(string text)
    {
        // A text element may be several chars: an e followed by a combining accent has length 2
        // and stays whole. An empty text gives 0, and so two empty strings.
        var length = StringInfo.GetNextTextElementLength(text);
        return (text[..length].ToUpper(CultureInfo.CurrentCulture), text[length..]);
    }

    /// <summary>
    /// The ground has no picture and the letter no text until the caller sets them through the out
    /// parameters.
    /// </summary>
    public static Widget Initial(out RichLabel letter, out Drawn ground) => Layers(
        new Drawn(null, InitialSize, InitialSize).As(out ground),
        Text("", Letter).As(out letter).At(Spot.Middle, bottom: 5)).Sized(InitialSize, InitialSize);

    public static Painted Ground(uint colour)
    {
        if (Grounds.TryGetValue(colour, out var known)) return known;
        return Grounds[colour] = new((canvas, w, h) =>
        {
            Brushes.Shadow(canvas, new(1, 1, w - 1, h - 1), 4, 3, 2, 130);
            // Each layer covers the middle of the one before, so the order counts: a rim 1 wide,
            // gilt 3 wide, a dark line of 1, and the enamel from 5 inwards.
            Fill(0, Brushes.Fill(0x4A2A10));
            Fill(1, Brushes.Gilt(w, h));
            Fill(4, Brushes.Fill(0x2A1208));
            Fill(5, Brushes.Down(0, h, Tone.Mix(colour, 0xFFFFFF, .18f), colour, Tone.Mix(colour, 0x100608, .45f)));
            using var vines = Icons.Get("curling-vines");
            using var pale = Brushes.Fill(0xFFE6A8, 105);
            canvas.Translate(6, 6);
            // Shrinks the icon's square to what a margin of 6 leaves: 34 of 46.
            canvas.Scale((w - 12) / Icons.Size, (h - 12) / Icons.Size);
            canvas.DrawPath(vines, pale);

            void Fill(float inset, SKPaint paint)
            {
                // Takes over the paint it is given and disposes of it, so callers must pass a new
                // one.
                using (paint) canvas.DrawRoundRect(inset, inset, w - 2 * inset, h - 2 * inset, 4, 4, paint);
            }
        }) { Spill = 8 };
    }

    /// <summary>A stem that winds along the line, with a leaf in each bend and a berry on every second.</summary>
    private static void PaintVine(SKCanvas canvas, SKPoint from, SKPoint to)
    {
        var length = SKPoint.Distance(from, to);
        var bends = (int)(length / Step);
        canvas.Save();
        canvas.Translate(from.X, from.Y);
        canvas.RotateRadians(MathF.Atan2(to.Y - from.Y, to.X - from.X));
        // Whole bends seldom fit the line, so the drawing is stretched: a length of 300 holds 23
        // bends, or 299, and grows by 300/299 to end on the corner.
        canvas.Scale(length / (bends * Step), 1);
        using var stem = new SKPathBuilder();
        stem.MoveTo(0, 0);
        // A quadratic curve rises to half the height of its control point, hence twice Wave.
        for (var i = 0; i < bends; i++) stem.QuadTo((i + .5f) * Step, i % 2 == 0 ? 2 * Wave : -2 * Wave, (i + 1) * Step, 0);
        using (var path = stem.Detach())
        using (var line = Brushes.Line(Stem, 1.2f, 210)) canvas.DrawPath(path, line);
        // The first and last bend stay bare, where the corners are.
        for (var i = 1; i < bends - 1; i++)
        {
            var side = i % 2 == 0 ? -1 : 1;
            canvas.Save();
            canvas.Translate((i + .5f) * Step, -side * Wave * .2f);
            canvas.RotateDegrees(side * 38);
            using (var leaf = Brushes.Fill(i % 3 == 0 ? 0x9A8A34u : 0x5E7A34, 215)) canvas.DrawOval(2.6f, side * 1.2f, 3.6f, 1.6f, leaf);
            canvas.Restore();
            if (i % 2 != 0) continue;
            // Only even bends get here, so halving steps through the colours one by one: bend 2
            // takes berry 1, bend 8 berry 0 again.
            using var berry = Brushes.Fill(Berries[i / 2 % Berries.Length], 225);
            canvas.DrawCircle(i * Step, side * -3.4f, 1.7f, berry);
        }
        canvas.Restore();
    }
}
