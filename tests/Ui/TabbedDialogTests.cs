/*
 * Checks that a tabbed dialog calls Enter and Leave only for pages the player sees, whichever way
 * a page is opened or withdrawn. Pages write +name and -name into heard, and the test compares
 * their order after each run of pushes and clicks.
 */
using Engine.Widgets;
using Quillmere.Shell;
using UI;
using Autofac;
using static Engine.Widgets.Ui;

namespace Tests.Ui;

public class TabbedDialogTests
{
    [Fact]
    public void Whoever_pushes_a_page_sees_it_and_only_what_is_seen_is_entered() => TestScreen.Run(screen =>
    {
        using var project = new TestProject(install: b => b.RegisterModule<GameInstaller>());
        screen.Play(Project.Current);
        var (heard, hero) = (new List<string>(), Project.Current.Scenes.Lasting);
        TabPage Page(string name) => new(name, name, () => Text($"about {name}")) { Enter = () => heard.Add($"+{name}"), Leave = () => heard.Add($"-{name}") };
        var book = hero.Add(new Book { Id = "book" });
        var (tasks, clan, log) = (Page("tasks"), Page("clan"), hero.Add(new UIComponent { Id = "log" }));
        clan.IsOffered = false;
        book.AddPage(clan);
        book.AddPage(tasks);
        // Passing the log component ties the page to its id, so pushing log opens the book at this
        // page.
        book.AddPage(Page("log"), log);

        UIManager.Push("log");
        Assert.True(screen.Shows("about log") && !screen.Shows("about tasks"));
        screen.Frames(2);
        screen.Click("book.tasks");
        UIManager.Push("log"); // from a window over it
        UIManager.Close();
        Assert.Equal(["+log", "-log", "+tasks", "-tasks", "+log", "-log"], heard);

        heard.Clear();
        // The book opens again where it was closed, at log.
        UIManager.Push("book");
        Assert.False(screen.Get<Toggle>("book.clan").Visible);
        clan.IsOffered = true;
        screen.Frames(2);
        screen.Click("book.clan");
        // Withdrawing the page being read must leave it first and then enter tasks.
        clan.IsOffered = false; // thrown out while he reads
        Assert.True(screen.Shows("about tasks") && !screen.Shows("about clan"));
        Assert.Equal(["+log", "-log", "+clan", "-clan", "+tasks"], heard);
    });

    private sealed class Book : TabbedDialog
    {
        protected override string Title => "Book";
    }
}
