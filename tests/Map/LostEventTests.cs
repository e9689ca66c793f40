/*
 * Sends the hero into a city, into a portal and on to another land while one of the server's two
 * lines, bus or map, is made deaf or dropped just before each passage. Success is judged by the
 * recorded place and the screen together. An order to enter may be repeated, but every way out has
 * to work at the first attempt.
 */
using Engine.Scenes;
using Player;
using QM.SceneManagement;
using QMNet;
using StrategicalMap;
using Tests.Hud;
using UI;

namespace Tests.Map;

/// <summary>Whatever the lines lose on the way into a place or out of it, the player ends up where the hero is.</summary>
public class LostEventTests
{
    private static SceneHost Scenes => Project.Current.Scenes;
    private static Location Place => PlayedGame.Get<IHeroStateHolder>().Location;
    private static Controller? Map => Scenes.Find(SceneNames.StrategicMap)?.Root.FindDown<Controller>().SingleOrDefault();
    private static bool IsHeard => PlayedGame.Get<IReflectionNetManager>().IsWorking();
    /// <summary>
    /// True when nothing holds the player: no loading screen, a map with its hero, no city in the
    /// recorded place, and no cover over the map. Null-safe only as far as the map is concerned.
    /// </summary>
    private static bool IsFree => !Project.Get<ILoader>().IsShown && Map is { hero: not null } && Place.CityId == "" && !UIManager.GetComponent<OuterToggler>()!.IsCovering;

    [Theory]
    [InlineData("deaf bus 1")]
    [InlineData("drop bus")]
    [InlineData("deaf map 1")]
    [InlineData("drop map")]
    public async Task Into_each_kind_of_place_and_out_again(string trouble)
    {
        await using var game = await PlayedGame.Start("Rowan", pace: 1);
        game.Command("level 4 @Rowan");
        game.Play(screen =>
        {
            screen.Until(() => IsFree, "the hero is on the map");
            Enter<CastleBehaviour>("SilverfordCity", city => city.EnterTheCity(), () => Scenes.IsLoaded(SceneNames.City) && screen.Shows("Silverford"));
            game.Command(trouble);
            screen.Click("city.exit");
            screen.Until(() => IsFree, "the hero has left the city");

            Enter<Portal>("elderwood-arch", portal => portal.DoTeleport(), () => UIManager.GetCurrentDialog() is TeleportDialog { IsReady: true });
            game.Command(trouble);
            // The portal is visited twice: this time it is merely closed again, the next time it
            // is used for the jump.
            UIManager.Close();
            screen.Until(() => IsFree, "the hero has left the portal");

            Enter<Portal>("elderwood-arch", portal => portal.DoTeleport(), () => UIManager.GetCurrentDialog() is TeleportDialog { IsReady: true });
            screen.Click("to-land.greyfen");
            game.Command(trouble);
            screen.Click("teleport.go");
            // The map must belong to the new land as well, since the recorded place alone could be
            // ahead of what is shown.
            screen.Until(() => IsFree && Place == new Location("greyfen") && Map!.Object.FindUp<StrategicalMap.Map>()!.Location.Id == "greyfen", "the hero is in another land");
            screen.Until(() => screen.Shows("Greyfen"), "the plate names it");
            Remains.AssertNone();

            // An order that the line has swallowed can be given again.
            void Enter<T>(string id, Action<T> order, Func<bool> isInside) where T : Component
            {
                game.Command($"go {id}");
                game.Command(trouble);
                // The trouble strikes once, before the first try. After three orders in vain the
                // way counts as shut.
                for (var tries = 0; !isInside(); tries++)
                {
                    Assert.True(tries < 3, "The way in stays closed.");
                    order(Scenes.Find(SceneNames.StrategicMap)!.Root.FindDown<T>().First());
                    // Waits for either outcome: the hero is inside, or he is free and the line
                    // works again, so that another order can reach the server.
                    screen.Until(() => isInside() || IsFree && IsHeard, $"the hero is in {id}, or nothing holds it");
                }
            }
        }, isWhole: true);
    }
}
