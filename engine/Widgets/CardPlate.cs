using Engine.Painting;
using FontStashSharp;
using Microsoft.Xna.Framework;
using Myra.Graphics2D;

namespace Engine.Widgets;

/// <summary>A number on a dark plate, perhaps behind an icon. It belongs to what draws it and is no widget.</summary>
internal sealed class CardPlate(uint colour, string? icon = null)
{
    private const int Margin = 4, IconSize = 11;
    private static readonly TextStyle Numbers = new(Face.Strong, 13, 0xFFFFFF);
    private SpriteFontBase? _font;
    private int _edition = -1, _width;

    /// <summary>Higher where the window is so small that its numbers would melt.</summary>
    public static int Height => (int)Math.Max(Numbers.Size, Fonts.Least) + 2;

    public uint Colour { get; set; } = colour;
    public string Text { get; set { field = value ?? ""; _edition = -1; } } = "";

    public void Draw(RenderContext context, int x, int y, bool fromRight)
    {
        if (Text == "") return;
        var before = icon == null ? 0 : IconSize + 1;
        if (_edition != Sheets.Edition)
        {
            _edition = Sheets.Edition;
            _font = Fonts.Get(Numbers.Face, Numbers.Size);
            _width = (int)MathF.Ceiling(_font.MeasureString(Text).X) + 2 * Margin + before;
        }
        if (fromRight) x -= _width;
        Skin.Plate.Draw(context, new(x, y, _width, Height), Color.White);
        if (icon != null) Skin.Icon(icon, IconSize, Colour).Draw(context, new(x + Margin - 1, y + (Height - IconSize) / 2, IconSize, IconSize), Color.White);
        context.Write(_font!, Text, x + Margin + before, y + 1, Tone.Xna(Colour));
    }
}
