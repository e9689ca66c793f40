using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>Explains what the pointer rests on. Widgets get their tip with <see cref="Ui.Tip{T}(T, string)"/>.</summary>
public sealed class Tips
{
    private const int Delay = 400, Away = 14;
    /// <summary>Of what stands in the outer thirds of the screen, a tip leans towards the middle by this part of its width.</summary>
    private const float Outer = .33f, Lean = .25f;
    private static readonly ConditionalWeakTable<Widget, Func<Widget?>> All = [];

    private readonly GameDesktop _desktop;
    private readonly Panel _layer;
    private Widget? _over, _shown;
    private Point _pointer;
    private long _since;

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
        (_shown, _since) = (null, 0);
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
            if (_shown == null) _since = Environment.TickCount64;
        }
        if (_shown != null && _over != null && !_over.IsSeen()) Hide();
        if (_over == null || _shown != null || _since == 0 || Environment.TickCount64 - _since < Delay || !_over.IsSeen()) return;
        _since = 0;
        if (!All.TryGetValue(_over, out var make) || make() is not { } tip) return;
        _layer.Widgets.Add(_shown = tip);
        var from = _desktop.ToLocal(_over.ToGlobal(Point.Zero));
        Place(tip, new(from, _desktop.ToLocal(_over.ToGlobal(_over.Bounds.Size)) - from));
    }

    /// <summary>Above what lies in the lower half of the screen, below the rest, and whole on the screen.</summary>
    private void Place(Widget tip, Rectangle beside)
    {
        var room = _desktop.BoundsFetcher().Size;
        var size = tip.Measure(room);
        var top = beside.Top > room.Y - beside.Bottom ? beside.Top - Away - size.Y : beside.Bottom + Away;
        (tip.HorizontalAlignment, tip.VerticalAlignment) = (HorizontalAlignment.Left, VerticalAlignment.Top);
        var aside = beside.Center.X / (float)room.X - .5f;
        var lean = aside < -Outer ? Lean : aside >= Outer ? -Lean : 0;
        tip.Left = Math.Clamp((int)(beside.Center.X + size.X * (lean - .5f)), Away, Math.Max(Away, room.X - size.X - Away));
        tip.Top = Math.Clamp(top, Away, Math.Max(Away, room.Y - size.Y - Away));
    }
}
