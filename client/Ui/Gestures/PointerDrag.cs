/*
 * Turns a widget's touch events into a pull with a beginning, steps and an end. The press is heard
 * on the widget, but movement and release on its desktop, so the pull goes on outside the widget.
 */
using Microsoft.Xna.Framework;
using Myra.Graphics2D.UI;

namespace UI;

/// <summary>Tells how the pointer pulls at a widget, also when it leaves it meanwhile. In units of the interface.</summary>
internal sealed class PointerDrag
{
    private readonly Widget _widget;
    /// <summary>
    /// Set only from press to release; null means that no pull is followed.
    /// </summary>
    private Desktop? _desktop;
    private Point _last;
    private bool _moved;

    public PointerDrag(Widget widget)
    {
        _widget = widget;
        widget.TouchDown += Begin;
    }

    public event Action<Point>? Began, Moved, Ended;

    private void Begin(object? sender, EventArgs e)
    {
        // Closes a pull still open, so that the desktop's events are not subscribed twice.
        End(null, EventArgs.Empty);
        if (_widget.Desktop is not { TouchPosition: { } touch } desktop) return;
        (_desktop, _last, _moved) = (desktop, desktop.ToLocal(touch), false);
        desktop.TouchMoved += Move;
        desktop.TouchUp += End;
    }

    private void Move(object? sender, EventArgs e)
    {
        if (_desktop?.TouchPosition is not { } touch) return;
        var now = _desktop.ToLocal(touch);
        if (now == _last) return;
        // Waits for the first real movement, so a plain click raises neither Began nor Ended.
        if (!_moved) Began?.Invoke(Point.Zero);
        _moved = true;
        Moved?.Invoke(now - _last);
        _last = now;
    }

    private void End(object? sender, EventArgs e)
    {
        if (_desktop == null) return;
        _desktop.TouchMoved -= Move;
        _desktop.TouchUp -= End;
        _desktop = null;
        if (_moved) Ended?.Invoke(Point.Zero);
    }
}
