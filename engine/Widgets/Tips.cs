using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>Explains what the pointer rests on. Widgets get their tip with <see cref="Ui.Tip{T}(T, string)"/>.</summary>
internal sealed class Tips(GameDesktop desktop, Panel layer)
{
    private const int Delay = 400, Away = 14;
    private static readonly ConditionalWeakTable<Widget, Func<Widget?>> All = [];

    private Widget? _over, _shown;
    private Point _pointer;
    private long _since;

    public static void Set(Widget widget, Func<Widget?> make) => All.AddOrUpdate(widget, make);

    /// <summary>Once a frame. Any press takes the tip away.</summary>
    public void Follow(Point pointer, bool pressed)
    {
        if (pressed) Hide();
        if (pointer != _pointer)
        {
            _pointer = pointer;
            var over = desktop.At(pointer);
            while (over != null && !All.TryGetValue(over, out _)) over = over.Parent;
            if (over != _over)
            {
                Hide();
                _over = over;
            }
            if (_shown == null) _since = Environment.TickCount64;
        }
        if (_shown != null && !IsSeen(_over)) Hide();
        if (_over == null || _shown != null || _since == 0 || Environment.TickCount64 - _since < Delay || !IsSeen(_over)) return;
        _since = 0;
        if (!All.TryGetValue(_over, out var make) || make() is not { } tip) return;
        layer.Widgets.Add(_shown = tip);
        Place(tip);
    }

    private void Hide()
    {
        if (_shown != null) layer.Widgets.Remove(_shown);
        (_shown, _since) = (null, 0);
    }

    /// <summary>Beside the widget, on the side where there is more room, and whole on the screen.</summary>
    private void Place(Widget tip)
    {
        var room = desktop.BoundsFetcher().Size;
        var size = tip.Measure(room);
        Point from = desktop.ToLocal(_over!.ToGlobal(Point.Zero)), to = desktop.ToLocal(_over.ToGlobal(_over.Bounds.Size));
        var top = from.Y > room.Y - to.Y ? from.Y - Away - size.Y : to.Y + Away;
        (tip.HorizontalAlignment, tip.VerticalAlignment) = (HorizontalAlignment.Left, VerticalAlignment.Top);
        tip.Left = Math.Clamp((from.X + to.X - size.X) / 2, Away, Math.Max(Away, room.X - size.X - Away));
        tip.Top = Math.Clamp(top, Away, Math.Max(Away, room.Y - size.Y - Away));
    }

    private static bool IsSeen(Widget? widget)
    {
        if (widget?.Desktop == null) return false;
        for (var at = widget; at != null; at = at.Parent)
            if (!at.Visible) return false;
        return true;
    }
}
