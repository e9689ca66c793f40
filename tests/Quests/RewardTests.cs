/*
 * Plays rewards, daily tasks, an overfull bag and a dungeon's end through the interface, against a
 * practice server. Each test starts a game of its own, waits in Enter for the world, then steers
 * the server with text commands and the player with clicks. What they cause comes some frames
 * later, so Until waits for a state of the purse, the queue of rewards or a button before the next
 * step relies on it. A "refuse" command has to precede the click that it spoils; it spoils one
 * call, and the same click then succeeds.
 */
using Engine.Widgets;
using Player;
using QM.SceneManagement;
using QMNet;
using QMStore;
using Tests.Hud;
using UI;
using UI.Quests;

namespace Tests.Quests;

public class RewardTests
{
    private static IHeroResources Purse => PlayedGame.Get<IHeroResources>();
    /// <summary>
    /// Counts the reward on the screen too: with one dealt and another behind it this is 2, and it
    /// falls when a reward is taken, not when it is shown.
    /// </summary>
    private static int Waiting => PlayedGame.Get<IStore>().GlobalStore.GetState().QuestRewards.Count;

    [Fact]
    public async Task Rewards_come_one_after_another_and_are_doubled_only_when_the_server_has_done_it()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen);
            // Both figures are kept before any reward is dealt, because the sums below are
            // differences from them: hens bring 60 gold, or 120 doubled for 8 crystals, and kettle
            // brings 80.
            var (gold, crystals) = (Purse.Money, UserAPI.crystals);
            game.Command("refuse take-reward");
            game.Command("reward hens");
            screen.Until(() => CanClick(screen, "reward.double"), "the reward is dealt");
            // The second reward comes while the first is still open, so that the test can see it
            // wait instead of replacing the first.
            game.Command("reward kettle");
            screen.Until(() => Waiting == 2, "another one waits");
            screen.Frames(60);
            screen.Picture("reward");
            screen.Click("reward.double");
            screen.Until(() => CanClick(screen, "reward.double"), "it was refused, and can be tried again");
            // A refused doubling must cost nothing. The crystals are compared before the second
            // click, which does spend 8 of them.
            Assert.Equal(crystals, UserAPI.crystals);
            screen.Click("reward.double");
            // Gold and crystals are awaited in one condition, since either may change some frames
            // before the other.
            screen.Until(() => Purse.Money == gold + 120 && UserAPI.crystals == crystals - 8, "twice as much has come");
            screen.Frames(60);
            screen.Picture("reward doubled");
            Assert.False(screen.Get<GameButton>("reward.double").IsSeen());
            screen.Click("reward.take");
            screen.Until(() => Waiting == 1 && CanClick(screen, "reward.take"), "the next one is dealt");
            // Whoever is attacked has it all the same.
            UIManager.GetComponent<UIToggler>()!.Disable();
            // 200 is the doubled 120 of hens and the plain 80 of kettle. Nobody has clicked for
            // the second one: disabling the toggler is enough to empty the queue and pay it.
            screen.Until(() => Waiting == 0 && Purse.Money == gold + 200, "it was taken for him");
            Assert.Null(UIManager.GetCurrentDialog());
        });
    }

    [Fact]
    public async Task A_reward_that_is_not_paid_does_not_go_without_a_word()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen);
            // The refusal is set before the reward is dealt, so the first click on the take button
            // is sure to meet it.
            game.Command("refuse take-reward");
            game.Command("reward hens");
            screen.Until(() => CanClick(screen, "reward.take"), "the reward is dealt");
            screen.Click("reward.take");
            screen.Until(() => screen.Shows("The practice server refuses this call."), "the player is told");
        });
    }

    [Theory, InlineData("en-US"), InlineData("ru-RU")]
    public async Task Tasks_count_up_are_paid_once_and_go_with_the_day(string culture)
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen);
            var menu = UIManager.GetComponent<DailyQuestsMenu>()!;
            // The board is not opened by the test. It comes because the game is started with
            // isFirstToday, at the end of this call.
            screen.Until(menu.IsShowing, "the board comes by itself");
            var time = screen.Get<RichLabel>("tasks.time").Text;
            // The countdown follows the real clock, which frames alone may not move far enough.
            // Sleeping for more than a second and then drawing makes the text differ.
            Thread.Sleep(1100);
            screen.Frames(100);
            Assert.NotEqual(time, screen.Get<RichLabel>("tasks.time").Text); // its countdown runs
            foreach (var deed in (string[])["defeat wolf 3", "defeat spider 3", "gather herbs 6", "enhance ring 2"])
                game.Command($"deed {deed}");
            var tasks = PlayedGame.Get<IHeroTasks>();
            screen.Until(() => tasks.DailyQuests.Count(task => task.IsRewardAvailable) == 3, "all are done");
            // The badge of the menu counts rewards that can be collected: 3 now, and 2 once the
            // first is paid.
            Assert.Equal(3, menu.News.GetTotalCount(true));
            screen.Frames(60);
            screen.Picture("daily tasks " + culture);
            game.Command("refuse take-daily-task-reward");
            screen.Click("task.0.collect");
            // The button alone does not tell that the refused call is over, so the menu must have
            // stopped being busy before the second click.
            screen.Until(() => !menu.Busy.IsBusy && CanClick(screen, "task.0.collect"), "it was refused");
            screen.Click("task.0.collect");
            screen.Until(() => menu.News.GetTotalCount(true) == 2 && !menu.Busy.IsBusy, "it is paid");
            screen.Frames(2);
            Assert.False(screen.Get<GameButton>("task.0.collect").IsSeen());
            // A paid task loses its button but keeps its place on the board, so there are still
            // three until the day changes.
            Assert.Equal(3, tasks.DailyQuests.Count());
            game.Command("day");
            screen.Until(() => tasks.DailyQuests.Count() == 3 && tasks.DailyQuests.All(task => task.status == 0), "another day begins");
            // A day that ends in the past is asked for once by whoever looks, not for ever.
            game.Command("""push bus {"$type":"HeroEvents.TasksReseted","nextResetTime":5000}""");
            // 5000 is in milliseconds after the Unix epoch, hence the year 1970. The frames that
            // follow give the late board time to run with a reset time long gone.
            screen.Until(() => tasks.ResetTime.Year == 1970, "the server is confused");
            screen.Frames(100);
            screen.Picture("daily tasks late " + culture);
        }, culture, isFirstToday: true);
    }

    [Fact]
    public async Task An_overfull_bag_asks_what_to_leave_behind()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen);
            var bag = PlayedGame.Get<IHeroBag>();
            // The free slots are read once, before the loop, and counted down by hand, as the
            // things arrive later. With 2 free, it runs for 2, 1, 0, -1 and -2: five things, which
            // leave -3.
            for (var free = bag.FreeSlots; free > -3; free--) game.Command("thing potion-honey");
            screen.Until(() => CanClick(screen, "distribution.done"), "the player is asked");
            Assert.Equal(-3, bag.FreeSlots);
            screen.Click("distribution.transfer"); // the first one of the bag
            screen.Frames(5);
            screen.Picture("bag distribution");
            // Four things are to go, the three too many and the one transferred above. One refusal
            // lets three go, -3 + 3 = 0, and the dialog stays for the last, which makes it 1.
            game.Command("refuse drop-thing");
            screen.Click("distribution.done");
            screen.Click("warning.accept");
            screen.Until(() => bag.FreeSlots == 0 && CanClick(screen, "distribution.done"), "one of four stays");
            screen.Click("distribution.done");
            screen.Click("warning.accept");
            screen.Until(() => bag.FreeSlots == 1 && UIManager.GetCurrentDialog() == null, "all are gone");
        });
    }

    [Fact]
    public async Task A_dungeon_tells_of_its_end_after_its_prizes()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen);
            game.Command("""push map {"$type":"Reflection.MissionCompleted","things":["ring-oath"],"resources":[{"id":"crystal","count":6}]}""");
            screen.Until(() => CanClick(screen, "reward.take"), "the prizes are dealt");
            screen.Frames(30);
            screen.Picture("prizes");
            // Both dialogs stem from the same message, so the end must be held back until the
            // prizes are taken.
            Assert.False(screen.Get<GameButton>("outcome.leave").IsSeen());
            screen.Click("reward.take");
            screen.Until(() => CanClick(screen, "outcome.leave"), "the end is told");
            // The game may end with a reward that nobody has seen.
            game.Command("reward hens");
            screen.Until(() => Waiting == 1, "a reward waits");
        });
    }

    [Fact]
    public async Task What_is_taken_while_the_interface_is_made_anew_is_in_the_purse()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen);
            var gold = Purse.Money;
            game.Command("reward hens");
            screen.Until(() => CanClick(screen, "reward.take"), "the reward is dealt");
            game.Command("deaf bus 600");
            game.Command("gold 7"); // nobody hears of it, as perhaps of the reward
            PlayedGame.Get<IScenesManager>().LoadUI();
            // 67 is the 60 of hens and the 7 given while the bus was deaf. The take button is
            // never clicked here, so making the interface anew has to bring in both.
            screen.Until(() => Purse.Money == gold + 67, "the gold has come");
        });
    }

    private static void Enter(TestScreen screen)
    {
        var loader = Project.Get<ILoader>();
        PlayedGame.AwaitWorld(screen);
    }

    /// <summary>
    /// A button that is not there yet gives false instead of an exception, which lets Until ask for
    /// it frame after frame. Being enabled is not enough: it must also be seen.
    /// </summary>
    private static bool CanClick(TestScreen screen, string id) => screen.Screen.Desktop.Find<GameButton>(id) is { Enabled: true } button && button.IsSeen();
}
