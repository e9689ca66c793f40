/*
 * Takes a new player past the news into the tutorial, walks the hero three cells and then asks the
 * window to close. It checks that the world loads, that a click on the land leads to just that
 * cell, and that closing can be stopped.
 */
using QM.SceneManagement;
using StrategicalMap;

namespace Tests.Pilot;

/// <summary>What a new player does first.</summary>
public static class Journey
{
    public static async Task Fly(Flight flight)
    {
        await flight.Click("news.ok");
        await flight.Click("start.tutorial");
        await flight.Until(() => flight.Client.Project.Scenes.IsLoaded("UI"), "the hero is in the world");
        await Walk(flight);
        var asked = false;
        // Cancels the closing as well as noting it; else the window could go before the journey
        // has arrived.
        flight.Client.Window.Closing += closing => asked = closing.Cancel = true;
        flight.Client.Window.Exit();
        await flight.Until(() => asked, "the window asks before it closes");
    }

    private static async Task Walk(Flight flight)
    {
        await flight.Until(() => flight.Find<Controller>(SceneNames.StrategicMap)?.hero != null, "the hero stands on the map");
        var (map, hero) = (flight.Find<StrategicalMap.Map>(SceneNames.StrategicMap)!, flight.Find<Controller>(SceneNames.StrategicMap)!.hero!);
        var goal = hero.Position + new GridPosition(0, 3);
        var pixel = map.Board.Camera.ToScreen(map.ToBoard(map.GetScenePosition(goal))).ToPoint();
        await flight.Until(() => !flight.Client.Window.Screen.Takes(pixel), "the land can be touched");
        await flight.Click(pixel);
        await flight.Until(() => hero.Position == goal, "the hero has walked there");
    }
}
