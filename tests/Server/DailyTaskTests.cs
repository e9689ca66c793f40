/*
 * Checks that a daily task to visit lands is given only from the level at which the hero may
 * travel, and what counts towards it. The console turns the days and does the deeds, and Journey
 * reads the task from the hero's state, or null if there is none today.
 */
using System.Text.Json.Nodes;
using Practice;

namespace Tests.Server;

public class DailyTaskTests
{
    [Fact]
    public async Task Lands_are_only_asked_for_when_the_hero_may_travel_to_them()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Rowan");
        using var bus = await player.Bus();
        // Tasks are drawn anew each day, so many days are tried before its absence means anything.
        for (var day = 0; day < 20; day++)
        {
            server.Command("day");
            Assert.Null(await Journey());
        }
        server.Command("level 4");
        for (var day = 0; await Journey() == null; day++)
        {
            // Keeps the loop from running forever if the task never comes up.
            Assert.True(day < 100, "There is never such a task.");
            server.Command("day");
        }
        foreach (var place in (string[])["barrow", "elderwood", "elderwood", "greyfen"]) server.Command($"deed travel {place}"); // the first is a dungeon
        // Of four deeds two count: the dungeon does not, nor does the second visit to elderwood.
        Assert.Equal(["elderwood", "greyfen"], (await Journey())!["visitedLocations"]!.AsArray().Select(land => $"{land}"));

        async Task<JsonNode?> Journey() => (await player.Send("GET", player.HeroPath + "/state"))["tasks"]!.AsArray()
            .FirstOrDefault(task => $"{task!["$type"]}" == "Tasks.LocationCountTask");
    }
}
