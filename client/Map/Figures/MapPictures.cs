using Engine.Boards;
using Engine.Painting;
using SkiaSharp;

namespace StrategicalMap;

/// <summary>Pictures that only the map needs.</summary>
internal static class MapPictures
{
    /// <summary>Over the heads of those who fight.</summary>
    public static Sprite Swords(this Atlas atlas) => atlas.Get("swords", () => new(Relief.Paint("crossed-swords", 96, Dye.Of(0xE4E8F0)), new(.5f, 1), 1));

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
