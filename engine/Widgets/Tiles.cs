using Microsoft.Xna.Framework;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>
/// Many things of one size in rows, for a <see cref="ScrollView"/>; one column makes a list. Only what is seen has a
/// widget, so thousands cost no more than a screenful.
/// </summary>
public sealed class Tiles<T> : Container, IWindowed
{
    private readonly Func<T, Widget> _make;
    private readonly Dictionary<int, Widget> _made = [];
    private readonly int _columns, _width, _height, _gap;
    private (int From, int Length) _part;

    /// <summary>A width of 0 takes all there is.</summary>
    public Tiles(int columns, int width, int height, int gap, Func<T, Widget> make)
    {
        (_columns, _width, _height, _gap, _make) = (columns, width, height, gap, make);
        (HorizontalAlignment, VerticalAlignment) = (width == 0 ? HorizontalAlignment.Stretch : HorizontalAlignment.Left, VerticalAlignment.Top);
    }

    /// <summary>Setting them makes all widgets anew.</summary>
    public IReadOnlyList<T> Items
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = [];

    /// <summary>Makes the widgets anew, after the things have changed.</summary>
    public void Refresh()
    {
        _made.Clear();
        Widgets.Clear();
        InvalidateMeasure();
        ShowPart(_part.From, _part.Length);
    }

    private int Rows => (Items.Count + _columns - 1) / _columns;

    protected override Point InternalMeasure(Point available) =>
        new(_width == 0 ? available.X : _columns * (_width + _gap) - _gap, Math.Max(0, Rows * (_height + _gap) - _gap));

    protected override void InternalArrange()
    {
        foreach (var (index, widget) in _made) Place(index, widget);
    }

    private void Place(int index, Widget widget)
    {
        var bounds = ActualBounds;
        var width = _width == 0 ? (bounds.Width + _gap) / _columns - _gap : _width;
        widget.Arrange(new(bounds.X + index % _columns * (width + _gap), bounds.Y + index / _columns * (_height + _gap), width, _height));
    }

    public void ShowPart(int from, int length)
    {
        _part = (from, length);
        // A row more on both sides, for the shadows and for a quick hand on the wheel.
        var first = Math.Max(0, from / (_height + _gap) - 1) * _columns;
        var last = Math.Min(Items.Count, ((from + length) / (_height + _gap) + 2) * _columns);
        foreach (var index in _made.Keys.Where(i => i < first || i >= last).ToArray())
        {
            Widgets.Remove(_made[index]);
            _made.Remove(index);
        }
        for (var index = first; index < last; index++)
        {
            if (_made.ContainsKey(index)) continue;
            Widgets.Add(_made[index] = _make(Items[index]));
            Place(index, _made[index]);
        }
    }

    public override void InternalRender(RenderContext context) => Stack.RenderChildren(this, context);
}
