using Microsoft.Xna.Framework;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>A picture as a widget. It lets the pointer through to what it lies on.</summary>
public sealed class Drawn : Widget
{
    public Drawn(IBrush? picture, int width, int height) => (Picture, Width, Height) = (picture, width, height);

    public IBrush? Picture
    {
        get;
        set
        {
            field = value;
            this.Repaint();
        }
    }
    /// <summary>For what changes with the thing it belongs to; asked in each frame.</summary>
    public Func<IBrush?>? Now { get; init; }
    public Color Tint { get; set; } = Color.White;

    public override bool InputFallsThrough(Point place) => true;

    public override void InternalRender(RenderContext context) =>
        (Now == null ? Picture : Now())?.Draw(context, ActualBounds, Enabled ? Tint : Tint * .45f);
}
