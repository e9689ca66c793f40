/*
 * Leads a clan through sieges of one city: won by battles, lost for want of them, ended without a
 * winner, and interrupted by a restart. In most of the tests a hero first enters the city and a
 * server command frees it, then a POST declares the siege and a PUT takes a hero to the field.
 * EnterCity and Place are the shared helpers for getting into the city and for asking where a hero
 * is. Clan news and battle results come over the bus, the course of the siege over the map.
 */
using System.Text.Json.Nodes;
using Practice;

namespace Tests.Server;

public class SiegeTests
{
    /// <summary>
    /// The same body serves to declare a siege and to join it. The path names no hero, so callers
    /// add Me as the query.
    /// </summary>
    private const string Clan = "/clans/clan-lucerna/siege", City = """{"locationId":"elderwood","cityId":"SilverfordCity"}""";

    [Fact]
    public async Task A_clan_takes_a_city_by_what_its_heroes_win_before_the_walls()
    {
        await using var server = await PracticeServer.Start(new(Pace: 10, IsAuto: true));
        await using var rowan = await Player.Guest(server.Address, "Rowan");
        await using var hazel = await Player.Guest(server.Address, "Hazel");
        using var other = await hazel.Bus();
        using var bus = await rowan.Bus();
        // Both join the clan, but only Rowan with the word admin, and the refusal of Hazel below
        // rests on that difference.
        foreach (var command in (string[])["clan join admin @Rowan", "clan join @Hazel", "level 14 @Rowan", "gold 9000 @Rowan"]) server.Command(command);
        Assert.Equal(400, (await rowan.Ask("POST", $"{Clan}?{rowan.Me}", City)).Status); // it is theirs already
        // The command is given while the hero is inside and the map line is open; the line is
        // closed right after it.
        using (await EnterCity(server, rowan, bus)) server.Command("siege free @Rowan");

        // Hazel is refused for who she is, with 403. Rowan's refusals are 400, since he may
        // declare a siege but not at that moment.
        Assert.Equal(403, (await hazel.Ask("POST", $"{Clan}?{hazel.Me}", City)).Status);
        await rowan.Send("POST", $"{Clan}?{rowan.Me}", City);
        // Rowan declares, yet it is Hazel's bus that is read: the news must reach other members
        // too. The id is nested, a cityId within a cityId.
        Assert.Equal("SilverfordCity", $"{(await other.Next("ClanEvents.SiegeUpdated"))["cityId"]!["cityId"]}");
        // The event carries the change and not the balance. Picking it by its reason passes over
        // other changes of resources, such as gold given by command.
        Assert.Equal(-500, (await bus.Next("HeroEvents.ResourcesUpdated", m => $"{m["reason"]}" == "siege"))["resources"]![0]!["count"]!.GetValue<int>());
        Assert.Equal(400, (await rowan.Ask("POST", $"{Clan}?{rowan.Me}", City)).Status);
        Assert.Equal(400, (await rowan.Ask("PUT", $"{Clan}?{rowan.Me}", City)).Status); // too early
        // She leaves before the siege opens, so her PUT further down fails for want of a clan and
        // not for being early.
        server.Command("clan leave @Hazel");
        while (await Left("openTime") > 0) await Task.Delay(100, TestContext.Current.CancellationToken);
        // The same call was refused while openTime was above zero. Now it answers with the hero's
        // new location.
        Assert.Equal("silverford-walls", $"{(await rowan.Send("PUT", $"{Clan}?{rowan.Me}", City))["locationId"]}");
        Assert.Equal(400, (await hazel.Ask("PUT", $"{Clan}?{hazel.Me}", City)).Status);

        // Comes after the PUT, so that the location loaded here, in which Meet finds its way, is
        // the field before the walls.
        using (var map = (await rowan.EnterMap()).Map)
        {
            await map.Next("Reflection.Message", m => $"{m["message"]}" == "siege-begins");
            foreach (var bot in (string[])["levy-2", "levy-1", "levy-4"])
            {
                using var battle = await rowan.Fight(await rowan.Meet(map, bot));
                Assert.Equal("win", $"{(await battle.Next("Battle.Finished"))["status"]}");
                // The next challenge waits until the hero's own line has told of the battle's end,
                // which comes over another socket than the result above.
                await bus.Next("HeroEvents.BattleFinished");
            }
            await map.Next("Reflection.Message", m => $"{m["message"]}" == "siege-win");
        }
        // Victory sends the hero back without a request, and the city changes hands. Another
        // declaration is then refused, as it was at the start.
        Assert.Equal("elderwood", await Place(rowan));
        Assert.Equal("clan-lucerna", $"{(await CityState())["ownerId"]}");
        Assert.Equal(400, (await rowan.Ask("POST", $"{Clan}?{rowan.Me}", City)).Status);

        Task<JsonNode> CityState() => rowan.Send("GET", "/locations/elderwood/cities/SilverfordCity");
        // The argument is the name of a field in the siege, so this works only while a siege is
        // under way.
        async Task<long> Left(string time) => (await CityState())["siege"]![time]!.GetValue<long>();
    }

    [Fact]
    public async Task A_city_falls_that_its_clan_does_not_defend()
    {
        await using var server = await PracticeServer.Start(new(Pace: 50));
        await using var rowan = await Player.Guest(server.Address, "Rowan");
        using var bus = await rowan.Bus();
        server.Command("clan join");
        // No POST follows here: the command alone brings the siege about, and the news of it is
        // awaited before the hero joins.
        using (await EnterCity(server, rowan, bus)) server.Command("siege");
        await bus.Next("ClanEvents.SiegeUpdated");
        await rowan.Send("PUT", $"{Clan}?{rowan.Me}", City);
        using var map = (await rowan.EnterMap()).Map;
        // Nobody is challenged in this test, so the loss has to come by itself.
        await map.Next("Reflection.Message", m => $"{m["message"]}" == "siege-loss");
        // Only the loss is checked, not who holds the city now.
        Assert.NotEqual("clan-lucerna", $"{(await rowan.Send("GET", "/locations/elderwood/cities/SilverfordCity"))["ownerId"]}");
    }

    [Fact]
    public async Task Members_who_beat_each_other_breach_no_walls()
    {
        await using var server = await PracticeServer.Start(new(Pace: 10, IsAuto: true));
        await using var rowan = await Player.Guest(server.Address, "Rowan");
        await using var hazel = await Player.Guest(server.Address, "Hazel");
        using var rowanBus = await rowan.Bus();
        using var hazelBus = await hazel.Bus();
        foreach (var command in (string[])["clan join admin @Rowan", "clan join @Hazel", "gold 9000 @Rowan"]) server.Command(command);
        // Both heroes are in the city with their map lines open when the command is given. The
        // lines close after it, Rowan's first.
        using (await EnterCity(server, hazel, hazelBus))
        using (await EnterCity(server, rowan, rowanBus)) server.Command("siege free @Rowan");
        await rowan.Send("POST", $"{Clan}?{rowan.Me}", City);
        while ((await rowan.Send("GET", "/locations/elderwood/cities/SilverfordCity"))["siege"]!["openTime"]!.GetValue<long>() > 0)
            await Task.Delay(100, TestContext.Current.CancellationToken);
        foreach (var hero in new[] { rowan, hazel }) await hero.Send("PUT", $"{Clan}?{hero.Me}", City);

        using var map = (await rowan.EnterMap()).Map;
        using var other = (await hazel.EnterMap()).Map;
        await map.Next("Reflection.Message", m => $"{m["message"]}" == "siege-begins");
        await map.Send($$"""{"$type":"Reflection.Challenge","opponentId":"{{hazel.HeroId}}"}""");
        // The challenge names a fellow member instead of a bot. Each of the two is invited on a
        // map line of their own, and each accepts.
        using var battle = await rowan.Fight(await map.Next("Reflection.HeroIsAttacked"));
        using var answer = await hazel.Fight(await other.Next("Reflection.HeroIsAttacked"));
        await rowanBus.Next("HeroEvents.BattleFinished");
        server.Command("siege over @Rowan");
        // No text is filtered here, so the very next message must be the end. Had the battle
        // between members counted, a siege-win would have come first and failed the test.
        Assert.Equal("siege-over", $"{(await map.Next("Reflection.Message"))["message"]}");
    }

    [Fact]
    public async Task Nobody_stays_on_the_field_when_the_server_or_the_hero_was_away()
    {
        // Declared outside both blocks, because the second server has to find what the first one
        // stored.
        using var file = new WorldFile();
        Player guest;
        await using (var server = await PracticeServer.Start(new(DataFile: file, Pace: 50)))
        {
            await using var rowan = await Player.Guest(server.Address, "Rowan");
            // Keeps the player within reach after its block has disposed it. Return needs only its
            // ids and token, which outlast that.
            guest = rowan;
            using var bus = await rowan.Bus();
            server.Command("clan join admin");
            using (await EnterCity(server, rowan, bus)) server.Command("siege free");
            await rowan.Send("POST", $"{Clan}?{rowan.Me}", City);
            await rowan.Send("PUT", $"{Clan}?{rowan.Me}", City);
            Assert.Equal("silverford-walls", await Place(rowan));
        }
        // The first server is disposed at the end of its block, so the two never run on the file
        // together.
        await using (var server = await PracticeServer.Start(new(DataFile: file, Pace: 50)))
        {
            await using var rowan = guest.Return(server.Address);
            // The hero is still on the field right after the restart, and only later is it brought
            // home. The loop below asks until then and has no limit but the cancelling of the
            // test.
            Assert.Equal("silverford-walls", await Place(rowan));
            while (await Place(rowan) != "elderwood") await Task.Delay(200, TestContext.Current.CancellationToken);
        }
    }

    /// <summary>
    /// The caller opens the bus beforehand, since the entry is told there, and disposes the map
    /// line it gets back.
    /// </summary>
    private static async Task<Player.Socket> EnterCity(PracticeServer server, Player player, Player.Socket bus)
    {
        var map = (await player.EnterMap()).Map;
        // Puts the hero at the city by command, which spares the walk. Here the hero is named by
        // id, elsewhere by name.
        server.Command($"go SilverfordCity @{player.HeroId}");
        await map.Send("""{"$type":"Reflection.EnterCity","cityId":"SilverfordCity"}""");
        await bus.Next("HeroEvents.CityEntered");
        return map;
    }

    /// <summary>
    /// Opens a short line of its own and asks only for the profile, so the location and cell that
    /// EnterMap keeps for walking are left alone.
    /// </summary>
    private static async Task<string> Place(Player player)
    {
        using var map = await player.Map();
        await map.Send("""{"$type":"Reflection.RequireOwnProfile"}""");
        return $"{(await map.Next("Reflection.FullHero"))["locationId"]}";
    }
}
