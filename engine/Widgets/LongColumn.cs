using Microsoft.Xna.Framework;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>
/// Parts of any height one below the other, for a <see cref="ScrollView"/>. The library goes through every widget whenever one of them
/// changes, so only the parts in sight are among its children. Things that are all of one height belong into <see cref="Tiles{T}"/>.
/// </summary>
public sealed class LongColumn : Container, IWindowed
{
    /// <summary>Parts so far out of sight are there already, for a quick hand on the wheel.</summary>
    private const int Reserve = 100;

    private readonly int _gap;
    private readonly List<Widget> _parts = [];
    /// <summary>As they were measured last, from the top of the column.</summary>
    private readonly List<(Widget Part, int Top, int Height)> _places = [];
    private (int Width, int Edition) _measuredFor;
    private bool _isMeasured;
    private Point _size;

    public LongColumn(int gap)
    {
        _gap = gap;
        VerticalAlignment = VerticalAlignment.Top;
    }

    /// <summary>In sight or not.</summary>
    public IReadOnlyList<Widget> Parts => _parts;

    public void Add(Widget part) => Insert(_parts.Count, part);

    public void InsertBelow(Widget other, Widget part) => Insert(_parts.IndexOf(other) + 1, part);

    public void Remove(Widget part)
    {
        _parts.Remove(part);
        Widgets.Remove(part);
        InvalidateMeasure();
    }

    public void Clear()
    {
        _parts.Clear();
        Widgets.Clear();
        InvalidateMeasure();
    }

    public override void InvalidateMeasure()
    {
        _isMeasured = false;
        base.InvalidateMeasure();
    }

    public void ShowPart(int from, int length)
    {
        if (!_isMeasured) return; // it is laid out before it is drawn, and that comes here again
        foreach (var (part, top, height) in _places)
        {
            var isNear = top + height > from - Reserve && top < from + length + Reserve;
            if (isNear == (part.Parent == this)) continue;
            if (isNear)
            {
                Widgets.Add(part);
                Place(part, top, height);
            }
            else Widgets.Remove(part);
        }
        _isMeasured = true; // no size has changed
    }

    protected override Point InternalMeasure(Point available)
    {
        if (_isMeasured && _measuredFor == (available.X, Sheets.Edition)) return _size;
        // Who is not among the children has not heard that letters have another size now.
        if (_measuredFor.Edition != Sheets.Edition)
            foreach (var widget in _parts.SelectMany(part => part.GetChildren(true))) widget.InvalidateMeasure();
        (_measuredFor, _isMeasured) = ((available.X, Sheets.Edition), true);
        _places.Clear();
        _size = Point.Zero;
        foreach (var part in _parts)
        {
            var size = part.Measure(new(available.X, short.MaxValue));
            var top = _places.Count == 0 ? 0 : _size.Y + _gap;
            _places.Add((part, top, size.Y));
            _size = new(Math.Max(_size.X, size.X), top + size.Y);
        }
        return _size;
    }

    protected override void InternalArrange()
    {
        InternalMeasure(ActualBounds.Size);
        foreach (var (part, top, height) in _places)
            if (part.Parent == this) Place(part, top, height);
    }

    public override void InternalRender(RenderContext context) => Stack.RenderChildren(this, context);

    private void Insert(int index, Widget part)
    {
        _parts.Insert(index, part);
        InvalidateMeasure();
    }

    private void Place(Widget part, int top, int height) => part.Arrange(new(ActualBounds.X, ActualBounds.Y + top, ActualBounds.Width, height));
}
