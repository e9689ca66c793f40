using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>A track with one knob, or two for a range. Values keep to whole steps; arrow keys move by one.</summary>
public sealed class Slider : Widget, IKeyed
{
    public const int Thickness = 26;
    private readonly bool _isRange;
    private Desktop? _dragging;
    private bool _movesHigh = true;
    private float _low, _high;

    public Slider(float least, float most, bool range = false)
    {
        (_isRange, Height) = (range, Thickness);
        (Least, Most) = (least, most);
        (_low, _high) = (least, range ? most : least);
    }

    /// <summary>The value stays between it and the <see cref="Most"/>, which it pushes up.</summary>
    public float Least
    {
        get;
        set
        {
            field = value;
            Most = Most;
        }
    }
    public float Most
    {
        get;
        set
        {
            field = Math.Max(Least, value);
            (_low, _high) = (Math.Clamp(_low, Least, field), Math.Clamp(_high, Least, field));
            this.Repaint();
        }
    }
    /// <summary>0 for no steps.</summary>
    public float Step { get; init; }

    /// <summary>The player moved a knob.</summary>
    public event Action<float>? Changed;

    public float Value
    {
        get => _high;
        set
        {
            _high = Round(value);
            this.Repaint();
        }
    }

    /// <summary>The lower end of a range; the higher one is the <see cref="Value"/>.</summary>
    public float Low
    {
        get => _low;
        set
        {
            _low = Math.Min(Round(value), _high);
            this.Repaint();
        }
    }

    private float Round(float value) => Math.Clamp(Step > 0 ? Least + MathF.Round((value - Least) / Step) * Step : value, Least, Most);

    // Without a background a widget lets touches through.
    public override bool InputFallsThrough(Point place) => false;

    private int PlaceOf(float value) => Most <= Least ? 0 : (int)((value - Least) / (Most - Least) * (ActualBounds.Width - Thickness));

    private float Touched(Point touch) =>
        Least + (Most - Least) * Math.Clamp((ToLocal(touch).X - ActualBounds.X - Thickness / 2f) / Math.Max(1, ActualBounds.Width - Thickness), 0, 1);

    private void Move(float to)
    {
        var before = (_low, _high);
        // One knob stops at the other; where they lie on each other, the way of the hand tells which is meant.
        if (_isRange && _low == _high && to != _high) _movesHigh = to > _high;
        if (_movesHigh) _high = _isRange ? Math.Max(Round(to), _low) : Round(to); else _low = Math.Min(Round(to), _high);
        if (before != (_low, _high)) Changed?.Invoke(_movesHigh ? _high : _low);
    }

    public bool OnKey(Keys key)
    {
        if (key is not (Keys.Left or Keys.Right)) return false;
        Move((_movesHigh ? _high : _low) + (key == Keys.Left ? -1 : 1) * (Step > 0 ? Step : (Most - Least) / 20));
        return true;
    }

    public override void OnTouchDown()
    {
        base.OnTouchDown();
        if (!Enabled || Desktop?.TouchPosition is not { } touch) return;
        Release(null, EventArgs.Empty);
        // The pointer may leave the widget while it drags, so the desktop is asked.
        _dragging = Desktop;
        _dragging.TouchMoved += Drag;
        _dragging.TouchUp += Release;
        var value = Touched(touch);
        _movesHigh = !_isRange || MathF.Abs(value - _high) < MathF.Abs(value - _low) || value > _high;
        Move(value);
    }

    private void Drag(object? sender, EventArgs e)
    {
        if (_dragging?.TouchPosition is { } touch) Move(Touched(touch));
    }

    private void Release(object? sender, EventArgs e)
    {
        if (_dragging == null) return;
        _dragging.TouchMoved -= Drag;
        _dragging.TouchUp -= Release;
        _dragging = null;
    }

    protected override Point InternalMeasure(Point available) => new(160, Thickness);

    public override void InternalRender(RenderContext context)
    {
        var bounds = ActualBounds;
        if (IsKeyboardFocused) Skin.Focus.Draw(context, bounds, Color.White);
        Skin.Track.Draw(context, bounds, Color.White);
        int low = _isRange ? PlaceOf(_low) : 0, high = PlaceOf(_high);
        int from = _isRange ? low + Thickness / 2 : 4, to = high + Thickness / 2;
        var filling = new Rectangle(bounds.X + from, bounds.Y + Thickness / 2 - 3, to - from, 6);
        Skin.Filling(Enabled ? Painting.Tone.Gilt : Painting.Tone.TextOff).Draw(context, filling, Color.White);
        var face = _dragging != null || IsMouseInside && Enabled ? Skin.KnobLit : Skin.Knob;
        var tint = Enabled ? Color.White : Color.Gray;
        if (_isRange) face.Draw(context, new(bounds.X + low, bounds.Y, Thickness, Thickness), tint);
        face.Draw(context, new(bounds.X + high, bounds.Y, Thickness, Thickness), tint);
    }
}
