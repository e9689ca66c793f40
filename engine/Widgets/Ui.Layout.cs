using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>In the order of the alignments.</summary>
public enum Spot { TopLeft, Top, TopRight, Left, Middle, Right, BottomLeft, Bottom, BottomRight }

/// <summary>
/// The words of which a layout is written, as one expression in the shape of the window. Import it with "using static".
/// Where a widget is null, nothing stands.
/// </summary>
public static partial class Ui
{
    /// <summary>Side by side, each in the middle of the row's height unless it says otherwise.</summary>
    public static Stack Row(int gap, params IEnumerable<Widget?> parts)
    {
        var row = Fill(new Stack(false, gap), parts);
        foreach (var part in row.Widgets)
            if (part.VerticalAlignment == VerticalAlignment.Top) part.VerticalAlignment = VerticalAlignment.Center;
        return row;
    }

    /// <summary>Side by side like the columns of a page: all begin at the top.</summary>
    public static Stack Columns(int gap, params IEnumerable<Widget?> parts) => Fill(new Stack(false, gap), parts);

    /// <summary>One below the other.</summary>
    public static Stack Column(int gap, params IEnumerable<Widget?> parts) => Fill(new Stack(true, gap), parts);

    /// <summary>Over each other, the last on top; each stands where its <see cref="At"/> says.</summary>
    public static Pile Layers(params IEnumerable<Widget?> parts) => Fill(new Pile(), parts);

    /// <summary>In rows of so many columns, each as wide as its widest part.</summary>
    public static Widget Table(int columns, int across, int down, params IEnumerable<Widget> parts)
    {
        var grid = new SeenGrid { ColumnSpacing = across, RowSpacing = down, DefaultColumnProportion = Proportion.Auto, DefaultRowProportion = Proportion.Auto,
            HorizontalAlignment = HorizontalAlignment.Left, VerticalAlignment = VerticalAlignment.Top };
        foreach (var (i, part) in parts.Index())
        {
            Grid.SetColumn(part, i % columns);
            Grid.SetRow(part, i / columns);
            grid.Widgets.Add(part);
        }
        return grid;
    }

    /// <summary>Draws only what is in sight.</summary>
    private sealed class SeenGrid : Grid
    {
        public override void InternalRender(RenderContext context) => Stack.RenderChildren(this, context);
    }

    /// <summary>Takes the room that is left in a row or column.</summary>
    public static Widget Space() => new Pile().Fill();

    private static T Fill<T>(T into, IEnumerable<Widget?> parts) where T : Container
    {
        foreach (var part in parts)
            if (part != null) into.Widgets.Add(part);
        return into;
    }

    public static T At<T>(this T widget, Spot spot, int left = 0, int top = 0, int right = 0, int bottom = 0) where T : Widget
    {
        (widget.HorizontalAlignment, widget.VerticalAlignment) = ((HorizontalAlignment)((int)spot % 3), (VerticalAlignment)((int)spot / 3));
        widget.Margin = new(left, top, right, bottom);
        return widget;
    }

    public static T Sized<T>(this T widget, int width, int height) where T : Widget
    {
        (widget.Width, widget.Height) = (width, height);
        return widget;
    }

    public static T Wide<T>(this T widget, int width) where T : Widget
    {
        widget.Width = width;
        return widget;
    }

    public static T High<T>(this T widget, int height) where T : Widget
    {
        widget.Height = height;
        return widget;
    }

    /// <summary>As wide as there is room, or, in a row, what the others leave.</summary>
    public static T FillWide<T>(this T widget) where T : Widget
    {
        widget.HorizontalAlignment = HorizontalAlignment.Stretch;
        return widget;
    }

    public static T FillHigh<T>(this T widget) where T : Widget
    {
        widget.VerticalAlignment = VerticalAlignment.Stretch;
        return widget;
    }

    public static T Fill<T>(this T widget) where T : Widget => widget.FillWide().FillHigh();

    /// <summary>Lays it on a surface of <see cref="Skin"/>, with so much room between its edge and the widget.</summary>
    public static T On<T>(this T widget, IBrush surface, int across = 0, int down = 0) where T : Widget
    {
        (widget.Background, widget.Padding) = (surface, new(across, down));
        return widget;
    }

    public static T Inside<T>(this T widget, int left, int top, int right, int bottom) where T : Widget
    {
        widget.Padding = new(left, top, right, bottom);
        return widget;
    }

    /// <summary>By this name tests, and the tutorial's finger, find it.</summary>
    public static T Named<T>(this T widget, string id) where T : Widget
    {
        widget.Id = id;
        return widget;
    }

    /// <summary>Keeps it in a variable or field, without leaving the expression.</summary>
    public static T As<T>(this T widget, out T kept) where T : Widget => kept = widget;

    /// <summary>For what an object initializer cannot say in the middle of an expression.</summary>
    public static T With<T>(this T widget, Action<T> change) where T : Widget
    {
        change(widget);
        return widget;
    }

    public static T Hidden<T>(this T widget, bool hidden = true) where T : Widget
    {
        widget.Visible = !hidden;
        return widget;
    }

    /// <summary>On the screen, and nothing around it is hidden.</summary>
    public static bool IsSeen(this Widget widget)
    {
        for (var at = widget; at != null; at = at.Parent)
            if (!at.Visible) return false;
        return widget.Desktop != null;
    }

    public static T Off<T>(this T widget, bool off = true) where T : Widget
    {
        widget.Enabled = !off;
        return widget;
    }

    /// <summary>A text that explains it while the pointer rests on it.</summary>
    public static T Tip<T>(this T widget, string markup) where T : Widget => widget.Tip(() => markup == "" ? null : Tooltip(markup));

    /// <summary>The same for what changes, or needs more than text; made when it is shown.</summary>
    public static T Tip<T>(this T widget, Func<Widget?> make) where T : Widget
    {
        Tips.Set(widget, make);
        return widget;
    }
}
