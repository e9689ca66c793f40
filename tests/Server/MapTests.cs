/*
 * Plays heroes through Player against a practice server and checks what the server tells them and
 * keeps of them. Each test starts a server of its own, so nothing carries over from one to the
 * next. What happens is heard on three lines, the map socket, the bus and the battle socket, while
 * the lasting result is read over HTTP from the hero's state. Next drops the messages it passes
 * over, so the order in which a test waits is part of what it checks.
 */
using System.Text.Json.Nodes;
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
        // These two waits also fix an order: had the arrival been told before the hero itself, the
        // first wait would have dropped it and the second would wait in vain.
        await seen.Next("Reflection.Hero", m => m["id"]!.GetValue<string>() == walker.HeroId);
        await seen.Next("Reflection.HeroIsCome", m => m["id"]!.GetValue<string>() == walker.HeroId);

        // Clients announce the cell they start from, too.
        await own.Send(Player.Step(start.X, start.Y));
        await own.Send(Player.Step(start.X, start.Y + 1));
        // The first change heard must already carry the new row. A server that passed the
        // announced start cell on as a move would fail here.
        var step = await seen.Next("Reflection.CoordinateChanged", m => m["id"]!.GetValue<string>() == walker.HeroId);
        Assert.Equal(start.Y + 1, step["y"]!.GetValue<int>());
        // From the row start.Y + 1 this is a jump of four cells. The refusal must name the last
        // accepted cell, not the one the hero started from.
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
        // The steps are sent without waiting for answers. EnterCity follows on the same socket, so
        // it goes out after all of them.
        var village = await player.WalkTo(map, "World.Hire");
        await map.Send($$"""{"$type":"Reflection.EnterCity","cityId":"{{village}}"}""");
        await bus.Next("HeroEvents.CityEntered", m => m["cityId"]!.GetValue<string>() == village);

        await player.Send("POST", player.HeroPath + "/hire-units", """{"units":[{"unitId":"peasant","count":2,"slotId":0}]}""");
        // The event tells only what was added, while the state gives the whole stack: with 10
        // peasants before, the event says 2 and the state 12.
        Assert.Equal(2, (await bus.Next("HeroEvents.TroopsUpdated"))["troops"]![0]!["count"]!.GetValue<int>());
        var after = await player.Send("GET", player.HeroPath + "/state");
        Assert.Equal(before["troops"]![0]!["count"]!.GetValue<int>() + 2, after["troops"]![0]!["count"]!.GetValue<int>());
        Assert.Contains(village, server.Command("attack sure")); // nobody is attacked in there
    }

    /// <summary>
    /// The flag is the value expected in the invitation's indisputable field; the rest of the
    /// course is the same for both commands.
    /// </summary>
    [Theory, InlineData("attack", false), InlineData("attack sure", true)]
    public async Task Whoever_missed_an_attack_hears_of_it_when_the_line_is_back(string attack, bool isSure)
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Deaf");
        using var bus = await player.Bus();
        var map = (await player.EnterMap()).Map;
        server.Command("deaf map 1");
        // The command reports success although the hero does not hear of it. The loop below reads
        // the line until it is closed, when Text gives null, and fails if the attack turns up
        // before that.
        Assert.Equal("done", server.Command(attack));
        while (await map.Text() is { } text) Assert.DoesNotContain("HeroIsAttacked", text);
        // No second attack is ordered, so the invitation must be the missed one told again.
        // EnterMap drops what comes before FullHero, hence it has to arrive after that.
        map = (await player.EnterMap()).Map;
        var invitation = await map.Next("Reflection.HeroIsAttacked");
        Assert.Equal(isSure, invitation["indisputable"]!.GetValue<bool>());
        using var battle = await player.Fight(invitation);
        await battle.Next("Battle.State");
    }

    [Fact]
    public async Task Troops_of_bots_are_paid_only_when_all_of_them_find_a_place()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Patron");
        await player.Bus();
        var map = (await player.EnterMap()).Map;
        await player.Send("POST", "/practice/gold", "90000 @Patron");
        // Troops counts the stacks, not the units in them, because it is places that run out.
        async Task<(int Troops, long Gold)> Own()
        {
            var state = await player.Send("GET", player.HeroPath + "/state");
            return (state["troops"]!.AsArray().Count, state["resources"]!.AsArray().First(r => $"{r!["id"]}" == "gold")!["count"]!.GetValue<long>());
        }
        async Task<JsonNode> Offer()
        {
            await player.Send("POST", "/practice/offer", "@Patron");
            return await map.Next("Reflection.Diplomacy");
        }
        async Task Accept(JsonNode offer)
        {
            // The acceptance gets no answer that is waited for here. The list asked for after it
            // on the same socket shows that its turn has passed, so Own then reads a settled
            // state.
            await map.Send($$"""{"$type":"Reflection.AcceptBotArmy","botId":"{{offer["botId"]}}"}""");
            await map.Send("""{"$type":"Reflection.RequestHeroes"}""");
            await map.Next("Reflection.HeroList"); // answered in turn
        }

        // Tuple parts are evaluated from left to right, so the state is read after the offer was
        // made but before it is accepted.
        var (offer, before) = (await Offer(), await Own());
        await Accept(offer);
        var after = await Own();
        // Each stack of the offered army takes a place of its own, and the price is paid once for
        // all of them.
        Assert.Equal((before.Troops + offer["army"]!.AsArray().Count, before.Gold - offer["price"]![0]!["count"]!.GetValue<long>()), after);

        // The last places are taken between the offer and the answer.
        await player.Send("POST", player.HeroPath + "/retire-troops", """{"slotIds":[1,2,3]}""");
        offer = await Offer();
        // Only slot 0 was kept. Each split moves one unit from it to a free place, so 1 + 3 = 4
        // stacks stand where the offer had counted on room.
        for (var i = 0; i < 3; i++) await player.Send("POST", player.HeroPath + "/split-troop", """{"sourceId":0,"count":1}""");
        await Accept(offer);
        // Both halves matter: no part of the army has squeezed in, and the gold is what it was
        // after the first deal.
        Assert.Equal((4, after.Gold), await Own());
        // Ask is used because Send would fail the test on any status but 200. With no place left
        // an offer is not even made.
        Assert.Equal(400, (await player.Ask("POST", "/practice/offer", "@Patron")).Status);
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
        // Both ids are turned into text, so they compare equal whatever JSON type each message
        // uses.
        Assert.Equal($"{invitation["aggressorId"]}", $"{(await player.Send("GET", player.HeroPath + "/state"))["battle"]!["aggressorId"]}");

        var result = await battle.Next("Battle.Finished");
        // Battle and bus are separate sockets, so the end of the battle on one says nothing about
        // the other. The state is read only once the hero's own line has told of it too.
        await bus.Next("HeroEvents.BattleFinished");
        var after = await player.Send("GET", player.HeroPath + "/state");
        Assert.Null(after["battle"]);
        Assert.NotEmpty(after["troops"]!.AsArray());
        // The battle's gain can equal the hero's total only because a new hero starts with no
        // experience.
        Assert.Equal(result["experience"]!.GetValue<int>(), after["experience"]!.GetValue<int>());
    }

    [Fact]
    public async Task Scout_tells_what_the_battle_then_shows()
    {
        await using var server = await PracticeServer.Start(new(Pace: 50, IsAuto: true));
        await using var player = await Player.Guest(server.Address, "Scout");
        var map = (await player.EnterMap()).Map;
        await map.Send("""{"$type":"Reflection.Scout","id":"peasant-3"}""");
        var report = await map.Next("Reflection.Scouted");
        // 17 peasants for 12 each are worth 68, which is nearer to 100 than to 10.
        Assert.Equal(("2", "450", "11"), ($"{report["gold"]}", $"{report["strength"]}", $"{report["mana"]}"));
        // The order of the stacks counts as well: 10 and 7 make up the 17 peasants.
        Assert.Equal(["10", "7"], report["army"]!.AsArray().Select(t => $"{t!["count"]}"));
    }
}
