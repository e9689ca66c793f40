using Microsoft.Xna.Framework;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>Is seen but never touched: whatever lies beneath gets the pointer.</summary>
public sealed class Ghost : Pile
{
    public Ghost(Widget content) => Widgets.Add(content);

    /// <summary>Neither it nor what is on it hears anything: a notice must not swallow a click on what lies under it.</summary>
    protected override void ProcessInput(InputContext inputContext) { }

    public override bool InputFallsThrough(Point place) => true;
    public override Widget? HitTest(Point place) => null;
}
