using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>Explains what the pointer rests on. Widgets get their tip with <see cref="Ui.Tip{T}(T, string)"/>.</summary>
public sealed class Tips
{
    private const double Delay = .4;
    private const int Away = 14;
    /// <summary>Of what stands in the outer thirds of the screen, a tip leans towards the middle by this part of its width.</summary>
    private const float Outer = .33f, Lean = .25f;
    private static readonly ConditionalWeakTable<Widget, Func<Widget?>> All = [];

    private readonly GameDesktop _desktop;
    private readonly Panel _layer;
    private Widget? _over, _shown;
    private Point _pointer;
    /// <summary>When the pointer came to rest on what has no tip yet.</summary>
    private double? _since;

    internal Tips(GameDesktop desktop, Panel layer) => (_desktop, _layer) = (desktop, layer);

    /// <summary>Shows a tip beside a place of the interface, until it is hidden, a button is pressed or another tip comes.</summary>
    public void Show(Widget tip, Rectangle beside)
    {
        Hide();
        _over = null;
        _layer.Widgets.Add(_shown = tip);
        Place(tip, beside);
    }

    public void Hide()
    {
        if (_shown != null) _layer.Widgets.Remove(_shown);
        (_shown, _since) = (null, null);
    }

    internal static void Set(Widget widget, Func<Widget?> make) => All.AddOrUpdate(widget, make);

    /// <summary>Once a frame. Any press takes the tip away.</summary>
    internal void Follow(Point pointer, bool pressed)
    {
        if (pressed) Hide();
        if (pointer != _pointer)
        {
            _pointer = pointer;
            var over = _desktop.At(pointer);
            while (over != null && !All.TryGetValue(over, out _)) over = over.Parent;
            if (over != _over)
            {
                Hide();
                _over = over;
            }
            if (_shown == null) _since = Screen.Now;
        }
        if (_shown != null && _over != null && !IsPointedAt(_over)) Hide();
        if (_over == null || _shown != null || !(Screen.Now - _since >= Delay) || !IsPointedAt(_over)) return;
        _since = null;
        if (!All.TryGetValue(_over, out var make) || make() is not { } tip) return;
        _layer.Widgets.Add(_shown = tip);
        Place(tip, PlaceOf(_over));
    }

    /// <summary>A window may have opened over it since the pointer came to rest.</summary>
    private bool IsPointedAt(Widget widget)
    {
        if (!widget.IsSeen()) return false;
        _desktop.UpdateLayout(); // a new window has no place yet
        for (var hit = _desktop.At(_pointer); hit != null; hit = hit.Parent)
            if (hit == widget || hit == _shown) return true;
        return false;
    }

    /// <summary>
    /// Below what it explains or, in the lower half of the screen, above it. Where that would cover something else that has a
    /// tip it goes towards the middle, or to the far side, if there is room. Always whole on the screen.
    /// </summary>
    private void Place(Widget tip, Rectangle beside)
    {
        var room = _desktop.BoundsFetcher().Size;
        var size = tip.Measure(room);
        var aside = beside.Center.X / (float)room.X - .5f;
        var lean = aside < -Outer ? Lean : aside >= Outer ? -Lean : 0;
        var x = (int)(beside.Center.X + size.X * (lean - .5f));
        var (above, below) = (new Point(x, beside.Top - Away - size.Y), new Point(x, beside.Bottom + Away));
        var (near, far) = beside.Top > room.Y - beside.Bottom ? (above, below) : (below, above);
        var inward = new Point(aside < 0 ? beside.Right + Away : beside.Left - Away - size.X, beside.Center.Y - size.Y / 2);
        Rectangle[] places =
        [
            .. from at in new[] { near, inward, far }
               select new Rectangle(new(Within(at.X, room.X - size.X), Within(at.Y, room.Y - size.Y)), size),
        ];
        // What holds it, or lies on it, is no neighbour.
        Rectangle[] taken =
        [
            beside,
            .. from other in All where other.Key.IsSeen() let area = PlaceOf(other.Key) where !area.Intersects(beside) select area,
        ];
        var place = places.FirstOrDefault(free => !taken.Any(free.Intersects), places[0]);
        (tip.HorizontalAlignment, tip.VerticalAlignment) = (HorizontalAlignment.Left, VerticalAlignment.Top);
        (tip.Left, tip.Top) = (place.X, place.Y);
    }

    private static int Within(int at, int last) => Math.Clamp(at, Away, Math.Max(Away, last - Away));

    private Rectangle PlaceOf(Widget widget)
    {
        var from = _desktop.ToLocal(widget.ToGlobal(Point.Zero));
        return new(from, _desktop.ToLocal(widget.ToGlobal(widget.Bounds.Size)) - from);
    }
}
