/*
 * Checks the dialog that asks for a rating, first by itself and then the moment at which it
 * appears. ShowStars opens it directly in the first test, where the stars are clicked and sent to
 * the server. The other two let it come by itself: a stored flag is set at certain levels, and a
 * finished battle then brings the question, provided no other dialog or battle is in the way. Much
 * of the proof is that nothing happens, so the scripts let Long frames go by before they look.
 */
using Autofac;
using Engine.Scenes;
using Engine.Settings;
using Engine.Widgets;
using QM.SceneManagement;
using QMNet;
using Quillmere.Battle;
using StrategicalMap;
using Tests.Hud;
using UI;
using UI.Stars;

namespace Tests.Hero;

/// <summary>The question how many stars the game deserves, on the practice server.</summary>
public class StarsTests
{
    /// <summary>Frames in which it would have been asked.</summary>
    private const int Long = 200;

    private static StarsComment Dialog => (StarsComment)UIManager.GetComponent("stars")!;

    [Theory]
    [InlineData("en-US")]
    [InlineData("ru-RU")]
    public async Task Stars_light_up_and_are_given(string culture)
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            screen.Frames(60); // the loading screen fades
            Dialog.ShowStars();
            screen.Frames(3);
            // Nothing can be sent while no star is lit, neither at first nor after the stars were
            // taken back.
            Assert.False(screen.Get<GameButton>("stars.accept").Enabled);
            screen.Click("stars.3");
            // ClickAgain on the lit star leaves all three alight, while the ordinary click after
            // it puts them out.
            screen.ClickAgain(TestScreen.Centre(screen.Get<GameButton>("stars.3")));
            Assert.Equal(3, Dialog.currentCountActiveStars);
            screen.Click("stars.3");
            Assert.Equal((0, false), (Dialog.currentCountActiveStars, screen.Get<GameButton>("stars.accept").Enabled));
            screen.Picture($"stars none {culture}");
            screen.Click("stars.4");
            screen.Frames(12);
            screen.Picture($"stars flaring {culture}");
            screen.Frames(50);
            screen.Picture($"stars lit {culture}");
            screen.Click("stars.accept");
            screen.Until(() => UserAPI.starCount == 4, "the server has the stars");
            screen.Picture($"stars few {culture}");
            screen.Click("stars.accept"); // there is no page to lead to
            Assert.False(Dialog.IsShowing());

            Dialog.ShowStars();
            screen.Frames(3);
            // "Later" is an answer too: it overwrites the 4 that the server already has with 0.
            screen.Click("stars.later");
            screen.Until(() => UserAPI.starCount == 0, "the stars are taken back");
            Dialog.ShowStars();
            screen.Click("stars.5");
            // The Enter key does the same as the accept button.
            screen.Press(Microsoft.Xna.Framework.Input.Keys.Enter);
            screen.Until(() => UserAPI.starCount == 5, "the server has all five");
            screen.Picture($"stars all {culture}");
            // With all five given, neither the way to the market nor "later" is offered.
            Assert.False(screen.Get<GameButton>("stars.market").IsSeen() || screen.Get<GameButton>("stars.later").IsSeen());
        }, culture);
    }

    [Fact]
    public async Task The_question_waits_for_its_moment_and_comes_once()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            var settings = Project.Get<StoredSettings>();
            // The -1 tells a flag that was not written yet from one that is 0.
            int Flag() => settings.GetInt($"FLAG_LEVEL_{HeroAPI.HeroId}", -1);
            // Deletes the flag before raising the level, so the wait sees a value written for this
            // rise and not one left from before.
            void Rise(int levels, int flag)
            {
                settings.Delete($"FLAG_LEVEL_{HeroAPI.HeroId}");
                game.Command($"level {levels}");
                screen.Until(() => Flag() == flag, "the level is heard of");
            }
            // Returns when the client has dealt with the end of the battle: the gold is sent after
            // it, so once the gold has grown the event has been handled too. The argument is
            // spliced in behind the type and therefore has to begin with a comma.
            void End(string battle = "")
            {
                game.Command($$"""push bus {"$type":"HeroEvents.BattleFinished"{{battle}}}""");
                // The server speaks in order.
                var gold = PlayedGame.Get<Player.IHeroResources>();
                var before = gold.GetResourceCount("gold");
                game.Command("gold 1");
                screen.Until(() => gold.GetResourceCount("gold") > before, "the end is heard of");
            }

            // Three levels lead to 4, which writes 0; the next leads to 5, which writes 1. The
            // sixth level below leaves that 1 in place.
            Rise(3, flag: 0);
            Rise(1, flag: 1);
            game.Command("level 1");
            // A battle that sends the hero back to the city does not bring the question, and it
            // does not use up the flag.
            End(""","relocateToCity":true""");
            screen.Frames(Long);
            Assert.Equal((false, 1), (Dialog.IsShowing(), Flag()));

            var toggler = UIManager.GetComponent<UIToggler>()!;
            // From here a battle has ended that allows the question, but it must wait in turn for
            // the hidden interface, the open settings and the window of new levels.
            toggler.Disable();
            End();
            screen.Frames(Long);
            Assert.False(Dialog.IsShowing());
            toggler.Enable();
            UIManager.Push("settings");
            screen.Frames(Long);
            Assert.False(Dialog.IsShowing());
            UIManager.Close();
            screen.Until(() => UIManager.GetCurrentDialog() != null, "the levels are told");
            Assert.False(Dialog.IsShowing());
            screen.Click("levelup.accept");
            screen.Until(Dialog.IsShowing, "the stars are asked for");
            // The flag is used up as soon as the question is shown, not when it is answered.
            Assert.Equal(0, Flag());
            toggler.Disable();
            Assert.False(Dialog.IsShowing());
            toggler.Enable();
            screen.Until(Dialog.IsShowing, "a battle came before the answer, so it is asked again");
            screen.Click("close");
            // The player closed the dialog and the flag is 0, so a further battle does not ask
            // again.
            End();
            screen.Frames(Long);
            Assert.False(Dialog.IsShowing());

            // The hero goes from 6 to 10 and the flag is set anew, but the 4 stars on the server
            // count as an answer and keep the question away.
            Rise(4, flag: 1);
            UserAPI.SetStars(4);
            screen.Until(() => UserAPI.starCount == 4, "there is an answer already");
            End();
            screen.Frames(Long);
            Assert.False(Dialog.IsShowing());
        });
    }

    [Fact]
    public async Task After_a_battle_at_level_5_the_stars_are_asked_for()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            // Brings a new hero to level 5, the one that sets the flag.
            game.Command("level 4");
            game.Command("auto on");
            game.Command("attack sure");
            Scene? Battle() => Project.Current.Scenes.Find(SceneNames.Battler);
            screen.Until(() => Battle() != null, "the battle begins");
            var model = Battle()!.Scope.Resolve<BattleModel>();
            screen.Until(() => model.BattleResult != null, "the battle is decided");
            // Nobody closes its outcome: it leads back to the map by itself.
            for (var left = 120 * 50; Battle() != null; left--)
            {
                Assert.False(Dialog.IsShowing());
                // Gives the scene a limit of 6000 passes, so a battle that never closes fails the
                // test and doesn't hang it.
                Assert.True(left > 0, "It never ends.");
                screen.Pass(1);
            }
            // What the battle has brought is told first, and the new level has flashed.
            screen.Until(() => PlayedGame.IsInWorld && UIManager.GetCurrentDialog() is UI.LevelUp.LvlUpDialog, "the level is told");
            screen.Frames(Long);
            Assert.False(Dialog.IsShowing());
            screen.Click("levelup.accept");
            // Closing the level window is not enough to bring the question; it takes the battle
            // event pushed below.
            screen.Frames(100);
            Assert.False(Dialog.IsShowing());
            game.Command("""push bus {"$type":"HeroEvents.BattleFinished"}"""); // nobody is asked after a defeat
            screen.Until(Dialog.IsShowing, "the stars are asked for");
            Assert.True(PlayedGame.IsInWorld);
            screen.Frames(60);
            screen.Picture("stars after battle");
        }, isWhole: true);
    }
}
