/*
 * Draws a horizontal gauge in layers: the hollow, the paler part, the filling, and the text on
 * top. Setters clamp and store the values and ask for a repaint when one has changed;
 * InternalRender works out the pixel widths anew each time.
 */
using Engine.Painting;
using FontStashSharp.RichText;
using Microsoft.Xna.Framework;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>A value against its most, in a gilt hollow with its numbers on it.</summary>
public class Bar : Widget
{
    private readonly RichLabel _numbers;

    public Bar(uint colour, int height = 18)
    {
        (Colour, Height) = (colour, height);
        _numbers = new(new(Face.Strong, height - 4, 0xFFFFFF, 0x200C08))
        {
            Align = TextHorizontalAlignment.Center, HorizontalAlignment = HorizontalAlignment.Stretch, VerticalAlignment = VerticalAlignment.Center,
        };
        Children.Add(_numbers);
    }

    /// <summary>
    /// Arguments are evaluated from left to right, so Change gets the old value first and then the
    /// one just stored.
    /// </summary>
    public uint Colour { get; set => Change(field, field = value); }
    /// <summary>0 to 1.</summary>
    public float Share { get; set => Change(field, field = Math.Clamp(float.IsNaN(value) ? 0 : value, 0, 1)); }
    /// <summary>A paler part up to here shows a coming gain, or what was just lost.</summary>
    public float Beyond { get; set => Change(field, field = Math.Clamp(float.IsNaN(value) ? 0 : value, 0, 1)); }
    public uint BeyondColour { get; set; } = Tone.Gilt;
    public string Text { get => _numbers.Text; set => _numbers.Text = value; }

    /// <summary>
    /// Setting the same value again, even on every frame, causes no repaint.
    /// </summary>
    private void Change<T>(T before, T now)
    {
        if (!Equals(before, now)) this.Repaint();
    }

    protected override Point InternalMeasure(Point available) => new(Math.Min(available.X, 160), Height ?? 18);
    protected override void InternalArrange() => _numbers.Arrange(ActualBounds);

    public override void InternalRender(RenderContext context)
    {
        const int edge = 3;
        var bounds = ActualBounds;
        Skin.Hollow.Draw(context, bounds, Color.White);
        // At a width of 160 the room is 154; a Share of 0.5 fills 77 pixels and a Beyond of 0.75
        // reaches to 116.
        int room = bounds.Width - 2 * edge, full = (int)MathF.Round(room * Share), beyond = (int)MathF.Round(room * Beyond);
        // The least that is there can be seen.
        if (Share > 0) full = Math.Max(full, 1);
        var inside = new Rectangle(bounds.X + edge, bounds.Y + edge, full, bounds.Height - 2 * edge);
        // Beyond is measured from the left end, not from Share, so only what exceeds the filling
        // is drawn: 39 pixels in that case, and nothing if Beyond is the smaller.
        if (beyond > full)
        {
            var rest = inside with { X = inside.Right, Width = beyond - full };
            Skin.Filling(BeyondColour).Draw(context, rest, Color.White * .55f);
        }
        if (full > 0) Skin.Filling(Colour).Draw(context, inside, Color.White);
        // Drawn last, or the fillings would cover the numbers.
        _numbers.Render(context);
    }
}
