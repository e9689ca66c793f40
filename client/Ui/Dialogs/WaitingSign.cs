using Engine.Widgets;
using Microsoft.Xna.Framework;
using Myra.Graphics2D;

namespace UI;

/// <summary>An hourglass that turns. It appears only when the wait is long enough to be noticed.</summary>
public sealed class WaitingSign : Widget
{
    private const int Size = 64, Patience = 350, Turn = 1600;
    private static readonly Painted Glass = Skin.Icon("hourglass", Size, 0xFFD98A);
    private long _since;

    public WaitingSign() => (Width, Height) = (Size, Size);

    public override void OnVisibleChanged()
    {
        base.OnVisibleChanged();
        _since = Environment.TickCount64;
    }

    public override bool InputFallsThrough(Point place) => true;

    public override void InternalRender(RenderContext context)
    {
        var waited = Environment.TickCount64 - _since - Patience;
        Engine.Project.Current.Loop.Redraw.Request();
        if (waited < 0) return;
        // A glass stands a while, then is turned over.
        var turn = Math.Clamp(waited % Turn / (float)Turn * 3 - 2, 0, 1);
        Rotation = 180 * turn * turn * (3 - 2 * turn);
        Glass.Draw(context, ActualBounds, Color.White);
    }
}
