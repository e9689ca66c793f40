using Engine.Painting;
using Microsoft.Xna.Framework;
using Myra.Graphics2D.UI;
using static Engine.Widgets.Ui;

namespace Engine.Widgets;

/// <summary>Pages of one size, with tabs that stand on them.</summary>
public sealed class TabView : Pile
{
    private readonly Choice _choice = new();
    private readonly List<Widget> _pages = [];

    public TabView(params IEnumerable<(string Caption, Widget Page)> tabs)
    {
        Stack heads;
        Pages pages;
        Widgets.Add(Column(0, heads = Row(3), pages = new Pages()).Fill());
        pages.On(Skin.Page).Fill();
        foreach (var (caption, page) in tabs)
        {
            var tab = new Toggle(Look)
            {
                StaysOn = true, Content = Text(caption, Style), Padding = new(20, 8),
            };
            tab.Changed += on => page.Visible = on;
            page.Visible = false;
            heads.Widgets.Add(_choice.Add(tab));
            pages.Widgets.Add(page);
            _pages.Add(page);
        }
        _choice.Changed += index => Changed?.Invoke(index);
        Selected = 0;
    }

    private static readonly TextStyle Style = new(Face.Title, 18, Tone.Text);

    public event Action<int>? Changed;

    public int Selected { get => _choice.Selected; set => _choice.Selected = value; }
    /// <summary>For captions that change, and tabs that are hidden or switched off.</summary>
    public IReadOnlyList<Toggle> Tabs => _choice.Toggles;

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
