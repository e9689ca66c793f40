using Microsoft.Xna.Framework;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>Is seen but never touched: whatever lies beneath gets the pointer.</summary>
public sealed class Ghost : Pile
{
    public Ghost(Widget content) => Widgets.Add(content);

    /// <summary>For a time it may be touched like anything else.</summary>
    public bool IsSolid { get; set; }

    public override bool InputFallsThrough(Point place) => true;
    public override Widget? HitTest(Point place) => IsSolid ? base.HitTest(place) : null;

    protected override void ProcessInput(InputContext input)
    {
        var handled = input.MouseOrTouchHandled;
        // As if something lay over its parts: a notice must not swallow a click on what lies under it.
        input.MouseOrTouchHandled |= !IsSolid;
        base.ProcessInput(input);
        if (!IsSolid) input.MouseOrTouchHandled = handled;
    }
}
