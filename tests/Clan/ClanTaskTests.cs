/*
 * Checks the common tasks of a clan at three depths: the table of shares as a plain calculation,
 * the list of tasks against a peer scripted by the test, and the quest window in a played game.
 * The first two feed hand-made JSON from Member and Task. The played test sends commands to the
 * practice server and then waits with Until for the screen or the held state to follow, since
 * answers and events come some frames later. Its steps build on one another: role, stage and the
 * count of felled skeletons carry over from each to the next.
 */
using System.Text.Json.Nodes;
using Engine.Widgets;
using Player;
using Tasks;
using Tests.Hud;
using Tests.Net;
using Tests.State;
using UI;
using UI.Clans;

namespace Tests.Clan;

/// <summary>What a clan works on together.</summary>
public class ClanTaskTests
{
    private static string Member(string id) => $$"""{"hero":{"heroId":"{{id}}","name":"{{id.ToUpperInvariant()}}"},"roleId":"regular"}""";

    private static string Task(string id, int done = 0, int goal = 1000, string contributors = "") =>
        $$"""{"id":"{{id}}","$type":"Tasks.PvpClanTask","numberOfHeroes":{{goal}},"killedHeroesCount":{{done}},"contributors":{ {{contributors}} } }""";

    /// <summary>
    /// Rows are ordered by contribution, largest first, and show the part of the goal: 700 of 1000
    /// is 70%. A contributor who is no member, such as "gone", gets no row, while a member listed
    /// with 0 does. Two billion of one billion gives 200%, so nothing is capped, and a hundred
    /// times that amount would not fit an int. A goal of 0 leaves the percentage empty, which is
    /// why that expected line ends in a space.
    /// </summary>
    [Theory]
    [InlineData(1000, """ "a":300,"gone":900,"b":700,"c":0 """, "B 700 (70%)", "A 300 (30%)", "C 0 (0%)")]
    [InlineData(3, """ "a":1 """, "A 1 (33%)")]
    [InlineData(1_000_000_000, """ "a":2000000000 """, "A 2,000,000,000 (200%)")]
    [InlineData(0, """ "a":5 """, "A 5 ")]
    [InlineData(5, """ "gone":5 """)]
    public void Members_are_named_with_their_share(int goal, string contributors, params string[] expected)
    {
        using var project = new TestProject();
        var clan = new UserClanData();
        clan.Init(JsonNode.Parse($$"""{"members":[{{Member("a")}},{{Member("b")}},{{Member("c")}}]}""")!);
        var lines = new ClanTaskStatisticTable(clan, 300).LinesOf(ClanTaskFactory.ConstructTask(JsonNode.Parse(Task("t", goal: goal, contributors: contributors))));
        Assert.Equal(expected, lines.Select(line => $"{line.Name} {line.Value} {line.Percent}"));
    }

    [Fact]
    public async System.Threading.Tasks.Task The_tasks_are_those_of_the_hero_s_clan_also_after_a_break()
    {
        var tasks = $"{Task("same", 1)},{Task("over")}";
        await using var server = await Peer.Start();
        // The lambda captures the variable tasks, so the new value given to it below changes what
        // the next request is told.
        server.Otherwise = request => request.StartsWith("GET /clans/a?") ? (200, $$"""{"id":"a","tasks":[{{tasks}}]}""") : (404, "");
        using var hero = new PlayedHero("""{"heroId":"h1","clan":{"clanId":"a","roleId":"regular"}}""", server: server.Host);
        var held = hero.Get<IClanTasks>();
        hero.Until(() => held.TaskList.Count() == 2, "they come with the clan");
        tasks = $"{Task("same", 2)},{Task("new")}";
        // Without waiting for the callback, the assertion could read the list from before the
        // second answer.
        var isDone = false;
        ((ICatchUp)hero.Get<IUserClanDataEmitter>()).CatchUp(_ => isDone = true);
        hero.Until(() => isDone, "it was asked for again");
        // "over" is missing from the second answer and must go, while "same" stays with its new
        // count.
        Assert.Equal(["same 2", "new 0"], held.TaskList.Select(task => $"{task.id} {task.status}"));

        var removed = new List<string>();
        // Subscribed only now, so the departure of "over" is not among the ids collected.
        held.TaskRemove += removed.Add;
        hero.Push("HeroEvents.ClanUpdated", """{"clan":{"clanId":"","roleId":""}}""");
        Assert.Equal(["same", "new"], removed);
    }

    [Fact]
    public async System.Threading.Tasks.Task A_clan_works_on_a_task_until_a_leader_takes_the_reward()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            screen.Click("menu.quests");
            screen.Click("quests.clan");
            Assert.True(screen.Shows("heroes of level 2"));
            Assert.False(screen.Has("clan-tasks.join"));
            screen.Click("close");
            game.Command("level");
            screen.Until(() => screen.Shows("Your hero has grown!"), "the hero has grown");
            screen.Click("close");
            screen.Click("menu.quests");
            screen.Until(() => screen.Has("clan-tasks.join"), "there is a way to a clan");
            screen.Picture("clan tasks without a clan");
            screen.Click("clan-tasks.join");
            screen.Until(() => screen.Shows("Lucerna"), "there are clans to choose from");
            screen.Click("back");
            screen.Until(() => screen.Has("clan-tasks.join"), "the journal is there again");

            game.Command("clan join");
            screen.Until(() => screen.Has("confirm.accept"), "the hero is welcomed");
            screen.Click("confirm.accept");
            screen.Until(() => screen.Shows("Goblins at the gates") && !screen.Has("clan-tasks.join"), "the clan's tasks are there");
            Assert.Same(Tab.Tasks.First(), Tab.Selected);
            game.Command("deed fell skeleton 30");
            screen.Click($"journal.{IdOf("graves")}");
            // 30 of 80 is 37.5%, shown as 37%: the share is cut, not rounded up.
            screen.Until(() => screen.Shows("30 / 80") && screen.Shows("(37%)"), "the hero's share is counted");
            Assert.False(screen.Get<GameButton>("clan-tasks.take").Enabled);
            Assert.True(screen.Shows("Time left: 2 d"));
            screen.Picture("clan tasks");

            // With the 30 from before this makes the 80 that the stage asks for.
            game.Command("deed fell skeleton 50");
            screen.Until(() => screen.Get<GameButton>("clan-tasks.take").Enabled, "it is done");
            Assert.True(Tab.Tasks.First() is { isCompleted: true, groupId: "graves" });
            Assert.Equal(1, PlayedGame.Get<ClanTaskBadge>().Count);
            // The button is enabled for a regular member too; the refusal comes as a warning after
            // the click.
            screen.Click("clan-tasks.take");
            screen.Until(() => screen.Shows("Only the leader"), "members are told that they may not");
            screen.Click("warning.accept");

            game.Command("clan role vice");
            // The client must hold the new role first, as the next click is meant to come from a
            // deputy.
            screen.Until(() => PlayedGame.Get<IHeroStateHolder>().Clan.ClanInfo.RoleId == "vice", "the hero rises");
            game.Command("deaf bus 1");
            screen.Click("clan-tasks.take");
            screen.Until(() => Tab.Tasks.Any(task => task is { groupId: "graves", stage: 2 }), "the next stage has begun, though nobody heard it");
            Assert.Equal(0, PlayedGame.Get<ClanTaskBadge>().Count);

            game.Command("deed fell skeleton 1000");
            screen.Until(() => Tab.Tasks.First() is { isCompleted: true, groupId: "graves" }, "that is done, too");
            screen.Frames(5); // its line has moved up
            screen.Click($"journal.{IdOf("graves")}");
            game.Command("lose /take-clan-task-reward");
            screen.Click("clan-tasks.take");
            screen.Until(() => Tab.Tasks.Any(task => task is { groupId: "graves", stage: 3 }), "it is paid");
            // That no warning is there proves something only after it has had time to appear.
            screen.Frames(100);
            Assert.False(screen.Has("warning.accept")); // though nobody said so

            game.Command("clan leave");
            screen.Until(() => screen.Has("clan-tasks.join"), "outside there are no tasks");
        });
    }

    private static ClanQuestTab Tab => UIManager.GetComponent<ClanQuestTab>()!;
    /// <summary>
    /// Looked up anew for each click; Single throws unless exactly one task has the group.
    /// </summary>
    private static string IdOf(string group) => Tab.Tasks.Single(task => task.groupId == group).id;
}
