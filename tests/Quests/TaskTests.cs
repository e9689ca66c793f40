/*
 * Checks how the hero's and the clan's tasks, and the rewards and storage in the store, follow the
 * server's messages, without a screen. The tests with a PlayedHero push events as JSON and then
 * read the services, the notices or the store; the others hand JSON straight to the factories.
 * Much of what is checked is what must not happen, so stray events are pushed among the good ones
 * and the final lists have to come out without a trace of them.
 */
using System.Text.Json.Nodes;
using Engine.Widgets;
using Player;
using QMStore;
using R3;
using Tasks;
using Tests.State;

namespace Tests.Quests;

public class TaskTests
{
    /// <summary>
    /// A piece of an object without its braces, so that each message can put its own id and count
    /// around the same task.
    /// </summary>
    private const string Kill = "\"$type\":\"Tasks.KillBotsTask\",\"numberOfBots\":10,\"containedUnits\":[\"goblin\",\"orc\"]";

    [Fact]
    public void Daily_tasks_stay_in_sight_until_the_next_day()
    {
        const string Travel = """{"id":"b","$type":"Tasks.LocationCountTask","visitedLocations":["x","y"]}""";
        using var hero = new PlayedHero($$"""{"tasks":[{"id":"a",{{Kill}},"killedBotsCount":2},{{Travel}}],"dailyTasksResetTime":1000}""");
        var tasks = hero.Get<IHeroTasks>();
        // The JSON names no status; both tasks get 2 from their contents, one with 2 of 10 armies
        // defeated and one with two places visited.
        Assert.Equal([2, 2], tasks.DailyQuests.Select(t => t.status));
        Assert.Equal("Defeat 10 armies made up of goblins, orcs: 2 / 10", tasks.DailyQuests.First().GetDetailsAsText());
        // The space between the closing braces is needed: in a string that begins with two dollar
        // signs, two braces together would be read as the end of an inserted value.
        hero.Push("HeroEvents.TaskUpdated", $$"""{"task":{"id":"a",{{Kill}},"killedBotsCount":10,"isCompleted":true} }""");
        // Neither an update for an id that the hero does not have nor a task of an unknown type
        // may raise a notice. The single notice expected below proves it for all three messages.
        hero.Push("HeroEvents.TaskUpdated", $$"""{"task":{"id":"nobody's",{{Kill}},"killedBotsCount":11} }""");
        hero.Push("HeroEvents.TaskAdded", """{"task":{"id":"new","$type":"Tasks.FutureTask","isCompleted":true}}""");
        hero.Push("HeroEvents.TaskUpdated", """{"task":{"id":"new","$type":"Tasks.FutureTask","isCompleted":true}}""");
        Assert.Equal("Keep the roads safe. 10/10", Assert.Single(hero.Notices));
        Assert.True(tasks.DailyQuests.First().IsRewardAvailable);

        // Removing a completed task means that it was paid: it stays in the list of two, but its
        // reward can no longer be collected.
        hero.Push("HeroEvents.TaskRemoved", """{"task":{"id":"a","isCompleted":true}}""");
        Assert.Equal((2, false), (tasks.DailyQuests.Count(), tasks.DailyQuests.First().IsRewardAvailable));
        // The new day clears away the paid task and keeps b, which was never removed. 5000
        // milliseconds make the five seconds checked below.
        hero.Push("HeroEvents.TasksReseted", """{"nextResetTime":5000}""");
        Assert.Equal("b", Assert.Single(tasks.DailyQuests).id);
        Assert.Equal(DateTime.UnixEpoch.AddSeconds(5), tasks.ResetTime);
    }

    [Fact]
    public void Clan_tasks_tell_of_their_changes_themselves()
    {
        using var hero = new PlayedHero();
        var (tasks, seen) = (hero.Get<IClanTasks>(), new List<string>());
        // The handlers must be in place before the first push, because the order of what they note
        // is the result of this test.
        tasks.TaskAdd += id => seen.Add($"add {id}");
        tasks.TaskUpdate += id => seen.Add($"update {id}");
        tasks.TaskRemove += id => seen.Add($"remove {id}");
        hero.Push("ClanEvents.ClanTaskAdded", """{"clanTask":{"id":"c","$type":"Tasks.PvpClanTask","numberOfHeroes":5000,"stage":1}}""");
        // A second add for a known id must not be announced again, and the next two messages, of
        // an unknown type, not at all.
        hero.Push("ClanEvents.ClanTaskAdded", """{"clanTask":{"id":"c"}}""");
        hero.Push("ClanEvents.ClanTaskAdded", """{"clanTask":{"id":"new","$type":"Tasks.FutureClanTask"}}""");
        hero.Push("ClanEvents.ClanTaskUpdated", """{"clanTask":{"id":"new","$type":"Tasks.FutureClanTask","isCompleted":true}}""");
        // The update carries neither the goal nor the stage, yet the text below shows both: what
        // an update leaves out is kept from the add. Stages count from 0, so stage 1 reads as
        // "Stage 2".
        hero.Push("ClanEvents.ClanTaskUpdated", """{"clanTask":{"id":"c","$type":"Tasks.PvpClanTask","killedHeroesCount":1234,"contributors":{"h1":7}}}""");
        Assert.Equal("A trial of strength\nStage 2 of 12\n\nBattles with other heroes: 1,234 of 5,000", Markup.Plain(tasks.GetTask("c").GetDetailsAsText()));
        Assert.Equal(7, tasks.GetTask("c").contributors["h1"]);
        hero.Push("ClanEvents.ClanTaskRemoved", """{"clanTask":{"id":"c"}}""");
        // The task is already gone, so this must pass without an exception and without a second
        // "remove c".
        hero.Push("ClanEvents.ClanTaskRemoved", """{"clanTask":{"id":"c"}}""");
        Assert.Equal(["add c", "update c", "remove c"], seen);
        Assert.Empty(hero.Notices);
    }

    [Fact]
    public void A_task_of_an_unknown_kind_shows_as_done()
    {
        using var project = new TestProject();
        // The same type is known among the hero's daily tasks, but not among those of a clan. The
        // task then counts as done, and the reward named in its JSON gives way to
        // Reward.Completed.
        var task = ClanTaskFactory.ConstructTask(JsonNode.Parse(
            """{"id":"c","$type":"Tasks.LocationCountTask","reward":{"$type":"Tasks.CrystalReward","value":5}}"""));
        Assert.Equal(("All done", Reward.Completed), (task.caption, task.reward));
        Assert.Equal(new Reward("gold", 500, "value.gold"), RewardFactory.ConstructReward(JsonNode.Parse("""{"$type":"Tasks.ClanGoldReward","value":500}""")));
    }

    /// <summary>
    /// Each text starts in the middle of a JSON string: the test puts "Tasks. before it and a brace
    /// after it, so the quote behind the kind closes the type. The first case leaves out its count,
    /// which reads as 0.
    /// </summary>
    [Theory]
    [InlineData("""KillUnitsClanTask","unitId":"drummer","numberOfUnits":120""", "Strike down: 0 of 120 drummers")]
    [InlineData("""GainResourcesClanTask","resources":["herbs","wood"],"resourcesCount":7,"numberOfResources":60""", "Gather: 7 of 60 herbs, wood")]
    public void A_clan_s_task_names_what_counts(string task, string expected)
    {
        using var project = new TestProject();
        Assert.Equal(expected, ClanTaskFactory.ConstructTask(JsonNode.Parse($$"""{"$type":"Tasks.{{task}}}""")).info);
    }

    [Fact]
    public void Rewards_wait_in_line()
    {
        using var hero = new PlayedHero();
        var store = hero.Get<IStore>().GlobalStore;
        var seen = new List<int>();
        // Subscribing delivers the present state at once, which is the leading 0 in the expected
        // counts.
        using var shown = store.States.Subscribe(state => seen.Add(state.QuestRewards.Count));
        var (a, b) = (new Rewards([], [], 1, 0, 0), new Rewards([], [], 2, 0, 0));
        store.Dispatch(new AddQuestRewards(a));
        store.Dispatch(new AddQuestRewards(b));
        // The number is a place in the line: 0 takes away the one that came first, and b moves up.
        store.Dispatch(new RemoveQuestRewards(0));
        Assert.Same(b, Assert.Single(store.GetState().QuestRewards));
        Assert.Equal([0, 1, 2, 1], seen);

        // Kept to show at the end that changes of the storage leave the very same list in the
        // state, not an equal copy.
        var rewards = store.GetState().QuestRewards;
        store.Dispatch(new SetStorage(new("forest/City1", 1, new Dictionary<string, long> { ["gold"] = 50 }, new Dictionary<string, Equipment>())));
        store.Dispatch(new SetStorageError("no"));
        // 50 - 50 leaves nothing, and then the entry itself goes, so wood is the single resource.
        // The updates also clear the error set just before, while the removal for another scope
        // leaves the thing alone.
        hero.Push("HeroEvents.StorageResourcesUpdated", """{"scope":"forest/City1","resources":[{"id":"gold","count":-50},{"id":"wood","count":5}]}""");
        hero.Push("HeroEvents.StorageThingsAdded", """{"scope":"forest/City1","things":[{"id":"t"}]}""");
        hero.Push("HeroEvents.StorageThingRemoved", """{"scope":"elsewhere","thingId":"t"}""");
        var (storage, error, _) = store.GetState().StorageState;
        Assert.Equal(("wood", "t", ""), (Assert.Single(storage.Resources).Key, Assert.Single(storage.Things).Key, error));
        Assert.Same(rewards, store.GetState().QuestRewards);
    }
}
