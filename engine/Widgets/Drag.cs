using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>
/// Things that are dragged from one place to another. A widget offers what lies on it with <see cref="Drags"/>, another
/// takes it with <see cref="TakesDrops"/>; a picture of it follows the pointer meanwhile.
/// </summary>
public static class DragAndDrop
{
    private const int Threshold = 6;
    private static readonly ConditionalWeakTable<Widget, Target> Targets = [];

    private sealed record Target(Func<object, bool> Fits, Action<object> Drop);

    /// <summary>What lies here can be dragged away; nothing when <paramref name="thing"/> gives null. The ghost is what the player holds meanwhile.</summary>
    public static T Drags<T>(this T widget, Func<object?> thing, Func<Widget> ghost) where T : Widget
    {
        Point start = default;
        Held? held = null;
        widget.TouchDown += (_, _) => (start, held) = (widget.Desktop?.TouchPosition ?? default, null);
        void Move(object? sender, EventArgs e)
        {
            if (held != null || widget.Desktop is not { TouchPosition: { } touch } desktop) return;
            if (Math.Abs(touch.X - start.X) + Math.Abs(touch.Y - start.Y) < Threshold || !widget.Enabled || thing() is not { } dragged) return;
            held = new(desktop, dragged, ghost());
        }
        // A quick hand has left the widget before it has moved on it.
        widget.TouchMoved += Move;
        widget.TouchLeft += Move;
        return widget;
    }

    /// <summary>Takes what fits when it is let go over this widget or anything in it.</summary>
    public static TWidget TakesDrops<TWidget, TThing>(this TWidget widget, Func<TThing, bool> fits, Action<TThing> drop) where TWidget : Widget
    {
        Targets.AddOrUpdate(widget, new(thing => thing is TThing t && fits(t), thing => drop((TThing)thing)));
        return widget;
    }

    private sealed class Held
    {
        private readonly Desktop _desktop;
        private readonly object _thing;
        private readonly Widget _ghost;

        public Held(Desktop desktop, object thing, Widget ghost)
        {
            (_desktop, _thing, _ghost) = (desktop, thing, new Ghost(ghost));
            _desktop.Widgets.Add(_ghost);
            _desktop.TouchMoved += Follow;
            _desktop.TouchUp += LetGo;
            Follow(null, EventArgs.Empty);
        }

        private Widget? Below
        {
            get
            {
                var at = ((GameDesktop)_desktop).At(_desktop.MousePosition);
                while (at != null && !(Targets.TryGetValue(at, out var target) && target.Fits(_thing))) at = at.Parent;
                return at;
            }
        }

        private void Follow(object? sender, EventArgs e)
        {
            var at = _desktop.ToLocal(_desktop.MousePosition);
            var size = _ghost.Measure(new(short.MaxValue));
            (_ghost.Left, _ghost.Top) = (at.X - size.X / 2, at.Y - size.Y / 2);
            _ghost.Opacity = Below == null ? .6f : 1;
        }

        private void LetGo(object? sender, EventArgs e)
        {
            _desktop.TouchMoved -= Follow;
            _desktop.TouchUp -= LetGo;
            _desktop.Widgets.Remove(_ghost);
            if (Below is { } widget && Targets.TryGetValue(widget, out var target)) target.Drop(_thing);
        }
    }
}
