/*
 * Shows the selected option as the content of a button and opens the list of them all as the
 * desktop's context menu. Each change of the selection ends in Show, which sets index and content
 * together. Only Choose, reached from a row or an arrow key, raises Changed; setting Selected or
 * Options from code stays silent. The frame in which the list closed is remembered, since the
 * press that closes it may land on the button as well.
 */
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;
using static Engine.Widgets.Ui;

namespace Engine.Widgets;

/// <summary>One line of a drop-down, perhaps with a picture.</summary>
public sealed record Option(string Text, IImage? Picture = null);

/// <summary>One of several values; a click shows them all, the arrow keys go through them.</summary>
public sealed class DropDown : Pressable
{
    private const int RowHeight = 32, MostHeight = 330;
    private IReadOnlyList<Option> _options = [];
    private int _selected = -1;
    private long _closed;
    private bool _closing;

    public DropDown(params IReadOnlyList<Option> options)
    {
        Padding = new(12, 4, 30, 4);
        Height = 34;
        Options = options;
    }

    /// <summary>The player chose another one.</summary>
    public event Action<int>? Changed;

    public IReadOnlyList<Option> Options
    {
        get => _options;
        set
        {
            _options = value;
            // Goes past Selected, whose check would leave the old line standing when the index
            // stays 0.
            Show(value.Count > 0 ? 0 : -1);
        }
    }

    /// <summary>
    /// Must be an index into Options, or -1 for an empty button.
    /// </summary>
    public int Selected
    {
        get => _selected;
        set
        {
            if (_selected != value) Show(value);
        }
    }

    protected override int Sink => 0;

    public override IBrush GetCurrentBackground() => Touch is Touch.Rest or Touch.Off ? Skin.DropDown : Skin.DropDownLit;

    protected override Point InternalMeasure(Point available)
    {
        var widest = 0;
        // Measures all options, not just the chosen one, so that the width does not jump with the
        // selection.
        foreach (var option in _options) widest = Math.Max(widest, Line(option).Measure(available).X);
        return new(Math.Min(widest, available.X), RowHeight - 8);
    }

    // The press that closes the list would otherwise open it again.
    public override void OnTouchDown()
    {
        base.OnTouchDown();
        _closing = _closed == Sheets.Frame;
    }

    protected override void OnClick()
    {
        if (_closing || Desktop == null || _options.Count == 0) return;
        var rows = new Tiles<int>(1, 0, RowHeight, 0, Item) { Items = [.. Enumerable.Range(0, _options.Count)] };
        // Three options give 3 * 32 + 12 = 108 units; from ten on, 332, the height stays at 330
        // and the rest is scrolled to.
        var list = Layers(new ScrollView(rows)).On(Skin.Tooltip, 6, 6).Sized(Bounds.Width, Math.Min(MostHeight, _options.Count * RowHeight + 12));
        // Kept for the handler: the button may have left its desktop by the time the list closes.
        var desktop = Desktop;
        void Closed(object? sender, Myra.Events.GenericEventArgs<Widget> closed)
        {
            desktop.ContextMenuClosed -= Closed;
            _closed = Sheets.Frame;
        }
        desktop.ShowContextMenu(list, desktop.ToLocal(ToGlobal(new Point(0, Bounds.Height + 2))));
        desktop.ContextMenuClosed += Closed;
    }

    private GameButton Item(int index)
    {
        var item = new GameButton(touch => index == _selected ? Skin.RowChosen : touch == Touch.Rest ? null : Skin.RowOver)
        {
            Content = Line(_options[index]), Padding = new(8, 0),
        }.Fill();
        item.Click += () =>
        {
            // Closed first, so that whoever hears Changed finds the list gone.
            item.Desktop?.HideContextMenu();
            Choose(index);
        };
        return item;
    }

    private void Show(int index)
    {
        _selected = index;
        Content = index < 0 ? null : Line(_options[index]);
    }

    private void Choose(int index)
    {
        if (index == _selected) return;
        Selected = index;
        Changed?.Invoke(index);
    }

    public override bool OnKey(Keys key)
    {
        if (key is not (Keys.Up or Keys.Down)) return base.OnKey(key);
        // With nothing selected, -1, both keys lead to the first option; at either end the index
        // stays and Choose does nothing.
        if (_options.Count > 0) Choose(Math.Clamp(_selected + (key == Keys.Up ? -1 : 1), 0, _options.Count - 1));
        return true;
    }

    private static Widget Line(Option option) =>
        Row(8, option.Picture == null ? null : new Drawn(option.Picture, 22, 22), Text(option.Text).FillWide()).FillWide().At(Spot.Left);
}
