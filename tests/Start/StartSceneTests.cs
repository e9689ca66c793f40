/*
 * Plays the way from the login or starter scene through the start screen and on into the game,
 * with the project's scenes and a practice server steered by text commands. Open builds the
 * project for a culture and hands it to the screen. A test with a known player then sets the
 * account, and only after that is the first scene loaded, by Begin or directly, because the start
 * screen depends on who is signed in. What is checked is mostly what the player sees: names,
 * buttons and the scene reached.
 */
using Autofac;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Practice;
using QM.SceneManagement;
using QMNet;
using QMNet.Authorization;
using Quillmere.Shell;

namespace Tests.Start;

public class StartSceneTests
{
    [Theory, InlineData("en-US", "farewell"), InlineData("ru-RU", "ПРОЩАЙ")]
    public async Task A_player_finds_his_heroes_deletes_one_and_enters_with_another(string culture, string word)
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Server.Player.Guest(server.Address, "Rowan");
        foreach (var hero in (string[])["Sigrun", "Osmund"])
        {
            // Given before each hero, so that both creations can be paid for.
            server.Command("crystals 500");
            await player.Send("POST", $"/users/{player.UserId}/add-hero", $$"""{"name":"{{hero}}","raceId":"elf","classId":"mage"}""");
        }
        TestScreen.Run(screen =>
        {
            using var game = Open(screen, server, culture);
            LoginAPI.AuthConfig.TrySetAccount(player.UserId, player.Token, LoginType.Anonymous);
            Begin(screen);
            screen.Click("news.ok");
            // Which of the three heroes stands in front at first is left open, so any name will
            // do.
            screen.Until(() => screen.Shows("Rowan") || screen.Shows("Sigrun") || screen.Shows("Osmund"), "somebody stands in front");
            TurnTo(screen, () => screen.Shows("Sigrun"));
            screen.Picture("start-" + culture);
            screen.Click("start.delete");
            // Deleting stays locked until the word of the player's language has been typed.
            Assert.False(screen.Get<GameButton>("delete.accept").Enabled);
            screen.Click("delete.word");
            screen.Type(word);
            screen.Picture("start-delete-" + culture);
            screen.Click("delete.accept");
            screen.Until(() => UserAPI.heroes.Count == 2 && !screen.Shows("Sigrun"), "the hero is gone");
            screen.Frames(20); // until the stage is lit again

            // A drag brings the next one to the front; no button shows meanwhile.
            var front = screen.Shows("Rowan") ? "Rowan" : "Osmund";
            screen.Hold(new(640, 480), () =>
            {
                // Moves the pointer from 640 to 240 in steps of 40. The buttons are checked inside
                // the callback, while the drag is still held.
                for (var x = 640; x > 200; x -= 40) screen.Point(new Point(x, 480));
                Assert.False(screen.Get<GameButton>("start.play").Visible || screen.Get<GameButton>("start.create").Visible);
            });
            screen.Frames(60);
            Assert.False(screen.Shows(front));
            // The place now in front may be one for a new hero, so the drum is turned until play
            // is offered.
            TurnTo(screen, () => screen.Get<GameButton>("start.play").Visible);
            screen.Click("start.play");
            screen.Click("remember.cancel"); // a guest hears once what he could lose
            screen.AwaitScene(SceneNames.UI);
            // An ordinary hero entered, not the one of the tutorial.
            Assert.False(HeroAPI.IsSuperHero);
        });
    }

    [Fact]
    public async Task A_new_player_enters_as_a_guest_though_the_prices_are_late()
    {
        await using var server = await PracticeServer.Start(new());
        // Given before the project opens, so that it is in force when the client first asks for
        // prices.
        server.Command("empty crystals 1");
        TestScreen.Run(screen =>
        {
            using var game = Open(screen, server, "en-US");
            Begin(screen);
            screen.Click("news.ok");
            screen.Picture("start-tutorial");
            screen.Click("start.tutorial");
            screen.AwaitScene(SceneNames.UI);
            // No account was set in this test, so the user found here was made by the click on the
            // tutorial.
            Assert.Equal((true, true), (HeroAPI.IsSuperHero, LoginAPI.HasUser));
        });
    }

    [Fact]
    public async Task Whoever_the_game_knows_is_asked_for_once_at_the_start_and_anew_when_he_comes_back()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Server.Player.Guest(server.Address, "Rowan");
        TestScreen.Run(screen =>
        {
            using var game = Open(screen, server, "en-US");
            LoginAPI.AuthConfig.TrySetAccount(player.UserId, player.Token, LoginType.Anonymous);
            Project.Current.Scenes.Load(StarterScene.Id);
            screen.AwaitScene(SceneNames.StartScreen);
            // Just two frames are allowed: the account's state has to be at hand when the scene
            // opens.
            screen.Frames(2);
            Assert.True(screen.Get<GameButton>("start.play").Visible);
            Assert.False(UserAPI.RecallUserState());
        });
    }

    [Fact]
    public async Task A_silent_server_keeps_nobody_from_the_settings_and_the_way_out()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Server.Player.Guest(server.Address, "Rowan");
        // Comes after the guest was made, which itself needs the server's answers.
        server.Command("hold");
        TestScreen.Run(screen =>
        {
            screen.IsHeldBack = true;
            using var game = Open(screen, server, "en-US");
            LoginAPI.AuthConfig.TrySetAccount(player.UserId, player.Token, LoginType.Anonymous);
            Project.Current.Scenes.Load(StarterScene.Id);
            screen.AwaitScene(SceneNames.StartScreen);
            screen.Frames(30);
            screen.Click("start.settings");
            Assert.False(screen.Get<GameButton>("start.play").Visible || screen.Get<GameButton>("start.tutorial").Visible);
        });
        // Lets the held answers go before the server is disposed.
        server.Command("release");
    }

    private static void Begin(TestScreen screen)
    {
        Project.Get<IScenesManager>().LoadLogin();
        screen.AwaitScene(SceneNames.StartScreen);
    }

    /// <summary>
    /// Clicks on by one place, at most three times, until the condition holds; it does not click at
    /// all if it holds already. The 60 frames let the drum come to rest before the next look. If
    /// the condition is still false after that, the assertion fails the test here.
    /// </summary>
    private static void TurnTo(TestScreen screen, Func<bool> found)
    {
        for (var i = 0; i < 3 && !found(); i++)
        {
            screen.Click("drum.next");
            screen.Frames(60);
        }
        Assert.True(found());
    }

    /// <summary>
    /// The caller owns the project and has to dispose it. The scenes are added to Project.Current
    /// only after the new project has been built, and before the screen plays it.
    /// </summary>
    private static TestProject Open(TestScreen screen, PracticeServer server, string culture)
    {
        var game = new TestProject(culture, new Uri(server.Address).Authority, b => b.RegisterModule<GameInstaller>());
        GameScenes.AddTo(Project.Current.Scenes);
        screen.Play(Project.Current);
        return game;
    }
}
