using System.Collections.Concurrent;
using Engine.Painting;
using SkiaSharp;

namespace Engine.Boards;

/// <summary>The pictures that boards are made of, by name; each is painted once.</summary>
public static class BoardPictures
{
    /// <summary>They are asked for in every frame.</summary>
    private static readonly ConcurrentDictionary<uint, string> CellNames = [];

    /// <summary>A figure on its card, in the colour of its side.</summary>
    public static Sprite Card(this Atlas atlas, Figure figure, uint side, float scale = 2) =>
        atlas.Get($"card {figure.Icon} {figure.Colour:X6} {side:X6}", () => Standee.Paint(figure, side, scale));

    /// <summary>A model of <see cref="Scenery.Models"/>, for the camera that looks down by so many degrees.</summary>
    public static Sprite Model(this Atlas atlas, string name, float pitch = Miniature.BoardPitch) => atlas.Get(name, () => Scenery.Paint(name, pitch));

    /// <summary>Something flat, painted in a square of 100 units, to lie on the ground.</summary>
    public static Sprite Flat(this Atlas atlas, string name, int pixels, Action<SKCanvas> paint) => atlas.Find(name) ?? atlas.Lay(name, pixels, paint);

    private static Sprite Lay(this Atlas atlas, string name, int pixels, Action<SKCanvas> paint) => atlas.Get(name, () => new(
        Bitmaps.New(pixels, pixels, canvas =>
        {
            canvas.Scale(pixels / 100f);
            paint(canvas);
        }), new(.5f, .5f), 1), crops: false);

    /// <summary>A soft round light, and with a dark tint a soft shadow.</summary>
    public static Sprite Glow(this Atlas atlas) => atlas.Flat("glow", 128, canvas =>
    {
        using var light = Brushes.Glow(new(50, 50), 50, (0, new(255, 255, 255, 255)), (.35f, new(255, 255, 255, 90)), (1, new(255, 255, 255, 0)));
        canvas.DrawRect(0, 0, 100, 100, light);
    });

    /// <summary>A thin soft line, to be drawn between two places of the ground.</summary>
    public static Sprite Line(this Atlas atlas) => atlas.Get("line", () =>
    {
        const int width = 8, height = 32;
        var bitmap = Bitmaps.New(width, height);
        var pixels = Bitmaps.Pixels(bitmap);
        for (var i = 0; i < pixels.Length; i++)
        {
            var light = MathF.Pow(MathF.Sin((i / width + .5f) / height * MathF.PI), 2);
            pixels[i] = Bitmaps.Pack(new(light, light, light, light));
        }
        return new(bitmap, new(.5f, .5f), 1);
    }, crops: false);

    /// <summary>A step of a route.</summary>
    public static Sprite Dot(this Atlas atlas) => atlas.Flat("dot", 64, canvas =>
    {
        using var edge = Brushes.Fill(0x2A1408, 230);
        canvas.DrawCircle(50, 52, 36, edge);
        using var face = Brushes.Down(20, 80, 0xFFFBE0, 0xFFD870, 0xD08A2C);
        canvas.DrawCircle(50, 50, 27, face);
    });

    /// <summary>The end of a route, and the ring around who is chosen.</summary>
    public static Sprite Goal(this Atlas atlas) => atlas.Flat("goal", 128, canvas =>
    {
        using var dark = Brushes.Line(0x2A1408, 14, 220);
        canvas.DrawCircle(50, 50, 36, dark);
        using var gold = Brushes.Line(0xFFE08A, 8);
        canvas.DrawCircle(50, 50, 36, gold);
        using var heart = Brushes.Fill(0xFFE08A);
        canvas.DrawCircle(50, 50, 8, heart);
    });

    /// <summary>A cell of a hexagonal field, softly filled and edged; <see cref="Hex.Size"/> units large it fits its cell.</summary>
    public static Sprite Cell(this Atlas atlas, uint colour)
    {
        var name = CellNames.GetOrAdd(colour, static colour => $"cell {colour:X6}");
        return atlas.Find(name) ?? atlas.PaintCell(name, colour);
    }

    private static Sprite PaintCell(this Atlas atlas, string name, uint colour) => atlas.Flat(name, 128, canvas =>
    {
        var strong = colour != Tone.Reach;
        var corners = new SKPoint[6];
        for (var i = 0; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 3 * i + MathF.PI / 6);
            corners[i] = new(50 + cos * 45.5f, 50 + sin * 45.5f);
        }
        using var hexagon = Brushes.Polygon(corners);
        using var inside = Brushes.Glow(new(50, 50), 50, (.2f, Tone.Sk(colour, strong ? 62 : 37)), (1, Tone.Sk(colour, strong ? 186 : 110)));
        canvas.DrawPath(hexagon, inside);
        using var edge = Brushes.Line(Tone.Mix(colour, 0xFFFFFF, .76f), strong ? 4.2f : 2.6f, strong ? 255 : 200);
        edge.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(hexagon, edge);
    });
}
