/*
 * Checks how heroes join, leave, found and run clans, and what each role may see and do. Players
 * act through requests, the console hands out roles and crystals, and changes are awaited on the
 * buses before the next step builds on them. Send is used where a request should succeed and Ask
 * where its status is the point. Two of the tests start a second server on the same world file and
 * compare what was kept.
 */
using Practice;

namespace Tests.Server;

public class ClanTests
{
    private const string Clan = "/clans/clan-lucerna";

    [Fact]
    public async Task A_clan_takes_in_whom_it_wants_and_remembers_it()
    {
        using var file = new WorldFile();
        Player guest;
        await using (var server = await PracticeServer.Start(new(DataFile: file)))
        {
            await using var rowan = await Player.Guest(server.Address, "Rowan");
            await using var hazel = await Player.Guest(server.Address, "Hazel");
            guest = rowan;
            using var bus = await rowan.Bus();
            using var other = await hazel.Bus();
            // Gives Rowan a role that may accept others but not do everything, which the refusals
            // below depend on.
            server.Command("clan join vice @Rowan");
            Assert.Equal("vice", $"{(await bus.Next("HeroEvents.ClanUpdated"))["clan"]!["roleId"]}");

            await hazel.Send("POST", $"{Clan}/request?{hazel.Me}");
            Assert.Equal("Hazel", $"{(await bus.Next("ClanEvents.RequestAddedLog"))["name"]}");
            // While a request is pending the hero already has a clan, but with an empty role.
            Assert.Equal("", $"{(await other.Next("HeroEvents.ClanUpdated"))["clan"]!["roleId"]}");
            var her = $$"""{"userId":"{{hazel.UserId}}","heroId":"{{hazel.HeroId}}"}""";
            // The one who asks cannot accept the request, whereas a vice can, and only once: the
            // second time there is no request left.
            Assert.Equal(403, (await hazel.Ask("POST", $"{Clan}/accept?{hazel.Me}", her)).Status);
            await rowan.Send("POST", $"{Clan}/accept?{rowan.Me}", her);
            Assert.Equal(400, (await rowan.Ask("POST", $"{Clan}/accept?{rowan.Me}", her)).Status);
            Assert.Equal("regular", $"{(await other.Next("HeroEvents.ClanUpdated"))["clan"]!["roleId"]}");
            // The limits of the two roles: a vice may not change the description, and a regular
            // member may not look into the elite storage.
            Assert.Equal(403, (await rowan.Ask("POST", $"{Clan}/description?{rowan.Me}", """{"description":"Mine"}""")).Status);
            Assert.Equal(403, (await hazel.Ask("GET", $"{Clan}/storages?{hazel.Me}&storage=eliteStorage")).Status);
            // A vice may change this setting, though. It has to be on before the console's
            // applicant comes, who is then let in with no actor named in the log.
            await rowan.Send("PUT", $"{Clan}/settings?{rowan.Me}", """{"isAutoAccept":true}""");
            server.Command("clan role admin @Rowan");
            server.Command("clan ask @Rowan");
            await rowan.Send("POST", $"{Clan}/description?{rowan.Me}", """{"description":"Ours"}""");
            // Deleting the hero also ends the membership, which the log tells as Hazel removed by
            // Hazel.
            await hazel.Send("POST", $"/users/{hazel.UserId}/delete-hero", $$"""{"heroId":"{{hazel.HeroId}}"}""");
        }
        await using (var server = await PracticeServer.Start(new(DataFile: file)))
        {
            await using var rowan = guest.Return(server.Address);
            await using var stranger = await Player.Guest(server.Address, "Sorrel");
            var clan = await rowan.Send("GET", $"{Clan}?{rowan.Me}");
            // Each happening once, and told as fully as when it happened. Whom the clan's own rule lets in has nobody to thank.
            Assert.Equal(
                ["RequestAcceptedEx Rowan by ", "RequestAddedLog Hazel by Hazel", "RequestAcceptedEx Hazel by Rowan", "IsAutoAcceptUpdated Rowan by ",
                    "MemberUpdatedEx Rowan by Rowan", "RequestAcceptedEx Tobiah by ", "MemberRemovedEx Hazel by Hazel"],
                (await rowan.Send("GET", $"{Clan}/log?userId={rowan.UserId}&count=50"))["log"]!.AsArray().Select(line => line!["event"]!)
                    .Select(e => $"{$"{e["$type"]}"["ClanEvents.".Length..]} {e["heroName"]} by {e["actorHeroName"]}"));
            // The log is for members only.
            Assert.Equal(403, (await stranger.Ask("GET", $"{Clan}/log?userId={stranger.UserId}&count=50")).Status);
            // The 14 include Rowan and Tobiah but no longer Hazel.
            Assert.Equal(("Ours", "true", 14), ($"{clan["description"]}", $"{clan["isAutoAccept"]}", clan["members"]!.AsArray().Count));
            // Rowan stands thirteenth, behind those who were there before, and the role of admin
            // has not changed that.
            Assert.Equal(["Ysolde", "Rowan"], new[] { clan["members"]![0], clan["members"]![12] }.Select(member => $"{member!["hero"]!["name"]}"));
            Assert.Equal("admin", $"{(await rowan.Send("GET", rowan.HeroPath + "/state"))["clan"]!["roleId"]}");
            // What was refused to a regular member is open to an admin.
            Assert.NotEmpty((await rowan.Send("GET", $"{Clan}/storages?{rowan.Me}&storage=eliteStorage"))["storage"]!["things"]!.AsArray());
        }
    }

    [Fact]
    public async Task What_lies_in_a_town_hall_is_for_the_clan_that_holds_the_city()
    {
        using var file = new WorldFile();
        const string hall = "/locations/current-city-storages";
        Player guest;
        await using (var server = await PracticeServer.Start(new(DataFile: file)))
        {
            await using var rowan = await Player.Guest(server.Address, "Rowan");
            guest = rowan;
            using var bus = await rowan.Bus();
            server.Command("clan join regular @Rowan");
            // The storage belongs to the city the hero is in, so it cannot be asked for from
            // outside, not even by a member.
            Assert.Equal(400, (await rowan.Ask("GET", Hall(rowan))).Status);
            // The map is needed only for the way into the city. Its socket is closed after that,
            // and the hero stays in the city.
            using (var map = (await rowan.EnterMap()).Map)
            {
                await map.Send($$"""{"$type":"Reflection.EnterCity","cityId":"{{await rowan.WalkTo(map, "World.City")}}"}""");
                await bus.Next("HeroEvents.CityEntered");
            }
            // A negative count takes out of the storage, and it may be sent as text.
            await rowan.Send("PUT", Hall(rowan), """{"resource":{"resourceId":"wood","count":"-40"}}""");
            var told = await bus.Next("CityEvents.ResourcesUpdated");
            Assert.Equal(("Rowan", "-40"), ($"{told["heroName"]}", $"{told["resources"]![0]!["count"]}"));
            // More than there is, nothing at all, and a thing that is not there: each is refused.
            foreach (var order in new[] { """{"resource":{"resourceId":"wood","count":"-4000"}}""", """{"resource":{"resourceId":"wood","count":0}}""", """{"thingTake":"nothing"}""" })
                Assert.Equal(400, (await rowan.Ask("PUT", Hall(rowan), order)).Status);
            // Sharing things out is beyond a regular member.
            Assert.Equal(403, (await rowan.Ask("PUT", $"{hall}/share?clanId=clan-lucerna&{rowan.Me}", """{"thingShare":"nothing"}""")).Status);
        }
        await using (var server = await PracticeServer.Start(new(DataFile: file)))
        {
            await using var rowan = guest.Return(server.Address);
            var kept = (await rowan.Send("GET", Hall(rowan)))["storage"]!["resources"]!.AsArray();
            // The 200 are what the one withdrawal of 40 has left, so the refused orders took
            // nothing, and the hero is still in the city after the restart.
            Assert.Equal("200", $"{kept.Single(resource => $"{resource!["id"]}" == "wood")!["count"]}");
            // The hero has not moved, so only the lost membership can be the reason for this
            // refusal.
            server.Command("clan leave @Rowan");
            Assert.Equal(403, (await rowan.Ask("GET", Hall(rowan))).Status);
        }

        // Can be static although it uses hall, because a constant is not captured.
        static string Hall(Player player) => $"{hall}?clanId=clan-lucerna&{player.Me}&storage=storage";
    }

    [Fact]
    public async Task A_clan_is_founded_for_crystals_and_the_others_choose_whom_they_take()
    {
        await using var server = await PracticeServer.Start(new(Pace: 20));
        await using var rowan = await Player.Guest(server.Address, "Rowan");
        using var bus = await rowan.Bus();
        await using var hazel = await Player.Guest(server.Address, "Hazel");
        // Each request is told twice: first with the clan's id while it is pending, then with an
        // empty one when it is turned down. Both are read before the next request, so that the
        // pairs do not mix.
        foreach (var clan in (string[])["clan-umbra", "clan-lucerna"])
        {
            await rowan.Send("POST", $"/clans/{clan}/request?{rowan.Me}");
            Assert.Equal(clan, $"{(await bus.Next("HeroEvents.ClanUpdated"))["clan"]!["clanId"]}");
            Assert.Equal("", $"{(await bus.Next("HeroEvents.ClanUpdated"))["clan"]!["clanId"]}"); // too weak
        }

        // Now somebody is there to decide, who takes his time.
        using var other = await hazel.Bus();
        // Hazel has a bus open and a role that may decide, so Rowan's next request stays pending
        // instead of being turned down.
        server.Command("clan join vice @Hazel");
        await rowan.Send("POST", $"{Clan}/request?{rowan.Me}");
        // Refused for want of crystals, as the same title is accepted once there are enough.
        Assert.Equal(400, await Found("Aurora"));
        server.Command("crystals 400 @Rowan");
        // Two letters, a text that reads as a number, lucerna between blanks although clan-lucerna
        // exists, and 21 letters: none will do, even with enough crystals.
        foreach (var title in (string[])["Al", "1e5", " lucerna ", new('a', 21)]) Assert.Equal(400, await Found(title));
        // The failed attempts have left the pending request as it was.
        Assert.Equal("clan-lucerna", $"{(await rowan.Send("GET", rowan.HeroPath + "/state"))["clan"]!["clanId"]}");
        // Founding takes the place of the pending request and makes the founder admin.
        Assert.Equal(200, await Found("Aurora"));
        var own = (await rowan.Send("GET", rowan.HeroPath + "/state"))["clan"]!;
        Assert.Equal("admin", $"{own["roleId"]}");
        Assert.Equal("Aurora", $"{(await rowan.Send("GET", $"/clans/{own["clanId"]}?{rowan.Me}"))["title"]}");
        // Whoever already has a clan cannot found another.
        Assert.Equal(400, await Found("Borealis"));
        // The price was taken once, for Aurora alone.
        Assert.Equal("101", $"{(await rowan.Send("GET", $"/users/{rowan.UserId}/state"))["crystals"]}");

        // Deleted heroes leave it: the next one leads, and the last one takes it along.
        server.Command("clan leave @Hazel");
        var path = $"/clans/{own["clanId"]}";
        await hazel.Send("POST", $"{path}/request?{hazel.Me}");
        await rowan.Send("POST", $"{path}/accept?{rowan.Me}", $$"""{"userId":"{{hazel.UserId}}","heroId":"{{hazel.HeroId}}"}""");
        await Delete(rowan);
        // Hazel came in as a regular member and has become admin because Rowan's hero is gone.
        Assert.Equal("admin", $"{(await hazel.Send("GET", hazel.HeroPath + "/state"))["clan"]!["roleId"]}");
        Assert.Single((await hazel.Send("GET", $"{path}?{hazel.Me}"))["members"]!.AsArray());
        await Delete(hazel);
        // With its last member the clan itself is gone. The query names only the user, whose hero
        // no longer exists.
        Assert.Equal(404, (await hazel.Ask("GET", $"{path}?userId={hazel.UserId}")).Status);

        static Task Delete(Player player) => player.Send("POST", $"/users/{player.UserId}/delete-hero", $$"""{"heroId":"{{player.HeroId}}"}""");

        async Task<int> Found(string title) => (await rowan.Ask("POST", $"/clans?{rowan.Me}", $$"""{"title":"{{title}}","description":""}""")).Status;
    }
}
