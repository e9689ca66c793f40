/*
 * Checks that answers and dialogs stay with the visit they belong to. Two tests ask a local Peer,
 * one through a dialog and one through Orders; another keeps the callbacks in lists and answers
 * them by hand in a chosen order. The screen tests go through Play, which sets an account and
 * starts the project before the test body runs.
 */
using Autofac;
using Engine.Scenes;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QMNet;
using QMNet.Authorization;
using Quillmere.Shell;
using StartedScreen;
using Tests.Net;
using UI;
using static Engine.Widgets.Ui;

namespace Tests.Ui;

/// <summary>What a dialog has begun must neither outlive it nor reach the next visit.</summary>
public class VisitTests
{
    [Fact]
    public async Task An_old_answer_leaves_a_newly_opened_dialog_alone()
    {
        await using var server = await Peer.Start();
        server.Answers["POST /users/user-1/delete-hero"] = (200, "");
        Play(screen =>
        {
            foreach (var name in (string[])["Ada", "Bo"]) UserAPI.heroes.Add(new(name, name, "elf", "mage", 1, 0));
            var (warning, refreshed) = (Project.Current.Scenes.Lasting.Add(new DeleteHeroWarning()), 0);
            warning.Open("Ada", () => refreshed++);
            screen.Type("farewell");
            // Ada's answer is held back until Bo's question stands open, so it arrives in the
            // wrong visit; it must still refresh for Ada without closing the new dialog or running
            // Bo's callback.
            server.Hold();
            screen.Click("delete.accept");
            UIManager.Back();
            warning.Open("Bo", () => Assert.Fail("Bo was not deleted"));
            server.Release();
            screen.Until(() => refreshed == 1, "Ada is gone");
            Assert.True(warning.IsShowing() && screen.Shows("Bo"));
        }, server.Host);
    }

    [Fact]
    public void Questions_leave_the_screen_with_their_scene_even_if_it_never_showed_them() => Play(screen =>
    {
        var popups = screen.Screen.Layer(ScreenLayer.Popups).Widgets;
        var before = popups.Count;
        // Five rounds let anything left behind by a scene add up.
        for (var i = 0; i < 5; i++)
        {
            Project.Current.Scenes.LoadOnTop("quiet", () => new Quiet());
            screen.Until(() => Project.Current.Scenes.IsLoaded("quiet"), "the scene is open");
            // Without this the final comparison would pass even if the dialogs never reached the
            // popup layer.
            Assert.NotEqual(before, popups.Count);
            Project.Current.Scenes.Unload("quiet");
        }
        Assert.Equal(before, popups.Count);
    });

    [Fact]
    public void Keys_reach_what_lies_on_top() => Play(screen =>
    {
        var heard = new List<string>();
        PopupBox[] boxes = [.. new[] { "a", "b" }.Select(name => new PopupBox(screen.Screen, name))];
        foreach (var (i, box) in boxes.Index()) box.Accepted += () => heard.Add($"box {i}");
        Project.Current.Scenes.Lasting.Add(new Eager(heard) { Id = "eager" });

        boxes[0].Show();
        boxes[1].Show();
        // Showing a again lifts it over b, so Enter goes to box 0, then box 1, and to the dialog
        // only when both are hidden.
        boxes[0].Show();
        UIManager.Push("eager"); // opens beneath them
        screen.Frames(2);
        screen.Press(Keys.Enter);
        boxes[0].Hide();
        screen.Press(Keys.Enter);
        boxes[1].Hide();
        screen.Press(Keys.Enter);
        Assert.Equal(["box 0", "box 1", "dialog"], heard);
    });

    private sealed class Eager(List<string> heard) : UIDialog
    {
        protected override WindowFrame Frame { get; } = Window("", Text(""));
        protected override void Accept() => heard.Add("dialog");
    }

    /// <summary>Each step names what reaches the player.</summary>
    [Fact]
    public void Only_the_visit_that_asked_is_answered()
    {
        var heard = new List<string>();
        var orders = new Orders(error => heard.Add("refused " + error));
        // Callbacks are kept by the number of the request, so each can be answered late, twice or
        // out of order; a rejected Order does not run its request and takes no number.
        var (taken, refused, answer, failed) = (new List<Action>(), new List<Action<string>>(), new List<Action<int>>(), new List<Action<string>>());
        bool Order(string name) => orders.Order((ok, fail) => { taken.Add(ok); refused.Add(fail); }, () => heard.Add(name));
        void Ask() => orders.Ask<int>((ok, fail) => { answer.Add(ok); failed.Add(fail); }, number => heard.Add($"{number}"));

        Assert.True(Order("bought"));
        Assert.False(Order("bought twice"));
        Ask();
        Ask();
        taken[0]();
        answer[1](2);
        Assert.True(orders.IsWaiting);
        failed[0]("lost");
        answer[0](0); // after the failure an empty answer; the other way round it would be as wrong
        // A request is settled by its first answer, so neither the 0 nor this refusal is heard.
        refused[0]("too late");
        Assert.False(orders.IsWaiting);
        Assert.Equal(["bought", "2", "refused lost"], heard);

        heard.Clear();
        Order("sold");
        Ask();
        Ask();
        orders.BeginVisit();
        // A new visit does not free the way for another order while the first is still under way.
        Assert.False(Order("sold before the first was"));
        answer[2](3);
        failed[3]("late");
        taken[1]();
        // Answers, failures and the order's success from the old visit pass unheard.
        Assert.Empty(heard);
        Order("given");
        orders.BeginVisit();
        // Unlike a failed question, a refused order is told in the next visit too.
        refused[2]("poor"); // he believes it given
        Assert.Equal(["refused poor"], heard);
        Assert.False(orders.IsWaiting);
    }

    /// <summary>Much of the clan's business answers only when it is refused.</summary>
    [Fact]
    public async Task An_order_is_taken_when_nobody_has_refused_it()
    {
        await using var server = await Peer.Start();
        using var game = new SignedInGame(server.Host);
        var heard = new List<string>();
        var orders = new Orders(error => heard.Add("refused " + error));
        // DisbandClan gets only a failure callback, so Orders takes an end without refusal as
        // success: 400 gives refused No, 200 gives left.
        foreach (var (status, text, expected) in new[] { (400, "No", "refused No"), (200, "", "left") })
        {
            server.Otherwise = _ => (status, text);
            orders.Order(fail => ClanAPI.DisbandClan("c", fail), () => heard.Add("left"));
            game.Until(() => !orders.IsWaiting);
            Assert.Equal(expected, heard[^1]);
        }
        Assert.Equal(2, heard.Count);
    }

    private static void Play(Action<TestScreen> test, string server = "127.0.0.1:1") => TestScreen.Run(screen =>
    {
        using var game = new TestProject(server: server, install: b => b.RegisterModule<GameInstaller>());
        // The first test's server answers for user-1, so the id here must match its path.
        LoginAPI.AuthConfig.TrySetAccount("user-1", "token", LoginType.Anonymous);
        screen.Play(Project.Current);
        test(screen);
    });

    private sealed class Quiet : Scene
    {
        protected override void Build(SceneObject root)
        {
            // An inactive object keeps its dialogs from being shown, which leaves their removal to
            // the unloading of the scene.
            var unseen = root.Add("unseen", active: false);
            unseen.Add<OkDialog>();
            unseen.Add<ConfirmDialog>();
            unseen.Add<YesNoDialog>();
            unseen.Add<InsufficientFunds>();
            unseen.Add<NewUpdateMessage>();
        }
    }
}
