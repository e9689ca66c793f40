/*
 * Follows a hero from place to place on a practice server: by teleport routes, into a dungeon and
 * out again, and through the assets each place needs. Requests go over the web calls, while the
 * map socket and the event socket tell what came of them. Console commands of the server replace
 * the long way to a level, to gold or to a distant spot. A change of location needs EnterMap
 * again, as the dungeon test shows on the way in and on the way out.
 */
using System.Text.Json.Nodes;
using Practice;

namespace Tests.Server;

public class TravelTests
{
    [Fact]
    public async Task Every_place_can_be_loaded_from_the_asset_address()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Traveller");
        var bundles = (await player.Send("GET", "/assets/android1.2.3/android1.2.3?t=1"))["bundles"]!.AsObject();
        await player.EnterMap();
        var routes = (await player.Send("GET", player.HeroPath + "/teleports"))["routes"]!.AsArray();
        foreach (var place in routes.Select(r => r!["destination"]!["minimapId"]!.GetValue<string>()).Distinct())
        {
            Assert.True(bundles.ContainsKey($"maps/scenes/{place}scene"));
            var ground = (await player.Send("GET", $"/assets/android1.2.3/minimaps/{place}_minimap"))["ground"]!.AsArray();
            // Single holds two demands: all rows of the ground are equally long, and there is at
            // least one row.
            Assert.Single(ground.Select(row => row!.GetValue<string>().Length).Distinct());
        }
        // A dependency that is no bundle itself could not be loaded from the same list.
        Assert.All(bundles.SelectMany(b => b.Value!["dependencies"]!.AsArray()), name => Assert.True(bundles.ContainsKey(name!.GetValue<string>())));
    }

    [Fact]
    public async Task City_sells_no_way_into_a_land_that_is_closed_still()
    {
        await using var server = await PracticeServer.Start(new(Pace: 50));
        await using var player = await Player.Guest(server.Address, "Novice");
        var bus = await player.Bus();
        var map = (await player.EnterMap()).Map;
        await map.Send($$"""{"$type":"Reflection.EnterCity","cityId":"{{await player.WalkTo(map, "World.City")}}"}""");
        await bus.Next("HeroEvents.CityEntered");
        Assert.Equal(["elderwood"], await Lands());
        // The route is missing from the list, but a client could still ask for it by name, so the
        // request itself must fail too.
        Assert.NotEqual(200, (await player.Ask("POST", player.HeroPath + "/port-hero", """{"routeId":"GreywatchCity"}""")).Status);
        server.Command("level 4");
        Assert.Equal(["elderwood", "greyfen"], await Lands());

        // Asks the server anew on each call, which is how the same function shows the lands before
        // and after level 4.
        async Task<string[]> Lands() =>
            [.. (await player.Send("GET", player.HeroPath + "/teleports"))["routes"]!.AsArray().Select(r => $"{r!["destination"]!["locationId"]}").Distinct().Order()];
    }

    [Fact]
    public async Task Hero_enters_a_dungeon_clears_it_and_comes_home()
    {
        // With IsAuto the battles below come to an end although the test never sends a move.
        await using var server = await PracticeServer.Start(new(Pace: 50, IsAuto: true));
        await using var player = await Player.Guest(server.Address, "Delver");
        var bus = await player.Bus();
        server.Command("level 14");
        server.Command("gold 9000");
        // The socket of the land is closed with this block, before the hero enters the dungeon.
        using (var land = (await player.EnterMap()).Map)
        {
            server.Command("go wolf-den");
            await land.Send("""{"$type":"Reflection.EnterCity","cityId":"wolf-den"}""");
            await bus.Next("HeroEvents.CityEntered");
        }
        var route = (await player.Send("GET", player.HeroPath + "/personaldungeons"))["routes"]![0]!;
        await player.Send("PUT", player.HeroPath + "/personaldungeons", new JsonObject { ["destinationId"] = route["id"]!.GetValue<string>() }.ToJsonString());
        var location = (await bus.Next("HeroEvents.LocationEntered"))["locationId"]!.GetValue<string>();
        Assert.Equal(route["locationId"]!.GetValue<string>(), location);

        var map = (await player.EnterMap()).Map;
        foreach (var bot in new[] { "wolf-1", "wolf-2" })
        {
            using var battle = await player.Fight(await player.Meet(map, bot));
            var arena = $"{(await battle.Next("Battle.State"))["arena"]!["arenaId"]}";
            Assert.Equal("cave", $"{(await player.Send("GET", $"/assets/android1.2.3/arenas/scenes/{arena}scene"))["land"]}");
            Assert.Equal("win", (await battle.Next("Battle.Finished"))["status"]!.GetValue<string>());
            // Waits until the hero's own events report the end as well, before he goes to meet the
            // next wolf.
            await bus.Next("HeroEvents.BattleFinished");
        }
        await map.Send("""{"$type":"Reflection.FullUpdate"}""");
        await map.Next("Reflection.MissionCompleted");
        map.Dispose();
        var (_, exit) = await player.EnterMap();
        Assert.NotEqual(location, (await bus.Next("HeroEvents.LocationEntered"))["locationId"]!.GetValue<string>());
        // Beside the way down.
        Assert.InRange(Math.Abs(exit.X - 33) + Math.Abs(exit.Y - 8), 1, 2);
    }
}
