/*
 * Makes the profile window in one go: the page widgets are built straight away, except for the
 * talents, which come in ready made, and are set into a TabView. The page name is the key to the
 * rest: it gives the caption, the tab's widget name and the place to jump to. Turning a tab calls
 * the dialog, and the talents dialog can in turn bring its own tab forward.
 */
using Engine.Widgets;
using UI.Troops;
using static Engine.Widgets.Ui;

namespace UI.Profile;

internal static class FullProfileLayout
{
    private const int Edge = 14;

    public static WindowFrame Make(FullProfile dialog, ItemRenderer renderer, TroopRoom room, BarrackInfo info, Widget talents)
    {
        (string Name, Widget Page, Badge? News)[] pages =
        [
            ("equipment", EquipmentPage.Make(dialog, renderer), dialog.Equipment.News),
            ("bag", BagPage.Make(dialog, renderer), null),
            ("army", ArmyPage.Make(dialog, renderer, room, info), dialog.Army.News),
            ("talents", talents, dialog.Talents.Selector.News),
            ("statistics", StatisticsPage.Make(dialog), null),
        ];
        var tabs = new TabView(pages.Select(page => (Say($"profile.{page.Name}.header"), (Widget)Layers(page.Page).Inside(Edge, Edge, Edge, Edge).Fill())));
        foreach (var (i, (name, _, news)) in pages.Index())
        {
            // Tabs are made from the same array in the same order, so index i fits both. Pages
            // with null news, bag and statistics, get no mark.
            tabs.Tabs[i].Named($"profile.{name}");
            if (news != null) MarkTab(tabs.Tabs[i], news);
        }
        tabs.Changed += dialog.Turn;
        // The index is looked up by name, now 3, so pages can be reordered without touching this
        // line; renaming the talents page would make it -1.
        dialog.Talents.OnShow += () => tabs.Selected = Array.FindIndex(pages, page => page.Name == "talents");
        return Window(Say("profile.name"), tabs);
    }

    /// <summary>The mark stands beside the caption, as tabs touch each other.</summary>
    private static void MarkTab(Toggle tab, Badge news)
    {
        // The caption is held in a variable before Content is emptied, because it goes back in as
        // the first part of the row.
        var (caption, mark) = (tab.Content!, new CountBadge());
        tab.Content = null;
        tab.Content = Row(8, caption, mark);
        _ = new BadgeView(news, mark, Engine.Project.Current.Loop.Routines);
    }
}
