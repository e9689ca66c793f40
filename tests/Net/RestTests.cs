/*
 * Checks the static API classes against a Peer: what each call sends, what its callbacks get after
 * a failure, and which answers are kept for later calls. The peer notes a request as "METHOD
 * /path?query|body", and the tests compare that text exactly, so even the order of the query
 * counts. Calls return before their answer is there, so game.Until steps the game until the
 * expected count or value is reached. SignedInGame supplies the user, hero and token that the
 * calls add by themselves.
 */
using QMNet;

namespace Tests.Net;

public class RestTests
{
    /// <summary>
    /// The ids are those of the signed-in hero. They stand in the path for some calls and in the
    /// query for others, and a few calls build the query in another order, so those rows write it
    /// out.
    /// </summary>
    private const string Hero = "/users/user-1/heroes/hero-1", Me = "userId=user-1&heroId=hero-1";

    /// <summary>A call, and the request that the server must see.</summary>
    public static TheoryData<Action<Action<string>>, string> Calls => new()
    {
        { f => ClanAPI.CreateClan("42", "a\"b", () => { }, f), $"POST /clans?{Me}|" + """{"title":42,"description":"a\"b"}""" },
        { f => ClanAPI.DisbandClan("c/1", f), $"POST /clans/c%2F1/remove?{Me}|" },
        { f => ClanAPI.KickFromClan("c", "u2", "h2", f), $"POST /clans/c/left?{Me}|" + """{"userId":"u2","heroId":"h2"}""" },
        { f => ClanAPI.ChangeRoleHero("c", "u2", "h2", "vice", f), $"PUT /clans/c/role?{Me}|" + """{"userId":"u2","heroId":"h2","roleId":"vice"}""" },
        { f => ClanAPI.TakeResource("c", "gold", 5, "storage", f),
            $"PUT /clans/c/storages?{Me}&storage=storage|" + """{"resource":{"resourceId":"gold","count":"-5"}}""" },
        { f => ClanAPI.StoreResource("c", "gold", 5, "eliteStorage", f),
            $"PUT /clans/c/storages?{Me}&storage=eliteStorage|" + """{"resource":{"resourceId":"gold","count":5}}""" },
        { f => ClanAPI.ShareThing("c", "t", f), $"PUT /clans/c/share-from-elite-storage?{Me}&storage=eliteStorage|" + """{"thingShare":"t"}""" },
        { f => ClanAPI.GetPrivileges(_ => { }, f), "GET /clans/roles?userId=user-1|" },
        { f => ClanAPI.RequestLog("c", _ => { }, f), "GET /clans/c/log?userId=user-1&count=50|" },
        { f => ClanAPI.SetAutoAccept("c", false, f), $"PUT /clans/c/settings?{Me}|" + """{"isAutoAccept":false}""" },
        { f => CityhallAPI.RequestStorageState("c", "storage", _ => { }, f), $"GET /locations/current-city-storages?clanId=c&{Me}&storage=storage|" },
        { f => CityhallAPI.ShareResource("c", "gold", 3, f),
            $"PUT /locations/current-city-storages/share?clanId=c&{Me}|" + """{"resourceShare":{"resourceId":"gold","count":3}}""" },
        { f => RatingsAPI.UpdateWins(_ => { }, f), $"GET /statistics/rating/pvpwin?{Me}|" },
        { f => TasksAPI.RequestClanRewards("c", "7", _ => { }, f), """POST /clans/c/take-clan-task-reward?heroId=hero-1&userId=user-1|{"taskId":"7"}""" },
        { f => DuelAPI.RequestDuel("u2", "h2", () => { }, f), $"POST /users/u2/heroes/h2/duel?{Me}|" },
        { f => DuelAPI.RequestProfile("u2", "h2", "b", "h2", "a+b", _ => { }, f),
            $"GET /users/u2/heroes/h2/duel-profile?{Me}&battleId=b&aggressorId=h2&sign=a%2Bb|" },
        { f => QuestsAPI.TakeReward("q", true, f), "POST /quest" + Hero + "/quests/q/take-reward|" + """{"doubleReward":"True"}""" },
        { f => ChatAPI.SendMessage("region:en", "5", f), $"POST /chats/region:en?{Me}|" + """{"$type":"Chat.SendMessage","text":5}""" },
        { f => ChatAPI.RemoveFromBlacklist("u2", "h2", f), $"DELETE {Hero}/blacklist/u2/h2|" },
        { f => SiegeAPI.EnterSiege("c", "1", "2", _ => { }, f), $"PUT /clans/c/siege?{Me}|" + """{"locationId":"1","cityId":"2"}""" },
        { f => DungeonAPI.JoinDungeon("d", _ => { }, f), $"PUT {Hero}/dungeons|" + """{"destinationId":"d"}""" },
        { f => CraftingAPI.RequestDisassembleForesight(
                new("i", Equipment.Slot.Head, "helm", default, 10, quality: 3) { Price = new("gold", 250) }, _ => { }, f),
            $"GET {Hero}/craft/disassemble?tagId=helm&thingLevel=10&thingQuality=3&thingPrice=250|" },
        { f => EnhanceAPI.RequestEnhanceInfo("m", 1, 2, 3, _ => { }, f), "GET /outfit/enhance/info?level=1&quality=2&enhancement=3&modifierId=m|" },
        { f => TeleportAPI.RequestTeleports((place, _) => place, _ => { }, f), $"GET {Hero}/teleports|" },
    };

    /// <summary>
    /// The rows hold delegates, which the test runner cannot serialize, so they are not listed at
    /// discovery. They cover the odd cases of writing a request: "c/1" becomes c%2F1 and "a+b"
    /// becomes a%2Bb, a text of digits such as "42" is sent as the number 42, and taking 5 gold is
    /// sent as the text "-5" while storing it sends the number 5.
    /// </summary>
    [Theory, MemberData(nameof(Calls), DisableDiscoveryEnumeration = true)]
    public async Task A_call_reaches_the_server_as_it_must(Action<Action<string>> call, string expected)
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        // The peer answers these calls with 404, so a failure may be reported. It is ignored, as
        // only the request matters here.
        call(_ => { });
        game.Until(() => !peer.Requests.IsEmpty);
        Assert.Equal([expected], peer.Requests);
    }

    [Fact]
    public async Task Screens_that_wait_for_a_list_get_one_after_a_failure_too()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        // Each call must report the failure and then still hand over a result, null for the clan
        // and an empty list for the others, or a screen would wait for ever.
        peer.Otherwise = _ => (400, "no");
        var heard = new List<string>();
        ClanAPI.RequestClanInfo("c", clan => heard.Add($"clan {clan == null}"), heard.Add);
        // Two entries for each call: the text of the failure first, then the result. The next call
        // starts only when both are there, which keeps the order fixed for the comparison at the
        // end.
        game.Until(() => heard.Count == 2);
        RatingsAPI.GetFactionRating("elf", table => heard.Add($"members {table.Members.Length}"), heard.Add);
        game.Until(() => heard.Count == 4);
        BarracksAPI.GetBarracks("l", "b", units => heard.Add($"units {units.Count}"), heard.Add);
        game.Until(() => heard.Count == 6);
        Assert.Equal(["no", "clan True", "no", "members 0", "no", "units 0"], heard);
    }

    [Fact]
    public async Task Places_come_from_the_order_or_from_the_server()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        // One answer serves all three requests, and each reads its own part. The clans have no
        // position, so they are numbered 1 and 2 by their order, while the hero brings his own 17,
        // which must not be replaced by 1.
        peer.Otherwise = _ => (200, """{"clans":[{"title":"A"},{"title":"B"}],"members":[{"position":17,"name":"C"}],"dominance":12}""");
        ClanRatingPosition[]? clans = null;
        RatingPosition[]? heroes = null;
        PlayerPosition player = default;
        RatingsAPI.UpdateClansTasks(table => clans = table, game.HandleError);
        RatingsAPI.UpdateLVL(table => heroes = table, game.HandleError);
        RatingsAPI.PlayerRating("u", "h", place => player = place, game.HandleError);
        // The place of the player is a struct and cannot be null, so a dominance above its default
        // of 0 shows that the answer has come.
        game.Until(() => clans != null && heroes != null && player.dominance > 0);
        Assert.Equal([(1, "A"), (2, "B")], clans!.Select(clan => (clan.position, clan.name)));
        Assert.Equal((17, "C"), (heroes![0].position, heroes[0].heroName));
        // The answer has no such field, and it stays 0 instead of causing a failure.
        Assert.Equal(0, player.pvpPos);
    }

    [Fact]
    public async Task What_holds_for_the_whole_run_is_asked_for_once()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        var heard = 0;
        // An empty list is a valid answer but must not be kept, so the second call has to ask the
        // server again.
        peer.Otherwise = _ => (200, """{"races":[]}""");
        ContentAPI.RequestRaces(_ => heard++, game.HandleError);
        game.Until(() => heard == 1);
        // No hero could ever be made if "none" were believed for the whole run.
        peer.Otherwise = _ => (200, """{"races":[{"id":"elf"}],"price":{"resourceId":"gold","count":5},"ownerId":"c"}""");
        ContentAPI.RequestRaces(_ => heard++, game.HandleError);
        game.Until(() => heard == 2);
        // No waiting before the assertion: the kept list is handed over within the call itself,
        // and its one race brings heard from 2 to 3.
        ContentAPI.RequestRaces(races => heard += races.Count, game.HandleError);
        Assert.Equal(3, heard);

        // Both calls go out before either has its answer, so both ask for the options as well. A
        // wrong owner or price adds 0, and the wait for 5 would then fail.
        for (var i = 0; i < 2; i++)
            SiegeAPI.RequestCityState("l", "c", (city, options) => heard += city.ownerId == "c" && options.price.value == 5 ? 1 : 0, game.HandleError);
        game.Until(() => heard == 5);
        // The city is asked for again because its state changes, but the options are kept. That
        // makes three requests for the city and two for the siege. The comparison cuts "GET " and
        // the closing "|" from each request and sorts them, since those sent together may arrive
        // in either order.
        SiegeAPI.RequestCityState("l", "c", (_, _) => heard++, game.HandleError);
        game.Until(() => heard == 6);
        // The first two ask at the same time.
        Assert.Equal(["/locations/l/cities/c", "/locations/l/cities/c", "/locations/l/cities/c", "/races", "/races", "/siege", "/siege"],
            peer.Requests.Select(request => request[4..^1]).Order(StringComparer.Ordinal));
    }
}
