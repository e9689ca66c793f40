using Engine.Boards;
using Engine.Painting;

namespace StrategicalMap;

/// <summary>Pictures that only the map needs.</summary>
internal static class MapPictures
{
    /// <summary>Over the heads of those who fight.</summary>
    public static Sprite Swords(this Atlas atlas) => atlas.Get("swords", () => new(Relief.Paint("crossed-swords", 96, Dye.Of(0xE4E8F0)), new(.5f, 1), 1));

    /// <summary>The edge of ground on which one is attacked; to be drawn as light.</summary>
    public static Sprite Danger(this Atlas atlas) => atlas.Flat("danger", 160, canvas =>
    {
        for (var ring = 0; ring < 3; ring++)
        {
            using var line = Brushes.Line(0xFFFFFF, 5 - ring * 1.6f, 70 + ring * 80);
            canvas.DrawCircle(50, 50, 46, line);
        }
    });
}
