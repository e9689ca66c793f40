/*
 * Tests what lies over the scenes: loading screens, the battle's overlay, failures and notices.
 * OnScreen starts a game with the real installer but a recorded scenes manager, and the tests
 * drive it by frames, keys and clicks. Since overlays fade and notices run out, the numbers of
 * frames are part of what is tested. Battle builds the state that the battle's overlay is given.
 */
using System.Text.Json.Nodes;
using Autofac;
using Engine.Settings;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QM.SceneManagement;
using QMNet;
using QMNet.Authorization;
using Quillmere.Shell;
using UI;
using static Engine.Widgets.Ui;

namespace Tests.Game;

public class OverlayTests
{
    [Fact]
    public void A_failure_lies_over_all_overlays_and_only_leads_back() => OnScreen((screen, calls) =>
    {
        var stepsBack = 0;
        Project.Get<DialogStack>().SteppedBackFromNothing += () => stepsBack++;
        // Resolved only so that it exists and can react to Escape.
        Project.Get<BackButtonHandler>();
        Project.Get<ILoader>().Enable();
        Project.Get<IBattleLoader>().Init(Battle(("Ann", true, 1)));
        // The line break splits the message on the screen, so its halves are looked for
        // separately, the first one escaped because it looks like markup.
        Project.Get<IErrorHandler>().HandleError("(1) <color=red>:\nno way");
        // A later failure must not replace the first, which is the one looked for below.
        Project.Get<IErrorHandler>().HandleError("what came of it");
        screen.Press(Keys.Escape);
        screen.Frames(60);
        Assert.True(screen.Shows(Markup.Escape("(1) <color=red>:")) && screen.Shows("no way"));
        // Escape neither reached the dialogs beneath nor left the failure.
        Assert.Equal((0, 0), (stepsBack, calls.Count));
        screen.Press(Keys.Enter);
        screen.Click("error.back");
        // Enter and the button lead back once each.
        Assert.Equal(["LoadLogin", "LoadLogin"], calls);
        // After the way back has been taken, a new failure is shown again, so the first one does
        // not block those that follow for good.
        Project.Get<IErrorHandler>().HandleError("there neither");
        screen.Frames(2);
        Assert.True(screen.Shows("there neither"));
    });

    [Fact]
    public void A_scene_that_begins_to_load_while_the_last_one_appears_is_covered() => OnScreen((screen, _) =>
    {
        var loader = Project.Get<ILoader>();
        loader.Enable();
        loader.Disable();
        // Ten frames are too few for the fade to end, so the second Enable meets an overlay that
        // is still going. Were that fade to run on, "Loading" would be gone after the next sixty.
        screen.Frames(10);
        loader.Enable();
        screen.Frames(60);
        Assert.True(screen.Shows("Loading"));
        loader.Disable();
        screen.Frames(60);
        Assert.False(screen.Shows("Loading"));
    });

    [Fact]
    public void Progress_of_what_nobody_waits_for_covers_nothing() => OnScreen((screen, _) =>
    {
        var loader = Project.Get<ILoader>();
        loader.Enable();
        loader.Disable();
        screen.Frames(60);
        // The overlay has faded out by now. Late text and progress may arrive, but only Enable may
        // bring it back.
        loader.SetText("Laying out the land");
        loader.SetLoadProgress(.5f);
        screen.Frames(2);
        Assert.False(loader.IsShown);
    });

    [Fact]
    public void An_overlay_called_away_twice_does_not_come_back() => OnScreen((screen, _) =>
    {
        var loader = Project.Get<ILoader>();
        loader.Enable();
        loader.Disable();
        screen.Frames(15);
        // Single also proves that the overlay is still visible after fifteen frames; otherwise
        // there would be no fade to disturb.
        var overlay = screen.Screen.Layer(ScreenLayer.Loading).Widgets.Single(widget => widget.Visible);
        var seen = overlay.Opacity;
        loader.Disable();
        screen.Frames(1);
        // A fade begun anew would raise the opacity above what was seen, and one cut short would
        // drop it to zero. It has to go on from where it was.
        Assert.InRange(overlay.Opacity, .01f, seen);
    });

    [Fact]
    public void What_appears_can_be_used_while_the_overlay_still_fades() => OnScreen((screen, _) =>
    {
        var clicks = 0;
        var button = Button("Begin", () => clicks++).Named("begin");
        // Where the overlay has its hint.
        screen.Screen.Layer(ScreenLayer.Scene).Widgets.Add(Layers(button).At(Spot.Bottom, bottom: 34));
        var loader = Project.Get<ILoader>();
        loader.Enable();
        screen.Frames(2);
        // This click goes to a point, so it meets whatever lies on top there: first the overlay,
        // which must keep it from the button.
        screen.Click(TestScreen.Centre(button));
        Assert.Equal(0, clicks);
        loader.Disable();
        screen.Click("begin");
        Assert.Equal(1, clicks);
        // The click came through although the overlay can still be seen, so it gives up its input
        // before it has faded.
        Assert.True(screen.Shows("Loading"));
    });

    [Fact]
    public void Both_sides_of_a_battle_can_be_compared_for_a_while() => OnScreen((screen, _) =>
    {
        var loader = Project.Get<IBattleLoader>();
        loader.Init(Battle(("<b>Ann</b>", true, 7), ("Bo", false, 3)));
        loader.SetLoadProgress(.2f);
        screen.Frames(40);
        // Names are shown as written, not read as markup, and a progress of .2 reads as 20%.
        Assert.True(screen.Shows(Markup.Escape("<b>Ann</b>")) && screen.Shows("Bo") && screen.Shows("7 lvl") && screen.Shows("20%"));
        loader.Disable();
        // The place is taken while the label is there, since Takes asks below whether that point
        // still catches the mouse.
        var plate = TestScreen.Centre(screen.Screen.Desktop.All().OfType<RichLabel>().Single(text => text.Text == "Bo"));
        // After Disable the comparison holds for at least 150 frames and blocks input. At 230 it
        // is visible but lets clicks through, and at 330 it is gone.
        screen.Frames(3 * 50);
        Assert.True(screen.Shows("Bo") && screen.Screen.Takes(plate));
        screen.Frames(50 + 30); // it fades, and what appears can be used
        Assert.True(screen.Shows("Bo") && !screen.Screen.Takes(plate));
        screen.Frames(2 * 50);
        Assert.False(screen.Shows("Bo"));

        // Whoever comes back to it has done that.
        loader.Init(Battle(("<b>Ann</b>", true, 7), ("Bo", false, 3)));
        screen.Frames(2);
        Assert.True(screen.Shows("Loading") && !screen.Shows("Bo"));
        loader.Disable();
        screen.Frames(50);
        Assert.False(screen.Shows("Loading"));

        // The next battle shows nobody of this one, and a server that knows no statistics stops nothing.
        loader.Init(Battle(("Cy", true, 1)));
        screen.Frames(2);
        Assert.True(screen.Shows("Cy") && !screen.Shows("Bo"));
    });

    /// <summary>
    /// The server text passed at the end begins with a lone quotation mark. The screen must name
    /// connect.json, explain more in the language of the culture, and offer the way back to the
    /// login.
    /// </summary>
    [Theory, InlineData("en-US", "looks for a server on this computer"), InlineData("ru-RU", "ищет сервер на этом компьютере")]
    public void A_broken_file_for_the_server_is_named(string culture, string more) => OnScreen((screen, calls) =>
    {
        Project.Current.Scenes.LoadOnTop("start", () => new StarterScene());
        screen.Until(() => screen.Shows(more), "it is told");
        screen.Picture("connect-" + culture);
        Assert.True(screen.Shows("connect.json"));
        screen.Click("error.back");
        Assert.Equal(["LoadLogin"], calls);
    }, culture, server: "\" game.example");

    [Fact]
    public void A_long_notice_shows_its_end_too() => OnScreen((screen, _) =>
    {
        var words = string.Join(' ', Enumerable.Range(1, 40).Select(i => $"word{i}"));
        Project.Get<INotifier>().Notify(words);
        screen.Frames(30);
        screen.Picture("notice-long");
        var label = screen.Screen.Desktop.All().OfType<RichLabel>().Single(text => text.Text == words);
        // Fewer letters on the first line than in all means that the text was wrapped.
        Assert.True(label.FirstLineLetters < label.Letters);
    });

    [Fact]
    public void A_notice_waits_until_it_can_be_read() => OnScreen((screen, _) =>
    {
        Project.Get<ILoader>().Enable();
        Project.Get<INotifier>().Notify("the battle is over");
        // Three hundred frames are more than a notice lasts, as the end of this test shows, so one
        // whose time ran beneath the loading screen would be lost.
        screen.Frames(300);
        Assert.False(screen.Shows("the battle is over"));
        Project.Get<ILoader>().Disable();
        screen.Frames(60);
        Assert.True(screen.Shows("the battle is over"));

        Project.Get<ILoader>().Enable(); // just after it has come
        screen.Frames(300);
        Project.Get<ILoader>().Disable();
        screen.Frames(30);
        // The notice had only just come when it was covered. It returns with time left to read it,
        // and then goes within 180 frames of the uncovering.
        Assert.True(screen.Shows("the battle is over"));
        screen.Frames(150);
        Assert.False(screen.Shows("the battle is over"));
    });

    /// <summary>
    /// With 0 the notice has not been drawn before it is covered, with 40 it has been on screen
    /// already. Both must be dropped.
    /// </summary>
    [Theory, InlineData(0), InlineData(40)]
    public void A_notice_that_has_become_wrong_beneath_a_loading_screen_is_not_shown_after_it(int framesSeen) => OnScreen((screen, _) =>
    {
        var holds = true;
        // The condition is asked again later, not just here: holds changes while the loading
        // screen is up. The second notice has no condition and must follow without waiting out the
        // time of the first.
        Project.Get<INotifier>().Notify("the battle is over", () => holds);
        Project.Get<INotifier>().Notify("the bag is full");
        screen.Frames(framesSeen);
        Project.Get<ILoader>().Enable();
        holds = false;
        screen.Frames(60);
        Project.Get<ILoader>().Disable();
        screen.Frames(60);
        Assert.Equal((false, true), (screen.Shows("the battle is over"), screen.Shows("the bag is full")));
    });

    [Fact]
    public void Who_cannot_be_remembered_is_told_so() => OnScreen((screen, _) =>
    {
        Project.Get<AccountKeeper>();
        var folder = Path.GetDirectoryName(Project.Get<Credentials>().Path)!;
        Directory.Move(folder, folder + "-gone");
        // A plain file in place of the folder makes saving there fail.
        File.WriteAllText(folder, "");
        LoginAPI.AuthConfig.TrySetAccount("user-1", "secret", LoginType.Anonymous);
        screen.Frames(3);
        Assert.True(screen.Shows(folder));
        screen.Picture("account");
        screen.Click("account.accept");
        screen.Frames(300);
        Assert.False(File.Exists(Project.Get<Credentials>().Path));

        // The file must go first, because the folder can only be moved back to a free name. Nobody
        // sets the account again, so the saving that follows is a new attempt by the game itself.
        File.Delete(folder);
        Directory.Move(folder + "-gone", folder);
        screen.Frames(300);
        Assert.True(File.Exists(Project.Get<Credentials>().Path));
        Assert.True(screen.Shows("Your account is saved now"));
    });

    /// <summary>
    /// Needs at least one side, since the first one names the battle. Equal first names therefore
    /// mean the same battle to the loader.
    /// </summary>
    private static BattleStateData Battle(params (string Name, bool IsAggressor, int Level)[] sides) => new("battle of " + sides[0].Name, new JsonObject
    {
        ["participants"] = new JsonArray([.. sides.Select(s => new JsonObject
        {
            ["id"] = new JsonObject { ["heroId"] = s.Name },
            ["name"] = s.Name, ["level"] = s.Level, ["modelId"] = "humanwarrior", ["isAggressor"] = s.IsAggressor,
        })]),
    });

    private static void OnScreen(Action<TestScreen, List<string>> test, string culture = "en-US", string server = "127.0.0.1:1") => TestScreen.Run(screen =>
    {
        var calls = new List<string>();
        using var game = new TestProject(culture, server, install: b =>
        {
            b.RegisterModule<GameInstaller>();
            // Autofac resolves the last registration, so this must follow the module. Scene
            // changes then end up in calls as method names instead of happening.
            b.RegisterInstance(StandIn.For<IScenesManager>(calls));
        });
        screen.Play(Project.Current);
        test(screen, calls);
    });
}
