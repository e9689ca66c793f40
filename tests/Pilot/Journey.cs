namespace Tests.Pilot;

/// <summary>What a new player does first.</summary>
public static class Journey
{
    public static async Task Fly(Flight flight)
    {
        await flight.Click("news.ok");
        await flight.Click("start.tutorial");
        await flight.Until(() => flight.Client.Project.Scenes.IsLoaded("UI"), "the hero is in the world");
        var asked = false;
        flight.Client.Window.Closing += closing => asked = closing.Cancel = true;
        flight.Client.Window.Exit();
        await flight.Until(() => asked, "the window asks before it closes");
    }
}
