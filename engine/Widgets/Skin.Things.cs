/*
 * Paints things and figures, and the cards, frames, bubbles and rings that go with them. The
 * methods that take a figure pack their arguments into a key and leave it to Once to find or make
 * the surface; their painters are static and read what they need from that key. Figure,
 * GreyFigure, Portrait and QueueCard draw through PaintFigure, which renders at the resolution of
 * the canvas, while StandingCard has Standee paint the whole card. Cards are made in advance for
 * each rarity, chosen or not.
 */
using Engine.Painting;
using SkiaSharp;

namespace Engine.Widgets;

public static partial class Skin
{
    /// <summary>
    /// Limits how many surfaces a moving share can create: 61 for one colour and kind, counting the
    /// empty ring.
    /// </summary>
    private const int RingSteps = 60;
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    /// <summary>
    /// Two stores, because the coloured and the grey picture of a figure have the same key. Whether
    /// an entry is found again rests on the equality of Figure.
    /// </summary>
    private static readonly Dictionary<(Figure, int), Painted> Figures = [], GreyFigures = [];
    private static readonly Dictionary<(Figure, uint, int), Painted> Portraits = [];
    /// <summary>
    /// The flag is atOnce: it settles TakesTime when the surface is made, so the same card asked
    /// for both ways is held twice.
    /// </summary>
    private static readonly Dictionary<(Figure, uint, bool), Painted> StandingCards = [];
    private static readonly Dictionary<(Figure, uint, bool), Painted> QueueCards = [];
    private static readonly Dictionary<(int, uint, bool), Painted> Rings = [];

    /// <summary>A painted thing. It takes some time, so it may appear a little after the rest.</summary>
    public static Painted Figure(Figure figure, int size) => Once(Figures, (figure, size), static key =>
        new((canvas, w, h) => PaintFigure(canvas, key.Item1, new(0, 0, w, h)), key.Item2, key.Item2) { TakesTime = true });

    /// <summary>The same without its colours.</summary>
    public static Painted GreyFigure(Figure figure, int size) => Once(GreyFigures, (figure, size), static key => new((canvas, w, h) =>
    {
        // The three weights add up to 1, so white stays white, and a pure red of 255 becomes about
        // 77 in each channel. The last row leaves the opacity as it is.
        using var grey = new SKPaint
        {
            ColorFilter = SKColorFilter.CreateColorMatrix(
            [
                .3f, .59f, .11f, 0, 0,
                .3f, .59f, .11f, 0, 0,
                .3f, .59f, .11f, 0, 0,
                0, 0, 0, 1, 0,
            ]),
        };
        // The figure is gathered in a layer of its own, and the filter acts on it when Restore
        // lays that layer down.
        canvas.SaveLayer(grey);
        PaintFigure(canvas, key.Item1, new(0, 0, w, h));
        canvas.Restore();
    }, key.Item2, key.Item2) { TakesTime = true });

    /// <summary>
    /// Reads the scale from the canvas, so a caller must undo any scaling of its own before the
    /// call. Only the width sets the resolution, which suits a square place.
    /// </summary>
    private static void PaintFigure(SKCanvas canvas, Figure figure, SKRect place)
    {
        // A place 40 wide on a canvas scaled by 1.5 asks for 60 pixels; below 8 it does not go,
        // however small the place.
        using var relief = Relief.Paint(figure, Math.Max(8, (int)MathF.Round(place.Width * canvas.TotalMatrix.ScaleX)), 1.3f);
        using var image = SKImage.FromBitmap(relief);
        canvas.DrawImage(image, place, Smooth);
    }

    /// <summary>The card under a thing in a bag: its rarity in frame and ground.</summary>
    public static Painted Card(int rarity, bool chosen) => Cards[Math.Clamp(rarity, 0, Tone.Rarity.Count - 1) * 2 + (chosen ? 1 : 0)];

    /// <summary>
    /// Two entries for each rarity, the plain one at rarity * 2 and the chosen one after it. Card
    /// clamps the rarity first, so one beyond the end gets the highest card and a negative one the
    /// lowest.
    /// </summary>
    private static readonly Painted[] Cards = [.. Enumerable.Range(0, Tone.Rarity.Count * 2).Select(i => new Painted((canvas, w, h) =>
    {
        var (tone, chosen, glows) = (Tone.Rarity[i / 2], i % 2 == 1, i / 2 == Tone.Rarity.Count - 1);
        // The highest rarity glows even when not chosen. Light takes the place of the shadow, and
        // where both reasons apply, the colour and strength of the choice win.
        if (chosen || glows)
        {
            using var glow = Brushes.Fill(chosen ? 0xFFE08Au : tone, chosen ? 255 : 150);
            glow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, chosen ? 5 : 4);
            canvas.DrawRoundRect(-1, -1, w + 2, h + 2, 9, 9, glow);
        }
        else Brushes.Shadow(canvas, Box(w, h, 1), 8, 2.5f, 2.5f, 170);
        Round(canvas, w, h, 0, 8, Brushes.Fill(0x0E0705));
        // A chosen card gives up the rarity in its frame; the ground below still shows it.
        Round(canvas, w, h, 1, 7, chosen ? Brushes.Fill(0xFFEBB0) : Brushes.Down(0, h, Tone.Mix(tone, 0xFFF4D8, .55f), tone, Tone.Mix(tone, 0x100608, .45f)));
        // CardOver repeats this inset and radius, and CardOff those of the outermost layer, so
        // that they cover the card exactly: change them together.
        Round(canvas, w, h, 3.4f, 5, Brushes.Fill(0x140A08));
        Round(canvas, w, h, 4.2f, 4.5f, Brushes.Glow(new(w * .46f, h * .4f), w * .68f, (0, Tone.Sk(Tone.Mix(tone, 0xFFE8C0, .25f))),
            (.55f, Tone.Sk(Tone.Mix(tone, 0x140A0C, .45f))), (1, Tone.Sk(Tone.Mix(tone, 0x100709, .8f)))));
    }) { Spill = 10 })];

    /// <summary>Where a thing could lie.</summary>
    public static readonly Painted Slot = new((canvas, w, h) =>
    {
        // Partly transparent, so the edge takes on some of what lies behind; the outer radius is
        // that of a card.
        Round(canvas, w, h, 0, 8, Brushes.Fill(0x5C432C, 170));
        Round(canvas, w, h, 1.2f, 7, Brushes.Down(0, h, 0x0F0907, 0x2A1C14));
    });

    public static readonly Painted WearGround = Plain(0x0A0504, 235);

    /// <summary>Over a card: light under the pointer, dark on what cannot be used.</summary>
    public static readonly Painted CardOver = new((canvas, w, h) => Round(canvas, w, h, 3.4f, 5, Brushes.Fill(0xFFF0D0, 34))),
        CardOff = new((canvas, w, h) => Round(canvas, w, h, 0, 8, Brushes.Fill(0x0C0706, 150)));

    /// <summary>A head in a round gilt frame, in the colour of its side.</summary>
    public static Painted Portrait(Figure figure, uint team, int size) => Once(Portraits, (figure, team, size), static key => new((canvas, w, _) =>
    {
        var (figure, team, _) = key;
        var r = w / 2;
        // With a size of 80, r is 40 and the edge 4.6: gilt shows from 38.8 to 35.4, and the
        // window within has a radius of 34.4.
        var edge = r * .115f;
        Brushes.Shadow(canvas, Box(w, w, 2), r, 5, 4, 190);
        Disc(canvas, r, r, r, Brushes.Fill(0x140A06));
        Disc(canvas, r, r, r - 1.2f, Brushes.Gilt(w, w));
        Disc(canvas, r, r, r - edge, Brushes.Fill(0x140A06));
        // Two states are stacked: this one for the round clip, the next for the scale of the
        // backdrop. The inner one is restored first, so the figure is still clipped but measured
        // in the units of the box.
        canvas.Save();
        using var window = new SKPathBuilder();
        window.AddCircle(r, r, r - edge - 1);
        using var path = window.Detach();
        canvas.ClipPath(path, antialias: true);
        canvas.Save();
        // Backdrop is drawn in units of which 90 fill the width, and the shift after it is in
        // those units too: at a size of 45 it comes to 1.5 right and 6 up.
        canvas.Scale(w / 90);
        canvas.Translate(3, -12);
        Standee.Backdrop(canvas, team);
        canvas.Restore();
        // The margins add up to .14 of r both across and down, which keeps the place square; the
        // larger one on top sets the figure slightly low.
        PaintFigure(canvas, figure, new(edge + r * .07f, edge + r * .1f, w - edge - r * .07f, w - edge - r * .04f));
        canvas.Restore();
    }, key.Item3, key.Item3) { Spill = 10, TakesTime = true });

    /// <summary>The card of a board, as large as the widget.</summary>
    /// <param name="atOnce">For screens that are shown only for a moment, whatever it costs them.</param>
    public static Painted StandingCard(Figure figure, uint team, bool atOnce = false) => Once(StandingCards, (figure, team, atOnce), static key => new((canvas, w, h) =>
    {
        var scale = w / Standee.Width;
        // Multiplied by the scale of the canvas, so the bitmap has the pixels that will be seen.
        // The card owns it and must live until the image is drawn.
        using var card = Standee.Paint(key.Item1, key.Item2, scale * canvas.TotalMatrix.ScaleX);
        using var image = SKImage.FromBitmap(card.Bitmap);
        canvas.DrawImage(image, new SKRect(0, 0, w, h), Smooth);
    }) { TakesTime = !key.Item3 });

    /// <summary>What somebody says who is seen above it, on the left or on the right.</summary>
    public static readonly Painted Bubble = MakeBubble(false), BubbleRight = MakeBubble(true);

    private static Painted MakeBubble(bool isRight) => new((canvas, w, h) =>
    {
        // The height kept free for the tail: the body begins below it, and so must whatever is
        // written on the bubble.
        const float tip = 16;
        // Mirrors everything that follows about the middle, so the tip at 30 lands at 170 in a
        // bubble 200 wide.
        if (isRight) canvas.Scale(-1, 1, w / 2, 0);
        using var box = new SKPathBuilder();
        box.AddRoundRect(new(new SKRect(2, tip, w - 2, h - 2), 18));
        using var body = box.Detach();
        using var tail = Brushes.Polygon(new(24, tip + 4), new(30, 0), new(50, tip + 4));
        // The foot of the tail reaches 4 into the body, so the two merge into one outline and no
        // rim is drawn across the joint.
        using var outline = body.Op(tail, SKPathOp.Union);
        using (var shadow = Brushes.Fill(0x000000, 150))
        {
            shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
            canvas.Translate(0, 3);
            canvas.DrawPath(outline, shadow);
            canvas.Translate(0, -3);
        }
        using var rim = Brushes.Line(0x2A160A, 5);
        using var gold = Brushes.Gilt(w, h, 2.6f);
        using var face = Brushes.Down(0, h, 0xFFF8E4, Tone.Parchment, Tone.ParchmentShade);
        // The order makes the edge: the face hides the inner half of the rim, and the gold, 1.3 to
        // either side, leaves 1.2 of dark outside.
        canvas.DrawPath(outline, rim);
        canvas.DrawPath(outline, face);
        canvas.DrawPath(outline, gold);
    }) { Spill = 8 };

    /// <summary>A small card for rows of many, as large as the widget; the one whose turn it is shines. A number fits below the figure.</summary>
    public static Painted QueueCard(Figure figure, uint team, bool active) => Once(QueueCards, (figure, team, active), static key => new((canvas, w, h) =>
    {
        var (figure, team, active) = key;
        if (active)
        {
            using var glow = Brushes.Fill(0xFFD070, 200);
            glow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6);
            canvas.DrawRoundRect(0, 0, w, h, 7, 7, glow);
        }
        else Brushes.Shadow(canvas, Box(w, h, 1), 6, 3, 3, 170);
        Round(canvas, w, h, 0, 6, Brushes.Fill(0x120906));
        Round(canvas, w, h, 1, 5.5f, active ? Brushes.Gilt(w, h) : Brushes.Fill(Tone.Mix(team, 0xE8C890, .4f)));
        // Starts further in when active, which widens the gilt frame to 2 from the 1.2 of the
        // plain one.
        Round(canvas, w, h, active ? 3 : 2.2f, 4, Brushes.Fill(0x120906));
        canvas.Save();
        canvas.ClipRoundRect(new SKRoundRect(Box(w, h, 3), 3.5f), antialias: true);
        canvas.Save();
        // Width and height are scaled apart, so the backdrop fills a card of any proportions; the
        // figure is drawn after the Restore and keeps its own.
        canvas.Scale(w / 90, h / 120);
        canvas.Translate(-4, -8);
        Standee.Backdrop(canvas, team);
        canvas.Restore();
        // A square of w - 6 around a point at .42 of the height: on a card of 60 by 80 it runs
        // from 6.6 to 60.6 and leaves the foot for the number.
        PaintFigure(canvas, figure, new(3, h * .42f - w / 2 + 3, w - 3, h * .42f + w / 2 - 3));
        using var shade = new SKPaint();
        // Darkens from nothing at .6 of the height to nearly opaque at the foot, over the figure,
        // so that a number stands out. The clip still holds and keeps the corners round.
        shade.Shader = SKShader.CreateLinearGradient(new(0, h * .6f), new(0, h), [new(10, 5, 3, 0), new(10, 5, 3, 235)], SKShaderTileMode.Clamp);
        canvas.DrawRect(0, h * .6f, w, h * .4f, shade);
        canvas.Restore();
    }) { Spill = 10, TakesTime = true });

    /// <summary>A gilt ring that is filled as far as a share, from the top to the right; in sixty steps.</summary>
    /// <param name="isBare">Only the filling, to lie on another ring.</param>
    public static Painted Ring(float share, uint colour, bool isBare = false)
    {
        var step = (int)MathF.Round(Math.Clamp(share, 0, 1) * RingSteps);
        // A share above 0 shows at least one step: .004 would round to 0. At the other end nothing
        // is held back, so .995 already gives a full ring.
        if (step == 0 && share > 0) step = 1;
        return Once(Rings, (step, colour, isBare), static key => new((canvas, w, h) =>
        {
            var (step, colour, isBare) = key;
            float r = w / 2, width = r * .1f;
            // Turns whatever brush it is given into a stroke, and disposes it.
            void Hoop(float radius, float line, SKPaint paint)
            {
                (paint.IsStroke, paint.StrokeWidth) = (true, line);
                using (paint) canvas.DrawCircle(r, r, radius, paint);
            }
            if (!isBare)
            {
                // In a box of 100 the dark band runs from 50 in to 39, with a gilt line near
                // either border.
                Hoop(r - width * 1.1f, width * 2.2f, Brushes.Fill(0x140A06));
                Hoop(r - .9f, 1.4f, Brushes.Gilt(w, h));
                Hoop(r - width * 2.2f, 1.2f, Brushes.Gilt(w, h));
            }
            if (step == 0) return;
            using var arc = Brushes.Line(colour, width * 1.35f);
            arc.Shader = SKShader.CreateLinearGradient(new(0, 0), new(w, h), [Tone.Sk(Tone.Mix(colour, 0xFFFFFF, .5f)), Tone.Sk(colour),
                Tone.Sk(Tone.Mix(colour, 0x602008, .4f))], SKShaderTileMode.Clamp);
            // Sets the arc between the gilt lines: in a box of 100 its middle has a radius of
            // about 44 and it covers 40.6 to 47.3.
            var inset = width * 1.15f + .3f;
            // Angles count clockwise from the right, so -90 is the top; 15 steps make 90 degrees
            // and end at the right.
            canvas.DrawArc(new(inset, inset, w - inset, h - inset), -90, 360f * step / RingSteps, false, arc);
        }));
    }
}
