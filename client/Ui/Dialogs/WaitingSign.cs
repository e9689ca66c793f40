using Engine.Widgets;
using Microsoft.Xna.Framework;
using Myra.Graphics2D;

namespace UI;

/// <summary>An hourglass that turns. It appears only when the wait is long enough to be noticed.</summary>
public sealed class WaitingSign : Widget
{
    private const int Size = 64;
    private const double Patience = .35, Turn = 1.6;
    private static readonly Painted Glass = Skin.Icon("hourglass", Size, 0xFFD98A);
    private double _since;

    public WaitingSign() => (Width, Height) = (Size, Size);

    public override void OnVisibleChanged()
    {
        base.OnVisibleChanged();
        _since = Engine.Project.Current.Loop.RealNow;
    }

    public override bool InputFallsThrough(Point place) => true;

    public override void InternalRender(RenderContext context)
    {
        var loop = Engine.Project.Current.Loop;
        var waited = loop.RealNow - _since - Patience;
        loop.Redraw.Request();
        if (waited < 0) return;
        // A glass stands a while, then is turned over.
        var turn = (float)Math.Clamp(waited % Turn / Turn * 3 - 2, 0, 1);
        Rotation = 180 * turn * turn * (3 - 2 * turn);
        Glass.Draw(context, ActualBounds, Color.White);
    }
}
