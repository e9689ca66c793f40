using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>Content that makes only what is seen of it.</summary>
internal interface IWindowed
{
    void ShowPart(int from, int length);
}

/// <summary>
/// Shows a part of something high, with a bar beside it. The content is cut at the edges: leave a little room around
/// things that glow.
/// </summary>
public sealed class ScrollView : Widget
{
    private const int BarWidth = 12, BarGap = 4, LeastKnob = 34, WheelStep = 72;
    private Widget? _content;
    private Desktop? _dragging;
    private int _grip, _top;
    private bool _toEnd;

    public ScrollView(Widget? content = null)
    {
        ClipToBounds = true;
        (HorizontalAlignment, VerticalAlignment) = (HorizontalAlignment.Stretch, VerticalAlignment.Stretch);
        Content = content;
    }

    /// <summary>It was moved, by the player or by code.</summary>
    public event Action? Scrolled;

    public Widget? Content
    {
        get => _content;
        set
        {
            if (_content != null) Children.Remove(_content);
            (_content, _top) = (value, 0);
            if (value != null) Children.Add(value);
        }
    }

    /// <summary>As high as what stands beside it: a long list does not make the window grow.</summary>
    public bool IsModest { get; init; }

    /// <summary>How far the content is moved up.</summary>
    public int Offset
    {
        get => _top;
        set
        {
            var top = Math.Clamp(value, 0, Most);
            if (_content == null || top == _top && _content.Top == -top) return;
            _content.Top = -(_top = top);
            this.Repaint();
            (_content as IWindowed)?.ShowPart(_top, ActualBounds.Height);
            Scrolled?.Invoke();
        }
    }

    /// <summary>How far it can be moved.</summary>
    public int Most => Math.Max(0, (_content?.Bounds.Height ?? 0) - ActualBounds.Height);
    public bool IsAtEnd => _top >= Most;

    /// <summary>The view that a widget is scrolled by.</summary>
    public static ScrollView? Around(Widget widget)
    {
        var at = widget.Parent;
        while (at is not (null or ScrollView)) at = at.Parent;
        return at as ScrollView;
    }

    /// <summary>Goes to the end as soon as what was added is laid out.</summary>
    public void ToEnd()
    {
        _toEnd = true;
        InvalidateMeasure();
    }

    /// <summary>By a page, which leaves a little of the last one in sight, or to an end.</summary>
    public void Scroll(Keys key) => Offset = key switch
    {
        Keys.Home => 0,
        Keys.End => Most,
        Keys.PageUp => Offset - ActualBounds.Height + WheelStep / 2,
        Keys.PageDown => Offset + ActualBounds.Height - WheelStep / 2,
        _ => Offset,
    };

    /// <summary>Moves as little as needed to show this part of the content.</summary>
    public void Reveal(Widget widget)
    {
        Desktop?.UpdateLayout();
        var place = ToLocal(widget.ToGlobal(Point.Zero)).Y - ActualBounds.Y;
        if (place < 0) Offset += place;
        else if (place + widget.Bounds.Height > ActualBounds.Height) Offset += place + widget.Bounds.Height - ActualBounds.Height;
    }

    protected override Point InternalMeasure(Point available)
    {
        if (_content == null) return Point.Zero;
        var size = _content.Measure(new(available.X, short.MaxValue));
        if (size.Y > available.Y) size = new(Math.Min(available.X, size.X + BarWidth + BarGap), available.Y);
        return IsModest ? new(size.X, 0) : size;
    }

    protected override void InternalArrange()
    {
        if (_content == null) return;
        var place = ActualBounds;
        var high = _content.Measure(new(place.Width, short.MaxValue)).Y;
        if (high > place.Height)
        {
            place.Width = Math.Max(0, place.Width - BarWidth - BarGap);
            high = _content.Measure(new(place.Width, short.MaxValue)).Y;
        }
        place.Height = Math.Max(high, place.Height);
        _content.Arrange(place);
        _top = _toEnd ? Most : Math.Clamp(_top, 0, Most);
        _content.Top = -_top;
        _toEnd = false;
        (_content as IWindowed)?.ShowPart(_top, ActualBounds.Height);
    }

    private Rectangle Track => new(ActualBounds.Right - BarWidth, ActualBounds.Y, BarWidth, ActualBounds.Height);

    private Rectangle Knob
    {
        get
        {
            var track = Track;
            var length = Math.Clamp(track.Height * track.Height / Math.Max(1, track.Height + Most), Math.Min(LeastKnob, track.Height), track.Height);
            return new(track.X, track.Y + (track.Height - length) * _top / Math.Max(1, Most), BarWidth, length);
        }
    }

    protected override bool AcceptsMouseWheel => Most > 0;

    public override bool InputFallsThrough(Point place) => Background == null && (Most == 0 || !Track.Contains(place));

    public override void OnMouseWheel(float delta)
    {
        base.OnMouseWheel(delta);
        Offset -= (int)(delta / 120 * WheelStep);
    }

    public override void OnTouchDown()
    {
        base.OnTouchDown();
        if (Desktop?.TouchPosition is not { } touch || Most == 0) return;
        var (place, knob) = (ToLocal(touch), Knob);
        if (!Track.Contains(place)) return;
        if (!knob.Contains(place))
        {
            Offset += place.Y < knob.Y ? -ActualBounds.Height : ActualBounds.Height;
            return;
        }
        Release(null, EventArgs.Empty);
        (_dragging, _grip) = (Desktop, place.Y - knob.Y);
        _dragging.TouchMoved += Drag;
        _dragging.TouchUp += Release;
    }

    private void Drag(object? sender, EventArgs e)
    {
        if (_dragging?.TouchPosition is not { } touch) return;
        var free = Track.Height - Knob.Height;
        if (free > 0) Offset = (ToLocal(touch).Y - _grip - Track.Y) * Most / free;
    }

    private void Release(object? sender, EventArgs e)
    {
        if (_dragging == null) return;
        _dragging.TouchMoved -= Drag;
        _dragging.TouchUp -= Release;
        _dragging = null;
    }

    public override void InternalRender(RenderContext context)
    {
        _content?.Render(context);
        if (Most == 0) return;
        Skin.ScrollTrack.Draw(context, Track, Color.White);
        Skin.ScrollKnob.Draw(context, Knob, Color.White);
    }
}
