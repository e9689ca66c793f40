/*
 * Checks duels between two players and against heroes played by the server: the challenge, its
 * refusal, the battle and the faces sent in it. A challenge is told on the bus, Asked turns it
 * into the shape that Player.Fight takes, and a BattleCopy then follows the battle. Both players
 * of a duel get a request of their own for the same battle. Honour is all that is at stake, so
 * troops are counted before and after.
 */
using System.Text.Json.Nodes;
using Practice;

namespace Tests.Server;

public class DuelTests
{
    [Fact]
    public async Task Two_heroes_fight_for_honour_alone()
    {
        await using var server = await PracticeServer.Start(new(Pace: 60, IsAuto: true));
        await using var rowan = await Player.Guest(server.Address, "Rowan");
        await using var hazel = await Player.Guest(server.Address, "Hazel");
        var (first, second) = (await rowan.Bus(), await hazel.Bus());
        // Counted for both together, since either may win.
        var troops = await Troops(rowan) + await Troops(hazel);
        await rowan.Send("POST", $"{hazel.HeroPath}/duel?{rowan.Me}");
        var (own, request) = (await Asked(first), await Asked(second));
        Assert.Equal(rowan.HeroId, $"{request["aggressorId"]}");

        // The one challenged may look at the challenger before joining, by showing the battle's id
        // and the sign that came with the request.
        var profile = await hazel.Send("GET", $"{rowan.HeroPath}/duel-profile?{hazel.Me}"
            + $"&battleId={request["battleId"]}&aggressorId={rowan.HeroId}&sign={request["sign"]}");
        Assert.Equal("Rowan", $"{profile["name"]}");
        Assert.Equal(2, profile["troops"]!.AsArray().Count);

        var waiting = await rowan.Fight(own);
        var joined = await hazel.Fight(request);
        var copies = new[] { await BattleCopy.Of(waiting, rowan.HeroId), await BattleCopy.Of(joined, hazel.HeroId) };
        await joined.Send("""{"$type":"Chat.SubmitMessage","message":3}""");
        // Battle.Finished is waited for as well, so that a face that never comes fails the
        // comparison below instead of blocking the test. The ?. is there for that case, when no
        // participant is named.
        var face = await copies[0].Until("Chat.MessageSubmitted", "Battle.Finished");
        Assert.Equal((hazel.HeroId, "3"), ($"{face["participantId"]?["heroId"]}", $"{face["message"]}"));
        var results = new[] { await copies[0].Until("Battle.Finished"), await copies[1].Until("Battle.Finished") };
        // Who wins is open, but there must be one of each. Sorted by name, loss comes before win.
        Assert.Equal(["loss", "win"], results.Select(r => $"{r["status"]}").Order());
        Assert.All(results, r => Assert.All(r["lostTroops"]!.AsArray(), t => Assert.Equal(0, t!["count"]!.GetValue<int>())));
        Assert.Equal(troops, await Troops(rowan) + await Troops(hazel));
    }

    [Fact]
    public async Task Refused_and_abandoned_duels_free_both_sides()
    {
        await using var server = await PracticeServer.Start(new());
        await using var rowan = await Player.Guest(server.Address, "Rowan");
        await using var hazel = await Player.Guest(server.Address, "Hazel");
        var (first, second) = (await rowan.Bus(), await hazel.Bus());
        var ask = $"{hazel.HeroPath}/duel?{rowan.Me}";

        await rowan.Send("POST", ask);
        // While a challenge is open the same one cannot be made again.
        Assert.Equal(400, (await rowan.Ask("POST", ask)).Status);
        var (own, request) = (await Asked(first), await Asked(second));
        var line = await rowan.Fight(own);
        // Ends with an empty sign, so that a wrong and the right one can be appended in turn.
        var refusal = $"/battles/cancel?battleId={request["battleId"]}&{hazel.Me}&isDuel=true&token={hazel.Token}&sign=";
        Assert.Equal(403, (await hazel.Ask("POST", refusal + "made-up")).Status);
        await hazel.Send("POST", refusal + request["sign"]);
        // The challenger, already waiting on the battle's line, is told of the refusal there.
        await line.Next("Battle.Cancelled");
        line.Dispose();

        // This succeeds only if the refusal has freed both heroes. The second duel is then
        // abandoned by closing the challenger's line.
        await rowan.Send("POST", ask);
        (own, request) = (await Asked(first), await Asked(second));
        (await rowan.Fight(own)).Dispose();
        // Only then is the challenger free to ask again.
        while ((await rowan.Ask("POST", ask)).Status != 200) await Task.Delay(10, TestContext.Current.CancellationToken);
    }

    [Fact]
    public async Task Wandering_hero_challenges_and_answers_faces()
    {
        await using var server = await PracticeServer.Start(new(Pace: 20));
        await using var player = await Player.Guest(server.Address, "Rowan");
        var bus = await player.Bus();
        server.Command("duel");
        var line = await player.Fight(await Asked(bus));
        var copy = await BattleCopy.Of(line, player.HeroId);
        await line.Send("""{"$type":"Chat.SubmitMessage","message":5}""");
        // The first message is the player's own face coming back. It is read here, so that the
        // next one is the answer.
        await copy.Until("Chat.MessageSubmitted");
        Assert.Contains($"{(await copy.Until("Chat.MessageSubmitted"))["message"]}", new[] { "0", "1", "2", "3", "4", "5" });
        await line.Send("""{"$type":"Battle.Retreat","isSafe":false}""");
        Assert.True((await copy.Until("Battle.Finished"))["isDuel"]!.GetValue<bool>());
    }

    [Fact]
    public async Task Whoever_is_played_by_the_server_takes_a_challenge()
    {
        await using var server = await PracticeServer.Start(new(Pace: 60, IsAuto: true));
        await using var player = await Player.Guest(server.Address, "Rowan");
        var bus = await player.Bus();
        // Nobody is signed in for this hero, so the server has to take up the challenge itself.
        await player.Send("POST", $"/users/user-vesper/heroes/hero-vesper/duel?{player.Me}");
        var copy = await BattleCopy.Of(await player.Fight(await Asked(bus)), player.HeroId);
        Assert.Equal("loss", $"{(await copy.Until("Battle.Finished"))["status"]}");
    }

    /// <summary>The request in the shape of an invitation to battle.</summary>
    private static async Task<JsonNode> Asked(Player.Socket bus)
    {
        var request = await bus.Next("HeroEvents.DuelRequestAdded");
        // The text is copied into a new value, because a JsonNode that already has a parent cannot
        // be set in a second place.
        request["aggressorId"] = $"{request["aggressorHeroId"]}";
        return request;
    }

    private static async Task<int> Troops(Player player) =>
        (await player.Send("GET", player.HeroPath + "/state"))["troops"]!.AsArray().Sum(t => t!["count"]!.GetValue<int>());
}
