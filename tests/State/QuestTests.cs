/*
 * Checks the quests: their life from the first journal item to the last, the texts of the journal,
 * marks on the map, promised rewards and the wording of objectives. Most tests push journal events
 * to a PlayedHero and then read IHeroQuests, while the last one builds tasks straight from JSON.
 * Item writes such an event, and Follow records what the quests announce, in order. Follow listens
 * to one instance only, so it has to be called again after each new entry.
 */
using System.Text.Json.Nodes;
using Player;
using Tasks;

namespace Tests.State;

public class QuestTests
{
    private static List<string> Follow(IHeroQuests quests)
    {
        var seen = new List<string>();
        quests.QuestAdd += id => seen.Add($"add {id}");
        quests.QuestRemove += id => seen.Add($"remove {id}");
        quests.QuestChange += id => seen.Add($"change {id}");
        // The ids are asked for inside the handler, so the record also shows whether the quest can
        // still be found at that moment.
        quests.QuestNpcUpdated += id => seen.Add($"npc {id}: {string.Join(' ', quests.GetQuestNpcIds(id))}");
        quests.QuestsChanged += () => seen.Add("changed");
        quests.OnActiveQuestChanged += id => seen.Add($"active {id}");
        quests.QuestStateChanged += change => seen.Add($"{change.GetType().Name} {change.questId}");
        return seen;
    }

    /// <summary>
    /// Further fields come in "more", which must start with a comma. The space between the last
    /// braces keeps them from running together with the end of the hole, which the raw string would
    /// not allow.
    /// </summary>
    private static string Item(string quest, string id, string type, string more = "") =>
        $$"""{"questId":"{{quest}}","journalItem":{"journalItemId":"{{id}}","$type":"Quests.{{type}}"{{more}}} }""";

    [Fact]
    public void A_quest_lives_from_its_first_word_to_its_last()
    {
        using var hero = new PlayedHero();
        var quests = hero.Get<IHeroQuests>();
        var seen = Follow(quests);
        hero.Push("HeroEvents.QuestJournalUpdatedEx", Item("q", "1", "BeginNode", ""","shouldAutoActivate":true,"npcIds":["marta"]"""));
        Assert.Equal(["add q", "changed", "active q"], seen);
        hero.EnterAgain("{}");
        quests = hero.Get<IHeroQuests>();
        // The profile brings no quests, yet the active one is still known: the choice outlives the
        // scope.
        Assert.Equal("q", quests.ActiveQuestId);

        seen = Follow(quests);
        quests.AddQuest(JsonNode.Parse("""{"id":"q","npcIds":["marta"],"journal":[{"journalItemId":"1","$type":"Quests.BeginNode"}]}"""));
        quests.AddQuest(JsonNode.Parse("""{"id":"q","npcIds":["marta"]}"""));
        // The first call adds the quest and makes it active again. The second has the same id, so
        // the quest is removed and added anew instead of standing in the list twice.
        Assert.Equal(["add q", "changed", "active q", "remove q", "add q", "changed", "active q"], seen);
        seen.Clear();
        hero.Push("HeroEvents.QuestTaskUpdated", """{"questId":"q","task":{"$type":"Quests.LevelTask","lowBound":3}}""");
        // An update for a quest the hero does not have is passed over: it throws nothing and
        // leaves no trace in the list checked below.
        hero.Push("HeroEvents.QuestTaskUpdated", """{"questId":"nobody's","task":{}}""");
        Assert.Equal("Reach level 3", quests.GetQuest("q").State.task!.GetText());
        hero.Push("HeroEvents.QuestJournalUpdatedEx", Item("q", "9", "EndNode"));
        // The first two entries come from the new task, the rest from the end. The active quest is
        // cleared and the people of the quest are told while it still exists, so "marta" can be
        // read. Only then is it removed.
        Assert.Equal(["TaskChangedEventArgs q", "change q", "change q", "active ", "npc q: marta", "remove q", "changed"], seen);
        Assert.Equal((0, ""), (quests.GetQuestsCount(), quests.ActiveQuestId));
    }

    [Fact]
    public void The_journal_is_told_with_what_the_hero_is_and_did()
    {
        using var hero = new PlayedHero("""{"name":"Ivo","raceId":"elf","heroId":"h1"}""");
        // Placeholders stand between percent signs. Names of the hero come from the identity,
        // "count" and "level" from the item's parameters, and a number such as 1234567 is used as
        // it stands.
        I18N.Instance.SetServerStrings("""
            quest.q.name=The Hens
            quest.q.t1=%hero-name%, bring %unit: count, goblin% and %currency:1234567, gold%. %level%, %odd:x%
            quest.q.a=Yes, %hero-race%
            races.elf=Elf
            """);
        var quests = hero.Get<IHeroQuests>();
        hero.Push("HeroEvents.QuestJournalUpdatedEx", Item("q", "1", "QuestionNode",
            ""","text":"t1","parameters":{"count":"3","level":"7"},"answers":[{"id":"1","text":"a"}]"""));
        var quest = quests.GetQuest("q");
        // The noun follows the number, so 3 gives "goblins". Of a placeholder with an unknown
        // function, only the function's name is left: "odd".
        Assert.Equal("Ivo, bring 3 goblins and 1,234,567 gold. 7, odd", quest.GetJournalText(hero.Get<IHeroStateHolder>().Identity).Trim());
        var question = Assert.IsType<QuestionNode>(Assert.Single(quests.GetDisplayableNodes()));
        Assert.Equal("Yes, Elf", question.answers[0].GetText(hero.Get<IHeroStateHolder>().Identity));

        // The same item id updates the entry instead of adding one. The text is not sent again and
        // must be kept, while the new count of 1 turns "goblins" into "goblin".
        hero.Push("HeroEvents.QuestJournalUpdatedEx", Item("q", "1", "QuestionNode", ""","markedAsRead":true,"parameters":{"count":"1"}"""));
        Assert.Contains("1 goblin and", quest.AllJournalText());
        Assert.Contains("<sprite index=39>The Hens</color>", quest.AllJournalText());
        // An item marked as read is no longer offered for display, though it stays in the journal
        // text.
        Assert.Empty(quests.GetDisplayableNodes());
    }

    [Fact]
    public void Marks_and_promises_come_and_go_with_the_journal()
    {
        using var hero = new PlayedHero();
        var quests = hero.Get<IHeroQuests>();
        hero.Push("HeroEvents.QuestJournalUpdatedEx", Item("q7", "1", "BadgesNode",
            ""","badges":[{"id":"b","type":"resource","parName1":"r","parName2":"n"},{"id":"x","type":"unknown"}],"parameters":{"r":"gold","n":"250"}"""));
        hero.Push("HeroEvents.QuestJournalUpdatedEx", Item("q7", "2", "StrategicMapCursorsNode",
            ""","cursors":[{"id":"c1","x":4,"y":5,"locationId":"forest"}]"""));
        var state = quests.GetQuest("q7").State;
        // The badge names parameters and not values: "r" leads to gold and "n" to 250.
        Assert.Equal(("250", "gold", 250), (state.rewards["b"].Value, state.rewards["b"].Resource.resId, state.rewards["b"].Resource.value));
        // The key joins the cursor's id and the quest's, "c1" and "q7", so two quests may use the
        // same cursor id.
        Assert.Equal(new("c1q7", 4, 5, "forest"), state.strategicMapCursors["c1q7"]);
        // The removal arrives in a different journal item, so it must find the cursor by its id
        // and not by the item that brought it.
        hero.Push("HeroEvents.QuestJournalUpdatedEx", Item("q7", "3", "StrategicMapCursorsNode", ""","cursors":[{"id":"c1","isRemoved":true}]"""));
        Assert.Empty(state.strategicMapCursors);
        hero.Push("HeroEvents.QuestJournalUpdatedEx", Item("q7", "4", "BeginNode"));
        Assert.Empty(state.rewards);

        // A quest that begins anew has nothing left to say of its first time.
        hero.Push("HeroEvents.QuestJournalUpdatedEx", Item("q7", "5", "TextNode", ""","text":"t" """));
        Assert.Single(quests.GetDisplayableNodes());
        // Item 4 has been seen before, but a beginning counts each time it comes and clears what
        // was waiting to be shown.
        hero.Push("HeroEvents.QuestJournalUpdatedEx", Item("q7", "4", "BeginNode"));
        Assert.Empty(quests.GetDisplayableNodes());
    }

    /// <summary>
    /// Where no detailed text is given, it must equal the short one. A talent is named without its
    /// number, so "strength-3" finds "strength" and "archer1" finds "archer". An unknown type gives
    /// an empty text. In the parallel task the short text shows the time left, 90000 ms or 1 min.
    /// 30 s., and the detailed one the limit, 7200000 ms or 2 h. The third objective appears only
    /// in the detailed text.
    /// </summary>
    [Theory]
    [InlineData("""{"$type":"Quests.KillBotsByTemplateIdTask","templateId":"wolf","killed":3,"required":5}""", "Defeat Wolf: 3 of 5")]
    [InlineData("""{"$type":"Quests.KillUnitsTask","unitId":"orc","killed":3,"required":5}""", "Defeat Orcs: 3 of 5")]
    [InlineData("""{"$type":"Quests.TalentTask","talentId":"strength-3"}""", "Improve the talent “Strength”")]
    [InlineData("""{"$type":"Quests.TalentTask","talentId":"archer1"}""", "Learn the talent “Archer”")]
    [InlineData("""{"$type":"Quests.CityTask","locationId":"elderwood","cityId":"City"}""", "Visit any city (Elderwood)")]
    [InlineData("""{"$type":"Quests.CityTask","locationId":"leave","cityId":"leave"}""", "Leave the city")]
    [InlineData("""{"$type":"Quests.ResourcesTask","resourceId":"crystal","resourceValue":5}""", "Bring 5 crystals")]
    [InlineData("""{"$type":"Quests.LevelTask","lowBound":3,"textId":"own"}""", "In its own words")]
    [InlineData("""{"$type":"Quests.LevelTask","lowBound":3,"textId":"missing"}""", "Reach level 3")]
    [InlineData("""{"$type":"Quests.Unheard"}""", "")]
    [InlineData("""
        {"$type":"Quests.ParallelTask","tasks":[
            {"$type":"Quests.TimerTask","timeLeft":90000,"timeLimit":7200000}, {"$type":"Quests.LevelTask","lowBound":2}, {"$type":"Quests.UpgradeThingTask"}]}
        """,
        "Reach level 2\r\n(1 min. 30 s.)", "Reach level 2\nor\nEnhance any thing\nTime for it: 2 h. 0 min. 0 s.")]
    public void Objectives_say_what_to_do(string json, string text, string? detailed = null)
    {
        using var project = new TestProject();
        I18N.Instance.SetServerStrings("""
            bot.wolf=Wolf
            units.name.orc=Orcs
            skilltree.talents.name.strength=Strength
            skilltree.talents.name.archer=Archer
            location.elderwood=Elderwood
            quest.q.own=In its own words
            """);
        // The quest's id is part of the key: the text "own" is looked up as "quest.q.own". For
        // "missing" there is no such line, so the task falls back to its general wording.
        var task = QuestBadge.TryCreateProcessBadge("q", JsonNode.Parse(json));
        Assert.Equal((text, detailed ?? text), (task.GetText(), task.GetDetailedText()));
    }
}
