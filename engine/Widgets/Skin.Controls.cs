/*
 * Paints the surfaces of buttons, bars, switches, ticks and tabs. A surface that depends on a free
 * colour is made on first request and kept through Once, while one that depends on a few states is
 * made in advance and picked from an array by an index computed from those states. The painters
 * get a canvas, a width and a height and work from the outside in, so that a layer shows as a thin
 * ring around the next. Round and Disc dispose the paint handed to them, so a paint drawn directly
 * needs its own using.
 */
using Engine.Painting;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>
/// The order counts: Coins and Tabs are filled from Enum.GetValues and read with (int)touch, so the
/// values must run from 0 without gaps.
/// </summary>
public enum Touch { Rest, Over, Pressed, Off }

public static partial class Skin
{
    /// <summary>
    /// The state is part of the key because the painter reads both from it; one colour can thus
    /// hold four entries.
    /// </summary>
    private static readonly Dictionary<(uint, Touch), Painted> Buttons = [];
    private static readonly Dictionary<uint, Painted> Fillings = [];

    /// <summary>Enamel in a gilt edge: light above, dark below; pressed it sinks, switched off it loses its gold.</summary>
    public static Painted Button(uint colour, Touch touch) => Once(Buttons, (colour, touch), static key => new((canvas, w, h) =>
    {
        var (colour, touch) = key;
        // Switched off, the colour is ignored, so such buttons look alike whatever colour was
        // asked for.
        var tone = touch == Touch.Off ? 0x4A4038 : colour;
        var (light, dark) = (Tone.Mix(tone, 0xFFC890, touch == Touch.Over ? .42f : .24f), Tone.Mix(tone, 0x100604, touch == Touch.Over ? .22f : .42f));
        // The right side is evaluated before either name is assigned, so the former dark tone
        // moves to the top and a barely lightened one to the bottom. Without the shadow the button
        // seems to lie deeper.
        if (touch == Touch.Pressed) (light, dark) = (dark, Tone.Mix(tone, 0xFFC890, .06f));
        else Brushes.Shadow(canvas, Box(w, h, 1), 8, 3, 3, 150);
        // The insets 0, 1.2, 3.2 and 4 leave a dark rim of 1.2, gilt of 2 and a dark groove of .8
        // around the enamel. The radii shrink along with them to keep the corners parallel.
        Round(canvas, w, h, 0, 9, Brushes.Fill(0x140A06));
        Round(canvas, w, h, 1.2f, 8, touch == Touch.Off ? Brushes.Fill(0x7A6A52) : Brushes.Gilt(w, h));
        Round(canvas, w, h, 3.2f, 6.2f, Brushes.Fill(0x1C0D07));
        Round(canvas, w, h, 4, 5.5f, Brushes.Down(4, h - 4, light, tone, dark));
        Round(canvas, w, h, 4, 5.5f, Brushes.Leather(90));
        if (touch is Touch.Pressed or Touch.Off) return;
        using var shine = Brushes.Down(4, h * .5f, 0xFFF0D2);
        // Replaces the gradient that Down has just set, because this one fades in opacity, from 95
        // to 8, and not in colour.
        shine.Shader = SKShader.CreateLinearGradient(new(0, 4), new(0, h * .5f), [new(255, 240, 210, 95), new(255, 240, 210, 8)], SKShaderTileMode.Clamp);
        canvas.DrawRoundRect(new SKRect(5, 4.8f, w - 5, h * .48f), 5, 5, shine);
    }) { Spill = 8 });

    /// <summary>The round button of the bars, on which an icon is laid.</summary>
    public static Painted Coin(Touch touch) => Coins[(int)touch];

    /// <summary>
    /// The painters capture their state, which costs nothing per frame since they are created once,
    /// with the class.
    /// </summary>
    private static readonly Painted[] Coins = [.. Enum.GetValues<Touch>().Select(touch => new Painted((canvas, w, h) =>
    {
        // The shorter side decides, so the coin stays round and centred in an oblong box.
        float r = Math.Min(w, h) / 2, x = w / 2, y = h / 2, rim = r * .13f;
        if (touch != Touch.Pressed) Brushes.Shadow(canvas, new(x - r + 1, y - r + 1, x + r - 1, y + r - 1), r, 3, 3, 170);
        Disc(canvas, x, y, r, Brushes.Fill(0x140A06));
        // The gilt remains visible for exactly the width of the rim: with r = 20 it runs from 18.8
        // to 16.2, followed by a dark line of 1 before the middle.
        Disc(canvas, x, y, r - 1.2f, touch == Touch.Off ? Brushes.Fill(0x6E604A) : Brushes.Gilt(w, h));
        Disc(canvas, x, y, r - rim - 1.2f, Brushes.Fill(0x140A06));
        uint middle = touch switch { Touch.Over => 0x8E5A32, Touch.Pressed => 0x2E1C12, Touch.Off => 0x3A322C, _ => 0x5E3D26 };
        // The centre of the glow lies up and to the left of the coin's own, which makes the face
        // look domed.
        Disc(canvas, x, y, r - rim - 2.2f, Brushes.Glow(new(x - r * .2f, y - r * .45f), r * 1.5f,
            (0, Tone.Sk(Tone.Mix(middle, 0xFFD090, .3f))), (.45f, Tone.Sk(middle)), (1, Tone.Sk(0x180E08))));
    }) { Spill = 8 })];

    /// <summary>Light behind a round button that is at work, or wants to be seen.</summary>
    public static readonly Painted Halo = new((canvas, w, h) =>
    {
        using var glow = Brushes.Fill(0xFFD85C);
        glow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6);
        // The circle reaches 6 beyond the box and its blur further still, so it shows around a
        // button that covers the middle.
        canvas.DrawCircle(w / 2, h / 2, w / 2 + 6, glow);
    }) { Spill = 26 };

    /// <summary>What somebody says, on parchment; the player's own words are tinted in the colour of his side.</summary>
    public static readonly Painted Speech = MakeSpeech(0xFCF4DE, 0x8A5A2A), OwnSpeech = MakeSpeech(0xD9E3EA, 0x2F5FA6);

    private static Painted MakeSpeech(uint ground, uint edge) => new((canvas, w, h) =>
    {
        Brushes.Shadow(canvas, Box(w, h, 1), 8, 2, 2, 70);
        Round(canvas, w, h, 0, 8, Brushes.Fill(ground));
        // A stroke lies half on either side of its path: 1 wide and .7 in, it covers .2 to 1.2 and
        // stays on the ground.
        Round(canvas, w, h, .7f, 7.5f, Brushes.Line(edge, 1, 130));
    }) { Spill = 6 };

    /// <summary>A hollow for input, empty slots and bars.</summary>
    public static readonly Painted Hollow = MakeHollow(false), HollowLit = MakeHollow(true);

    private static Painted MakeHollow(bool lit) => new((canvas, w, h) =>
    {
        // Low bars need a smaller radius: at a height of 11 it is 5, and from 15.4 upwards it
        // stays 7.
        var r = Math.Min(7, h / 2.2f);
        Round(canvas, w, h, 0, r, Brushes.Fill(lit ? Tone.Gilt : 0x6B4C2C));
        // The innermost layer starts at 2 either way, so the wider gilt of the lit hollow takes
        // its room from the dark line, not from the content.
        Round(canvas, w, h, lit ? 1.5f : 1, r - 1, Brushes.Fill(0x0E0806));
        Round(canvas, w, h, 2, r - 1.6f, Brushes.Down(0, h, 0x120B08, 0x271A13));
    });

    /// <summary>What fills a bar.</summary>
    public static Painted Filling(uint colour) => Once(Fillings, colour, static colour => new((canvas, w, h) =>
    {
        using var body = Brushes.Down(0, h, Tone.Mix(colour, 0xFFFFFF, .42f), colour, Tone.Mix(colour, 0x100408, .4f));
        // Square corners and purely vertical shading: nothing changes along the width, so the
        // picture can be stretched sideways for any share of a bar.
        canvas.DrawRect(0, 0, w, h, body);
        using var shine = Brushes.Fill(0xFFFFFF, 60);
        canvas.DrawRect(0, h * .12f, w, h * .2f, shine);
    }) { Stretches = true });

    public static readonly Painted Track = new((canvas, w, h) =>
    {
        // Keeps the groove 10 high and centred in any height. In a slider 26 high it runs from 8
        // to 18, around the filling that the slider draws from 10 to 16.
        canvas.Translate(0, h / 2 - 5);
        Round(canvas, w, 10, 0, 5, Brushes.Fill(0x7A5A34));
        Round(canvas, w, 10, 1, 4, Brushes.Down(0, 10, 0x0C0705, 0x2E2017));
    });

    /// <summary>
    /// The radius follows the width, so in the slider's square of 26 the stud has 10.4, and 11.7
    /// when lit.
    /// </summary>
    public static readonly Painted Knob = new((canvas, w, h) => Brushes.Stud(canvas, w / 2, h / 2, w * .4f));
    public static readonly Painted KnobLit = new((canvas, w, h) => Brushes.Stud(canvas, w / 2, h / 2, w * .45f));

    /// <summary>A switch: the stud slides to the right and the hollow lights up.</summary>
    public static Painted Switch(bool on, bool over) => Switches[(on ? 2 : 0) + (over ? 1 : 0)];

    /// <summary>
    /// Undoes the sum in Switch: 2 and 3 are on, odd numbers are under the pointer.
    /// </summary>
    private static readonly Painted[] Switches = [.. Enumerable.Range(0, 4).Select(i => new Painted((canvas, w, h) =>
    {
        var on = i >= 2;
        Round(canvas, w, h, 0, h / 2, Brushes.Fill(i % 2 == 1 ? Tone.Gilt : 0x7A5A34));
        Round(canvas, w, h, 1.2f, h / 2 - 1, on ? Brushes.Down(0, h, 0x3E6420, 0x86B840) : Brushes.Down(0, h, 0x0E0806, 0x33241A));
        // The stud keeps half the height from its end: in a box of 44 by 24 its centre moves from
        // 12 to 32, with a radius of 10.
        Brushes.Stud(canvas, on ? w - h / 2 : h / 2, h / 2, h / 2 - 2);
    }))];

    /// <summary>A box that is ticked, or a round one of which only one is chosen.</summary>
    public static Painted Tick(bool round, bool on, bool over) => Ticks[(round ? 4 : 0) + (on ? 2 : 0) + (over ? 1 : 0)];

    /// <summary>
    /// The index holds three bits, as Tick adds them up: 5 is 4 + 1, a round box, not chosen, under
    /// the pointer. A change to the order there must be made here too.
    /// </summary>
    private static readonly Painted[] Ticks = [.. Enumerable.Range(0, 8).Select(i => new Painted((canvas, w, h) =>
    {
        var (round, on, over) = (i >= 4, i % 4 >= 2, i % 2 == 1);
        // Half the width makes a circle as long as the box is square.
        var r = round ? w / 2 : 5;
        Round(canvas, w, h, 0, r, over ? Brushes.Gilt(w, h) : Brushes.Fill(0x8A6536));
        Round(canvas, w, h, 1.6f, r - 1.4f, Brushes.Down(0, h, 0x0E0806, 0x33241A));
        if (!on) return;
        if (round)
        {
            Brushes.Stud(canvas, w / 2, h / 2, w * .3f);
            return;
        }
        using var tick = new SKPathBuilder();
        tick.MoveTo(w * .22f, h * .52f);
        tick.LineTo(w * .43f, h * .74f);
        tick.LineTo(w * .8f, h * .26f);
        using var path = tick.Detach();
        // The third argument makes this gilt a stroke, so the open path is drawn as a line; in a
        // box of 20 it is 3 wide.
        using var gold = Brushes.Gilt(w, h, w * .15f);
        (gold.StrokeCap, gold.StrokeJoin) = (SKStrokeCap.Round, SKStrokeJoin.Round);
        canvas.DrawPath(path, gold);
    }))];

    public static readonly Painted DropDown = MakeDropDown(false), DropDownLit = MakeDropDown(true);

    private static Painted MakeDropDown(bool lit) => new((canvas, w, h) =>
    {
        Round(canvas, w, h, 0, 7, Brushes.Fill(lit ? Tone.Gilt : 0x8A6536));
        Round(canvas, w, h, 1.2f, 6, Brushes.Down(0, h, 0x5A3E2A, 0x32211A));
        // Measured from the right edge, so the arrow keeps its size and place in any width; it
        // takes up the strip from 24 to 12 before that edge.
        using var arrow = Brushes.Polygon(new(w - 24, h / 2 - 3), new(w - 12, h / 2 - 3), new(w - 18, h / 2 + 5));
        using var gold = Brushes.Fill(Tone.Gilt);
        canvas.DrawPath(arrow, gold);
    });

    /// <summary>Tabs stand on the page below them; the chosen one is the red of a seal.</summary>
    public static Painted Tab(Touch touch) => Tabs[(int)touch];

    private static readonly Painted[] Tabs = [.. Enum.GetValues<Touch>().Select(touch => new Painted((canvas, w, h) =>
    {
        var chosen = touch == Touch.Pressed;
        // The layers run on to 12 below the box, and this cuts them off at its lower edge. Their
        // rounded lower corners, of 9 at most, are lost with it, and the tab stands open on its
        // page.
        canvas.ClipRect(new(-2, -2, w + 2, h));
        // The others begin 4 lower, so the chosen tab rises above the row.
        var top = chosen ? 0 : 4;
        void Layer(float inset, float radius, SKPaint paint)
        {
            // The inset applies to the sides and the top but not to the bottom, so no rim closes
            // the tab there.
            using (paint) canvas.DrawRoundRect(new SKRect(inset, top + inset, w - inset, h + 12), radius, radius, paint);
        }
        Layer(0, 9, Brushes.Fill(0x120A06));
        Layer(1.2f, 8, chosen ? Brushes.Gilt(w, h) : Brushes.Fill(touch == Touch.Off ? 0x4E4234u : 0x7E5C30u));
        Layer(3, 6, chosen ? Brushes.Down(0, h, 0x8A3A26, 0x5A2418) : Brushes.Down(0, h, touch == Touch.Over ? 0x5C4030u : 0x3E2A1Eu, 0x22160F));
    }))];

    public static readonly Painted ScrollTrack = new((canvas, w, h) => Round(canvas, w, h, 1, 4, Brushes.Fill(0x0E0806, 200)));
    public static readonly Painted ScrollKnob = new((canvas, w, h) => Round(canvas, w, h, 2, 4, Brushes.Gilt(w, h)));

    /// <summary>Lies over a row under the pointer, or a chosen one.</summary>
    public static readonly Painted RowOver = Plain(Tone.Gilt, 46), RowChosen = Plain(Tone.Gilt, 82), RowOdd = Plain(0xFFE0A0, 9);

    /// <summary>Around what the keyboard acts on: light for leather, in a dark edge for parchment.</summary>
    public static readonly Painted Focus = new((canvas, w, h) =>
    {
        Round(canvas, w, h, -3, 11, Brushes.Line(Tone.Night, 5, 230));
        Round(canvas, w, h, -3, 11, Brushes.Line(Tone.GiltLight, 2));
    }) { Spill = 7 };

    /// <summary>Asked in every frame, so the maker must not be one that is allocated anew: write "static".</summary>
    private static Painted Once<TKey>(Dictionary<TKey, Painted> known, TKey key, Func<TKey, Painted> make) where TKey : notnull =>
        known.TryGetValue(key, out var painted) ? painted : known[key] = make(key);
}
