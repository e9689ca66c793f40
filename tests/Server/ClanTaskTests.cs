/*
 * Follows one clan task from the first deed to its reward and the next stage. Console commands do
 * the deeds and change the player's role, the bus tells what becomes of the task, and requests
 * fetch the reward. A second server on the same world file then shows that progress on the new
 * stage was kept, found by the id remembered in next.
 */
using System.Text.Json.Nodes;
using Practice;

namespace Tests.Server;

public class ClanTaskTests
{
    private const string Clan = "/clans/clan-lucerna";

    [Fact]
    public async Task What_members_do_brings_the_clan_a_reward_and_the_next_stage()
    {
        using var file = new WorldFile();
        Player guest;
        string next;
        await using (var server = await PracticeServer.Start(new(DataFile: file)))
        {
            await using var player = await Player.Guest(server.Address, "Rowan");
            guest = player;
            using var bus = await player.Bus();
            server.Command("deed fell goblin 50"); // nobody's clan has any of it
            server.Command("clan join regular");
            server.Command("clan work");
            // The first update heard holds a single unit of work, so the deeds done before joining
            // have brought nothing.
            Assert.Equal(1, Done((await bus.Next("ClanEvents.ClanTaskUpdated"))["clanTask"]!));
            server.Command("deed fell goblin 1000");
            var done = (await bus.Next("ClanEvents.ClanTaskUpdated", m => $"{m["clanTask"]!["groupId"]}" == "goblins"))["clanTask"]!;
            // Work beyond the goal is cut off: of 1000 only the 120 asked for are counted.
            Assert.Equal(("true", "120", 120), ($"{done["isCompleted"]}", $"{done["numberOfUnits"]}", Done(done)));

            var take = $"{Clan}/take-clan-task-reward?{player.Me}";
            var which = $$"""{"taskId":"{{done["id"]}}"}""";
            // A regular member may not take the reward, a vice may, and a second attempt fails
            // because the task is already settled.
            Assert.Equal(403, (await player.Ask("POST", take, which)).Status);
            server.Command("clan role vice");
            await player.Send("POST", take, which);
            Assert.Equal(400, (await player.Ask("POST", take, which)).Status);
            var reward = await bus.Next("ClanEvents.ResourcesUpdated.v1");
            Assert.Equal(("storage", "iron", "40"), ($"{reward["storageType"]}", $"{reward["resources"]![0]!["id"]}", $"{reward["resources"]![0]!["count"]}"));
            Assert.Equal($"{done["id"]}", $"{(await bus.Next("ClanEvents.ClanTaskRemoved"))["clanTask"]!["id"]}");
            var begun = (await bus.Next("ClanEvents.ClanTaskAdded"))["clanTask"]!;
            next = $"{begun["id"]}";
            // The next stage belongs to the same group, asks for twice as much (240 after 120) and
            // starts from nothing, without the surplus of the last one.
            Assert.Equal(("goblins", "1", "240", 0), ($"{begun["groupId"]}", $"{begun["stage"]}", $"{begun["numberOfUnits"]}", Done(begun)));
            // Falls to the new stage and is looked for after the restart.
            server.Command("deed fell goblin 7");
        }
        await using (var server = await PracticeServer.Start(new(DataFile: file)))
        {
            await using var player = guest.Return(server.Address);
            var kept = (await player.Send("GET", $"{Clan}?{player.Me}"))["tasks"]!.AsArray().Single(task => $"{task!["id"]}" == next)!;
            Assert.Equal("7", $"{kept["contributors"]![player.HeroId]}");
        }
    }

    /// <summary>
    /// Adds up the shares of all contributors, kept by hero: 3 and 4 give 7, and an empty list
    /// gives 0.
    /// </summary>
    private static int Done(JsonNode task) => task["contributors"]!.AsObject().Sum(share => (int)share.Value!);
}
