using Engine.Boards;
using Engine.Widgets;
using Microsoft.Xna.Framework;

namespace UI;

/// <summary>Change the colour of an element without its transparency, or the other way round.</summary>
public static class ColorSetters
{
    public static void SetAlpha(this Drawn image, float alpha) => image.Tint = WithAlpha(image.Tint, alpha);
    public static void SetColorOnly(this Drawn image, Color color) => image.Tint = WithAlpha(color, image.Tint.A / 255f);
    public static void SetAlpha(this Piece sprite, float alpha) => sprite.Tint = WithAlpha(sprite.Tint, alpha);
    public static void SetColorOnly(this Piece sprite, Color color) => sprite.Tint = WithAlpha(color, sprite.Tint.A / 255f);
    public static void SetAlpha(this RichLabel text, float alpha) => text.Opacity = alpha;
    public static void SetColorOnly(this RichLabel text, Color color) => text.Colour = (uint)(color.R << 16 | color.G << 8 | color.B);

    /// <summary>Drawing expects colours that are dimmed by their transparency.</summary>
    private static Color WithAlpha(Color color, float alpha)
    {
        var full = color.A == 0 ? Vector3.One : color.ToVector3() / (color.A / 255f);
        return new Color(full) * alpha;
    }
}
