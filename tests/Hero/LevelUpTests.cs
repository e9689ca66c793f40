/*
 * Checks the window that tells of gained levels: its numbers, when it may open, and that it leaves
 * nothing behind. Most of the scripts enter the world, remember a skill, raise the hero with
 * "level n", which adds n levels, and wait until Feast finds the window on top. Stats then reads
 * the bars as one line of text. The capacities test opens no window: it compares the client's
 * tables with what a practice server answers to a guest player.
 */
using Autofac;
using ContentManagers;
using Engine.Widgets;
using Player;
using QM.SceneManagement;
using Tests.Hud;
using UI;
using UI.LevelUp;

namespace Tests.Hero;

/// <summary>The window that tells of new levels, on the practice server.</summary>
public class LevelUpTests
{
    /// <summary>
    /// Null while another dialog or none is on top, so one property serves to wait for the window
    /// and to prove its absence.
    /// </summary>
    private static LvlUpDialog? Feast => UIManager.GetCurrentDialog() as LvlUpDialog;

    [Theory, InlineData("en-US"), InlineData("ru-RU")]
    public async Task A_new_level_is_told_with_what_it_has_brought(string culture)
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            var skills = Enter(screen);
            game.Command("level");
            screen.Until(() => Feast != null, "the level is told");
            // One level adds 25 to the first four bars and 150 to the fifth, whose number goes
            // through PriceFormat because it is written in the game's own format.
            Assert.Equal($"486 +25, 522 +25, 450 +25, 450 +25, {ResourceHolderFormat.PriceFormat(1200)} +150", Stats(screen));
            screen.Picture($"level 2 {culture}");
            game.Command("clan join");
            screen.Until(() => screen.Has("menu.clan"), "there is more to tell");
            screen.Click("levelup.accept");
            Assert.Null(UIManager.GetCurrentDialog());
            // After 30 frames the new level is still flashing and the clan's message has to wait;
            // 100 frames later it can be clicked and the flash is gone.
            screen.Frames(30);
            Assert.True(screen.Shows(Level(2)) && !screen.Has("confirm.accept"), "one after the other");
            screen.Picture($"level 2, flash {culture}");
            screen.Frames(100);
            screen.Click("confirm.accept");
            Assert.False(screen.Shows(Level(2)));

            // What was learned meanwhile is no gift of the next levels.
            var before = skills.GetSkill("strength");
            UIManager.Push<UI.Talents.TalentsDialog>()!.SelectTalent("strength");
            screen.Click("talents.learn");
            screen.Click("confirm.accept");
            screen.Until(() => skills.GetSkill("strength") > before, "the hero is stronger");
            screen.Frames(100);
            // Read again after learning, so that the talent's share counts as old strength and not
            // as a gain of the ten levels.
            before = skills.GetSkill("strength");
            game.Command("level 10");
            screen.Until(() => Feast != null, "several levels are told at once");
            // Ten levels at 25 each make 250, told as one sum.
            Assert.Equal($"{before} +250", Stats(screen).Split(", ")[0]);
            var list = ScrollView.Around(screen.Screen.Desktop.All().OfType<HeroStatSlider>().First(bar => bar.IsSeen()))!;
            // The row with this gain lies below the visible part of the list, so it shows only
            // after scrolling to the end.
            Assert.False(screen.Shows("+500"));
            list.Offset = list.Most;
            screen.Frames(150);
            Assert.True(screen.Shows("+500") && screen.Shows("+51"), "the circles have grown");
            Assert.True(screen.Shows(culture == "en-US" ? "Greyfen" : "Серая Топь"), "a land on the way is open");
            screen.Picture($"level 12 {culture}");

            // The hero stands at 12, so this makes 72. The window is still open and has to take up
            // the new level in place.
            game.Command("level 60");
            screen.Until(() => screen.Shows(Level(72)), "a level beyond the tables is told in the open window");
            screen.Frames(150);
            screen.Picture($"level 72 {culture}");
            screen.Click("levelup.accept");
            Assert.IsType<UI.Profile.FullProfile>(UIManager.GetCurrentDialog()); // the player was not done there
        }, culture);
    }

    [Fact]
    public async Task What_is_won_in_battle_is_told_after_it()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            var skills = Enter(screen);
            // Strength is read before the first level, as the sum told later has to count from
            // here: two levels at 25 make 50.
            var (toggler, first) = (UIManager.GetComponent<UIToggler>()!, skills.GetSkill("strength"));
            // Disabling the toggler stands for a battle: levels go on arriving, but the window
            // must not open until it is enabled.
            toggler.Disable();
            game.Command("level");
            game.Command("level");
            screen.Until(() => skills.GetSkill("strength") == first + 50, "the hero has grown twice");
            screen.Frames(5);
            Assert.Null(Feast);
            toggler.Enable();
            screen.Until(() => Feast != null, "both levels are told");
            Assert.Equal($"{first} +50", Stats(screen).Split(", ")[0]);

            // Somebody attacks before the player has read it.
            toggler.Disable();
            screen.Frames(5);
            Assert.False(Feast != null || screen.Shows(Level(3)));
            toggler.Enable();
            screen.Until(() => Feast != null, "it is told again");
            // Closed by the battle and not by the player, the window keeps its old starting point
            // and tells the full 50 again.
            Assert.Equal($"{first} +50", Stats(screen).Split(", ")[0]);
            screen.Click("levelup.accept");
            // Once accepted, the levels are settled, so another round of hiding and showing must
            // bring nothing back.
            toggler.Disable();
            toggler.Enable();
            screen.Frames(5);
            Assert.Null(Feast);
        });
    }

    [Fact]
    public async Task Marks_and_numbers_that_nobody_has_seen_end_with_the_game()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            Enter(screen);
            screen.Click("menu.profile");
            screen.Click("close");
            game.Command("level 11"); // brings talents to learn, and more than fits in the window
            screen.Until(() => Feast != null, "the level is told");
            screen.Frames(30);
            // The scene is left while the window is open and its numbers are still moving, so
            // nothing gets the chance to end in the usual way.
            PlayedGame.Get<IScenesManager>().LoadLogin();
            screen.AwaitScene(SceneNames.StartScreen);
            screen.Pass(12 * 50); // the light of the new level goes out
            Remains.AssertNone();
        });
    }

    [Fact]
    public async Task Skills_may_come_before_their_level_and_know_best_what_the_hero_can_carry()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            var skills = Enter(screen);
            var strength = skills.GetSkill("strength");
            // With two dollar signs, single braces are plain JSON and double ones hold a value.
            // The spaces between the last braces matter: closing braces side by side would be read
            // as the end of a value.
            game.Command($$"""push bus {"$type":"HeroEvents.SkillsAndTalentsUpdated","properties":{"skills":{"strength":{{strength + 30}},"gems":900} } }""");
            game.Command("""push bus {"$type":"HeroEvents.LevelUpped","value":1}""");
            screen.Until(() => Feast != null, "the level is told");
            // The skills have already risen when the level is heard of, yet the gain must be told
            // from the strength before them, not as zero.
            Assert.StartsWith($"{strength} +30,", Stats(screen));
            Assert.Equal("850", screen.Screen.Desktop.All().OfType<CircleChangeInfo>().First().GetChildren(true).OfType<RichLabel>().First().Text);
        });
    }

    [Fact]
    public async Task Capacities_are_those_that_the_server_grants()
    {
        await using var server = await Practice.PracticeServer.Start(new());
        await using var player = await Server.Player.Guest(server.Address, "Rowan");
        var capacities = LevelUpCapacityDB.Load();
        var level = 1;
        foreach (var next in new[] { 1, 2, 11, 12, 20, 60, 61 })
        {
            // The command adds levels, so the difference is sent: from 2 to 11 it is "level 9".
            // The list must therefore rise, and its first entry sends nothing.
            if (next > level) server.Command($"level {next - level} @Rowan");
            level = next;
            var skills = (await player.Send("GET", player.HeroPath + "/state"))["skills"]!;
            Assert.Equal((capacities.GetBagGemsCapacities(level), capacities.GetBagResourceCapacities(level)), ((int)skills["gems"]!, (int)skills["wood"]!));
            // The table holds what the hero's level adds to a storage, so the server's amount for
            // level 1 is taken off. The storage level stays at 2 in both requests and cancels out.
            Assert.Equal(capacities.GetStorageResourceCapacity(level), await Storage(level) - await Storage(1));
        }
        Assert.Equal([0, 24, 51, 140, 302, 1774], new[] { 10, 11, 12, 15, 20, 60 }.Select(capacities.GetStorageResourceCapacity));
        // Talents come with every level up to the highest.
        var talents = (await player.Send("GET", "/talents/human/warrior"))["talents"]!.AsArray();
        // Except leaves the levels for which the server has no talent, so a failure names them.
        Assert.Empty(Enumerable.Range(1, LevelGates.Load().MaxLevel).Except(talents.Select(talent => (int)talent!["level"]!)));

        async Task<int> Storage(int heroLevel) =>
            (int)(await player.Send("GET", $"{player.HeroPath}/storages/settings?heroLevel={heroLevel}&storageLevel=2"))["resources"]!["wood"]!;
    }

    /// <summary>
    /// Waits for the world before fetching the skills, so that callers can read their starting
    /// values at once.
    /// </summary>
    private static IHeroSkills Enter(TestScreen screen)
    {
        PlayedGame.AwaitWorld(screen);
        return PlayedGame.Get<IHeroSkills>();
    }

    /// <summary>
    /// Goes through the translated text, so the same check serves both languages.
    /// </summary>
    private static string Level(int level) => I18N.Instance.GetString("hero.profile.lvl").Replace("{0}", $"{level}");

    /// <summary>What the bars say when they have come to rest.</summary>
    private static string Stats(TestScreen screen)
    {
        screen.Frames(150);
        // The last two labels of a bar are its value and its gain, as in "486 +25". Bars are
        // joined by ", ", and the tests split at that to get the first one, strength.
        return string.Join(", ", screen.Screen.Desktop.All().OfType<HeroStatSlider>().Where(bar => bar.IsSeen())
            .Select(bar => string.Join(' ', bar.GetChildren(true).OfType<RichLabel>().TakeLast(2).Select(label => label.Text))));
    }
}
