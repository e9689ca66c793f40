/*
 * Takes a new hero into a village with gold from the practice server, fills the army, replaces one
 * troop by archers and walks away. Clicks give the orders, while the army and the state resolved
 * from the UI scene tell whether they took effect. Each change is awaited before the next order,
 * for the later steps build on the slots that the earlier ones left.
 */
using Autofac;
using Player;
using QM.SceneManagement;
using QMNet;
using StrategicalMap;

namespace Tests.Pilot;

/// <summary>A hero goes into a village, fills the army, sends a troop home and walks on.</summary>
public static class Muster
{
    private const string Village = "MillhollowVillage";

    public static async Task Recruit(Flight flight)
    {
        await flight.Click("news.ok");
        await flight.Click("start.tutorial");
        await flight.Until(() => flight.Find<Controller>(SceneNames.StrategicMap)?.hero != null, "the hero stands on the map");
        var services = flight.Client.Project.Scenes.Find(SceneNames.UI)!.Scope;
        var (army, state) = (services.Resolve<IHeroArmy>(), services.Resolve<IHeroStateHolder>());
        using var server = new HttpClient { BaseAddress = new($"http://{LoginAPI.PrimaryUrl}") };
        await server.PostAsync("/practice/gold", new StringContent("5000"));
        // Gold and place are set through the server, so the flight need not earn the one nor walk
        // to the other.
        await server.PostAsync("/practice/go", new StringContent(Village));

        await flight.Until(() => flight.Sees("village.enter"), "the village is near");
        await Task.Delay(3000); // the camera follows
        await flight.Click("village.enter");
        // Read before the click, as only the growth against it shows that the hiring is done.
        var before = army.Subordination;
        await flight.Click("barrack.hire-all");
        await flight.Until(() => army.Subordination > before, "the army has grown");
        await flight.Click("army.2");
        await flight.Click("barrack.dismiss");
        await flight.Click("confirm.accept");
        await flight.Until(() => !army.GetArmySlot(2).HasUnit(), "a troop has gone home");
        await flight.Click("offer.archer");
        await flight.Click("barrack.hire");
        // The archers are looked for in slot 2, which the dismissal has just emptied.
        await flight.Until(() => army.GetArmySlot(2).Uid == "archer", "archers have taken its place");
        flight.Picture("muster");
        await flight.Click("close");
        await flight.Until(() => !state.Location.IsInCity, "the hero is outside");

        var (map, hero) = (flight.Find<StrategicalMap.Map>(SceneNames.StrategicMap)!, flight.Find<Controller>(SceneNames.StrategicMap)!.hero!);
        var from = hero.Position;
        var pixel = map.Board.Camera.ToScreen(map.ToBoard(map.GetScenePosition(from + new GridPosition(0, 4)))).ToPoint();
        await flight.Until(() => !flight.Client.Window.Screen.Takes(pixel), "the land can be touched");
        await flight.Click(pixel);
        await flight.Until(() => hero.Position != from, "the hero walks on");
    }
}
