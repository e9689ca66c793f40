using Practice;

namespace Tests.Server;

public class MapTests
{
    [Fact]
    public async Task Heroes_see_each_other_walk_and_impossible_steps_are_taken_back()
    {
        await using var server = await PracticeServer.Start(new());
        await using var walker = await Player.Guest(server.Address, "Walker");
        await using var watcher = await Player.Guest(server.Address, "Watcher");
        var (own, start) = await walker.EnterMap();
        var (seen, _) = await watcher.EnterMap();
        await seen.Next("Reflection.Hero", m => m["id"]!.GetValue<string>() == walker.HeroId);
        await seen.Next("Reflection.HeroIsCome", m => m["id"]!.GetValue<string>() == walker.HeroId);

        // Clients announce the cell they start from, too.
        await own.Send(Player.Step(start.X, start.Y));
        await own.Send(Player.Step(start.X, start.Y + 1));
        var step = await seen.Next("Reflection.CoordinateChanged", m => m["id"]!.GetValue<string>() == walker.HeroId);
        Assert.Equal(start.Y + 1, step["y"]!.GetValue<int>());
        await own.Send(Player.Step(start.X, start.Y + 5));
        var back = await own.Next("Reflection.MoveIsCancelled");
        Assert.Equal((start.X, start.Y + 1), (back["x"]!.GetValue<int>(), back["y"]!.GetValue<int>()));

        own.Dispose();
        await seen.Next("Reflection.HeroDisconnected", m => m["id"]!.GetValue<string>() == walker.HeroId);
    }

    [Fact]
    public async Task Village_hires_out_troops_to_the_hero_inside()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Recruiter");
        var bus = await player.Bus();
        var map = (await player.EnterMap()).Map;
        var before = await player.Send("GET", player.HeroPath + "/state");
        var village = await player.WalkTo(map, "World.Hire");
        await map.Send($$"""{"$type":"Reflection.EnterCity","cityId":"{{village}}"}""");
        await bus.Next("HeroEvents.CityEntered", m => m["cityId"]!.GetValue<string>() == village);

        await player.Send("POST", player.HeroPath + "/hire-units", """{"units":[{"unitId":"peasant","count":2,"slotId":0}]}""");
        Assert.Equal(2, (await bus.Next("HeroEvents.TroopsUpdated"))["troops"]![0]!["count"]!.GetValue<int>());
        var after = await player.Send("GET", player.HeroPath + "/state");
        Assert.Equal(before["troops"]![0]!["count"]!.GetValue<int>() + 2, after["troops"]![0]!["count"]!.GetValue<int>());
    }

    [Fact]
    public async Task Challenge_leads_through_a_battle_to_its_spoils()
    {
        await using var server = await PracticeServer.Start(new(Pace: 50, IsAuto: true));
        await using var player = await Player.Guest(server.Address, "Fighter");
        var bus = await player.Bus();
        var map = (await player.EnterMap()).Map;
        // The gentlest creature about; a bot may be asleep or wander off, so the hero tries until it is met. Or something wilder is quicker.
        var invitation = await player.Meet(map, "peasant-3");
        var battle = await player.Fight(invitation);
        var state = await battle.Next("Battle.State");
        Assert.Equal(100, state["arena"]!["obstacles"]!.AsArray().Count);
        Assert.Equal($"{invitation["aggressorId"]}", $"{(await player.Send("GET", player.HeroPath + "/state"))["battle"]!["aggressorId"]}");

        var result = await battle.Next("Battle.Finished");
        await bus.Next("HeroEvents.BattleFinished");
        var after = await player.Send("GET", player.HeroPath + "/state");
        Assert.Null(after["battle"]);
        Assert.NotEmpty(after["troops"]!.AsArray());
        Assert.Equal(result["experience"]!.GetValue<int>(), after["experience"]!.GetValue<int>());
    }
}
