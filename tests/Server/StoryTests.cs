/*
 * Follows quests from the offer to the reward and checks that the server tells their texts,
 * questions and tasks in the right order. The journal arrives piece by piece over the bus, and the
 * test answers over HTTP by marking texts as read or choosing an answer. Server commands stand in
 * for deeds in the first two tests, while the last one gathers and fights on the map. Small local
 * functions wait for the next piece and reply to it, so their calls read like the story itself.
 */
using System.Text.Json.Nodes;
using Practice;

namespace Tests.Server;

public class StoryTests
{
    [Fact]
    public async Task A_story_goes_on_with_what_is_read_answered_and_done()
    {
        using var file = new WorldFile();
        await using var first = await PracticeServer.Start(new(DataFile: file));
        await using var player = await Player.Guest(first.Address, "Listener");
        // Both are plain variables because they are replaced after the restart. The local
        // functions below capture the variable bus, so Item then listens on the new line.
        var (bus, server) = (await player.Bus(), first);
        var quests = $"/quest{player.HeroPath}";
        // Sorted, so that the order in which the server lists the offers does not matter.
        Assert.Equal(["hens", "kettle"], (await Offers("available-quests")).Order());
        Assert.Equal(["hens"], await Offers("npc-quests/marta"));
        Assert.Equal(404, (await player.Ask("POST", $"{quests}/quests/bell")).Status); // it comes after another one

        // Taking a story that is already taken must succeed as well, since Send accepts nothing
        // but 200.
        await player.Send("POST", $"{quests}/quests/hens");
        await player.Send("POST", $"{quests}/quests/hens");
        Assert.Equal("marta", $"{(await Item("BeginNode"))["npcIds"]![0]}");
        Assert.Equal("60", $"{(await Item("BadgesNode"))["parameters"]!["count0"]}");
        await Read("marta.dents");
        await Read("marta.note");
        Assert.Equal("marta.ask", $"{(await Item("QuestionNode"))["text"]}");
        // An unknown answer is refused and leaves the question open, as the valid one after it
        // shows.
        Assert.Equal(400, (await player.Ask("POST", $"{quests}/quests/hens/give-answer", """{"answerId":"party"}""")).Status);
        await Answer("hunt");
        // It must be accepted without being taken for an answer to a later question.
        await Answer("hunt"); // a second click
        await Read("marta.camp");
        server.Command("deed defeat wolf");
        server.Command("deed defeat goblin");
        await Read("goblin.truce");
        await Read("goblin.cake");
        // The question is awaited before it is answered, because the two go over different
        // connections.
        await Item("QuestionNode");
        await Answer("seven");

        // While words are unread nothing overtakes them, and the server may sleep meanwhile.
        var sulk = await Item("TextNode");
        // The deed is done while the last text is unread. It must be kept but not acted on: after
        // the restart the journal still ends with that text, and what the deed brings comes only
        // once it is read.
        server.Command("deed meet marta");
        bus.Dispose();
        // The first server has to be gone before the second starts on the same file.
        await first.DisposeAsync();
        await using var second = server = await PracticeServer.Start(new(DataFile: file));
        // The same user and hero at a new address. Read and Answer still send through the old
        // player, so from here on the requests are written out with this one. The quests path
        // holds only ids and stays valid.
        await using var again = player.Return(second.Address);
        bus = await again.Bus();
        var kept = (await again.Send("GET", $"{quests}/quests"))["quests"]![0]!;
        Assert.Equal(("goblin.turnip", "Quests.AreaTask"), ($"{kept["journal"]!.AsArray().Last()!["text"]}", $"{kept["task"]!["$type"]}"));
        // The id goes back as the JSON it came as, be it number or string.
        await again.Send("POST", $"{quests}/quests/hens/mark-as-read", $$"""{"journalItemId":{{sulk["journalItemId"]!.ToJsonString()}}}""");
        // The names only tell the reader which texts are due; the loop marks the next two texts as
        // read without comparing them.
        foreach (var _ in (string[])["marta.seven", "marta.quiet"])
            await again.Send("POST", $"{quests}/quests/hens/mark-as-read", $$"""{"journalItemId":{{(await Item("TextNode"))["journalItemId"]!.ToJsonString()}}}""");
        await Item("EndNode");
        var reward = await bus.Next("HeroEvents.QuestRewardsPreview");
        Assert.Equal(("120", "8"), ($"{reward["resources"]![0]!["count"]}", $"{reward["cost"]}"));
        // Whoever was not there to take it is offered it again. The plain take after a doubled one gives nothing more.
        bus.Dispose();
        bus = await again.Bus();
        Assert.Equal("hens", $"{(await bus.Next("HeroEvents.QuestRewardsPreview"))["questId"]}");
        // The doubled take comes first and costs the 8 announced above. The plain one must also
        // answer 200.
        foreach (var doubled in (string[])["True", "False"])
            await again.Send("POST", $"{quests}/quests/hens/take-reward", $$"""{"doubleReward":"{{doubled}}"}""");
        Assert.Equal("-8", $"{(await bus.Next("UserEvents.CrystalUpdated"))["value"]}");
        var hero = await again.Send("GET", $"{player.HeroPath}/state");
        // The sum is exact, so gold given by the second take would show here.
        Assert.Equal("840", $"{hero["resources"]!.AsArray().Single(r => $"{r!["id"]}" == "gold")!["count"]}");
        Assert.Empty((await again.Send("GET", $"{quests}/quests"))["quests"]!.AsArray());
        var next = Assert.Single((await again.Send("GET", $"{quests}/npc-quests/lirael"))["quests"]!.AsArray())!;
        // Both bounds are included, so 0 would fail: the next story is already offered but cannot
        // be started yet.
        Assert.InRange(next["availableIn"]!.GetValue<long>(), 1, 60_000);

        async Task<string[]> Offers(string where) => [.. (await player.Send("GET", $"{quests}/{where}"))["quests"]!.AsArray().Select(q => $"{q!["id"]}")];

        // Passes over pieces of other kinds, which lets a test name only those it cares about.
        async Task<JsonNode> Item(string type) =>
            (await bus.Next("HeroEvents.QuestJournalUpdatedEx", m => $"{m["journalItem"]!["$type"]}" == $"Quests.{type}"))["journalItem"]!;

        // Takes the very next text and compares it, so a missing or misplaced one fails at once.
        // Marking it as read is what lets the story go on.
        async Task Read(string text)
        {
            var item = await Item("TextNode");
            Assert.Equal(text, $"{item["text"]}");
            await player.Send("POST", $"{quests}/quests/hens/mark-as-read", $$"""{"journalItemId":{{item["journalItemId"]!.ToJsonString()}}}""");
        }

        Task Answer(string id) => player.Send("POST", $"{quests}/quests/hens/give-answer", $$"""{"answerId":"{{id}}"}""");
    }

    [Fact]
    public async Task One_of_several_deeds_will_do_and_time_may_run_out()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Runner");
        using var bus = await player.Bus();
        // Three rounds of one story, each ended by another of its three tasks: gathering,
        // defeating, or running out of time. The text that follows tells which one it was.
        foreach (var (deed, text) in new[] { ("deed gather herbs 4", "borin.calm"), ("deed defeat spider", "borin.bound"), ("late", "borin.boom") })
        {
            server.Command("quest kettle");
            await Hear("borin.hush");
            await Hear("borin.hum");
            await Hear("borin.ask");
            await player.Send("POST", $"/quest{player.HeroPath}/quests/kettle/give-answer", """{"answerId":"race"}""");
            // Awaited before the text borin.go, because Next would drop it on the way there. The
            // task must therefore be told first.
            var task = (await bus.Next("HeroEvents.QuestTaskUpdated"))["task"]!;
            Assert.Equal(["Quests.CollectResourceTask", "Quests.KillBotsByTemplateIdTask", "Quests.TimerTask"], task["tasks"]!.AsArray().Select(t => $"{t!["$type"]}"));
            await Hear("borin.go");
            server.Command(deed);
            // The same in all three rounds, so the outcome depends only on the deed before it.
            server.Command("deed meet borin");
            await Hear(text);
        }

        // Looks for one text and passes over others, unlike Read in the test above. Questions are
        // marked as read here too, before they are answered.
        async Task Hear(string text)
        {
            var item = (await bus.Next("HeroEvents.QuestJournalUpdatedEx", m => $"{m["journalItem"]!["text"]}" == text))["journalItem"]!;
            await player.Send("POST", $"/quest{player.HeroPath}/quests/kettle/mark-as-read", $$"""{"journalItemId":"{{item["journalItemId"]}}"}""");
        }
    }

    [Fact]
    public async Task Stories_and_clans_hear_what_heroes_really_do()
    {
        await using var server = await PracticeServer.Start(new(Pace: 200, IsAuto: true));
        await using var player = await Player.Guest(server.Address, "Doer");
        using var bus = await player.Bus();
        var (map, _) = await player.EnterMap();
        server.Command("quest kettle");
        await Go("kettle", "race");
        await map.Send("""{"$type":"Reflection.Interact","id":"herbs-1"}""");
        // Updates that still count 0 are passed over. The first other one must say 2, which is
        // what a single gathering yields.
        Assert.Equal("2", $"{(await bus.Next("HeroEvents.QuestTaskUpdated", t => $"{t["task"]!["tasks"]![0]!["currentCount"]}" != "0"))["task"]!["tasks"]![0]!["currentCount"]}");

        // The hero joins before fighting, so that the victory below can count for the clan's task.
        server.Command("clan join");
        server.Command("quest hens");
        await Go("hens", "hunt");
        // A lost battle is no failure; the hero tries again until it wins one.
        while (true)
        {
            using var battle = await player.Fight(await player.Meet(map, "goblin-1"));
            if ($"{(await battle.Next("Battle.Finished"))["status"]}" == "win") break;
        }
        // Contributions are kept by hero id. A hero without one would give null, and the cast
        // below would throw.
        var share = (await bus.Next("ClanEvents.ClanTaskUpdated", t => $"{t["clanTask"]!["unitId"]}" == "goblin"))["clanTask"]!["contributors"]![player.HeroId];
        Assert.InRange((int)share!, 1, 120);
        await bus.Next("HeroEvents.QuestTaskUpdated", t => $"{t["task"]!["killed"]}" == "1");

        // Marks the texts of one story as read until its first question, answers that and stops.
        // Pieces without a text are passed over, as null turns into an empty string, and pieces of
        // other stories are left out by their id.
        async Task Go(string story, string answer)
        {
            while (true)
            {
                var item = (await bus.Next("HeroEvents.QuestJournalUpdatedEx", m => $"{m["questId"]}" == story && $"{m["journalItem"]!["text"]}" != ""))["journalItem"]!;
                var path = $"/quest{player.HeroPath}/quests/{story}";
                if (item["answers"] == null) await player.Send("POST", $"{path}/mark-as-read", $$"""{"journalItemId":"{{item["journalItemId"]}}"}""");
                else
                {
                    await player.Send("POST", $"{path}/give-answer", $$"""{"answerId":"{{answer}}"}""");
                    return;
                }
            }
        }
    }
}
