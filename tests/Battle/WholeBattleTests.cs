/*
 * Plays whole battles through the real interface against a PlayedGame server, with the stress on
 * what happens around a battle: its outcome pages, the next attack, lost lines and late answers.
 * Each test starts a server, enters it with game.Play, steers the server side with game.Command
 * and the player's side with clicks, and waits with screen.Until. View and Model look up the
 * current battle at each use, so they change meaning when one battle replaces another. BeginBattle
 * and Flee are the shared way into a battle and out of it, while Told and Seen describe the same
 * troops once from the model and once from the screen.
 */
using System.Diagnostics;
using Autofac;
using Engine.Scenes;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QM.SceneManagement;
using QMNet;
using Quillmere.Battle;
using StrategicalMap;
using Tests.Hud;
using UI;

namespace Tests.Battle;

/// <summary>The game as players have it, on a server that fights.</summary>
public sealed class WholeBattleTests
{
    private static SceneHost Scenes => Project.Current.Scenes;
    /// <summary>
    /// Null as long as no battle scene is loaded, which the tests use to tell that a battle has not
    /// come yet or has been left.
    /// </summary>
    private static BattleView? View => Scenes.Find(SceneNames.Battler)?.Root.FindDown<BattleView>().FirstOrDefault();
    /// <summary>
    /// Unlike View this throws when there is no battle scene, so conditions ask for View?.Arena
    /// first and let &amp;&amp; keep them from getting here too early.
    /// </summary>
    private static BattleModel Model => Scenes.Find(SceneNames.Battler)!.Scope.Resolve<BattleModel>();

    /// <summary>The deeds come fifty times as fast as they can be seen.</summary>
    [Fact]
    public async Task An_attack_leads_through_the_battle_back_to_the_map()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            game.Command("auto on");
            game.Command("attack sure");
            screen.Until(() => View?.Arena != null, "the arena stands");
            // Listening starts as soon as the arena stands, because a change missed here would
            // still be in the log and make the two lists differ.
            var flown = new List<long>();
            View!.BiomassChanged += (_, change) => flown.Add(change);
            // It would not wait so long for what is still to be seen.
            var outcome = Scenes.Find(SceneNames.Battler)!.Root.FindDown<BattleResultDialog>().Single();
            outcome.Object.SetActive(false);
            screen.Until(() => Model.BattleResult != null, "the battle is decided");
            // At 50 steps a second this allows 600 seconds, or 30000 steps, for the animations to
            // catch up with a battle the model already knows to be decided.
            for (var left = 600 * 50; !View!.NoAnimationsPlaying(); left--)
            {
                Assert.True(left > 0, "It never comes to rest.");
                screen.Pass(1);
            }
            // Only comparable at rest: while animations are pending the model is ahead of what is
            // drawn.
            Assert.Equal(Told(), Seen());
            Assert.Equal(flown, Written());
            // The dialog was switched off when the result came, so it is switched on and given the
            // result by hand.
            outcome.Object.SetActive(true);
            outcome.ShowResult(Model.BattleResult!);
            var isWon = Model.BattleResult!.experience > 0;
            screen.Click("battle.splash");
            screen.Click("result.next");
            if (isWon) screen.Click("result.leave");
            screen.Until(() => PlayedGame.IsInWorld && View == null, "the hero is on the map again");
            // One interface and one map: a scene loaded twice on the way back, or one left out,
            // changes the count.
            Assert.Equal(2, Scenes.Open.Count(scene => scene.Name is SceneNames.UI or SceneNames.StrategicMap));
            Remains.AssertNone();
        }, isWhole: true);
    }

    /// <summary>The next battle came while the player read how the last one has ended, and was closed with it.</summary>
    [Fact]
    public async Task Whoever_is_attacked_over_the_outcome_of_a_battle_fights_again()
    {
        await using var game = await PlayedGame.Start("Rowena", turnTime: 3600);
        game.Play(screen =>
        {
            // The pages in the order in which the player leaves them. The next attack comes over
            // the page at index seen: first over the splash, then over the losses after the splash
            // was clicked, then over the reward after both were.
            string[] outcome = ["battle.splash", "result.next", "reward.take"];
            PlayedGame.AwaitWorld(screen);
            game.Command("auto off");
            Fight("attack sure", null);
            for (var seen = 0; seen < outcome.Length; seen++)
            {
                Flee(screen);
                // In truth nobody wins by that; but so there is something to take.
                game.Command("""push battle {"$type":"Battle.Finished","status":"win","experience":50}""");
                game.Command("duel"); // refused for him, which ended the battle that is shown
                foreach (var former in outcome[..seen]) Leave(former);
                screen.Until(() => IsSeen(screen, outcome[seen]), $"{outcome[seen]} is there");
                // Only the attack over the losses asks the player first; the other two begin
                // without a question. Passing the current Model lets Fight tell the new battle
                // from the one still on the screen.
                Fight(seen == 1 ? "attack" : "attack sure", Model);
                // 2500 steps are 50 seconds. If something left from the last battle closed or
                // ended the new one, it would show in that time.
                screen.Pass(50 * 50); // the countdown of the last one, too
                Assert.Null(Model.BattleResult);
            }
            // No victory is pushed this time, so two pages lead back to the map, and the reward
            // still to be taken there stems from an earlier round.
            Flee(screen);
            foreach (var page in outcome[..2]) Leave(page);
            screen.Until(() => PlayedGame.IsInWorld && View == null, "the hero is on the map again");
            Leave("reward.take"); // nobody has seen it before the next battle began

            void Leave(string page)
            {
                screen.Until(() => IsSeen(screen, page), $"{page} is there");
                screen.Click(page);
            }

            // Before is the model of the battle being replaced, or null for the first one, when
            // reading Model would throw. Without that comparison the old arena, still loaded,
            // would satisfy the wait at once.
            void Fight(string attack, BattleModel? before)
            {
                screen.Until(() => game.Command(attack) == "done", "both are free");
                screen.Press(Keys.Enter); // meant for something else
                if (attack == "attack")
                {
                    screen.Until(() => screen.Shows("Maelis attacks you!"), "the player is asked");
                    screen.Picture("attacked over the losses");
                    Assert.NotNull(View);
                    screen.Click("challenge.accept");
                }
                screen.Until(() => View?.Arena != null && Model != before, "the battle is there");
            }
        }, isWhole: true);
    }

    /// <summary>All of the interface was made anew, and nobody saw what the last battle had brought.</summary>
    [Fact]
    public async Task An_attack_that_ends_with_its_line_leaves_the_outcome_before_it()
    {
        await using var game = await PlayedGame.Start("Rowena", turnTime: 3600);
        game.Play(screen =>
        {
            BeginBattle(game, screen);
            Flee(screen);
            screen.Until(() => IsSeen(screen, "battle.splash"), "it has ended");
            screen.Until(() => game.Command("attack") == "done", "both are free");
            screen.Until(() => screen.Shows("Maelis attacks you!"), "the player is asked");
            // There must be an open line before one can be dropped; otherwise the question would
            // not be tested against its loss.
            screen.Until(() => PlayedGame.Get<IBattleNetManager>().IsConnected, "the line is open");
            game.Command("refuse /lookup/battle battle.over");
            game.Command("drop battle");
            screen.Until(() => !screen.Shows("Maelis attacks you!"), "the question has gone with its line");
            screen.Pass(50 * 5);
            // The splash is not clicked in this test, so the losses have to come up by themselves
            // after the attack has vanished.
            screen.Until(() => IsSeen(screen, "result.next"), "the losses can be read");
            screen.Click("result.next");
            PlayedGame.AwaitWorld(screen);
        }, isWhole: true);
    }

    /// <summary>Their time ran out beneath the question, and with the answer they closed.</summary>
    [Fact]
    public async Task Whoever_declines_an_attack_late_can_still_read_his_losses()
    {
        await using var game = await PlayedGame.Start("Rowena", turnTime: 3600);
        game.Play(screen =>
        {
            BeginBattle(game, screen);
            Flee(screen);
            screen.Until(() => IsSeen(screen, "result.next"), "the losses are told");
            // The page of losses is open for 30 seconds, then 20 more pass beneath the question.
            // After the refusal it must outlast another 35, and 12 seconds later the test waits
            // for the map without having clicked the page away.
            screen.Pass(30 * 50);
            screen.Until(() => game.Command("attack") == "done", "both are free");
            screen.Until(() => screen.Shows("Maelis attacks you!"), "the player is asked");
            screen.Pass(20 * 50);
            screen.Click("challenge.decline");
            screen.Pass(35 * 50);
            Assert.True(IsSeen(screen, "result.next"));
            screen.Pass(12 * 50);
            PlayedGame.AwaitWorld(screen);
        }, isWhole: true);
    }

    /// <summary>The last one's end was lost, and the word of it waited for the next battle to be loaded.</summary>
    [Fact]
    public async Task A_battle_that_has_begun_is_not_said_to_be_over()
    {
        await using var game = await PlayedGame.Start("Rowena", turnTime: 3600);
        game.Play(screen =>
        {
            BeginBattle(game, screen);
            var first = Model;
            game.Command("deaf battle 60");
            // Flee would not do here, since it waits for a BattleResult, and the word of this
            // battle's end is meant to be lost.
            Scenes.Find(SceneNames.Battler)!.Scope.Resolve<BattleController>().Retreat(false);
            screen.Until(() => game.Command("attack sure") == "done", "both are free");
            screen.Until(() => View?.Arena != null && Model != first && !Project.Get<IBattleLoader>().IsShown, "the next battle is seen");
            // Looks 20 times, 10 frames apart, because a message that comes and goes would escape
            // a single look at the end.
            for (var glance = 0; glance < 20; glance++)
            {
                screen.Frames(10);
                Assert.False(screen.Shows("This battle is over"));
            }
        }, isWhole: true);
    }

    /// <summary>A land, or the start screen, was loaded over the battle, which went on unseen.</summary>
    [Fact]
    public async Task What_is_answered_late_waits_for_the_end_of_the_battle()
    {
        await using var game = await PlayedGame.Start("Rowan", isInCity: true, turnTime: 3600);
        game.Command("level 4 @Rowan");
        game.Play(screen =>
        {
            screen.Until(() => Scenes.IsLoaded(SceneNames.City) && screen.Shows("Silverford"), "the hero is in the city");
            game.Command("auto off");
            game.Command("slow port-hero 5 1");
            screen.Click("city.portal");
            screen.Until(() => screen.Shows("Greyfen"), "the ways are known");
            screen.Click("to-land.greyfen");
            screen.Click("teleport.go");
            // The journey was ordered just before, so its answer arrives during this battle. That
            // the hero stands in Greyfen afterwards shows that the answer was kept and not
            // dropped.
            Fight();
            PlayedGame.AwaitWorld(screen);
            Assert.Equal("greyfen", PlayedGame.Get<ILocationManager>().CurrentLocation!.Id);

            game.Command("slow /class 5 1");
            UIManager.Push("class_adder");
            PremiumAPI.RequestAll(null);
            screen.Until(() => PremiumAPI.IsLoaded && screen.Shows("100"), "classes and prices are known");
            screen.Click("class.knight");
            screen.Click("class.select");
            Fight();
            screen.AwaitScene(SceneNames.StartScreen);

            void Fight()
            {
                // Real time, not the steps of the game, because the server's delay runs by the
                // clock. Waiting beyond 6 seconds makes sure the answer came while the battle was
                // open, and only then does the View check mean anything.
                var asked = Stopwatch.StartNew();
                screen.Until(() => game.Command("attack sure") == "done", "both are free");
                screen.Until(() => View?.Arena != null, "the battle is there");
                screen.Until(() => asked.Elapsed.TotalSeconds > 6, "the answer has come");
                Assert.NotNull(View);
                Flee(screen);
                screen.Until(() => IsSeen(screen, "battle.splash"), "it has ended");
                screen.Click("battle.splash");
                screen.Click("result.next");
            }
        }, isWhole: true);
    }

    [Fact]
    public async Task Whoever_was_thrown_out_of_a_battle_comes_back_into_it()
    {
        await using var game = await PlayedGame.Start("Rowena", turnTime: 3600); // however long the way back takes
        // Lives outside both calls of Play, since it carries the troops from the first session
        // into the second.
        string[] before = [];
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            game.Command("auto off");
            game.Command("attack sure");
            // On the player's turn and with nothing moving, the troops stay as they are until the
            // session ends, so what is noted now can be expected after the return.
            screen.Until(() => View?.Arena != null && Model.PlayerIsActive && View.NoAnimationsPlaying(), "it is the player's turn");
            before = Told();
        }, isWhole: true);
        game.Play(screen =>
        {
            screen.Until(() => View?.Arena != null && View.NoAnimationsPlaying(), "the battle is there again");
            Assert.Equal(before, Seen());
            Flee(screen);
            screen.Until(() => IsSeen(screen, "battle.splash"), "it has ended");
            screen.Click("battle.splash");
            screen.Click("result.next");
            PlayedGame.AwaitWorld(screen);
            screen.Until(() => PlayedGame.Get<Player.IHeroStateHolder>().Location.LocationId == "elderwood", "it is known where the hero is");
        }, isWhole: true);
    }

    private static void BeginBattle(PlayedGame game, TestScreen screen)
    {
        PlayedGame.AwaitWorld(screen);
        game.Command("auto off");
        game.Command("attack sure");
        screen.Until(() => View?.Arena != null, "the battle is there");
    }

    /// <summary>
    /// Goes straight to the controller and returns as soon as the model has a result. The pages
    /// that tell of it may come later, so callers wait for their buttons with IsSeen.
    /// </summary>
    private static void Flee(TestScreen screen)
    {
        Scenes.Find(SceneNames.Battler)!.Scope.Resolve<BattleController>().Retreat(false);
        screen.Until(() => Model.BattleResult != null, "the hero has fled");
    }

    /// <summary>
    /// Has comes first so that Get is asked only for a button that exists; existing is not enough,
    /// as it may be hidden or covered.
    /// </summary>
    private static bool IsSeen(TestScreen screen, string button) => screen.Has(button) && screen.Get<GameButton>(button).IsSeen();

    /// <summary>Every change of health in the log, the oldest first.</summary>
    private static IEnumerable<long> Written() => Scenes.Find(SceneNames.Battler)!.Root.FindDown<BattleLogController>().Single().Table.Lines
        .OfType<LogTableDamageLine>().Select(line => (long)line.Damage.FinalDamage).Reverse();

    /// <summary>
    /// One entry for each living troop, made of id, cell and number: "orc 38 5" is five of them on
    /// cell 38.
    /// </summary>
    private static string[] Told() => [.. Model.Troops().Where(t => t.Model.IsAlive).Select(t => $"{t.TroopId} {t.CellIndex} {t.Model.Number}")];

    /// <summary>
    /// Takes only ids and order from the model, while standing, cell and count come from the view.
    /// The same order lets the entries be compared one by one, and a fallen troop that still stands
    /// on the screen shows up as one too many.
    /// </summary>
    private static string[] Seen() => [.. from state in Model.Troops() let troop = View!.Find(state.TroopId) where troop.View.IsStanding
        select $"{state.TroopId} {View!.BattleGrid.PositionToIndex(troop.View.Position)} {troop.Count}"];
}
