using Engine.Painting;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>
/// What the widgets are made of: leather, wood, gold and parchment. Frames here, controls and icons beside it. A surface is
/// a background like any other: <c>widget.On(Skin.Panel)</c>.
/// </summary>
public static partial class Skin
{
    private static readonly SKColor Clear = SKColor.Empty;

    /// <summary>Makes the grains, finds the icons and rehearses the painting while the window is still opening: the first dialog need not.</summary>
    internal static void Prepare()
    {
        var figure = Figure(new("broadsword", Dye.Of(Tone.Gilt), Tone.Gilt), 16);
        var surfaces = new[] { Window, Parchment, Card(0, true), Button(Tone.Wood, Touch.Rest), Coin(Touch.Rest), figure };
        Task.Run(() => Array.ForEach(surfaces, surface => surface.Rehearse()));
    }

    private static SKRect Box(float width, float height, float inset) => new(inset, inset, width - inset, height - inset);

    /// <summary>One layer of a surface, and the end of its paint.</summary>
    private static void Round(SKCanvas canvas, float width, float height, float inset, float radius, SKPaint paint)
    {
        using (paint) canvas.DrawRoundRect(Box(width, height, inset), radius, radius, paint);
    }

    /// <summary>The same where the next layers leave only so much of its edge to be seen: filling large surfaces takes time.</summary>
    private static void Edge(SKCanvas canvas, float width, float height, float inset, float radius, float seen, SKPaint paint)
    {
        using var outside = new SKRoundRect(Box(width, height, inset), radius);
        using var inside = new SKRoundRect(Box(width, height, inset + seen + 6), Math.Max(0, radius - seen - 6));
        if (inside.Width <= 0 || inside.Height <= 0) Round(canvas, width, height, inset, radius, paint);
        else using (paint) canvas.DrawRoundRectDifference(outside, inside, paint);
    }

    private static void Disc(SKCanvas canvas, float x, float y, float radius, SKPaint paint)
    {
        using (paint) canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>The large dialog: leather in a wooden frame with gilt edges and studs at the corners.</summary>
    public static readonly Painted Window = new((canvas, w, h) =>
    {
        Brushes.Shadow(canvas, Box(w, h, 0), 14, 11, 7, 200);
        Edge(canvas, w, h, 0, 14, 1.5f, Brushes.Fill(Tone.Night));
        Edge(canvas, w, h, 1.5f, 13, 2.5f, Brushes.Gilt(w, h));
        Edge(canvas, w, h, 4, 11, 7, Brushes.Down(0, h, 0x7A5030, 0x4E3019, 0x38210F));
        Edge(canvas, w, h, 4, 11, 7, Brushes.Wood());
        Edge(canvas, w, h, 11, 6, 1, Brushes.Fill(0x140B06));
        Edge(canvas, w, h, 12, 5.5f, 1.6f, Brushes.Gilt(w, h));
        Round(canvas, w, h, 13.6f, 4.5f, Brushes.Down(0, h, Tone.LeatherLight, Tone.Leather, 0x241812));
        Round(canvas, w, h, 13.6f, 4.5f, Brushes.Leather(110));
        Round(canvas, w, h, 13.6f, 4.5f, Brushes.Glow(new(w / 2, h * .3f), Math.Max(w, h) * .62f,
            (0, new(255, 190, 110, 34)), (.5f, Clear), (1, new(0, 0, 0, 120))));
        foreach (var (x, y) in new[] { (7.8f, 7.8f), (w - 7.8f, 7.8f), (7.8f, h - 7.8f), (w - 7.8f, h - 7.8f) }) Brushes.Stud(canvas, x, y, 8.5f);
    }) { Spill = 30 };

    /// <summary>A smaller panel for the edges of the screen.</summary>
    public static readonly Painted Panel = new((canvas, w, h) =>
    {
        Brushes.Shadow(canvas, Box(w, h, 1), 9, 6, 4, 150);
        Edge(canvas, w, h, 0, 9, 1.2f, Brushes.Fill(Tone.Night, 235));
        Edge(canvas, w, h, 1.2f, 8, 1.8f, Brushes.Gilt(w, h));
        Edge(canvas, w, h, 3, 6.5f, 1, Brushes.Fill(0x140B06));
        Round(canvas, w, h, 4, 5.5f, Brushes.Down(0, h, Tone.LeatherLight, Tone.Leather, 0x20150F));
        Round(canvas, w, h, 4, 5.5f, Brushes.Leather(100));
        Round(canvas, w, h, 4.6f, 5, Brushes.Line(0xFFE0A0, .8f, 40));
    }) { Spill = 16 };

    /// <summary>Dark glass for texts that lie straight on the board.</summary>
    public static readonly Painted Veil = new((canvas, w, h) =>
    {
        Round(canvas, w, h, 0, 8, Brushes.Fill(0x120B08, 165));
        Round(canvas, w, h, .7f, 7.5f, Brushes.Line(Tone.Gilt, 1, 110));
    });

    /// <summary>The same glass in the colour of a side.</summary>
    public static Painted Banner(uint team) => Once(Banners, team, static team => new((canvas, w, h) =>
    {
        Brushes.Shadow(canvas, Box(w, h, 1), 8, 4, 3, 140);
        Round(canvas, w, h, 0, 8, Brushes.Down(0, h, Tone.Mix(team, 0x120B08, .35f), Tone.Mix(team, 0x120B08, .7f)));
        Round(canvas, w, h, .7f, 7.5f, Brushes.Line(Tone.Mix(team, Tone.GiltLight, .6f), 1, 200));
    }) { Spill = 10 });

    private static readonly Dictionary<uint, Painted> Banners = [];

    /// <summary>For reading.</summary>
    public static readonly Painted Parchment = new((canvas, w, h) =>
    {
        Brushes.Shadow(canvas, Box(w, h, 2), 5, 5, 3, 140);
        Round(canvas, w, h, 0, 5, Brushes.Fill(0x5C3C1E));
        Round(canvas, w, h, 1, 4.5f, Brushes.Down(0, h, 0xF6E9C9, Tone.Parchment, 0xE0C998));
        Round(canvas, w, h, 1, 4.5f, Brushes.Paper(120));
        canvas.Save();
        canvas.ClipRoundRect(new SKRoundRect(Box(w, h, 1), 4.5f), antialias: true);
        using (var burn = Brushes.Line(0x7A4A1E, 16, 120))
        {
            burn.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
            canvas.DrawRect(Box(w, h, -4), burn);
        }
        canvas.Restore();
        Round(canvas, w, h, 6, 2, Brushes.Line(0x8A5A2A, .9f, 110));
    }) { Spill = 12 };

    /// <summary>Tooltips and the lists of drop-downs.</summary>
    public static readonly Painted Tooltip = new((canvas, w, h) =>
    {
        Brushes.Shadow(canvas, Box(w, h, 0), 7, 5, 4, 190);
        Round(canvas, w, h, 0, 7, Brushes.Fill(0x0C0705));
        Round(canvas, w, h, 1, 6, Brushes.Gilt(w, h));
        Round(canvas, w, h, 2.4f, 5, Brushes.Down(0, h, 0x33241C, 0x1C120D));
    }) { Spill = 14 };

    /// <summary>A part of a window that belongs together; tabs stand on it.</summary>
    public static readonly Painted Page = new((canvas, w, h) =>
    {
        Round(canvas, w, h, 0, 6, Brushes.Fill(0x8A6030));
        Round(canvas, w, h, 1.2f, 5, Brushes.Down(0, h, 0x1C110C, 0x2C1D15));
    });

    /// <summary>A ribbon with forked ends, for good news.</summary>
    public static readonly Painted Ribbon = new((canvas, w, h) =>
    {
        void Band(float left, float right, float top, float bottom, float fork, SKPaint paint)
        {
            var middle = (top + bottom) / 2;
            using var band = Brushes.Polygon(
                new(left, top), new(right, top), new(right - fork, middle), new(right, bottom), new(left, bottom), new(left + fork, middle));
            using (paint) canvas.DrawPath(band, paint);
        }
        Band(-16, w + 16, 8, h + 7, 12, Brushes.Fill(0x1A0806));
        Band(-13, w + 13, 9.5f, h + 5.5f, 11, Brushes.Down(8, h + 6, 0x7A2018, 0x4A100C));
        Brushes.Shadow(canvas, Box(w, h, 0), 4, 4, 3, 150);
        Round(canvas, w, h, 0, 4, Brushes.Fill(0x1A0806));
        Round(canvas, w, h, 1.2f, 3.5f, Brushes.Gilt(w, h));
        Round(canvas, w, h, 3, 2.5f, Brushes.Down(0, h, 0xC8442E, 0x9A281C, 0x6E1812));
    }) { Spill = 22 };

    /// <summary>Darkness between a dialog and what lies behind it.</summary>
    public static readonly Painted Shade = Plain(0x080404, 150);

    /// <summary>One colour, in the same texture as everything else.</summary>
    public static Painted Plain(uint colour, int alpha = 255) =>
        new((canvas, _, _) => canvas.Clear(Tone.Sk(colour, alpha))) { StretchesDown = true, Stretches = true };
}
