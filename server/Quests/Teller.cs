/*
 * Moves each tale through its chapters and keeps its place in the Tale objects of the hero's book.
 * Turn enters a chapter and resets its progress, then GoOn says the next text, turns to the next
 * chapter, ends the tale or leaves it waiting. Read, Answer, Count and the deadline set by Watch
 * are what wake a waiting tale. End moves the story from Running to Told, offers the reward and
 * raises Ended.
 */
using System.Text.Json.Nodes;
using Practice.Doors;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Quests;

/// <summary>
/// Tells stories, one text at a time: the next one follows when the last was read. Promises, marks and tasks come before the
/// words, for clients let only the newest item of a journal speak.
/// </summary>
internal sealed class Teller(EventBus bus, Nodes nodes, Rewards rewards, Pulse pulse) : IService
{
    /// <summary>
    /// Names the section in the saved file; under another name, saved tales would no longer be
    /// found.
    /// </summary>
    public const string Book = "quests";

    /// <summary>
    /// Two stories with the same Id make this throw, so the Teller cannot be built with them.
    /// </summary>
    private readonly Dictionary<string, Story> _stories =
        World.Names("stories/", "/story.json").Select(World.Read<Story>).ToDictionary(s => s.Id);

    public IEnumerable<Story> Stories => _stories.Values;

    /// <summary>A hero has heard the end of a story.</summary>
    public event Action<Hero, Story>? Ended;

    public static QuestBook BookOf(Hero hero) => hero.Own.Of<QuestBook>(Book);

    /// <summary>
    /// Both ids must exist among the loaded stories, or the lookup throws. A new tale has an empty
    /// Chapter until Turn names one.
    /// </summary>
    public Chapter ChapterOf(Tale tale) => _stories[tale.StoryId].Chapters[tale.Chapter];

    public void Begin(Hero hero, Story story)
    {
        var tale = new Tale { StoryId = story.Id };
        BookOf(hero).Running.Add(tale);
        Tell(hero, tale, Nodes.Begin(story, nodes.PortraitOf(story.People[0])));
        Turn(hero, tale, "begin");
    }

    public void Read(Hero hero, Tale tale, string item)
    {
        // The word for a question is its answer, and what was read twice is read all the same.
        if (tale.Unread is not { } unread || $"{unread["journalItemId"]}" != item || unread["answers"] != null) return;
        unread["markedAsRead"] = true;
        GoOn(hero, tale);
    }

    public void Answer(Hero hero, Tale tale, string answer)
    {
        if (tale.Unread?["answers"] is not JsonArray answers) return; // answered already; only the client has not heard of it
        if (!answers.Any(a => $"{a!["id"]}" == answer)) throw new Refusal("bad-request", "This is no answer to that question.");
        // Marked before Turn, for GoOn stops at an unread item, and a chapter that adds nothing to
        // the journal would leave this question the newest. The answer's id serves as the name of
        // the next chapter.
        tale.Unread["markedAsRead"] = true;
        Turn(hero, tale, answer);
    }

    /// <summary>The hero has done something, and perhaps a story has waited for it.</summary>
    public void Count(Hero hero, string kind, string what, int count = 1)
    {
        // A copy, because GoOn may end a tale and remove it from Running.
        foreach (var tale in BookOf(hero).Running.ToArray())
        {
            var deeds = ChapterOf(tale).Deeds ?? [];
            var place = Array.FindIndex(deeds, d => d.Kind == kind && d.What == what);
            // Once Next is set a deed has been completed, and the tale merely waits for its texts
            // to be read.
            if (place < 0 || tale.Next != null) continue;
            // Capped at what the deed asks: 4 of 5 done and 3 more gives 5, not 7.
            tale.Done[place] = Math.Min(tale.Done[place] + count, deeds[place].Count);
            TellTask(hero, tale, false);
            if (tale.Done[place] < deeds[place].Count) continue;
            tale.Next = deeds[place].Next;
            GoOn(hero, tale);
        }
    }

    /// <summary>Lets the time of a tale run out when it should, also after the server itself has slept.</summary>
    public void Watch(Hero hero, Tale tale)
    {
        // The callback compares this copy with the tale's deadline of that moment, so a tale that
        // has since turned to a chapter with another deadline, or none, is left alone. A deadline
        // already past is run with no delay.
        var deadline = tale.Deadline;
        if (deadline == 0) return;
        pulse.AfterReal(Math.Max(0, deadline - Clock.Now) / 1000.0, () =>
        {
            if (tale.Deadline == deadline) BeLate(hero, tale);
        });
    }

    /// <summary>
    /// A deed completed in time wins even if its texts are still unread. Otherwise the tale turns
    /// at once, without waiting for the reader.
    /// </summary>
    public void BeLate(Hero hero, Tale tale)
    {
        if (tale.Next != null || ChapterOf(tale).Late is not { } late) return;
        Turn(hero, tale, late);
    }

    public JsonObject Shown(Tale tale) => Json.Named("Quests.Quest", new
    {
        id = tale.StoryId,
        isCompleted = false,
        npcIds = _stories[tale.StoryId].People,
        tale.Journal,
        task = nodes.Task(ChapterOf(tale), tale, false),
    });

    private void Turn(Hero hero, Tale tale, string name)
    {
        // Read before Done is replaced, since it tells whether clients still show a task that must
        // be cleared.
        var hadTask = tale.Done.Length > 0;
        (tale.Chapter, tale.Said, tale.Next) = (name, 0, null);
        var chapter = ChapterOf(tale);
        tale.Done = new int[chapter.Deeds?.Length ?? 0];
        tale.Deadline = chapter.Seconds > 0 ? Clock.Now + chapter.Seconds * 1000L : 0;
        Watch(hero, tale);
        // A chapter without promises keeps the earlier ones, so 10 crystals promised at the
        // beginning are still paid at the end. Marks work the other way: a chapter without them
        // clears them.
        if (chapter.Promises is { } promises) Tell(hero, tale, nodes.Badges(tale.Promises = promises));
        Mark(hero, tale, chapter.Marks ?? []);
        if (chapter.Deeds != null) TellTask(hero, tale, true);
        else if (hadTask) bus.Send(hero, "HeroEvents.QuestTaskCleared", new { questId = tale.StoryId });
        GoOn(hero, tale);
    }

    private void GoOn(Hero hero, Tale tale)
    {
        if (tale.Unread != null) return;
        var chapter = ChapterOf(tale);
        if (tale.Said < (chapter.Says?.Length ?? 0))
        {
            // Said is raised before the comparison, so the answers go with the last text: of two
            // texts the first leaves Said at 1 and gets none, the second makes it 2 and gets them.
            var text = chapter.Says![tale.Said++];
            Tell(hero, tale, nodes.Words(text, tale.Said == chapter.Says.Length ? chapter.Answers : null));
        }
        else if ((tale.Next ?? chapter.Next) is { } next) Turn(hero, tale, next);
        else if (chapter.Deeds == null) End(hero, tale);
    }

    /// <summary>
    /// Told is set before Ended is raised, because listeners work out from it which stories may
    /// follow and when.
    /// </summary>
    private void End(Hero hero, Tale tale)
    {
        Tell(hero, tale, Nodes.End());
        BookOf(hero).Running.Remove(tale);
        BookOf(hero).Told[tale.StoryId] = Clock.Now;
        rewards.Offer(hero, _stories[tale.StoryId], tale.Promises);
        Ended?.Invoke(hero, _stories[tale.StoryId]);
    }

    private void Mark(Hero hero, Tale tale, string[] marks)
    {
        // Compared before Marks is replaced: from a, b to b, c, a is gone and c has come.
        var (gone, come) = (tale.Marks.Except(marks).ToArray(), marks.Except(tale.Marks).ToArray());
        tale.Marks = marks;
        if (gone.Length + come.Length == 0) return;
        foreach (var map in new[] { "MiniMap", "StrategicMap" }) Tell(hero, tale, nodes.Cursors(map, gone, come));
    }

    private void TellTask(Hero hero, Tale tale, bool isNew) =>
        bus.Send(hero, "HeroEvents.QuestTaskUpdated", new { questId = tale.StoryId, task = nodes.Task(ChapterOf(tale), tale, isNew) });

    private void Tell(Hero hero, Tale tale, JsonObject item)
    {
        // Ids count from 1, so after three items the next is "4"; Read compares them as text.
        item["journalItemId"] = $"{tale.Journal.Count + 1}";
        tale.Journal.Add(item);
        bus.Send(hero, "HeroEvents.QuestJournalUpdatedEx", new { questId = tale.StoryId, journalItem = item });
    }
}
