/*
 * Holds two drawings as static Painted values, each a callback that paints onto a canvas of the
 * width and height it is given. The loading layouts stretch Night over the whole screen, and
 * LoaderLayout sets Emblem above its text. Inside a callback the order of the calls is the order
 * of the layers, since each one covers what was drawn before.
 */
using Engine.Painting;
using Engine.Widgets;
using SkiaSharp;

namespace Quillmere.Shell;

/// <summary>Pictures behind what covers the whole screen.</summary>
internal static class Backdrops
{
    /// <summary>A table of dark wood by candlelight, on which the game is laid out.</summary>
    public static readonly Painted Night = new((canvas, width, height) =>
    {
        using (var wood = Brushes.Down(0, height, 0x2E1D12, 0x23160E, 0x150C07)) canvas.DrawRect(0, 0, width, height, wood);
        using (var grain = Brushes.Wood()) canvas.DrawRect(0, 0, width, height, grain);
        // Gaps between planks at every sixth of the height: at 600 they lie at 100, 200, 300, 400
        // and 500, and the bottom edge gets none.
        using (var gap = Brushes.Line(0x090503, 2, 170))
            for (var y = height / 6; y < height; y += height / 6) canvas.DrawLine(0, y, width, y, gap);
        var light = new SKPoint(width / 2, height * .42f);
        // Comes last so that it tints the wood and the gaps alike: faintly warm at the centre
        // (alpha 70), nearly black at the rim (alpha 215).
        using var glow = Brushes.Glow(light, width * .6f, (0, new(255, 178, 92, 70)), (.45f, new(40, 20, 8, 40)), (1, new(0, 0, 0, 215)));
        canvas.DrawRect(0, 0, width, height, glow);
    }) { TakesTime = true };

    /// <summary>The quill of the house in a gilt ring.</summary>
    public static readonly Painted Emblem = new((canvas, width, height) =>
    {
        // The radius follows from the width alone, so the picture has to be square: 132 gives 62.
        var (x, y, radius) = (width / 2, height / 2, width / 2 - 4);
        Brushes.Shadow(canvas, new(4, 4, width - 4, height - 4), radius, 9, 6, 190);
        using (var dark = Brushes.Fill(Tone.Night)) canvas.DrawCircle(x, y, radius + 1, dark);
        using (var enamel = Brushes.Glow(new(x - 12, y - 16), radius * 1.5f, (0, Tone.Sk(0x8E3226)), (.7f, Tone.Sk(0x4C140F)), (1, Tone.Sk(0x22080A)))) canvas.DrawCircle(x, y, radius, enamel);
        using (var rim = Brushes.Gilt(width, height, 6)) canvas.DrawCircle(x, y, radius - 3, rim);
        using (var groove = Brushes.Line(0x1A0A06, 1.2f, 200)) canvas.DrawCircle(x, y, radius - 7, groove);
        using var quill = Icons.Get("quill-ink");
        // From here on the canvas counts in icon units, so the edge's width of 26 shrinks along
        // with the quill.
        canvas.Translate(width * .24f, height * .22f);
        canvas.Scale(width * .52f / Icons.Size);
        // Drawn before the gold, which covers the inner half of this stroke and leaves an outline.
        using (var edge = Brushes.Line(0x1A0805, 26)) canvas.DrawPath(quill, edge);
        using var gold = Brushes.Gilt(Icons.Size, Icons.Size);
        canvas.DrawPath(quill, gold);
    }, 132, 132) { Spill = 16 };
}
