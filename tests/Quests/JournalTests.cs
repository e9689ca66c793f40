/*
 * Holds the hero's quests to two things: the journal and its badge follow what is added, opened
 * and removed, and CatchUp brings the quests to a newer state as if it had been told live. The
 * quests are built from small pieces of JSON, and a PlayedHero gives the holder that the listeners
 * hang on.
 */
using System.Text.Json.Nodes;
using Player;
using Tests.State;
using UI.Quests;

namespace Tests.Quests;

public class JournalTests
{
    /// <summary>
    /// The journal is node JSON joined by commas and the task is raw JSON, so the defaults make a
    /// quest with no entries and no task.
    /// </summary>
    private static JsonNode Quest(string id, string journal = "", string task = "null") =>
        JsonNode.Parse($$"""{"id":"{{id}}","journal":[{{journal}}],"task":{{task}}}""")!;

    private const string Begin = """{"journalItemId":"0","$type":"Quests.BeginNode","shouldAutoActivate":true}""";

    private static string Words(int id) => $$"""{"journalItemId":"{{id}}","$type":"Quests.TextNode","text":"t{{id}}"}""";

    [Fact]
    public void The_newest_quest_is_on_top_and_read_until_it_ends()
    {
        using var hero = new PlayedHero();
        var quests = hero.Get<IHeroQuests>();
        using var journal = new TakenQuest(quests);
        using var badge = new QuestBadgeController(quests);
        var (pulses, calms) = (0, 0);
        badge.OnPulse += () => pulses++;
        badge.OnCalm += () => calms++;
        journal.Listen();
        badge.Listen();
        journal.Show();
        Assert.Null(journal.Selected);
        quests.AddQuest(Quest("a"));
        quests.AddQuest(Quest("b"));
        Assert.Equal(["b", "a"], journal.All.Select(quest => quest.Id));
        Assert.Equal("b", journal.Selected!.Id);
        journal.Follow(true);
        journal.OpenQuest("a");
        journal.OpenQuest("nobody's");
        // Opening "a" only selects it: "b" stays the followed quest, and an unknown id changes
        // neither.
        Assert.Equal(("a", "b"), (journal.Selected!.Id, quests.ActiveQuestId));

        Assert.Equal((2, 2, 0), (badge.Count, pulses, calms));
        badge.BadgeButtonPressed();
        quests.RemoveQuest("a");
        Assert.Equal(("b", 1, 2), (journal.Selected!.Id, badge.Count, calms));
    }

    [Fact]
    public void What_was_missed_is_told_as_if_it_came_now()
    {
        using var hero = new PlayedHero();
        var quests = hero.Get<IHeroQuests>();
        foreach (var id in new[] { "same", "further", "again", "over" }) quests.AddQuest(Quest(id, $"{Words(1)},{Words(2)}"));
        quests.AddQuest(Quest("torn", $"{Words(1)},{Words(3)}"));
        var (same, further) = (quests.GetQuest("same"), quests.GetQuest("further"));
        foreach (var node in quests.GetDisplayableNodes()) node.markedAsRead = true;
        quests.SetActiveQuest("same");
        var seen = new List<string>();
        quests.QuestChange += seen.Add;
        // "same" brings nothing new, "further" an entry and a task, "again" has gone back from two
        // entries to one, "new" was not there, and "torn" gets the entry 2 it lacked. "over" is
        // not in the list and is dropped.
        quests.CatchUp(
        [
            Quest("same", $"{Words(1)},{Words(2)}"),
            Quest("further", $"{Words(1)},{Words(2)},{Words(3)}", """{"$type":"Quests.LevelTask","lowBound":3}"""),
            Quest("again", Words(1)), Quest("new", $"{Begin},{Words(1)}"), Quest("torn", $"{Words(1)},{Words(2)},{Words(3)}"),
        ]);
        Assert.Equal(["again", "further", "new", "same", "torn"], quests.QuestList.Select(quest => quest.Id).Order());
        Assert.Equal("new", quests.ActiveQuestId);
        Assert.Equal((same, further), (quests.GetQuest("same"), quests.GetQuest("further")));
        Assert.Equal(["further", "further"], seen);
        // The old entries were marked as read, so these are what CatchUp tells: "torn" shows its
        // last entry 3, not the 2 that filled the gap.
        Assert.Equal(["further 3", "again 1", "new 1", "torn 3"], quests.GetDisplayableNodes().Select(node => $"{node.questId} {node.journalId}"));
        Assert.Equal("Reach level 3", further.State.task!.GetText());
    }
}
