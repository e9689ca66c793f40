/*
 * Plays the end of the tutorial through the game's own screens, for a win and for a loss. The
 * first test pushes the closing event into a running game itself and clicks through the farewell
 * until the start screen is back. The second lets a guest fight on a practice server while the bus
 * is deaf, and waits for the farewell after the bus has been dropped. Learn wins the earlier
 * fights over the network beforehand, so that the game has only the deciding one to play.
 */
using Autofac;
using Practice;
using QM.SceneManagement;
using QMNet;
using QMNet.Packets.Battle;
using Quillmere.Shell;
using StrategicalMap;
using Tests.Hud;

namespace Tests.Start;

public class TutorialEndTests
{
    [Theory, InlineData("en-US", true, "The last enemy"), InlineData("ru-RU", false, "Знамя")]
    public async Task The_hero_of_the_tutorial_says_farewell_before_another_is_made(string culture, bool isWin, string told)
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            var scenes = Project.Current.Scenes;
            PlayedGame.AwaitWorld(screen);
            var farewell = isWin ? SceneNames.PostTutorWin : SceneNames.PostTutorLoss;
            // With two dollar signs a single brace is plain JSON and a double one opens a hole.
            // The flag is spelled out because a C# bool would print as "True", which JSON does not
            // accept.
            var message = $$"""push bus {"$type":"UserEvents.SuperHeroUpdated","isTutorialWin":{{(isWin ? "true" : "false")}}}""";
            game.Command(message);
            screen.Frames(30);
            Assert.False(scenes.IsLoaded(farewell)); // this hero is not of the tutorial
            // From here on the played hero counts as the one of the tutorial, so the very message
            // that was passed over before must now open the farewell.
            UserAPI.superHeroId = HeroAPI.HeroId;
            // A battle is over, and the way leads to the map already.
            PlayedGame.Get<IScenesManager>().LoadStrategicMap();
            game.Command(message);
            screen.Until(() => screen.Shows(told), "the first words are read");
            screen.Frames(60);
            screen.Picture($"farewell {(isWin ? "won" : "lost")}");
            // The scene is checked before each click, so a farewell that closes after one or two
            // texts fails here and not at the wait below.
            for (var text = 0; text < 3; text++)
            {
                Assert.True(scenes.IsLoaded(farewell));
                screen.Click("posttutor.next");
                screen.Frames(60);
            }
            screen.Until(() => scenes.IsLoaded(SceneNames.StartScreen), "heroes can be made");
        }, culture, isWhole: true);
    }

    /// <summary>The hero has retired by then, and would stand on the map for ever.</summary>
    [Theory, InlineData(true, "The last enemy"), InlineData(false, "The banner")]
    public async Task An_end_that_no_line_has_told_is_known_once_there_is_one_again(bool isWin, string told)
    {
        await using var server = await PracticeServer.Start(new(Pace: 200, IsAuto: true));
        await using var player = await Server.Player.Guest(server.Address);
        player.HeroId = $"{(await player.Send("GET", $"/users/{player.UserId}/state"))["superHeroId"]}";
        // A win needs the two earlier enemies out of the way. A loss can happen at the first one,
        // so nothing is learned for it.
        if (isWin) await Learn(player, "spider", "troll");
        TestScreen.Run(screen =>
        {
            using var game = new TestProject(server: new Uri(server.Address).Authority, install: b => b.RegisterModule<GameInstaller>());
            screen.Play(Project.Current);
            var scenes = Project.Current.Scenes;
            GameScenes.AddTo(scenes);
            (LoginAPI.UserId, LoginAPI.Token) = (player.UserId, player.Token);
            HeroAPI.SetHeroId(player.HeroId, true);
            Assert.Equal("done", game.Ask(UserAPI.GetUserState));
            Assert.Equal("done", game.Ask(HeroAPI.RequestProfile));
            Project.Get<IScenesManager>().LoadUI();

            screen.Until(() => Enemy() != null, "an enemy waits");
            // This has to precede the choice of the enemy: the battle must end while the bus is
            // deaf, or the end would be told by the ordinary push.
            server.Command("deaf bus 3600");
            // Without automatic play the battle stays open until the retreat below ends it as a
            // loss.
            if (!isWin) server.Command("auto off");
            scenes.Find(SceneNames.StrategicMap)!.Root.FindDown<Controller>().Single().TargetSelected(Enemy()!.id);
            screen.Until(() => scenes.IsLoaded(SceneNames.Battler), "the battle begins");
            if (!isWin)
            {
                screen.Until(() => PlayedGame.Get<IBattleNetManager>().IsReady, "it can be fought");
                PlayedGame.Get<IBattleNetManager>().SendPacket(new Retreat(false));
            }
            screen.Until(() => screen.Has("battle.splash"), "it is fought to its end");
            screen.Click("battle.splash");
            screen.Click("result.next");
            if (isWin) screen.Click("reward.take");
            screen.Until(() => scenes.IsLoaded(SceneNames.StrategicMap), "the hero is on the map");
            // Whatever else would rather have all of the interface made anew, this comes first.
            server.Command($"level 1 @{player.HeroId}");
            server.Command("drop bus");
            screen.Until(() => screen.Shows(told), "the farewell is read");

            // Gives null while the map is not loaded or no lesson enemy stands on it, which lets
            // the wait above call it from the first frame.
            ActiveBehaviour? Enemy() => scenes.Find(SceneNames.StrategicMap)?.Root.FindDown<ActiveBehaviour>().FirstOrDefault(one => one.id.StartsWith("lesson"));
        });
    }

    /// <summary>
    /// Fights the named enemies in the given order, and fails at once if one is not won. Map and
    /// battle are closed at the end of each round, so the next enemy is met after entering the map
    /// anew.
    /// </summary>
    private static async Task Learn(Server.Player player, params string[] enemies)
    {
        foreach (var enemy in enemies)
        {
            using var map = (await player.EnterMap()).Map;
            var waiting = await map.Next("Reflection.Bot", m => $"{m["id"]}".StartsWith("lesson") && $"{m["templateId"]}" == enemy);
            using var battle = await player.Fight(await player.Meet(map, $"{waiting["id"]}"));
            Assert.Equal("win", $"{(await battle.Next("Battle.Finished"))["status"]}");
        }
    }
}
