using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>A dialog of pages. Its own come first; other areas add theirs, and whoever pushes a page's component sees that page.</summary>
public abstract class TabbedDialog : UIDialog
{
    private readonly Dictionary<UIComponent, TabPage> _doors = [];
    private TabPages? _pages;
    private WindowFrame? _frame;

    protected abstract string Title { get; }
    protected internal sealed override WindowFrame Frame => _frame ??= Window(Title, Pages.Make());
    /// <summary>The one that the player sees, or will see next time.</summary>
    protected TabPage? Page => Pages.Current;
    private TabPages Pages => _pages ??= new(Id);

    /// <param name="door">Who pushes it opens the dialog at this page.</param>
    public void AddPage(TabPage page, UIComponent? door = null)
    {
        Pages.Add(page);
        if (page.News != null) News.AddChild(page.News);
        if (door != null) _doors[AddChild(door)] = page;
    }

    protected internal override void Open() => Pages.Open();
    protected internal override void Close() => Pages.Close();

    protected internal sealed override void Seek(UIComponent child)
    {
        if (!_doors.TryGetValue(child, out var page)) return;
        Pages.Close(); // it may lie open beneath others
        Pages.Turn(page);
    }
}
