/*
 * Times the quest journal as it opens and as one item is added to it. Read waits for the texts,
 * then adds a long one for each quest, and hands over the hero's quests still without the hundred.
 * Each Take calls Fill itself, outside the timed part, before it opens the journal.
 */
using System.Text.Json.Nodes;
using Autofac;
using Engine.Widgets;
using Player;
using UI;

namespace Tests.Bench;

/// <summary>A hero who has heard a hundred long stories.</summary>
public abstract class JournalMeasure(string what, double budget) : HudMeasure(what, budget, "ms")
{
    private const int Quests = 100, Items = 200;

    protected sealed override double Read(TestScreen screen)
    {
        screen.Until(Services.Resolve<ContentManagers.IContentAwaiter>().IsInitialized, "texts are known");
        screen.Frames(50);
        // The keys join the quest ids that Fill uses, q0 to q99, with the "t" that Item gives as
        // its text. A quest added to Fill needs its line here too.
        I18N.Instance.SetServerStrings(string.Join('\n', Enumerable.Range(0, Quests).Select(i =>
            $"quest.q{i}.t=The road was long, %hero-name%, and nobody on it was in a hurry, least of all the road.")));
        return Take(screen, Services.Resolve<IHeroQuests>());
    }

    protected abstract double Take(TestScreen screen, IHeroQuests quests);

    protected static void Fill(IHeroQuests quests)
    {
        for (var i = 0; i < Quests; i++)
            quests.AddQuest(new JsonObject { ["id"] = $"q{i}", ["journal"] = new JsonArray([.. Enumerable.Range(0, Items).Select(item => Item(item))]) });
    }

    /// <summary>
    /// A JsonNode can have only one parent, so each place in an array needs a new node; one kept
    /// and used twice would throw.
    /// </summary>
    protected static JsonNode Item(int id) =>
        new JsonObject { ["journalItemId"] = $"{id}", ["$type"] = "Quests.TextNode", ["text"] = "t", ["portraitId"] = "marta", ["markedAsRead"] = true };
}

/// <summary>From the order to open to the last part that is painted, with none of it seen before.</summary>
public sealed class JournalOpening() : JournalMeasure("journal of 100 quests with 200 items each opens", 100)
{
    protected override double Take(TestScreen screen, IHeroQuests quests) => Best.Of(5, () =>
    {
        Fill(quests);
        var taken = Time(() =>
        {
            UIManager.Push("quests");
            screen.Rest();
        });
        // The page holds the 200 items of one quest, not those of all. This is checked before
        // Close, while the page is still there.
        Assert.Equal(200, screen.Get<Stack>("quests.page").Widgets.Count);
        UIManager.Close();
        return taken;
    });
}

/// <summary>While the player reads just that quest.</summary>
public sealed class JournalItem() : JournalMeasure("one more item for an open journal of that size", 1)
{
    protected override double Take(TestScreen screen, IHeroQuests quests)
    {
        Fill(quests);
        UIManager.Push("quests");
        screen.Rest();
        // Fill uses the ids 0 to 199, so 1000 and up are new in each round and add an item rather
        // than repeat one.
        var next = 1000;
        return Best.Of(20, () => Time(() => quests.UpdateQuests("q99", Item(next++))));
    }
}
