/*
 * Checks the clan data kept on the player's side: members, requests and greetings in UserClanData,
 * rows in ClanItemsList, and the storages and clan data that follow pushed messages. The first
 * tests call these objects directly or push events to a PlayedHero; the later ones add a scripted
 * server, whose answers come with a delay. Those set the answer first, then push or refresh, then
 * wait with Until, and keep the signals they hear in a list or counter. Later expectations build
 * on that record, so steps cannot be moved freely.
 */
using System.Text.Json.Nodes;
using Player;
using Tests.Net;
using Tests.State;
using UI.Clans;

namespace Tests.Clan;

public class ClanModelTests
{
    /// <summary>
    /// The user id differs from the hero id, so a mix-up of the two would show. The name holds a
    /// tag to prove that the data hands it on unchanged.
    /// </summary>
    private static string Hero(string id) => $$"""{"userId":"u-{{id}}","heroId":"{{id}}","name":"<b>{{id}}","level":3,"raceId":"elf","classId":"mage"}""";

    [Fact]
    public void Greetings_count_by_who_sent_them_and_gifts_by_who_waits()
    {
        var clan = new UserClanData();
        // A clan that was never filled has no tasks, rather than failing.
        Assert.Empty(clan.GetTasks());
        clan.Init(JsonNode.Parse($$"""
            {"id":"c","created":1766000000000,"maxGreetings":2,"members":[{"hero":{{Hero("a")}},"roleId":"admin"},{"hero":{{Hero("b")}},"roleId":"king"}],
            "requests":[{"hero":{{Hero("r")}} }],
            "greetings":[{"from":"a","to":"b"},{"from":"a","to":"gone","received":true},{"from":"a","to":"x"},{"from":"gone","to":"b"}]}
            """)!);
        // The JSON names no level and the clan still has level 1; the members are counted from the
        // list.
        Assert.Equal((1, 2, 1766000000000), (clan.Info.Level, clan.Info.MembersCount, clan.Info.CreationDate));
        // With 2 greetings allowed, a has three on record and gets 0, not a negative number, while
        // b has sent none and keeps 2. Two greetings wait for b, one of them from a sender who is
        // no longer a member.
        Assert.Equal((0, 2, 2), (clan.GetAvailableGreetings("a"), clan.GetAvailableGreetings("b"), clan.GetGreetingsFor("b")));
        // Of the two senders only a is found among the members, so "gone" yields no name.
        Assert.Equal(["<b>a"], clan.GetGreetedHeroesNames("b"));
        // The two greetings that wait for b leave the count in different ways: one through an
        // update, the other by removal. That brings it from 2 to 0.
        clan.UpdateGreeting(new("a", "b", false));
        clan.RemoveGreeting(new("gone", "b", true));
        Assert.Equal(0, clan.GetGreetingsFor("b"));

        // Each hero is there once, however often the server tells of it.
        var asking = clan.GetRequests()[0];
        clan.AddRequest(asking);
        Assert.Single(clan.GetRequests());
        clan.AcceptRequest(asking);
        clan.AcceptRequest(asking);
        clan.RemoveMember("nobody");
        // The second acceptance and the removal of an unknown id change nothing: 2 members and 1
        // newcomer make 3. The request named no role, so the newcomer becomes "regular" and stands
        // last.
        Assert.Equal((0, 3, "regular"), (clan.GetRequests().Count, clan.Info.MembersCount, clan.GetMembers()[^1].RoleId));
    }

    [Fact]
    public void Only_the_rows_that_are_asked_for_are_seen_in_stripes()
    {
        var (list, chosen) = (new ClanItemsList(), new List<string?>());
        list.OnSelect += item => chosen.Add(item?.Data.HeroId);
        // Row c gets the role that makes it the one match for the Request filter below.
        list.Fill([Row("a"), Row("b"), Row("c", ClanMemberItem.Recruit), Row("d")]);
        list.SetSelected(list.GetMember("a"));
        list.AddItem(Row("late"));
        Assert.Equal("a", list.SelectedItem?.Data.HeroId);
        list.Remove("late");
        list.SetSelected(list.GetMember("a"));
        list.Remove("b");
        // The stripes are counted anew after a removal: c moves up into the place of b and turns
        // dark, or it would look like a above it.
        Assert.Equal(["a", "c", "d"], list.Shown.Select(item => item.Data.HeroId));
        Assert.Equal([false, true, false], list.Shown.Select(item => item.IsDark));
        list.Filter(ClanItemType.Request);
        // Row c was dark among all rows and is light when it stands alone, so the filter recounts
        // the stripes as well.
        Assert.False(Assert.Single(list.Shown).IsDark);
        // A plain member added while the filter holds must not slip into view.
        list.AddItem(Row("e"));
        Assert.Single(list.Shown);
        // A null follows each choice of a, so a handler of OnSelect must cope with no item. The
        // removals, the filter and the last added row together bring no further signals.
        Assert.Equal(["a", null, "a", null], chosen);
    }

    [Fact]
    public void Storages_follow_what_the_members_do()
    {
        using var hero = new PlayedHero("""{"heroId":"h1","clan":{"clanId":"c","roleId":"vice"}}""");
        var (storages, emitter, seen) = (hero.Get<IClanStorages>(), hero.Get<IClanStorageEmitter>(), new List<string>());
        Assert.False(storages.IsLoaded());
        // The changes are key-value pairs, which print as "[gold, -30]".
        emitter.OnResourcesUpdated += (changes, type) => seen.Add($"{type} {string.Join(' ', changes)}");
        const string Answer = """{"storage":{"things":[{"id":"t","tagId":"sword"}],"resources":[{"id":"gold","count":30}]},"settings":{"maxSlots":1,"maxResources":{"gold":50}}}""";
        foreach (var type in Enum.GetValues<ClanStorageType>())
        {
            storages.AddStorage(type);
            storages.InitStorage(type, JsonNode.Parse(Answer));
            // The same answer comes twice on purpose: it must replace the content, not add to it,
            // or the free slots would be -1 and the gold 60.
            storages.InitStorage(type, JsonNode.Parse(Answer));
        }
        var (common, elite) = (storages.GetStorage(ClanStorageType.storage), storages.GetStorage(ClanStorageType.eliteStorage));
        Assert.True(storages.IsLoaded());
        // One slot less one sword leaves 0. A resource without an entry in maxResources has no
        // limit and reports the largest long.
        Assert.Equal((0, 50, long.MaxValue), (common.FreeSlots, common.Settings.GetResourceCap("gold"), common.Settings.GetResourceCap("wood")));

        hero.Push("ClanEvents.ResourcesMovedFromEliteToRegularStorage", """{"resources":[{"id":"gold","count":30}]}""");
        // One message about a move gives two signals, first the loss of one storage, then the gain
        // of the other.
        Assert.Equal(["eliteStorage [gold, -30]", "storage [gold, 30]"], seen);
        // 30 and 30 make 60 although the cap is 50: what the server tells is taken as it is, not
        // cut down.
        Assert.Equal((60, 1), (common.GetResourceCount("gold"), elite.GetNonEmptySlotsCount()));
        hero.Push("ClanEvents.ThingsAdded", """{"storageType":"Storage","things":[{"id":"new","tagId":"helm"}]}""");
        hero.Push("ClanEvents.ThingsAddedEx", """{"storageType":"storage","things":[{"id":"new","tagId":"helm"}]}""");
        hero.Push("ClanEvents.ThingMovedFromEliteToRegularStorageEx", """{"thing":{"id":"t","tagId":"sword"}}""");
        // The common storage holds two things, t and the helm: two messages told of the same helm,
        // and t lay in both storages from the start. One slot less two gives -1. The elite one has
        // lost its only thing and has 1 free.
        Assert.Equal((-1, 1), (common.FreeSlots, elite.FreeSlots));

        // Members hear of every city, but see the hall of one.
        hero.Push("HeroEvents.CityEntered", """{"locationId":"wood","cityId":"here"}""");
        var hall = hero.Get<ICityhallStorages>();
        hall.AddStorage(ClanStorageType.storage);
        // This names another city than the one entered and must be passed over; the next message
        // names none and counts. Hence 7 and not 12.
        hero.Push("CityEvents.ResourcesUpdated", """{"locationId":"wood","cityId":"there","resources":[{"id":"gold","count":5}]}""");
        hero.Push("CityEvents.ResourcesUpdated", """{"resources":[{"id":"gold","count":7}]}""");
        Assert.Equal(7, hall.GetStorage(ClanStorageType.storage).GetResourceCount("gold"));
    }

    [Fact]
    public async Task Storages_are_there_soon_however_much_happens_and_say_why_when_they_are_not()
    {
        await using var server = await Peer.Start();
        var (lost, gold) = ("nothing", 30);
        // Reads lost and gold anew at each request, so a later assignment changes the coming
        // answers without a new handler.
        server.Otherwise = request => request.Contains(lost) ? (500, "") : request.StartsWith("GET /clans/roles")
            ? (200, """{"roles":[{"roleId":"vice","privileges":["eliteStorage"]}]}""") : (200, $$$"""{"storage":{"resources":[{"id":"gold","count":{{{gold}}} }]}}""");
        using var hero = new PlayedHero("""{"heroId":"h1","clan":{"clanId":"a","roleId":"regular"}}""", server: server.Host);
        var (storages, emitter, loads) = (hero.Get<IClanStorages>(), hero.Get<IClanStorageEmitter>(), 0);
        emitter.OnStoragesLoaded += () => loads++;
        hero.Until(() => loads == 1, "the common one is there");
        hero.Push("HeroEvents.ClanUpdated", """{"clan":{"clanId":"a","roleId":"vice"}}""");
        // Arrives while the storages are being fetched, and nobody can tell whether that answer
        // includes it. So the storages are shown after the second load and fetched a third time.
        hero.Push("ClanEvents.ResourcesUpdatedEx", """{"resources":[{"id":"gold","count":5}]}""");
        hero.Until(() => loads == 2, "both are there");
        Assert.True(storages.IsLoaded()); // while they are asked for once more, for the gold
        hero.Until(() => loads == 3, "they are as the server has them");
        // The last answer wins over the pushed change: 30, not 35.
        Assert.Equal(30, Gold());

        // After a break in the line nothing vanishes before it is known anew.
        gold = 40;
        ((ICatchUp)emitter).CatchUp(_ => { });
        // Catching up has begun, but the old amount stays until the answer with 40 is there.
        Assert.Equal(30, Gold());
        hero.Until(() => Gold() == 40, "what was lost is made good");

        lost = "storage=storage";
        hero.Push("HeroEvents.ClanUpdated", """{"clan":{"clanId":"b","roleId":"vice"}}""");
        hero.Until(() => storages.Error != "", "one is missing");
        hero.Linger();
        // The storage that does arrive must neither wipe out the error of the other nor make the
        // whole count as loaded.
        Assert.True(storages.Error != "" && !storages.IsLoaded());
        lost = "nothing";
        emitter.Refresh();
        hero.Until(() => storages.IsLoaded() && storages.Error == "", "the next visit finds both");

        long Gold() => storages.GetStorage(ClanStorageType.storage).GetResourceCount("gold");
    }

    [Fact]
    public async Task The_clan_that_is_shown_is_the_one_that_the_hero_is_in()
    {
        await using var server = await Peer.Start();
        server.Otherwise = request => request.StartsWith("GET /clans/a?") ? (200, $$"""{"id":"a","members":[{"hero":{{Hero("b")}},"roleId":"regular"}]}""") : (404, "");
        using var hero = new PlayedHero("""{"heroId":"h1","clan":{"clanId":"a","roleId":"regular"}}""", server: server.Host);
        var (clan, data, seen) = (hero.Get<IUserClanDataEmitter>(), hero.Get<UserClanData>(), new List<string>());
        clan.OnLoad += () => seen.Add("load");
        clan.OnExit += () => seen.Add("exit");
        clan.OnMemberUpdate += member => seen.Add($"{member.HeroId} {member.RoleId}");
        clan.OnRequestAccept += seen.Add;
        // Whether the answer that is on its way knows of it nobody can tell.
        hero.Push("ClanEvents.MemberUpdatedEx", """{"heroId":"b","roleId":"vice"}""");
        // The update came before the first answer, so it leads to a second load instead of a
        // signal of its own.
        hero.Until(() => seen.Count == 2, "it is loaded twice");
        hero.Push("ClanEvents.MemberUpdatedEx", """{"heroId":"b","roleId":"vice"}""");
        hero.Push("ClanEvents.RequestAcceptedExEx", Hero("h1"));
        // Once the clan is loaded, the same update is told at once. The acceptance of the hero
        // itself raises no signal and adds no member.
        Assert.Equal(["load", "load", "b vice"], seen);
        Assert.Equal("vice", Assert.Single(data.GetMembers()).RoleId);

        // Straight into another clan, which cannot be had at first.
        hero.Push("HeroEvents.ClanUpdated", """{"clan":{"clanId":"z","roleId":"regular"}}""");
        // False from the moment the clan changes, before any answer, so that the old clan is not
        // taken for the new one.
        Assert.False(clan.IsCurrent);
        hero.Until(() => server.Requests.Any(request => request.StartsWith("GET /clans/z?")), "it is asked for");
        hero.Linger();
        // A refused request must not pass for a loaded clan.
        Assert.False(clan.IsCurrent);
        server.Otherwise = _ => (200, """{"id":"z"}""");
        clan.Refresh();
        hero.Until(() => clan.IsCurrent, "the next visit finds it");

        // With a new role there is more to see, also when the first answer is lost.
        server.Otherwise = _ => (500, "");
        hero.Push("HeroEvents.ClanUpdated", """{"clan":{"clanId":"z","roleId":"vice"}}""");
        hero.Linger();
        server.Otherwise = _ => (200, """{"id":"z","title":"New"}""");
        clan.Refresh();
        // Waits for the title, because only the new answer has one; the earlier answer for z went
        // without.
        hero.Until(() => data.Info.Title == "New", "the next visit finds what is new");

        // Nothing but that visit is needed either when the question after a broken line is refused.
        server.Otherwise = _ => (500, "");
        var answers = new List<bool>();
        ((ICatchUp)clan).CatchUp(answers.Add);
        hero.Linger();
        // The callback is called once, and with true, even though the server refused; the visit is
        // left to fetch the data.
        Assert.Equal([true], answers);
        hero.Push("HeroEvents.ClanUpdated", """{"clan":{"clanId":"a","roleId":""}}""");
        // Skips the three signals checked above. The two loads are the late finding of z and its
        // new title. Moving from one clan straight into another raised no exit, and the refused
        // question no load; only the push with an empty role ends in an exit.
        Assert.Equal(["load", "load", "exit"], seen[3..]);
    }

    private static ClanMemberItem Row(string id, string role = "regular") => new(new("", id, "", id, role, "", ""));
}
