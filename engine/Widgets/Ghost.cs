using Microsoft.Xna.Framework;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>Is seen but never touched: whatever lies beneath gets the pointer.</summary>
public sealed class Ghost : Pile
{
    public Ghost(Widget content) => Widgets.Add(content);

    public override bool InputFallsThrough(Point place) => true;
    public override Widget? HitTest(Point place) => null;
}
