/*
 * Decides which stories a hero may begin and passes what clients read, answer and meet on to the
 * Teller. Available works out the offers from the hero's book: what was told, what is running and
 * how long a follower must still rest. Take checks against it before a tale begins, while Offers
 * and TellOffers show it to clients. Open also ties in the clock: it watches the deadlines of
 * saved tales again and announces followers once their rest is over.
 */
using Practice.Controls;
using Practice.Doors;
using Practice.Lines;
using Practice.Map;
using Practice.Saves;

namespace Practice.Quests;

/// <summary>Which stories people have for a hero, and how it takes and follows them.</summary>
internal sealed class StoryBook(Teller teller, Rewards rewards, EventBus bus, MapNode map, Store store, Pulse pulse, Commands commands) : IFeature
{
    public void Open(Entrance entrance)
    {
        entrance.Get($"/quest{Entrance.Hero}/quests", call => new { quests = Teller.BookOf(call.Hero).Running.Select(teller.Shown) });
        entrance.Get($"/quest{Entrance.Hero}/available-quests", call => Offers(call.Hero, _ => true));
        // Counting comes before the offers are made, because the meeting may end a story and so
        // free the one after it. Touch gets that progress saved.
        entrance.Get($"/quest{Entrance.Hero}/npc-quests/{{npc}}", call =>
        {
            // Whoever is asked has been met.
            teller.Count(call.Hero, "meet", call.Route("npc"));
            store.Touch();
            return Offers(call.Hero, story => story.People[0] == call.Route("npc"));
        });
        entrance.Post($"/quest{Entrance.Hero}/quests/{{quest}}", Take);
        entrance.Post($"/quest{Entrance.Hero}/quests/{{quest}}/mark-as-read", call => On(call, tale => teller.Read(call.Hero, tale, call.Body.Text("journalItemId"))));
        entrance.Post($"/quest{Entrance.Hero}/quests/{{quest}}/give-answer", call => On(call, tale => teller.Answer(call.Hero, tale, call.Body.Text("answerId"))));

        map.On("Reflection.FullUpdate", (line, _) => TellOffers(line.Hero));
        teller.Ended += (who, ended) =>
        {
            // The pulse merely announces. Whether the rest is over is worked out from Told in
            // Available, so an offer does not depend on this callback.
            foreach (var story in teller.Stories.Where(s => s.After == ended.Id)) pulse.AfterReal(story.Rest, () => TellOffers(who));
        };
        // Callbacks of the pulse are not part of the saved book, so without this a tale loaded
        // with a deadline would never become late.
        foreach (var (who, tale) in store.Accounts.SelectMany(a => a.Heroes).SelectMany(h => Teller.BookOf(h).Running.Select(t => (h, t)))) teller.Watch(who, tale);

        commands.Add("quest", "STORY", o => Begin(o.Hero, o.Word(0)));
        commands.Add("reward", "STORY", o =>
        {
            var story = Find(o.Word(0));
            rewards.Offer(o.Hero, story, story.Chapters["begin"].Promises!);
        });
        // Goes through a copy, since being late can end a tale and take it out of Running.
        commands.Add("late", "", o => Teller.BookOf(o.Hero).Running.ToList().ForEach(tale => teller.BeLate(o.Hero, tale)));
    }

    private void Take(Call call)
    {
        var id = call.Route("quest");
        if (Teller.BookOf(call.Hero).Running.Exists(t => t.StoryId == id)) return; // a second click
        // A story that is missing from the offers is refused just like one that still rests, so a
        // tutorial hero, who has no offers, can take none.
        if (Available(call.Hero).All(a => a.Story.Id != id || a.Wait > 0)) throw new Refusal("quest.unknown", "Nobody tells this story now.", 404);
        Begin(call.Hero, id);
    }

    /// <summary>
    /// Does not ask whether the story is available; Take does that, and the "quest" command goes
    /// without. A running tale of the same story is dropped first, so that the book holds one tale
    /// for a story id.
    /// </summary>
    private void Begin(Hero hero, string id)
    {
        var story = Find(id);
        Teller.BookOf(hero).Running.RemoveAll(t => t.StoryId == id);
        teller.Begin(hero, story);
    }

    private Story Find(string id) => teller.Stories.FirstOrDefault(s => s.Id == id) ?? throw new Refusal("quest.unknown", "Nobody tells this story.", 404);

    /// <summary>What was read or answered in a story that has ended meanwhile needs no word.</summary>
    private static void On(Call call, Action<Tale> act)
    {
        var book = Teller.BookOf(call.Hero);
        if (book.Running.Find(t => t.StoryId == call.Route("quest")) is { } tale) act(tale);
        else if (!book.Told.ContainsKey(call.Route("quest"))) throw new Refusal("quest.unknown", "The hero does not follow this story.", 404);
    }

    /// <summary>Stories that the hero has not heard, and in how many milliseconds each can be told.</summary>
    private IEnumerable<(Story Story, long Wait)> Available(Hero hero)
    {
        // A follower is left out until its forerunner is told, then comes with its wait. If that
        // ended at 1,000,000 and Rest is 60, the wait at 1,030,000 is 30,000; later it stays at 0.
        var book = Teller.BookOf(hero);
        if (hero.IsTutorial) yield break;
        foreach (var story in teller.Stories)
        {
            if (book.Told.ContainsKey(story.Id) || book.Running.Exists(t => t.StoryId == story.Id)) continue;
            if (story.After == null) yield return (story, 0);
            else if (book.Told.TryGetValue(story.After, out var ended)) yield return (story, Math.Max(0, ended + story.Rest * 1000L - Clock.Now));
        }
    }

    private object Offers(Hero hero, Func<Story, bool> which) =>
        new { quests = Available(hero).Where(a => which(a.Story)).Select(a => new { a.Story.Id, availableIn = a.Wait }) };

    /// <summary>
    /// Unlike Offers it leaves out stories that still rest, and it names a person once however many
    /// stories they have. Nothing is sent when nobody has one.
    /// </summary>
    private void TellOffers(Hero hero)
    {
        var people = Available(hero).Where(a => a.Wait == 0).Select(a => a.Story.People[0]).Distinct().ToArray();
        if (people.Length > 0) bus.Send(hero, "HeroEvents.AvailableQuestsFound", new { areaIds = people });
    }
}
