using Microsoft.Xna.Framework;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>
/// Many things of one size in rows, for a <see cref="ScrollView"/>; one column makes a list. Only what is seen has a
/// widget, so thousands cost no more than a screenful.
/// </summary>
public sealed class Tiles<T> : Container, IWindowed where T : notnull
{
    private readonly Func<T, Widget> _make;
    private readonly Dictionary<int, (T Item, Widget Widget)> _made = [];
    private readonly int _columns, _width, _height, _gap;
    /// <summary>Those of things that are still there, though perhaps in another place.</summary>
    private readonly Dictionary<T, Widget> _spare = [];
    private IReadOnlyList<T> _items = [];
    private (int From, int Length) _part;

    /// <summary>A width of 0 takes all there is; else they stand in the middle, also while no bar takes the room that is kept for it.</summary>
    public Tiles(int columns, int width, int height, int gap, Func<T, Widget> make)
    {
        (_columns, _width, _height, _gap, _make) = (columns, width, height, gap, make);
        (HorizontalAlignment, VerticalAlignment) = (width == 0 ? HorizontalAlignment.Stretch : HorizontalAlignment.Center, VerticalAlignment.Top);
    }

    /// <summary>Setting them makes all widgets anew.</summary>
    public IReadOnlyList<T> Items
    {
        get => _items;
        set
        {
            _items = value;
            Refresh();
        }
    }

    /// <summary>Shows these things now. One that was seen before keeps its widget: for lists of which little changes at a time.</summary>
    public void Update(IReadOnlyList<T> items)
    {
        foreach (var (item, widget) in _made.Values)
            if (!_spare.TryAdd(item, widget)) Widgets.Remove(widget);
        _made.Clear();
        _items = items;
        InvalidateMeasure();
        ShowPart(_part.From, _part.Length);
        foreach (var widget in _spare.Values) Widgets.Remove(widget);
        _spare.Clear();
    }

    /// <summary>The same for a list that grows at its top: whoever reads of earlier things goes on reading them.</summary>
    public void UpdateTop(IReadOnlyList<T> items)
    {
        var (view, added) = (ScrollView.Around(this), Math.Max(0, items.Count - _items.Count));
        Update(items);
        if (view is not { Offset: > 0 and var place }) return;
        view.Desktop?.UpdateLayout();
        view.Offset = place + added * (_height + _gap);
    }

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
        foreach (var (index, (_, widget)) in _made) Place(index, widget);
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
            Widgets.Remove(_made[index].Widget);
            _made.Remove(index);
        }
        for (var index = first; index < last; index++)
        {
            if (_made.ContainsKey(index)) continue;
            if (!_spare.Remove(Items[index], out var widget)) Widgets.Add(widget = _make(Items[index]));
            _made[index] = (Items[index], widget);
            Place(index, widget);
        }
    }

    public override void InternalRender(RenderContext context) => Stack.RenderChildren(this, context);
}
