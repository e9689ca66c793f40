using Microsoft.Xna.Framework;

namespace UI;

public enum ScrollType { None = 0, Scroll = 1, BeginDrag = 2, Drag = 3, EndDrag = 4 }

/// <summary>Passes on how a widget is scrolled and pulled, each kind to those who asked for it.</summary>
public sealed class ScrollDetector
{
    private readonly Dictionary<ScrollType, Action<Vector2, ScrollType>> _handlers = [];

    public ScrollDetector(Widget widget)
    {
        var drag = new PointerDrag(widget);
        drag.Began += way => Raise(ScrollType.BeginDrag, way.ToVector2());
        drag.Moved += way => Raise(ScrollType.Drag, way.ToVector2());
        drag.Ended += way => Raise(ScrollType.EndDrag, way.ToVector2());
        widget.MouseWheelChanged += (_, wheel) => Raise(ScrollType.Scroll, new(0, wheel.Data));
    }

    /// <param name="handler">Takes the way since the last event, in units or notches.</param>
    /// <param name="scrollTypes">What it is called for.</param>
    public void AddHandler(Action<Vector2, ScrollType> handler, params ScrollType[] scrollTypes)
    {
        foreach (var type in scrollTypes) _handlers[type] = _handlers.GetValueOrDefault(type) + handler;
    }

    private void Raise(ScrollType type, Vector2 way) => _handlers.GetValueOrDefault(type)?.Invoke(way, type);
}
