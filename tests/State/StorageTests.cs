/*
 * Checks that storages and market lots are read correctly from JSON and then follow the events
 * pushed to the hero. Each test opens its own PlayedHero, takes the services from it, feeds them
 * through the StorageState constructor, a prepared server answer or Push, and reads the state
 * back. The three storage tests share Json, so a number changed there moves what they expect.
 * Where a request goes out, the server's answer and UserId are set before it, and Until lets the
 * game run until the reply has arrived.
 */
using System.Text.Json.Nodes;
using Containers;
using Crafting;
using Player;
using Storage;

namespace Tests.State;

public class StorageTests
{
    private const string Json = """
        {"id":"forest/City1","storageLevel":254,"resources":[{"id":"gold","count":50}],"things":[{"id":"a","enhancement":{"count":1}},{"id":"b"}],
         "blocked":[{"blockId":"lot1","blockReason":"market","things":[{"id":"c"},{"id":"ignored"}]},
                    {"blockId":"lot2","blockReason":"market","resources":[{"id":"gold","count":7}]}],
         "craft":[{"craftId":"k1","timeLeft":1999}]}
        """;

    [Fact]
    public void Slots_are_taken_by_whatever_will_be_a_thing_again()
    {
        using var hero = new PlayedHero();
        var storage = new StorageState(JsonNode.Parse(Json), hero.Get<IStuffFactory>());
        // Four things: "a" and "b" lie free, "c" is the first of its block, and the craft under
        // way takes a slot too; "ignored" shows that a block counts for one thing only. With room
        // for 3, the free slots stop at 0 instead of falling to -1.
        Assert.Equal((4, 0, 2, 6), (storage.GetThingCount(), storage.GetAvailableThingSlotsCount(3), storage.GetLotCount(), storage.GetItemCount()));
        // Free and blocked gold are counted apart, 50 and 7, and a block's reason can be found by
        // the thing inside it.
        Assert.Equal((50, 7, "market"), (storage.GetResourceCount("gold"), storage.GetBlockedResourceCount("gold"), storage.GetBlockReason("c")));
        // 1999 comes out as 1: the time is cut down to whole seconds, not rounded to 2.
        Assert.Equal(1, storage.crafting[0].FinishTime);
    }

    [Fact]
    public void Storages_follow_the_events_also_for_those_who_hold_them_already()
    {
        using var hero = new PlayedHero();
        var (storages, events, seen) = (hero.Get<HeroStorage>(), hero.Get<IStorageController>(), new List<object>());
        var storage = new StorageState(JsonNode.Parse(Json), hero.Get<IStuffFactory>());
        storages.AddStorage(storage);
        hero.Get<RecipesManager>().SetRecipes([new(JsonNode.Parse(
            """{"id":"helm-10","crystalPrice":9,"result":{"tagId":"helm","level":10,"slotId":"head"}}"""))]);

        // The level holds eight bits: 254 + 3 = 257 wraps round to the 1 expected below.
        hero.Push("HeroEvents.StorageLevelUpdated", """{"scope":"forest/City1","levelDelta":3}""");
        hero.Push("HeroEvents.StorageBlockRemoved", """{"scope":"forest/City1","blockId":"lot1"}""");
        // Three cases in one event: gold falls from 50 to 0 and loses its entry, iron was not held
        // and a negative change creates none, wood is new and stays.
        hero.Push("HeroEvents.StorageResourcesUpdated",
            """{"scope":"forest/City1","resources":[{"id":"gold","count":-50},{"id":"iron","count":-10},{"id":"wood","count":3}]}""");
        // This event has no scope, so the thing has to be found by its parentId among the storages
        // held; afterwards "a2" leads back to the same storage.
        hero.Push("HeroEvents.ThingUpgradedEx", """{"parentId":"a","thing":{"id":"a2","parentId":"a","enhancement":{"count":2}}}""");
        Assert.Equal((1, 1), (storage.Level, storage.blocks.Count));
        Assert.Equal(["wood"], storage.resources.Keys);
        Assert.Equal("forest/City1", storages.TryGetThing("a2", out _));

        // The handlers are attached only now, so that seen holds nothing of the events above.
        events.OnCraftAdded += (scope, craft) => seen.Add((scope, craft.TagId, craft.Duration, craft.FastCraftPrice));
        events.OnLvlUpdated += scope => seen.Add(scope);
        events.OnBlockRemoved += (_, block) => seen.Add(block.Id);
        // Tag and price come from the recipe set above, not from the event. The duration is 91 - 1
        // = 90, as 91500 is first cut to 91 seconds.
        hero.Push("HeroEvents.StorageCraftStarted",
            """{"scope":"forest/City1","craft":{"craftId":"k2","recipeId":"helm-10","startTime":1000,"finishTime":91500}}""");
        // With no recipe of that id the craft is dropped: no event reaches seen, and "k3" is
        // missing from the crafting list.
        hero.Push("HeroEvents.StorageCraftStarted", """{"scope":"forest/City1","craft":{"craftId":"k3","recipeId":"unknown"}}""");
        // Listeners are told even of a storage that is not loaded and of a block that is not
        // there, but no storage comes into being through it.
        hero.Push("HeroEvents.StorageLevelUpdated", """{"scope":"not/loaded","levelDelta":1}""");
        hero.Push("HeroEvents.StorageBlockRemoved", """{"scope":"forest/City1","blockId":"nobody's"}""");
        Assert.Equal([("forest/City1", "helm", 90.0, 9), "not/loaded", "nobody's"], seen);
        Assert.False(storages.HasStorage("not/loaded"));
        Assert.Equal(["k1", "k2"], storage.crafting.Select(c => c.CraftId));
    }

    [Fact]
    public async Task Whoever_asks_for_a_storage_at_the_same_time_holds_the_same_one()
    {
        await using var server = await Net.Peer.Start();
        using var hero = new PlayedHero(server: server.Host);
        QMNet.LoginAPI.UserId = "me";
        server.Answers["GET /users/me/heroes/h1/storages/forest/City1"] = (200, Json);
        var answers = new List<StorageState>();
        // Both requests leave before the game has run on, so the second is made while the first is
        // still unanswered.
        for (var i = 0; i < 2; i++) hero.Get<IStorageController>().RequestStorage("forest", "City1", answers.Add, Assert.Fail);
        hero.Until(() => answers.Count == 2, "both have their answer");
        hero.Push("HeroEvents.StorageResourcesUpdated", """{"scope":"forest/City1","resources":[{"id":"gold","count":1}]}""");
        // 50 + 1 in both answers. Had each caller received its own copy, a copy unknown to
        // HeroStorage would have stayed at 50.
        Assert.Equal([51, 51], answers.Select(storage => storage.GetResourceCount("gold")));
    }

    [Fact]
    public async Task Own_offers_are_known_and_age()
    {
        await using var server = await Net.Peer.Start();
        server.Answers["GET /crystals"] = (200, """{"lotTimeout":5000}""");
        using var hero = new PlayedHero(server: server.Host);
        QMNet.LoginAPI.UserId = "me";
        var sold = new List<LotInfo>();
        hero.Get<IMarketController>().OnLotSold += sold.Add;
        hero.Push("HeroEvents.LotWasOffered", """
            {"lot":{"lotId":"l1","openTm":1000,"price":5000000000,"currency":"gold","stuff":{"$type":"X.ResourcesStuff","id":"wood","count":3}}}
            """);
        hero.Push("HeroEvents.LotWasOffered", """{"lot":{"lotId":"l2","stuff":{"thing":{"id":"a","level":2}}}}""");
        var market = hero.Get<HeroMarket>();
        Assert.True(market.TryGetLot("l1", out var lot));
        // The lot names no seller, so "me" comes from UserId. The price is beyond the range of an
        // int and must be kept as a long.
        Assert.Equal(("me", 5_000_000_000, 3, false), (lot.SellerUserId, lot.Price, lot.Item.Value, lot.IsExpired)); // nobody knows how long it lasts
        QMNet.PremiumAPI.RequestAll(null);
        hero.Until(() => QMNet.PremiumAPI.IsLoaded, "the prices are there");
        // Once lotTimeout is loaded, the same "l1" counts as expired without any new event about
        // it. An id that is not among the lots is not expired.
        Assert.Equal((true, false), (market.HasLotExpired("l1"), market.HasLotExpired("kept for a craft")));
        hero.Push("HeroEvents.LotWasSold", """{"lot":{"lotId":"l2","stuff":{"thing":{"id":"a"}}}}""");
        // "l3" was not offered here, yet its sale is reported like that of "l2". Expiry alone
        // removes nothing: "l1" is still in Lots at the end.
        hero.Push("HeroEvents.LotWasSold", """{"lot":{"lotId":"l3"}}""");
        Assert.Equal(["l2", "l3"], sold.Select(l => l.Id));
        Assert.Equal(["l1"], market.Lots.Keys);
    }
}
