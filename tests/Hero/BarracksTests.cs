/*
 * Plays a hero's visits to the barracks against a practice server, through the same buttons a
 * player uses. Commands to the server set the scene: they give gold, move the hero, refuse
 * requests or cut the line. Since answers arrive over several frames, the tests wait with Until
 * before they compare the army, the gold and the reserve. Visit and EnterVillage bring the hero
 * inside, AwaitBarrack waits until something can be hired, and Army writes the slots as one line
 * of text.
 */
using Autofac;
using Engine.Widgets;
using Player;
using QM.SceneManagement;
using Quillmere.Battle;
using StrategicalMap;
using Tests.Hud;
using UI;
using UI.Barracks;

namespace Tests.Hero;

/// <summary>The barracks of a village, on the practice server.</summary>
public class BarracksTests
{
    private const string Village = "MillhollowVillage";

    /// <summary>
    /// These properties look their object up at each use, so they follow the game when a scene is
    /// made anew. Battle and OnMap are null while their scene is not there.
    /// </summary>
    private static IHeroArmy Led => PlayedGame.Get<IHeroArmy>();
    private static long Gold => PlayedGame.Get<IHeroResources>().Money;
    private static bool IsInside => PlayedGame.Get<IHeroStateHolder>().Location.IsInCity;
    private static BattleModel? Battle => Project.Current.Scenes.Find(SceneNames.Battler)?.Scope.Resolve<BattleModel>();
    private static Controller? OnMap => Project.Current.Scenes.Find(SceneNames.StrategicMap)?.Root.FindDown<Controller>().SingleOrDefault();

    [Fact]
    public async Task The_hero_recruits_in_a_village_walks_on_fights_with_the_new_troops_and_keeps_them()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            game.Command("gold 3000");
            game.Command($"go {Village}");
            screen.Until(() => screen.Screen.Desktop.Find<GameButton>("village.enter") != null, "the hero stands before the village");
            screen.Frames(100); // the picture comes to rest
            screen.Click("village.enter");
            var barrack = AwaitBarrack(screen);
            Assert.Equal("Peasant ×15, Archer ×7, , ", Army(barrack));

            screen.Click("barrack.hire-all");
            screen.Until(() => Army(barrack) == "Peasant ×20, Archer ×10, , " && !barrack.Busy.IsBusy, "the army is complete");
            // Five peasants at 12 and three archers at 35 cost 165, which leaves 3435 of 3600. The
            // reserve is half of the troops in the slots: 10 for 20 peasants, 5 for 10 archers.
            Assert.Equal((10, 5, 600, 3600 - 5 * 12 - 3 * 35), (Led.ReserveCount("peasant"), Led.ReserveCount("archer"), Led.Subordination, Gold));
            Assert.True(screen.Shows("600 / 1,200"));
            Assert.False(screen.Get<GameButton>("barrack.hire-all").Enabled);

            // A free slot that was chosen comes before one with the same creatures, and before the first free one.
            screen.Click("army.3");
            screen.Click("offer.archer");
            // The plus marks troops that are chosen but not yet hired; they turn into ×10 when the
            // server has agreed.
            Assert.Equal("Peasant ×20, Archer ×10, , Archer +10", Army(barrack));
            screen.Picture("barracks");
            screen.Click("barrack.hire");
            screen.Until(() => Army(barrack) == "Peasant ×20, Archer ×10, , Archer ×10" && !barrack.Busy.IsBusy, "they came");
            Assert.False(screen.Get<GameButton>("barrack.hire").Enabled); // a second click hires nobody else
            Assert.Equal(10, Led.ReserveCount("archer"));

            screen.Click("army.3");
            screen.Click("barrack.dismiss");
            screen.Click("confirm.accept");
            // The wait includes the selection, which moves back to slot 0. The next dismissal acts
            // on it and so sends the peasants away, not the archers.
            screen.Until(() => Army(barrack) == "Peasant ×20, Archer ×10, , " && barrack.SelectedItem!.NumberSlot == 0,
                "they have gone, and some of their reserve");
            Assert.Equal(5, Led.ReserveCount("archer"));
            screen.Click("barrack.dismiss");
            screen.Click("confirm.accept");
            screen.Until(() => Army(barrack) == ", Archer ×10, , " && !barrack.Busy.IsBusy, "only archers are left");
            // The last troop cannot be dismissed, so the hero keeps an army.
            Assert.False(screen.Get<GameButton>("barrack.dismiss").Enabled);

            screen.Click("close");
            screen.Until(() => !IsInside, "the hero has left the village");
            var start = OnMap!.hero!.Position;
            OnMap.MapClickedAt(start with { y = start.y + 4 });
            // The position must have changed as well, so that a hero who has not set out yet does
            // not pass for one who has arrived.
            screen.Until(() => OnMap.Walk!.finishedMoving && OnMap.hero.Position != start, "the hero walks on");
        }, isWhole: true);
        // A second run of the client against the same server: what is found now was kept there,
        // not in the client.
        game.Play(screen =>
        {
            screen.Until(() => OnMap?.hero != null, "the hero is back");
            Assert.Equal(("archer", 10, 5), (Led.GetArmySlot(1).Uid, Led.GetArmySlot(1).Count, Led.ReserveCount("archer")));
            game.Command("attack sure");
            screen.Until(() => Battle?.GetPlayerTroops().Any() == true, "the battle has begun");
            // Exactly one troop of ten fights; the five in reserve are not counted in.
            Assert.Equal([10], Battle!.GetPlayerTroops().Select(troop => troop.Model.InitialCount));
        }, isWhole: true);
    }

    [Fact]
    public async Task The_profile_calls_for_troops_until_enough_are_hired() => await Visit((screen, game) =>
    {
        game.Command("gold 3000");
        // Visit has had the first request for the offer refused, so the hero leaves and enters
        // again to get one.
        screen.Click("close");
        EnterVillage(screen);
        var barrack = AwaitBarrack(screen);
        var profile = (UI.Profile.FullProfile)UIManager.GetComponent("profile")!;
        screen.Click("barrack.hire-all");
        screen.Until(() => Led.Subordination == 600 && !barrack.Busy.IsBusy, "half of the army is there");
        // Ten archers take 300 leadership, so the two free slots lead from 600 over 900 to the
        // full 1200. The profile must still call for troops at 600 and at 900, and stop only after
        // the loop.
        foreach (var (slot, leadership) in new[] { (2, 900), (3, 1200) })
        {
            Assert.Equal((1, false), (profile.Army.News.GetTotalCount(true), profile.Army.News.IsGoodState));
            screen.Click($"army.{slot}");
            screen.Click("offer.archer");
            screen.Click("barrack.hire");
            screen.Until(() => Led.Subordination == leadership && !barrack.Busy.IsBusy, "more archers have come");
        }
        Assert.Equal((0, true), (profile.Army.News.GetTotalCount(true), profile.Army.News.IsGoodState));

        screen.Click("close");
        screen.Until(() => !IsInside, "the hero has left the village");
        screen.Click("menu.profile");
        screen.Click("profile.army");
        screen.Frames(30);
        screen.Picture("profile army, complete");
        Assert.False(screen.Get<RichLabel>("army.hint").IsSeen());
    });

    [Fact]
    public async Task What_is_refused_or_fails_can_be_tried_again() => await Visit((screen, game) =>
    {
        screen.Until(() => screen.Shows("No word has come"), "nobody knows who is for hire");
        screen.Click("close");
        EnterVillage(screen);
        var barrack = AwaitBarrack(screen);

        // The refusal holds for one request: the first click changes nothing, and the same click
        // afterwards succeeds.
        game.Command("refuse /hire-units");
        screen.Click("barrack.hire");
        screen.Until(() => !barrack.Busy.IsBusy, "the refusal has come");
        Assert.Equal("Peasant ×15, Archer ×7, , ", Army(barrack));
        // Nothing has been chosen anew, so this also shows that the refusal left the selection as
        // it was.
        screen.Click("barrack.hire");
        screen.Until(() => Army(barrack).StartsWith("Peasant ×20"), "this time they come");

        // What the hero has not learned to lead can be looked at, but not hired.
        screen.Click("offer.spider");
        Assert.False(screen.Get<GameButton>("barrack.learn").Enabled);
        Assert.True(screen.Shows("have not learned to lead them"));

        // Those of the hero's own people can be learned, and hired at once.
        game.Command("level 1");
        game.Command("gold 3000");
        // Both values come from the server and are awaited together, because learning depends on
        // them.
        screen.Until(() => PlayedGame.Get<IHeroStateHolder>().Stats.Level == 2 && Gold > 3000, "the hero may learn");
        // The news of the level opens a dialog over the barracks. It has to be there before "back"
        // is clicked, or the offer beneath could not be reached.
        screen.Until(() => UIManager.GetCurrentDialog() is UI.LevelUp.LvlUpDialog, "the level is told");
        screen.Click("back");
        screen.Click("offer.crossbowman");
        screen.Click("barrack.learn");
        screen.Click("confirm.accept");
        var talents = UIManager.GetComponent<UI.Talents.TalentsDialog>()!.Selector;
        screen.Until(() => talents.Selected?.talentGroup.Id == "crossbowman", "the talents are open there");
        screen.Click("talents.learn");
        screen.Click("confirm.accept");
        screen.Until(() => barrack.Barracks.IsLearned("crossbowman"), "the hero can lead them");
        screen.Click("back");
        // The offer is chosen again after the return from the talents, now as one that can be
        // hired.
        screen.Click("offer.crossbowman");
        screen.Click("barrack.hire");
        screen.Until(() => Army(barrack).Contains("Crossbowman ×") && !barrack.Busy.IsBusy, "they come");

        // Somebody closes the window while the line is down: the hero leaves as soon as it is up.
        game.Command("drop map");
        // Closing before the break is noticed would test an ordinary departure.
        screen.Until(() => !PlayedGame.Get<QMNet.IReflectionNetManager>().IsWorking(), "the line is down");
        screen.Click("close");
        screen.Until(() => !IsInside, "the hero has left the village");
    });

    private static async Task Visit(Action<TestScreen, PlayedGame> test)
    {
        await using var game = await PlayedGame.Start("Rowena");
        // The hero is named because no client is connected that the command could mean.
        game.Command($"go {Village} @Rowena"); // the client has not come yet
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            // Must come before the hero enters, since entering asks for the offer.
            game.Command("refuse /hires/");
            EnterVillage(screen);
            test(screen, game);
        });
    }

    private static void EnterVillage(TestScreen screen)
    {
        // Leaving takes time, so a test that has just closed the window must not enter too early.
        screen.Until(() => !IsInside, "the hero is outside");
        PlayedGame.Get<Doorway>().Enter(Village);
        screen.Until(() => UIManager.GetCurrentDialog() is Barrack, "the barracks open");
        UIManager.GetComponent<OuterToggler>()!.SetActive(false); // as the map does
    }

    private static Barrack AwaitBarrack(TestScreen screen)
    {
        // The window opens before the offer has come, and without an offer nothing is selected.
        // This waits for both, while EnterVillage is content with the window.
        screen.Until(() => UIManager.GetCurrentDialog() is Barrack { SelectedItem: not null }, "the barracks are open");
        return (Barrack)UIManager.GetCurrentDialog()!;
    }

    /// <summary>
    /// Empty slots stay as empty text, so positions can be compared: "Peasant ×15, Archer ×7, , "
    /// is an army of two troops and two free slots.
    /// </summary>
    private static string Army(Barrack barrack) =>
        string.Join(", ", barrack.HeroArmy.Cards.Select(c => c.IsEmptyItem ? "" : $"{c.Unit.unitName} {(c.IsTempUnit ? $"+{c.Coming}" : $"×{c.UnitCount}")}"));
}
