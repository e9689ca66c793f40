/*
 * Builds the JSON nodes in which clients get stories: beginnings, ends, words, questions, rewards,
 * map cursors and tasks. It keeps no state of its own and looks up portraits, places and qualities
 * in the locations and the things. The public Task puts a chapter together from its deeds, for
 * each of which the private Task picks the form.
 */
using System.Text.Json.Nodes;
using Practice.Catalogues;
using Practice.Doors;
using Practice.Map;

namespace Practice.Quests;

/// <summary>What stories look like to clients.</summary>
internal sealed class Nodes(Locations locations, Things things) : IService
{
    public static JsonObject Begin(Story story, string portrait) =>
        Json.Named("Quests.BeginNode", new { npcIds = story.People, shouldAutoActivate = true, portraitId = portrait });

    public static JsonObject End() => Json.Named("Quests.EndNode");

    /// <summary>
    /// The speaker is what stands before the first dot, so "smith.hello" is spoken by "smith". Null
    /// answers make a plain text; an empty array still makes a question.
    /// </summary>
    public JsonObject Words(string text, Answer[]? answers)
    {
        var portraitId = PortraitOf(text.Split('.')[0]);
        return answers == null
            ? Json.Named("Quests.TextNode", new { text, portraitId, markedAsRead = false })
            : Json.Named("Quests.QuestionNode", new { text, portraitId, markedAsRead = false, answers = answers.Select(a => new { id = a.Next, a.Text }) });
    }

    /// <summary>
    /// A speaker who is not on the map, or has no portrait there, is given by name.
    /// </summary>
    public string PortraitOf(string speaker) => locations.All.Select(l => l.Thing(speaker)).FirstOrDefault(t => t != null)?.PortraitId ?? speaker;

    /// <summary>A badge does not hold its values: it names the parameters that do.</summary>
    public JsonObject Badges(Promise[] promises)
    {
        var parameters = new JsonObject();
        // A first promise of 50 gold sets id0 to "gold" and count0 to "50", and its badge names
        // "id0" and "count0". Select is lazy, so ToArray must run it before parameters are handed
        // on, or they would still be empty.
        var badges = promises.Select((promise, place) =>
        {
            (parameters[$"id{place}"], parameters[$"count{place}"]) = (promise.Id, $"{promise.Count}");
            // Experience needs no id, so its count moves up to the first parameter.
            if (promise.Id == "experience") return new { id = $"{place}", type = "experience", parName1 = $"count{place}", parName2 = "", parName3 = "" };
            if (!IsThing(promise)) return new { id = $"{place}", type = "resource", parName1 = $"id{place}", parName2 = $"count{place}", parName3 = "" };
            parameters[$"quality{place}"] = $"{things.Get(promise.Id).Quality}";
            return new { id = $"{place}", type = "thing", parName1 = $"id{place}", parName2 = $"count{place}", parName3 = $"quality{place}" };
        }).ToArray();
        return Json.Named("Quests.BadgesNode", new { badges, parameters });
    }

    private bool IsThing(Promise promise) => things.All.Any(t => t.Id == promise.Id);

    /// <param name="type">"MiniMap" or "StrategicMap".</param>
    public JsonObject Cursors(string type, IEnumerable<string> gone, IEnumerable<string> come) => Json.Named($"Quests.{type}CursorsNode", new
    {
        cursors = gone.Select(id => Cursor(id, true)).Concat(come.Select(id => Cursor(id, false))),
    });

    /// <summary>The task of a chapter: its only deed, or all of them and the time beside each other.</summary>
    /// <param name="isNew">Clients may ask whether to follow this story from now on.</param>
    public JsonObject? Task(Chapter chapter, Tale tale, bool isNew)
    {
        if (chapter.Deeds == null) return null;
        // Done is matched to Deeds by position, so it needs an entry for every deed, in the same
        // order.
        var tasks = chapter.Deeds.Select((deed, place) => Task(deed, tale.Done[place])).ToList();
        // A Deadline of 0 means no time limit. Both times are in milliseconds, and an overdue tale
        // shows 0 rather than less.
        if (tale.Deadline > 0)
            tasks.Add(Json.Named("Quests.TimerTask", new { timeLeft = Math.Max(0, tale.Deadline - Clock.Now), timeLimit = chapter.Seconds * 1000L }));
        // One deed with a deadline already makes two tasks, so it is sent as a parallel one.
        var task = tasks is [var only] ? only : Json.Named("Quests.ParallelTask", new { tasks });
        task["canMakeQuestActive"] = isNew;
        return task;
    }

    /// <summary>
    /// A place to "enter" must exist in some location, or First throws. Kinds without a case become
    /// areas.
    /// </summary>
    private JsonObject Task(Deed deed, int done) => deed.Kind switch
    {
        "defeat" => Json.Named("Quests.KillBotsByTemplateIdTask", new { templateId = deed.What, required = deed.Count, killed = done }),
        "gather" => Json.Named("Quests.CollectResourceTask", new { resourceId = deed.What, requiredCount = deed.Count, currentCount = done }),
        "enter" => Json.Named("Quests.CityTask", new { locationId = locations.All.First(l => l.Thing(deed.What) != null).Id, cityId = deed.What }),
        _ => Json.Named("Quests.AreaTask", new { areaId = deed.What }),
    };

    /// <summary>
    /// Finds the cell for an id among things, bots and finds; the first location that has it wins.
    /// </summary>
    private object Cursor(string id, bool isRemoved)
    {
        foreach (var location in locations.All)
        {
            // Bots wander, so the cursor points to their home and not to where they are now.
            var places = location.Things.Select(t => (t.Id, t.X, t.Y)).Concat(location.Bots.Select(b => (b.Id, X: b.HomeX, Y: b.HomeY)))
                .Concat((location.Finds ?? []).Select(f => (f.Id, f.X, f.Y)));
            foreach (var (_, x, y) in places.Where(place => place.Id == id)) return new { id, x, y, locationId = location.Id, isRemoved };
        }
        throw new InvalidOperationException($"Nothing on the map is called {id}.");
    }
}
