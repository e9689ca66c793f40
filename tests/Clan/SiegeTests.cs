/*
 * Plays a siege on the practice server: calling for it in the city's dialog, moving to the field,
 * and coming home when it is over. One test follows the plain course, one watches the dialog while
 * calls are refused, and one loses answers and events in three different ways. Open leads from the
 * city into the dialog and returns once the city's data are known. Place tells where the held
 * state puts the hero, and Hero whether the map shows him; the tests wait for both, as they need
 * not change together.
 */
using Engine.Widgets;
using Player;
using QM.SceneManagement;
using StrategicalMap;
using Tests.Hud;
using UI;
using UI.Clans;

namespace Tests.Clan;

/// <summary>The fight for a city, from the camp in it to the end, on the practice server.</summary>
public class SiegeTests
{
    /// <summary>
    /// Places are compared whole, CityId included. After the siege Home is therefore expected with
    /// an empty CityId: the hero returns to the location, not into its city.
    /// </summary>
    private static readonly Location Home = new("elderwood", "SilverfordCity"), Field = new("silverford-walls");

    private static Location Place => PlayedGame.Get<IHeroStateHolder>().Location;
    /// <summary>
    /// Null while the map scene is not loaded or has no Controller, so a wait can simply ask again.
    /// Two controllers would throw.
    /// </summary>
    private static HeroBehaviour? Hero => Project.Current.Scenes.Find(SceneNames.StrategicMap)?.Root.FindDown<Controller>().SingleOrDefault()?.hero;

    [Fact]
    public async Task A_clan_calls_for_a_siege_and_fights_on_a_field_of_its_own()
    {
        await using var game = await PlayedGame.Start("Rowan", pace: 5, isInCity: true);
        game.Play(screen =>
        {
            Open(screen);
            screen.Until(() => screen.Shows("Held by Lucerna"), "everybody sees who holds the city");
            Assert.True(screen.Shows("Only clans lay siege."));
            screen.Click("close");
            // Silva besieges Lucerna here and the hero belongs to neither. Joining puts him into
            // Lucerna, so the same siege then offers him defence.
            game.Command("siege");
            Open(screen);
            screen.Until(() => screen.Shows("Held by Lucerna") && screen.Shows("Besieged by Silva"), "both sides show their colours");
            screen.Picture("siege stranger");
            screen.Click("siege.attack");
            screen.Until(() => screen.Shows("This is a fight between two other clans."), "others are turned away");
            screen.Click("warning.accept");
            game.Command("clan join admin");
            screen.Until(() => screen.Has("confirm.accept"), "it is welcomed");
            screen.Click("confirm.accept");
            screen.Until(() => screen.Has("siege.defend"), "its own clan defends it");
            // Without a holder the city can be claimed, so from here on Lucerna is the attacker.
            game.Command("siege free");
            screen.Until(() => screen.Shows("Nobody holds this city"), "now anybody can take it");
            game.Command("gold 5000");
            screen.Until(() => !screen.Shows("You cannot pay"), "the siege can be paid");
            screen.Click("siege.register");
            screen.Until(() => screen.Shows("begins in"), "the clan is told");
            screen.Click("warning.accept");
            Open(screen);
            screen.Until(() => screen.Shows("Besieged by Lucerna"), "it is on");
            screen.Picture("siege ahead");
            screen.Until(() => screen.Shows("The field is open"), "the field opens");
            screen.Click("siege.attack");
            screen.Until(() => Place == Field && Hero != null, "the hero is on the field");
            screen.Frames(30);
            screen.Picture("siege field");
            game.Command("siege over");
            screen.Until(() => screen.Shows("The siege is over"), "time is up");
            screen.Click("outcome.leave");
            screen.Until(() => Place == Home with { CityId = "" } && Hero != null, "everybody is home");
        }, isWhole: true);
    }

    [Fact]
    public async Task Who_watches_a_city_learns_of_everything_though_nobody_tells_him()
    {
        await using var game = await PlayedGame.Start("Rowan", pace: 5, isInCity: true);
        game.Play(screen =>
        {
            screen.AwaitScene(SceneNames.City);
            // The first call and the first retry are refused and the second retry gets through,
            // hence two rounds of the loop. Open would not do here, as it waits for IsKnown.
            game.Command("refuse /cities/ practice 2");
            UIManager.Push<SiegeDialog>();
            for (var i = 0; i < 2; i++)
            {
                screen.Until(() => screen.Shows("The practice server refuses this call."), "he reads why there is nothing to see");
                screen.Click("siege.retry");
            }
            screen.Until(() => screen.Shows("Held by Lucerna") && !screen.Has("siege.retry"), "he has asked again");
            // Nothing is clicked after this, so the open dialog has to learn of the siege by
            // itself.
            game.Command("siege");
            screen.Until(() => screen.Shows("Besieged by Silva"), "he sees the attackers come");
        });
    }

    [Fact]
    public async Task Nobody_is_left_on_the_field_whatever_was_lost()
    {
        await using var game = await PlayedGame.Start("Rowan", pace: 10, isInCity: true);
        game.Command("clan join admin @Rowan");
        game.Command("gold 5000 @Rowan");
        game.Play(screen =>
        {
            // Each round disturbs the way home differently and ends by entering the city, where
            // the next one begins.
            foreach (var breaks in (string[][])[["deaf bus 1", "deaf map 2"], ["drop map"], ["deaf map 1"]])
            {
                screen.AwaitScene(SceneNames.City);
                game.Command("siege free");
                Open(screen);
                game.Command("lose /siege"); // taken and paid, though nobody says so
                screen.Click("siege.register");
                screen.Until(() => screen.Shows("begins in"), "the clan is told");
                screen.Click("warning.accept");
                Open(screen);
                screen.Until(() => UIManager.GetCurrentDialog() is SiegeDialog { State: SiegeDialog.DialogState.Enter }, "the field is open");
                game.Command("lose /siege");
                game.Command("deaf bus 1"); // nor does the event of the new place come
                screen.Click("siege.attack");
                screen.Until(() => Place == Field && Hero != null, "the hero is on the field");
                // The warning need not be up at this moment, so it is closed only if it is there.
                if (screen.Has("warning.accept")) screen.Click("warning.accept"); // that there was no answer
                // Given once the hero is on the field and before the siege ends, so that the
                // losses strike the journey home.
                foreach (var command in breaks) game.Command(command);
                game.Command("siege over");
                // The held state and the map on which the hero's object stands must both say home;
                // one alone could be ahead of the other.
                screen.Until(() => Place.LocationId == Home.LocationId && Hero?.Object.FindUp<StrategicalMap.Map>()?.Location.Id == Home.LocationId, "the hero is home");
                game.Command("go SilverfordCity");
                Project.Current.Scenes.Find(SceneNames.StrategicMap)!.Root.FindDown<CastleBehaviour>().Single().EnterTheCity();
            }
        }, isWhole: true);
    }

    private static void Open(TestScreen screen)
    {
        screen.Until(() => Project.Current.Scenes.IsLoaded(SceneNames.City) && screen.Shows("Silverford"), "the hero is in the city");
        screen.Click("city.siege");
        screen.Until(() => UIManager.GetCurrentDialog() is SiegeDialog { IsKnown: true }, "the camp tells of the city");
    }
}
