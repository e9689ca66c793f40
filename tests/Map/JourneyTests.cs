/*
 * Plays whole journeys against the practice server and checks that the hero's recorded place and
 * the scene on the screen agree in the end. A test starts a game, uses server commands to move the
 * hero or to have a request refused or its answer lost, and then clicks its way through the
 * dialogs. Each step waits for a visible result before the next, since scenes, dialogs and server
 * answers come at their own pace.
 */
using Engine.Scenes;
using Player;
using QM.SceneManagement;
using QMNet;
using StrategicalMap;
using Tests.Hud;
using UI;

namespace Tests.Map;

/// <summary>Through portals and into dungeons, on the practice server, with whatever can go wrong on the way.</summary>
public class JourneyTests
{
    private static SceneHost Scenes => Project.Current.Scenes;
    private static Location Place => PlayedGame.Get<IHeroStateHolder>().Location;

    [Fact]
    public async Task The_portal_of_a_city_takes_crystals_only_for_a_jump()
    {
        await using var game = await PlayedGame.Start("Rowan", isInCity: true);
        game.Command("level 4 @Rowan");
        game.Play(screen =>
        {
            screen.Until(() => Scenes.IsLoaded(SceneNames.City) && screen.Shows("Silverford"), "the hero is in the city");
            // The first jump is refused and the second, with the same clicks, goes through. So the
            // dialog has to become ready again after the warning.
            game.Command("refuse port-hero portal.closed 1");
            screen.Click("city.portal");
            screen.Until(() => screen.Shows("Greyfen"), "the ways are known");
            screen.Click("to-land.greyfen");
            screen.Click("teleport.go");
            screen.Until(() => screen.Shows("This way is closed"), "the refusal is told");
            screen.Click("warning.accept");
            screen.Until(() => UIManager.GetCurrentDialog() is TeleportDialog { IsReady: true }, "the ways are offered again");
            // The refused jump must leave the crystals at 500 and the hero where he was. The jump
            // that succeeds brings them to 465, a price of 35.
            Assert.Equal((500, "elderwood"), (UserAPI.crystals, Place.LocationId));

            screen.Click("to-land.greyfen");
            screen.Click("teleport.go");
            screen.Until(() => Scenes.IsLoaded(SceneNames.StrategicMap) && Place == new Location("greyfen"), "the hero is in another land");
            screen.Until(() => UserAPI.crystals == 465, "the jump is paid for");
            screen.Until(() => Hero != null, "it stands there");
            Remains.AssertNone();
        }, isWhole: true);
    }

    [Fact]
    public async Task A_dungeon_without_a_list_lets_the_hero_go_and_one_with_it_lets_him_in()
    {
        await using var game = await PlayedGame.Start("Sigrun");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            game.Command("go hollow-barrow");
            // Without the list of dungeons there is nothing to choose, so the visit has to end by
            // itself: no dialog stays open and the hero is in no city.
            game.Command("refuse /dungeons portal.closed 1");
            Enter();
            screen.Until(() => screen.Shows("This way is closed"), "the refusal is told");
            screen.Until(() => UIManager.GetCurrentDialog() == null && Place.CityId == "", "nobody is shut up");

            Enter();
            screen.Until(() => UIManager.GetCurrentDialog() is Dungeon.DungeonDialog { IsReady: true }, "there is something to choose from");
            // The request to open the dungeon is carried out but its answer never comes. The
            // dialog must find out by itself that the dungeon is open, and the same button then
            // leads inside.
            game.Command("lose /dungeons");
            screen.Click("dungeon.act");
            screen.Until(() => screen.Shows("0/5"), "the dungeon is open, though its answer was lost");
            screen.Click("dungeon.act");
            screen.Until(() => Place == new Location("barrow"), "the hero is in the dungeon");
            // The recorded place can change before the scene does, so the map above the hero's
            // object is checked separately.
            screen.Until(() => Hero?.Object.FindUp<StrategicalMap.Map>()?.Location.Id == "barrow", "its map is shown");
        }, isWhole: true);

        void Enter()
        {
            // Searching for DungeonEntrance finds personal entrances as well, and these have to be
            // passed over. The search is made anew on each call, and the strategic map must be
            // loaded by then.
            var entrance = Scenes.Find(SceneNames.StrategicMap)!.Root.FindDown<DungeonEntrance>().First(e => e is not PersonalDungeonEntrance);
            entrance.DoTeleport();
        }
    }

    /// <summary>The server has done as asked, and the line was too bad for its answer.</summary>
    [Fact]
    public async Task Who_is_elsewhere_is_shown_it_even_when_the_answer_was_lost()
    {
        await using var game = await PlayedGame.Start("Rowan", isInCity: true);
        game.Command("level 4 @Rowan");
        game.Play(screen =>
        {
            screen.Until(() => Scenes.IsLoaded(SceneNames.City) && screen.Shows("Silverford"), "the hero is in the city");
            screen.Click("city.portal");
            screen.Until(() => screen.Shows("Greyfen"), "the ways are known");
            // The hero does get to the other land, only the reply is missing. The map has to open
            // and the dialog has to close nevertheless.
            game.Command("lose port-hero");
            screen.Click("to-land.greyfen");
            screen.Click("teleport.go");
            screen.Until(() => Scenes.IsLoaded(SceneNames.StrategicMap) && Hero != null, "the map is shown");
            Assert.Equal(new Location("greyfen"), Place);
            Assert.Null(UIManager.GetCurrentDialog());
        }, isWhole: true);
    }

    [Fact]
    public async Task Nobody_stands_about_in_a_portal_as_if_it_were_a_city()
    {
        await using var game = await PlayedGame.Start("Sigrun");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            game.Command("go elderwood-arch");
            // Single holds only while the map has exactly one portal; a second one would make the
            // test throw here.
            Scenes.Find(SceneNames.StrategicMap)!.Root.FindDown<Portal>().Single().DoTeleport();
            screen.Until(() => UIManager.GetCurrentDialog() is TeleportDialog { IsReady: true }, "the hero is in the portal");
            // The news of a siege end the visit, wherever one is.
            PlayedGame.Get<Journey>().Arrive(Place);
            // The old map has to be seen leaving first. Otherwise the next wait could be satisfied
            // by the hero who still stands on it.
            screen.Until(() => Hero == null, "the map is left");
            screen.Until(() => Hero != null && Place.CityId == "", "the hero is on the map again");
        }, isWhole: true);
    }

    /// <summary>
    /// Null while the map is not loaded, has no controller yet, or its controller has no hero, so
    /// the waits can poll it at any moment. Two controllers at once would throw.
    /// </summary>
    private static HeroBehaviour? Hero => Scenes.Find(SceneNames.StrategicMap)?.Root.FindDown<Controller>().SingleOrDefault()?.hero;
}
