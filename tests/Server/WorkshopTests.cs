/*
 * Takes a hero through the workshop of a practice server: craft a helmet, enhance it, break it
 * down, and leave a second craft running over a restart. Storage and purse are first set to known
 * amounts, so that each step can be checked to the piece. Where the server foretells a result, the
 * test asks for that first and compares it with what then happens. Both servers share one data
 * file, which carries the unfinished craft across.
 */
using System.Text.Json.Nodes;
using Practice;

namespace Tests.Server;

public class WorkshopTests
{
    private const string City = "elderwood/SilverfordCity";

    [Fact]
    public async Task What_is_made_enhanced_and_broken_down_costs_and_yields_what_was_said_also_after_a_restart()
    {
        using var file = new WorldFile();
        Player guest;
        await using (var server = await PracticeServer.Start(new(DataFile: file, Pace: 50)))
        {
            await using var player = await Player.Guest(server.Address, "Rowan");
            guest = player;
            using var bus = await TradeTests.Visit(player);
            // A helmet takes 4 iron, 2 leather and 75 gold: three of the iron lie in the storage.
            await player.Send("PUT", $"{player.HeroPath}/storages/{City}", """{"resource":{"resourceId":"iron","count":39}}""");
            await player.Send("PUT", $"{player.HeroPath}/storages/{City}", """{"resource":{"resourceId":"gold","count":580}}""");
            await player.Send("PUT", $"{player.HeroPath}/storages/{City}", """{"resource":{"resourceId":"iron","count":"-36"}}""");
            await player.Send("POST", player.HeroPath + "/craft", """{"recipeId":"head-militia-10"}""");
            // The guest begins with 40 iron, 40 leather and 600 gold. Of the 4 iron, 3 come from
            // the storage and 1 from the 37 carried, leaving 0 and 36. Gold is summed over both
            // places: 600 - 75 = 525.
            Assert.Equal((36, 0, 38, 505 + 20), (await Carried(player, "iron"), await Stored(player, "iron"), await Carried(player, "leather"),
                await Stored(player, "gold") + await Carried(player, "gold")));
            var craft = (await bus.Next("HeroEvents.StorageCraftStarted"))["craft"]!["craftId"];
            Assert.Equal("head-militia-10", $"{(await bus.Next("HeroEvents.CraftFinished"))["recipeId"]}");
            var thing = (await player.Send("POST", player.HeroPath + "/craft/finish", $$"""{"craftId":"{{craft}}"}"""))["thing"]!;

            // Takes chance out of the enhancement, which could otherwise fail and leave nothing to
            // compare.
            server.Command("anvil succeed");
            var offer = await player.Send("GET", $"/outfit/enhance/info?level=10&quality=1&enhancement=0&modifierId={thing["modifierId"]}");
            await player.Send("POST", player.HeroPath + "/enhance", $$"""{"thingId":"{{thing["id"]}}"}""");
            var better = (await bus.Next("HeroEvents.ThingUpgradedEx", m => $"{m["parentId"]}" == $"{thing["id"]}"))["thing"]!;
            // Compared as JSON text, so the order of the improvements has to agree as well as
            // their values.
            Assert.Equal(offer["improvements"]!.ToJsonString(), better["improvements"]!.ToJsonString());
            Assert.Equal(36 - offer["price"]!["resources"]![0]!["count"]!.GetValue<int>(), await Carried(player, "iron"));

            var foresight = await player.Send("GET", player.HeroPath + "/craft/disassemble?tagId=head-militia&thingLevel=10&thingQuality=1&thingPrice=300");
            // Iron and leather are summed over bag and storage, so the check holds whichever of
            // the two comes out and wherever it is put.
            var before = await Carried(player, "iron") + await Stored(player, "iron") + await Carried(player, "leather") + await Stored(player, "leather");
            var parts = (await player.Send("POST", player.HeroPath + "/craft/disassemble", $$"""{"thingId":"{{better["id"]}}"}"""))["resources"]!.AsArray();
            var gained = parts.Sum(p => p!["add"]!.GetValue<int>());
            Assert.Equal((3, 3), (foresight["resCount"]!.GetValue<int>(), gained));
            Assert.Equal(before + gained,
                await Carried(player, "iron") + await Stored(player, "iron") + await Carried(player, "leather") + await Stored(player, "leather"));
            // Started but not finished before the server stops, so it is the one craft the next
            // server must still know.
            await player.Send("POST", player.HeroPath + "/craft", """{"recipeId":"weapon-club-10"}""");
        }
        await using (var server = await PracticeServer.Start(new(DataFile: file)))
        {
            await using var player = guest.Return(server.Address);
            var left = Assert.Single((await player.Send("GET", player.HeroPath + "/craft/state"))["states"]!.AsArray())!;
            Assert.Equal(("weapon-club", City), ($"{left["tagId"]}", $"{left["storageId"]}"));
            await player.Send("POST", player.HeroPath + "/craft/fast-finish", $$"""{"craftId":"{{left["craftId"]}}"}""");
            // The finished club is looked for in the storage of the city where it was begun, not
            // in the bag.
            Assert.Equal("weapon-club", $"{(await Storage(player))["things"]![0]!["tagId"]}");
        }
    }

    private static Task<JsonNode> Storage(Player player) => player.Send("GET", $"{player.HeroPath}/storages/{City}");
    private static async Task<int> Stored(Player player, string id) => Count(await Storage(player), id);
    private static async Task<int> Carried(Player player, string id) => Count(await player.Send("GET", player.HeroPath + "/state"), id);
    /// <summary>
    /// A resource that is not listed counts as 0. Storage and hero state both keep their resources
    /// as id and count, so one reader does for both.
    /// </summary>
    private static int Count(JsonNode held, string id) =>
        held["resources"]!.AsArray().FirstOrDefault(r => $"{r!["id"]}" == id)?["count"]!.GetValue<int>() ?? 0;
}
