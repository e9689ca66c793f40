using Engine.Boards;
using Engine.Painting;
using SkiaSharp;

namespace Quillmere.Battle;

/// <summary>Pictures that only the battle needs.</summary>
internal static class BattlePictures
{
    private const int MoteSize = 96;

    /// <summary>An icon on a gilt coin, over somebody's head or on a cell.</summary>
    public static Sprite Sign(this Atlas atlas, string icon) => atlas.Get("sign " + icon, () => new(Bitmaps.New(96, 96, canvas =>
    {
        Brushes.Shadow(canvas, new(8, 8, 88, 88), 40, 4, 3, 200);
        using var gold = Brushes.Gilt(96, 96);
        canvas.DrawCircle(48, 48, 42, gold);
        using var leather = Brushes.Glow(new(42, 34), 52, (0, Tone.Sk(0x8E5A32)), (.5f, Tone.Sk(0x5E3D26)), (1, Tone.Sk(0x180E08)));
        canvas.DrawCircle(48, 48, 36, leather);
        canvas.Translate(23, 23);
        canvas.Scale(50 / Icons.Size);
        using var path = Icons.Get(icon);
        using var face = Brushes.Down(0, Icons.Size, 0xFFF6E0, 0xFFD9A0, 0xC88A50);
        canvas.DrawPath(path, face);
    }), new(.5f, .5f), 1));

    /// <summary>The card of a figure as a statue of itself.</summary>
    public static Sprite Stone(this Atlas atlas, Figure figure) =>
        atlas.Card(figure with { Dye = Dye.Of(0x9C9E9A) with { Filled = figure.Dye.Filled }, Colour = 0x9C9E9A }, 0x6C6E70);

    /// <summary>Something small and white that floats, falls or bursts, to be tinted: one of <see cref="LightLook.Painted"/> or an icon.</summary>
    public static Sprite Mote(this Atlas atlas, string picture) => picture switch
    {
        "glow" => atlas.Glow(),
        "arrow" => atlas.Arrow(),
        _ => atlas.Get("mote " + picture, SpellPictures.All.GetValueOrDefault(picture) ?? (() => Mote(picture)), crops: false),
    };

    /// <summary>Flies to the right.</summary>
    private static Sprite Arrow(this Atlas atlas) => atlas.Get("arrow", () => new(Bitmaps.New(128, 40, canvas =>
    {
        using var dark = Brushes.Line(0x1A0E08, 8);
        canvas.DrawLine(10, 20, 104, 20, dark);
        using var shaft = Brushes.Line(0xE8C890, 4);
        canvas.DrawLine(10, 20, 104, 20, shaft);
        using var tip = Brushes.Polygon(new(96, 8), new(125, 20), new(96, 32));
        using var steel = Brushes.Down(8, 32, 0xFFFFFF, 0xB0BCD0, 0x6A7488);
        canvas.DrawPath(tip, steel);
        using var feather = Brushes.Line(0xD8604A, 5);
        for (var x = 8; x < 32; x += 8)
        {
            canvas.DrawLine(x, 20, x - 6, 8, feather);
            canvas.DrawLine(x, 20, x - 6, 32, feather);
        }
    }), new(.5f, .5f), 1), crops: false);

    private static Picture Mote(string picture) => new(Bitmaps.New(MoteSize, MoteSize, canvas =>
    {
        canvas.Scale(MoteSize / 100f);
        if (picture == "puff") Puff(canvas);
        else if (picture == "slash") Slash(canvas);
        else Leaf(canvas, picture);
    }), new(.5f, .5f), 1);

    /// <summary>A cloud of dust or smoke, lit from above.</summary>
    private static void Puff(SKCanvas canvas)
    {
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var (at, radius) = (new SKPoint(50 + cos * 20 * Noise.Hash(i, 2), 52 + sin * 18 * Noise.Hash(i, 4)), 22 + 8 * Noise.Hash(i, 6));
            using var ball = Brushes.Glow(at, radius, (0, Tone.Sk(i < 4 ? 0xB8B0A8u : 0xFFFFFFu, 120)), (1, Tone.Sk(0xFFFFFF, 0)));
            canvas.DrawCircle(at, radius, ball);
        }
    }

    /// <summary>The trail of a blade or a claw: a sickle, thickest in the middle.</summary>
    private static void Slash(SKCanvas canvas)
    {
        for (var layer = 0; layer < 3; layer++)
        {
            using var builder = new SKPathBuilder();
            builder.MoveTo(12, 14);
            builder.QuadTo(62 - layer * 2, 34 + layer * 2, 84, 92);
            builder.QuadTo(44 + layer * 5, 50 - layer * 4, 12, 14);
            using var sickle = builder.Detach();
            using var paint = Brushes.Fill(0xFFFFFF, layer == 0 ? 110 : 200);
            if (layer == 0) paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
            canvas.DrawPath(sickle, paint);
        }
    }

    /// <summary>An icon, pale and with a dark edge, which only the solid ones show.</summary>
    private static void Leaf(SKCanvas canvas, string icon)
    {
        canvas.Translate(8, 8);
        canvas.Scale(84 / Icons.Size);
        using var path = Icons.Get(icon);
        using var edge = Brushes.Line(0x140A06, 40, 210);
        edge.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(path, edge);
        using var face = Brushes.Down(0, Icons.Size, 0xFFFFFF, 0xE8E4DC, 0xA8A098);
        canvas.DrawPath(path, face);
    }
}
