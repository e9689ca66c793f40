using Engine.Widgets;
using Microsoft.Xna.Framework;
using UI;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

/// <summary>
/// A chart in a frame, with marks on its cells that stay as large as they are while it grows. It can be pulled about, and
/// the wheel zooms it.
/// </summary>
public sealed class ChartView : Pile
{
    /// <summary>Units of a cell on a chart that is not fitted into its frame.</summary>
    public const float k = 10.24f;
    private const float WheelStep = .25f;

    private readonly Pile _sheet = Layers();
    private readonly List<(Widget Widget, Vector2 Cell)> _marks = [];
    private readonly Vector2 _frame;
    private readonly bool _isFitted;
    private float _cell = k;
    private Point _size;

    /// <param name="isFitted">All of the chart is always seen, and nothing moves it.</param>
    public ChartView(int width, int height, bool isFitted = false)
    {
        this.Sized(width, height);
        (ClipToBounds, _frame, _isFitted) = (true, new(width, height), isFitted);
        Zoom = new(_frame);
        Zoom.Changed += Lay;
        Widgets.Add(_sheet);
        if (!isFitted) new PointerDrag(this).Moved += way => Zoom.Drag(way.ToVector2());
    }

    public ChartZoom Zoom { get; }

    /// <summary>Puts a chart into the frame, without marks.</summary>
    public void Show(Chart chart)
    {
        _marks.Clear();
        _sheet.Widgets.Clear();
        _sheet.Widgets.Add(new Drawn(chart.Picture, 0, 0) { Width = null, Height = null }.Fill());
        _size = new(chart.Columns, chart.Rows);
        var fitting = Math.Min(_frame.X / chart.Columns, _frame.Y / chart.Rows);
        _cell = _isFitted ? fitting : Math.Max(k, fitting);
        Zoom.SetSize(_size.ToVector2() * _cell);
    }

    public void Clear()
    {
        _marks.Clear();
        _sheet.Widgets.Clear();
    }

    /// <summary>From the middle of the chart, at the smallest zoom.</summary>
    public Vector2 GridToPos(GridPosition cell) => (new Vector2(cell.x, cell.y) - _size.ToVector2() / 2) * _cell;

    /// <summary>The middle of the widget stands on the cell.</summary>
    public void Mark(GridPosition cell, Widget mark)
    {
        mark.At(Spot.TopLeft);
        _marks.Add((mark, new(cell.x + .5f, cell.y + .5f)));
        _sheet.Widgets.Add(mark);
        Put(_marks[^1]);
    }

    /// <summary>It can be pulled at wherever it lies.</summary>
    public override bool InputFallsThrough(Point place) => _isFitted;

    protected override bool AcceptsMouseWheel => !_isFitted;

    public override void OnMouseWheel(float delta)
    {
        base.OnMouseWheel(delta);
        if (Desktop is { } desktop) ZoomAt(desktop.MousePosition, delta / 120 * WheelStep);
    }

    /// <param name="pixel">Of the window.</param>
    public void ZoomAt(Point pixel, float delta) => Zoom.OnZoom(ToLocal(pixel).ToVector2() - _frame / 2, delta);

    /// <summary>The sheet may be larger than the frame.</summary>
    protected override void InternalArrange() => _sheet.Arrange(new(ActualBounds.X, ActualBounds.Y, _sheet.Width ?? 0, _sheet.Height ?? 0));

    private void Lay()
    {
        var size = _size.ToVector2() * _cell * Zoom.Value;
        _sheet.Sized((int)size.X, (int)size.Y);
        (_sheet.Left, _sheet.Top) = ((int)MathF.Round(_frame.X / 2 + Zoom.Place.X - size.X / 2), (int)MathF.Round(_frame.Y / 2 + Zoom.Place.Y - size.Y / 2));
        _marks.ForEach(Put);
    }

    private void Put((Widget Widget, Vector2 Cell) mark)
    {
        var (at, size) = (mark.Cell * _cell * Zoom.Value, mark.Widget.Measure(new(GameDesktop.DesignWidth, GameDesktop.DesignHeight)));
        (mark.Widget.Left, mark.Widget.Top) = ((int)at.X - size.X / 2, (int)at.Y - size.Y / 2);
    }
}
