/*
 * Lays out children in two ways: a pile leaves placing to its base panel, while a stack sets them
 * in a line, down or across. A stack works in two passes that share state: measuring fills the
 * table of lengths and the cached size, and arranging reads both to hand out space. Arranging
 * therefore measures first, for the bounds it really got. Both containers draw through one shared
 * routine, which skips hidden and unseen children and sends those that need fading another way.
 */
using Microsoft.Xna.Framework;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>Children laid over each other, each placed by its own alignment and margin.</summary>
public class Pile : Panel
{
    public Pile() => (HorizontalAlignment, VerticalAlignment) = (HorizontalAlignment.Left, VerticalAlignment.Top);

    public override void InternalRender(RenderContext context) => Stack.RenderChildren(this, context);
}

/// <summary>
/// Children side by side or one below the other. One whose alignment along the stack is Stretch takes what the others
/// leave. Measuring again what has not changed, and drawing what is out of sight, costs nothing.
/// </summary>
public sealed class Stack : Container
{
    private readonly bool _down;
    private readonly int _gap;
    /// <summary>
    /// Null means nothing valid is cached; otherwise the measured size and the lengths belong to
    /// exactly this available size.
    /// </summary>
    private Point? _measuredFor;
    private Point _measured;
    /// <summary>
    /// Indexed like the children. It only grows, and entries of hidden children may be stale, so
    /// read it for visible ones alone.
    /// </summary>
    private int[] _lengths = [];

    public Stack(bool down, int gap)
    {
        (_down, _gap) = (down, gap);
        (HorizontalAlignment, VerticalAlignment) = (HorizontalAlignment.Left, VerticalAlignment.Top);
    }

    /// <summary>A click between its parts goes no further, so that a missed button gives no order to what lies under it.</summary>
    public bool IsSolid { get; set; }

    public override bool InputFallsThrough(Point place) => !IsSolid && base.InputFallsThrough(place);

    public override void InvalidateMeasure()
    {
        _measuredFor = null;
        base.InvalidateMeasure();
    }

    protected override Point InternalMeasure(Point available)
    {
        if (_measuredFor == available) return _measured;
        if (_lengths.Length < Widgets.Count) _lengths = new int[Widgets.Count];
        // Starting one gap below zero makes three visible children count two gaps; with none
        // visible, the clamp below brings it back to 0.
        int used = -_gap, thick = 0, greedy = 0, room = _down ? available.Y : available.X;
        foreach (var child in Widgets)
            if (child.Visible) used += _gap;
        used = Math.Max(0, used);
        void Measure(int i, int length)
        {
            var size = Widgets[i].Measure(_down ? new(available.X, length) : new(length, available.Y));
            _lengths[i] = _down ? size.Y : size.X;
            thick = Math.Max(thick, _down ? size.X : size.Y);
            used += _lengths[i];
        }
        // Fixed children come first, since the stretching ones can share only what these leave.
        for (var i = 0; i < Widgets.Count; i++)
            if (Widgets[i].Visible && !IsGreedy(Widgets[i])) Measure(i, Math.Max(0, room - used)); else if (Widgets[i].Visible) greedy++;
        // Dividing by a falling count loses no rounding: 100 among three that fill their share
        // gives 33, 33 and 34.
        for (var i = 0; i < Widgets.Count && greedy > 0; i++)
            if (Widgets[i].Visible && IsGreedy(Widgets[i])) Measure(i, Math.Max(0, room - used) / greedy--);
        (_measuredFor, _measured) = (available, _down ? new(thick, used) : new(used, thick));
        return _measured;
    }

    protected override void InternalArrange()
    {
        var bounds = ActualBounds;
        InternalMeasure(new(bounds.Width, bounds.Height));
        // Negative when the children need more than the bounds; stretching ones then keep their
        // measured length.
        var left = _down ? bounds.Height - _measured.Y : bounds.Width - _measured.X;
        var greedy = 0;
        foreach (var child in Widgets)
            if (child.Visible && IsGreedy(child)) greedy++;
        var at = _down ? bounds.Y : bounds.X;
        for (var i = 0; i < Widgets.Count; i++)
        {
            var child = Widgets[i];
            if (!child.Visible) continue;
            var length = _lengths[i];
            if (IsGreedy(child) && left > 0)
            {
                var share = left / greedy--;
                (length, left) = (length + share, left - share);
            }
            child.Arrange(_down ? new(bounds.X, at, bounds.Width, length) : new(at, bounds.Y, length, bounds.Height));
            at += length + _gap;
        }
    }

    public override void InternalRender(RenderContext context) => RenderChildren(this, context);

    internal static void RenderChildren(Container container, RenderContext context)
    {
        var children = container.Widgets;
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            if (!child.Visible || !context.Sees(child)) continue;
            if (Fading.Needs(child)) Fading.Render(context, child); else child.Render(context);
        }
    }

    private bool IsGreedy(Widget child) =>
        _down ? child.VerticalAlignment == VerticalAlignment.Stretch : child.HorizontalAlignment == HorizontalAlignment.Stretch;
}
