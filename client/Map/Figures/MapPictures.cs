using Engine.Boards;
using Engine.Painting;
using SkiaSharp;

namespace StrategicalMap;

/// <summary>Pictures that only the map needs.</summary>
internal static class MapPictures
{
    /// <summary>Over the heads of those who fight.</summary>
    public static Sprite Swords(this Atlas atlas) => atlas.Get("swords", () => new(Relief.Paint("crossed-swords", 96, Dye.Of(0xE4E8F0)), new(.5f, 1), 1));

    /// <summary>Over a place that a quest means.</summary>
    public static Sprite Pin(this Atlas atlas) => atlas.Get("pin", () => new(Relief.Paint("position-marker", 112, Dye.Of(0xFFC850)), new(.5f, 1), 1));

    /// <summary>Lies before the hero's feet and points to the right.</summary>
    public static Sprite Arrow(this Atlas atlas) => atlas.Flat("arrow", 128, canvas =>
    {
        using var shape = Brushes.Polygon(new(12, 22), new(92, 50), new(12, 78), new(30, 50));
        using (var edge = Brushes.Line(0x2A1408, 12, 220))
        {
            edge.StrokeJoin = SKStrokeJoin.Round;
            canvas.DrawPath(shape, edge);
        }
        using var gold = Brushes.Down(22, 78, 0xFFFBE0, 0xFFD870, 0xD08A2C);
        canvas.DrawPath(shape, gold);
    });

    /// <summary>A sphere of thin glass around a standing figure; to be drawn as light.</summary>
    public static Sprite Bubble(this Atlas atlas) => atlas.Get("bubble", () => new(Bitmaps.New(192, 192, canvas =>
    {
        using var glass = Brushes.Glow(new(96, 96), 92, (0, Light(10)), (.6f, Light(26)), (.86f, Light(86)), (.95f, Light(230)), (1, Light(0)));
        canvas.DrawCircle(96, 96, 92, glass);
        using var shine = Brushes.Glow(new(62, 52), 30, (0, Light(190)), (1, Light(0)));
        canvas.RotateDegrees(-38, 62, 52);
        canvas.Scale(1, .5f, 62, 52);
        canvas.DrawCircle(62, 52, 30, shine);
    }), new(.5f, .9f), 1));

    /// <summary>The edge of ground on which one is attacked; to be drawn as light.</summary>
    public static Sprite Danger(this Atlas atlas) => atlas.Flat("danger", 160, canvas =>
    {
        for (var ring = 0; ring < 3; ring++)
        {
            using var line = Brushes.Line(0xFFFFFF, 5 - ring * 1.6f, 70 + ring * 80);
            canvas.DrawCircle(50, 50, 46, line);
        }
    });

    private static SKColor Light(byte alpha) => new(255, 255, 255, alpha);
}
