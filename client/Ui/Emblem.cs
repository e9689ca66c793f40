/*
 * Draws shields bearing a sign and hands them out as pictures of a requested height. Of looks up
 * the painting by sign and colour, and has Make build it the first time. Make's callback stacks
 * shrinking outlines from Lay, back to front, then puts the icon on top, so the order of drawing
 * decides what stays visible.
 */
using Engine.Painting;
using Engine.Widgets;
using SkiaSharp;

namespace UI;

/// <summary>A shield in the colours of those who carry it, with their sign in gold.</summary>
internal static class Emblem
{
    /// <summary>
    /// Height is no part of the key, because the painting takes its width and height only when
    /// drawn; one entry serves all sizes.
    /// </summary>
    private static readonly Dictionary<(string Sign, uint Colour), Painted> Shields = [];

    public static Drawn Of(Figure bearer, int height) => Of(bearer.Icon, bearer.Colour, height);

    public static Drawn Of(string sign, uint colour, int height)
    {
        if (!Shields.TryGetValue((sign, colour), out var shield)) Shields[(sign, colour)] = shield = Make(sign, colour);
        // Width is seven eighths of the height, in whole numbers: 64 gives 56, and 50 gives 43.
        return new(shield, height * 7 / 8, height);
    }

    private static Painted Make(string sign, uint colour) => new((canvas, w, h) =>
    {
        using (var shadow = Brushes.Fill(0x050203, 170))
        {
            shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, h * .04f);
            Lay(canvas, w, h, h * .02f, shadow, h * .05f);
        }
        using var dark = Brushes.Fill(Tone.Night);
        using var gold = Brushes.Gilt(w, h);
        using var field = Brushes.Down(0, h, Tone.Mix(colour, 0xFFE0B0, .34f), colour, Tone.Mix(colour, 0x100406, .5f));
        Lay(canvas, w, h, 0, dark);
        // Each layer covers the middle of the one before, leaving a rim. At height 64 the gold
        // starts 1.6 in and the dark above it 4.8 in, so 3.2 of gold shows at the sides.
        Lay(canvas, w, h, h * .025f, gold);
        Lay(canvas, w, h, h * .075f, dark);
        Lay(canvas, w, h, h * .095f, field);
        // The half away from the light is darker, as if the shield were bent.
        canvas.Save();
        canvas.ClipRect(new(w / 2, 0, w, h));
        using (var shade = Brushes.Fill(0x0A0402, 60)) Lay(canvas, w, h, h * .095f, shade);
        // Lifts the clip to the right half; otherwise the icon would lose its left side.
        canvas.Restore();

        using var icon = Icons.Get(sign);
        var size = w * .62f;
        canvas.Translate((w - size) / 2, h * .16f);
        canvas.Scale(size / Icons.Size);
        using var depth = Brushes.Fill(0x0A0402, 170);
        // Counted in the icon's own units, since the scale is already set; the dark copy lies
        // lower and the relief is drawn back in place over it.
        canvas.Translate(0, 22);
        canvas.DrawPath(icon, depth);
        canvas.Translate(0, -22);
        using var relief = Brushes.Down(0, Icons.Size, Tone.GiltLight, 0xF0C468, 0xA8702A);
        canvas.DrawPath(icon, relief);
    }) { Spill = 4, TakesTime = true };

    /// <summary>One layer of the shield, so much smaller than its place.</summary>
    private static void Lay(SKCanvas canvas, float w, float h, float inset, SKPaint paint, float down = 0)
    {
        // The foot rises by a quarter more than the inset at the sides, while down moves the whole
        // outline without resizing it.
        float left = inset, right = w - inset, top = inset + down, foot = h - inset * 1.25f + down, middle = w / 2;
        using var outline = new SKPathBuilder();
        outline.MoveTo(left, top);
        outline.QuadTo(middle, top + h * .05f, right, top);
        outline.LineTo(right, h * .48f + down);
        outline.CubicTo(right, h * .74f + down, w * .72f, h * .9f + down, middle, foot);
        outline.CubicTo(w * .28f, h * .9f + down, left, h * .74f + down, left, h * .48f + down);
        outline.Close();
        using var shield = outline.Detach();
        canvas.DrawPath(shield, paint);
    }
}
