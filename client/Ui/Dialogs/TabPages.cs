using Engine.Widgets;
using static Engine.Widgets.Ui;
using Myra.Graphics2D.UI;

namespace UI;

/// <summary>The pages of a window, of which the player sees one; it is still that one when the window opens again.</summary>
/// <param name="id">Each tab is named by it and its page.</param>
public sealed class TabPages(string id)
{
    private const int Edge = 14;
    private readonly List<TabPage> _pages = [];
    private TabView? _view;
    private bool _isOpen;

    public TabPage? Current { get; private set; }

    public void Add(TabPage page)
    {
        _pages.Add(page);
        if (_view != null) AddTab(page);
        page.OfferChanged += () => Offer(page);
        Offer(page);
    }

    public Widget Make()
    {
        _view = new();
        _pages.ForEach(AddTab);
        _view.Changed += place => Turn(_pages[place]);
        return _view;
    }

    /// <summary>Shows this page, or lets it be the one that the window opens with.</summary>
    public void Turn(TabPage page)
    {
        if (Current == page) return;
        if (_isOpen) Current?.Leave?.Invoke();
        Current = page;
        _view?.SetValue(_pages.IndexOf(page));
        if (_isOpen) page.Enter?.Invoke();
    }

    /// <summary>The window opens.</summary>
    public void Open()
    {
        _isOpen = true;
        Current?.Enter?.Invoke();
    }

    /// <summary>The window closes.</summary>
    public void Close()
    {
        if (_isOpen) Current?.Leave?.Invoke();
        _isOpen = false;
    }

    private void AddTab(TabPage page)
    {
        var content = page.Make();
        // The largest page makes the window, and the others have the same room on both sides.
        if (content.HorizontalAlignment == HorizontalAlignment.Left) content.HorizontalAlignment = HorizontalAlignment.Center;
        var tab = _view!.Add(page.Caption, Layers(content).Inside(Edge, Edge, Edge, Edge).Fill()).Named($"{id}.{page.Name}").Hidden(!page.IsOffered);
        if (page == Current) _view.SetValue(_pages.IndexOf(page));
        if (page.News == null) return;
        // Beside the caption, as tabs touch each other.
        var (caption, mark) = (tab.Content!, new CountBadge());
        tab.Content = null;
        tab.Content = Row(8, caption, mark);
        _ = new BadgeView(page.News, mark, Engine.Project.Current.Loop.Routines);
    }

    private void Offer(TabPage page)
    {
        if (_view != null) _view.Tabs[_pages.IndexOf(page)].Visible = page.IsOffered;
        if (Current is not { IsOffered: true } && _pages.Find(other => other.IsOffered) is { } next) Turn(next);
    }
}
