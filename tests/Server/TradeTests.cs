/*
 * Plays trading against a practice server through its web calls: goods move between hero and city
 * storage, and lots are offered, bought, cancelled or expired. Each test starts a server of its
 * own, and Visit brings the hero into the city and hands back the event socket. From then on a
 * test sends a request and waits on that socket for the event it causes, or reads the state again.
 * The first test also gives the server a data file, because it restarts the server on it twice.
 */
using System.Text.Json.Nodes;
using Practice;

namespace Tests.Server;

public class TradeTests
{
    private const string City = "elderwood/SilverfordCity";

    [Fact]
    public async Task Goods_go_into_a_storage_and_back_and_a_restart_keeps_them()
    {
        // Declared first, so it is disposed last: the folder goes only when the servers have
        // stopped. The player and the ring's id live outside the blocks too, because the later
        // servers are asked about them.
        using var file = new WorldFile();
        Player guest;
        string ring;
        await using (var server = await PracticeServer.Start(new(DataFile: file)))
        {
            await using var player = await Player.Guest(server.Address, "Rowan");
            guest = player;
            using var bus = await Visit(player);
            ring = (await player.Send("GET", player.HeroPath + "/state"))["bag"]!.AsArray().First(t => $"{t!["tagId"]}" == "ring-copper")!["id"]!.ToString();

            await player.Send("PUT", $"{player.HeroPath}/storages/{City}", $$"""{"thingStore":"{{ring}}"}""");
            await bus.Next("HeroEvents.ThingDropped", m => $"{m["thingId"]}" == ring);
            Assert.Equal(ring, (await bus.Next("HeroEvents.StorageThingsAdded", m => $"{m["scope"]}" == City))["things"]![0]!["id"]!.ToString());
            await player.Send("PUT", $"{player.HeroPath}/storages/{City}", """{"resource":{"resourceId":"wood","count":50}}""");
            await player.Send("PUT", $"{player.HeroPath}/storages/{City}", """{"resource":{"resourceId":"wood","count":"-20"}}""");
            // These events carry the change, not the total: 50 in, then -20 out, then 20 for the
            // hero.
            Assert.Equal(50, Count(await bus.Next("HeroEvents.StorageResourcesUpdated")));
            Assert.Equal(-20, Count(await bus.Next("HeroEvents.StorageResourcesUpdated")));
            Assert.Equal(20, Count(await bus.Next("HeroEvents.ResourcesUpdated")));

            // The first step is free, the next one is not.
            Assert.Equal("0", (await player.Ask("GET", player.HeroPath + "/storages/price")).Text);
            await player.Send("POST", player.HeroPath + "/storages");
            await bus.Next("HeroEvents.StorageLevelUpdated", m => $"{m["levelDelta"]}" == "1");
            Assert.Equal("100", (await player.Ask("GET", player.HeroPath + "/storages/price")).Text);
            await player.Send("POST", player.HeroPath + "/offer-resources", """{"id":"wood","count":5,"price":100,"currency":"crystal"}""");
            // The ring lies in the storage by now, so this is another thing. Together with the
            // wood it makes the two blocked lots expected after the restart.
            var other = (await player.Send("GET", player.HeroPath + "/state"))["bag"]![0]!["id"];
            await player.Send("POST", player.HeroPath + "/offer-thing", $$"""{"thingId":"{{other}}","price":100,"currency":"gold"}""");
        }
        await using (var server = await PracticeServer.Start(new(DataFile: file)))
        {
            await using var player = guest.Return(server.Address);
            var all = (await player.Send("GET", player.HeroPath + "/storages"))["storages"]!.AsArray();
            var storage = all.Single(s => $"{s!["id"]}" == City)!;
            Assert.Equal(2, storage["blocked"]!.AsArray().Count);
            // Level 2 is the first level plus the one step bought, and 30 is 50 - 20. The 5 wood
            // on offer do not lessen it.
            Assert.Equal((2, 30, ring), (storage["storageLevel"]!.GetValue<int>(), Count(storage), $"{storage["things"]![0]!["id"]}"));
            await player.Send("PUT", $"{player.HeroPath}/storages/{City}", $$"""{"thingTake":"{{ring}}"}""");
            Assert.Contains((await player.Send("GET", player.HeroPath + "/state"))["bag"]!.AsArray(), t => $"{t!["id"]}" == ring);
        }

        // A section that cannot be read costs nobody the rest, nor is it thrown away.
        var saved = JsonNode.Parse(await File.ReadAllTextAsync(file, TestContext.Current.CancellationToken))!;
        // The file is changed between two servers, so no running one can write over it. A string
        // now stands where the hero's storages were.
        saved["accounts"]![0]!["heroes"]!.AsArray().Single(h => $"{h!["id"]}" == guest.HeroId)!["own"]!["storages"] = "torn";
        await File.WriteAllTextAsync(file, saved.ToJsonString(), TestContext.Current.CancellationToken);
        await using (var server = await PracticeServer.Start(new(DataFile: file)))
        {
            await using var player = guest.Return(server.Address);
            var all = (await player.Send("GET", player.HeroPath + "/storages"))["storages"]!.AsArray();
            // With its section unreadable the hero starts over at level 1 and loses the step
            // bought above, but account and hero still answer.
            Assert.All(all, s => Assert.Equal(1, s!["storageLevel"]!.GetValue<int>()));
            server.Command($"gold 1 @{guest.HeroId}");
        }
        // Read only once the server is disposed. The torn value must be kept under a new key,
        // "storages.broken-" followed by digits and dashes.
        Assert.Matches("\"storages.broken-[0-9-]+\":\"torn\"", await File.ReadAllTextAsync(file, TestContext.Current.CancellationToken));
    }

    [Fact]
    public async Task Offer_waits_in_the_storage_until_it_is_withdrawn_sold_or_expired()
    {
        await using var server = await PracticeServer.Start(new());
        await using var seller = await Player.Guest(server.Address, "Seller");
        await using var buyer = await Player.Guest(server.Address, "Buyer");
        using var bus = await Visit(seller);

        var first = await Offer();
        await seller.Send("POST", seller.HeroPath + "/cancel-lot-in-storage", $$"""{"lotId":"{{first}}"}""");
        await bus.Next("HeroEvents.StorageBlockRemoved", m => $"{m["blockId"]}" == first);
        Assert.Equal(10, Count(await bus.Next("HeroEvents.StorageResourcesUpdated")));
        await bus.Next("HeroEvents.LotWasCancelled", m => $"{m["lot"]!["lotId"]}" == first);

        // Somebody else sees it, pays, and has it; nobody buys from himself.
        var second = await Offer();
        var order = Order(second);
        Assert.Contains("\"lot.own\"", (await seller.Ask("POST", seller.HeroPath + "/buy", order)).Text);
        var listed = (await Market(buyer)).Single(l => $"{l!["id"]}" == second)!;
        Assert.Equal((seller.UserId, "ResourcesStuff"), ($"{listed["seller"]!["userId"]}", $"{listed["stuff"]!["$type"]}".Split('.')[^1]));
        await buyer.Send("POST", buyer.HeroPath + "/buy", order);
        await bus.Next("HeroEvents.LotWasSold", m => $"{m["lot"]!["lotId"]}" == second);
        // The buyer pays 100 and the seller gets 95 of it. Both guests begin with 500, so 500 + 95
        // = 595 and 500 - 100 = 400.
        Assert.Equal((595, 400), (await Crystals(seller), await Crystals(buyer)));
        Assert.Contains("\"offer.unknown\"", (await buyer.Ask("POST", buyer.HeroPath + "/buy", order)).Text);

        var third = await Offer();
        Assert.Equal("done", server.Command("lot expired @Seller"));
        Assert.DoesNotContain(await Market(buyer), l => $"{l!["id"]}" == third);
        // An expired lot leaves the market but stays in the seller's own list. It is alone there,
        // as the first was cancelled and the second sold.
        Assert.Single((await seller.Send("GET", seller.HeroPath + "/lots"))["lots"]!.AsArray());
        await Offer();
        Assert.Equal("done", server.Command("lot sold @Seller"));
        // The command sells the lot without a buyer, and again 95 of 100 arrive: 595 + 95 = 690.
        Assert.Equal(690, await Crystals(seller));

        // Puts up 10 wood and returns an id that serves to cancel, to buy and to pick out events,
        // because the block in the storage and the lot share it.
        async Task<string> Offer()
        {
            await seller.Send("POST", seller.HeroPath + "/offer-resources", """{"id":"wood","count":10,"price":100,"currency":"crystal"}""");
            var block = (await bus.Next("HeroEvents.StorageBlockAddedEx"))["blockId"]!.ToString();
            Assert.Equal(block, $"{(await bus.Next("HeroEvents.LotWasOffered"))["lot"]!["lotId"]}");
            return block;
        }

        static async Task<int> Crystals(Player player) => (await player.Send("GET", $"/users/{player.UserId}/state"))["crystals"]!.GetValue<int>();
    }

    [Fact]
    public async Task Full_bag_full_storage_and_empty_purse_each_say_so()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Rowan");
        // Has to come before Visit, while the hero is still outside the city.
        Assert.Equal("storage.outside", await Refused("POST", "/offer-resources", """{"id":"wood","count":1,"price":1,"currency":"gold"}"""));
        using var bus = await Visit(player);
        var wares = await Market(player);
        Assert.Equal(["crystal", "gold"], wares.Select(l => $"{l!["currency"]}").Distinct().Order());

        var dear = wares.First(l => $"{l!["currency"]}" == "gold" && l["price"]!.GetValue<int>() > 600)!;
        // A price above 600 gold is more than this purse holds. The cheap lot further down stays
        // below 600 and contains a thing, so that there the bag refuses and not the purse.
        Assert.Equal("308", await Refused("POST", "/buy", Order(dear["id"]!)));
        Assert.Equal("storage.room", await Refused("PUT", $"/storages/{City}", """{"resource":{"resourceId":"wood","count":100000}}"""));
        // A negative count takes out. The 100000 were refused, so the storage is empty and even 1
        // is too many.
        Assert.Equal("storage.count", await Refused("PUT", $"/storages/{City}", """{"resource":{"resourceId":"wood","count":"-1"}}"""));
        Assert.Equal("lot.goods", await Refused("POST", "/offer-resources", """{"id":"gold","count":1,"price":1,"currency":"crystal"}"""));
        Assert.Equal("lot.price", await Refused("POST", "/offer-resources", """{"id":"wood","count":1,"price":"-1","currency":"crystal"}"""));

        for (var i = 0; i < 24; i++) server.Command("thing belt-rope");
        var cheap = wares.First(l => $"{l!["currency"]}" == "gold" && l["price"]!.GetValue<int>() < 600 && l["stuff"]!["thing"] != null)!;
        Assert.Equal("bag.full", await Refused("POST", "/buy", Order(cheap["id"]!)));
        var bag = (await player.Send("GET", player.HeroPath + "/state"))["bag"]!.AsArray().Select(t => $"{t!["id"]}").ToArray();
        // Eight things fill a storage of the first level, and bag[8], the ninth, is refused. The
        // ids were read once before, since the bag shrinks as things are stored.
        foreach (var thing in bag.Take(8)) await player.Send("PUT", $"{player.HeroPath}/storages/{City}", $$"""{"thingStore":"{{thing}}"}""");
        Assert.Equal("storage.full", await Refused("PUT", $"/storages/{City}", $$"""{"thingStore":"{{bag[8]}}"}"""));

        // Sends what must fail with status 400 and returns the code. The code must also have a
        // Russian text; the line break before the key keeps a longer key with the same ending from
        // matching.
        async Task<string> Refused(string method, string path, string body)
        {
            var (status, text) = await player.Ask(method, player.HeroPath + path, body);
            Assert.Equal(400, status);
            var code = JsonNode.Parse(text)!["code"]!.ToString();
            Assert.Contains($"\nex.{code}=", $"{await player.Send("GET", "/lang/ru")}");
            return code;
        }
    }

    /// <summary>Goes into the city and listens there.</summary>
    internal static async Task<Player.Socket> Visit(Player player)
    {
        // The event socket is opened before the hero sets out, so that CityEntered cannot be
        // missed. The caller has to dispose it.
        var bus = await player.Bus();
        var (map, _) = await player.EnterMap();
        var city = await player.WalkTo(map, "World.City");
        await map.Send($$"""{"$type":"Reflection.EnterCity","cityId":"{{city}}"}""");
        // Accepts a city named without its land: "elderwood/SilverfordCity" ends with
        // "SilverfordCity".
        await bus.Next("HeroEvents.CityEntered", m => City.EndsWith($"{m["cityId"]}", StringComparison.Ordinal));
        return bus;
    }

    private static async Task<JsonArray> Market(Player player) => (await player.Send("GET", $"/markets/en/{City}/1"))["lots"]!.AsArray();

    /// <summary>
    /// Takes an object because Offer gives the id as a string and the market as a JSON node; both
    /// print alike. Land and city are the halves of City and must change with it.
    /// </summary>
    private static string Order(object lot) => $$"""{"lotId":"{{lot}}","locationId":"elderwood","cityId":"SilverfordCity"}""";

    private static int Count(JsonNode message) => message["resources"]![0]!["count"]!.GetValue<int>();
}
