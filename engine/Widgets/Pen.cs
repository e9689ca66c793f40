using FontStashSharp;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>
/// Draws on whole pixels. The library places things on whole units, which fall between pixels on most screens;
/// what was painted for the pixels would blur or lose lines there.
/// </summary>
internal static class Pen
{
    private static readonly Transform Pixels = new(Vector2.Zero, Vector2.Zero, Vector2.One, 0);
    private static readonly Vector2[] Around = [new(-1, -1), new(0, -1), new(1, -1), new(-1, 0), new(1, 0), new(-1, 1), new(0, 1), new(1, 1)];

    /// <summary>The context draws neither turned nor enlarged, so that pictures fit pixel on pixel.</summary>
    public static bool IsPlain(this RenderContext context) =>
        context.Transform.Rotation == 0 && MathF.Abs(context.Transform.Scale.X - Sheets.Scale) < .001f;

    /// <summary>Draws a picture that reaches so many pixels over the left and upper edge of its place.</summary>
    public static void Put(this RenderContext context, Piece piece, Rectangle place, int spill, bool wide, bool high, Color colour)
    {
        piece.Seen = Screen.Now;
        var all = context.Transform;
        var corner = all.Apply(new Vector2(place.X, place.Y));
        if (context.IsPlain())
        {
            var at = new Vector2(MathF.Round(corner.X) - spill, MathF.Round(corner.Y) - spill);
            var far = all.Apply(new Vector2(place.Right, place.Bottom));
            var stretch = new Vector2(wide ? (MathF.Round(far.X) - at.X) / piece.Area.Width : 1, high ? (MathF.Round(far.Y) - at.Y) / piece.Area.Height : 1);
            context.Transform = Pixels;
            context.Draw(piece.Texture, at, piece.Area, colour, 0, stretch);
            context.Transform = all;
            return;
        }
        var over = spill / Sheets.Scale;
        var scale = new Vector2((place.Width + 2 * over) / piece.Area.Width, (place.Height + 2 * over) / piece.Area.Height);
        context.Draw(piece.Texture, new Vector2(place.X - over, place.Y - over), piece.Area, colour, 0, scale);
    }

    /// <summary>Lays a part of a picture of the whole window over it.</summary>
    public static void Lay(this RenderContext context, Texture2D picture, Rectangle part, Color colour)
    {
        var all = context.Transform;
        context.Transform = Pixels;
        context.Draw(picture, part.Location.ToVector2(), part, colour, 0, Vector2.One);
        context.Transform = all;
    }

    /// <param name="edge">A line of this colour around the letters.</param>
    public static void Write(this RenderContext context, SpriteFontBase font, string text, float x, float y, Color colour, Color? edge = null)
    {
        if (!context.IsPlain())
        {
            context.DrawString(font, text, new Vector2(x, y), colour);
            return;
        }
        var all = context.Transform;
        var at = all.Apply(new Vector2(x, y));
        context.Transform = Pixels;
        var (corner, scale) = (new Vector2(MathF.Round(at.X), MathF.Round(at.Y)), new Vector2(Sheets.Scale));
        // All in one go: each change of the transform costs as much as a hundred letters.
        // Eight lie over each other: in a text that fades they would stay when the letters are gone.
        if (edge * MathF.Pow(context.Opacity, 3) is { } dark)
            foreach (var way in Around) context.DrawString(font, text, corner + way * Sheets.Scale, dark, scale);
        context.DrawString(font, text, corner, colour, scale);
        context.Transform = all;
    }

    /// <summary>To be called when a widget looks different but neither moves nor grows.</summary>
    public static void Repaint(this Widget widget) => (widget.Desktop as GameDesktop)?.Repaint();

    /// <summary>False when nothing of this widget, nor of a shadow around it, can be seen.</summary>
    public static bool Sees(this RenderContext context, Widget widget) => context.Scissor.Intersects(context.AreaOf(widget));

    /// <summary>The pixels that a widget covers with a shadow around it; everything that is seen when it is turned.</summary>
    public static Rectangle AreaOf(this RenderContext context, Widget widget)
    {
        const int shadow = 32;
        if (context.Transform.Rotation != 0 || widget.Rotation != 0) return context.Scissor;
        var (scale, corner) = (context.Transform.Scale, widget.ToGlobal(Vector2.Zero));
        int across = (int)MathF.Ceiling(shadow * scale.X), down = (int)MathF.Ceiling(shadow * scale.Y);
        return new((int)corner.X - across, (int)corner.Y - down,
            (int)(widget.Bounds.Width * scale.X) + 2 * across, (int)(widget.Bounds.Height * scale.Y) + 2 * down);
    }
}
