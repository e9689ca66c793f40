using Engine.Painting;
using Microsoft.Xna.Framework;
using Myra.Graphics2D.UI;
using static Engine.Widgets.Ui;

namespace Engine.Widgets;

/// <summary>Pages of one size, with tabs that stand on them.</summary>
public sealed class TabView : Pile
{
    private static readonly TextStyle Style = new(Face.Title, 18, Tone.Text);
    private readonly Choice _choice = new();
    private readonly Stack _heads = Row(3);
    private readonly Pages _pages = new();

    public TabView(params IEnumerable<(string Caption, Widget Page)> tabs)
    {
        Widgets.Add(Column(0, _heads, _pages.On(Skin.Page).Fill()).Fill());
        foreach (var (caption, page) in tabs) Add(caption, page);
        _choice.Changed += index => Changed?.Invoke(index);
    }

    public event Action<int>? Changed;

    public int Selected { get => _choice.Selected; set => _choice.Selected = value; }
    /// <summary>For captions that change, and tabs that are hidden or switched off.</summary>
    public IReadOnlyList<Toggle> Tabs => _choice.Toggles;

    /// <inheritdoc cref="Choice.SetValue"/>
    public void SetValue(int selected) => _choice.SetValue(selected);

    /// <summary>One more page; the first is shown at once.</summary>
    public Toggle Add(string caption, Widget page)
    {
        var tab = new Toggle(Look) { StaysOn = true, Content = Text(caption, Style), Padding = new(20, 8) };
        tab.Switched += _ => page.Visible = tab.IsOn;
        page.Visible = false;
        _heads.Widgets.Add(_choice.Add(tab));
        _pages.Widgets.Add(page);
        if (Selected < 0) SetValue(0);
        return tab;
    }

    private static Painted Look(Toggle tab) => Skin.Tab(
        !tab.Enabled ? Touch.Off : tab.IsOn ? Touch.Pressed : tab.IsMouseInside || tab.IsKeyboardFocused ? Touch.Over : Touch.Rest);

    /// <summary>As large as the largest page, else the window would jump with every tab.</summary>
    private sealed class Pages : Pile
    {
        protected override Point InternalMeasure(Point available)
        {
            var size = Point.Zero;
            foreach (var page in Widgets)
            {
                var wanted = page.Measure(available);
                size = new(Math.Max(size.X, wanted.X), Math.Max(size.Y, wanted.Y));
            }
            return size;
        }
    }
}
