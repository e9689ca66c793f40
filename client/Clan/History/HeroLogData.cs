/*
 * Turns the hero's event messages into lines of text that are kept in memory. The keys of one
 * table serve both as the names HeroLogController subscribes to and as the lookup for a message's
 * type, so a further kind of event needs only a further entry. ParseEntry appends the lines and
 * raises OnUpdate, on which the controller has its view render what is new.
 */
using System.Text.Json.Nodes;
using QMNet;

namespace UI.Clans;

/// <summary>What the hero has gained and lost since the game began. The server keeps nothing of it.</summary>
public sealed class HeroLogData : LogData
{
    /// <summary>
    /// The sign of a count picks the text and is then dropped from the amount: -5 gives the "lost"
    /// text with 5, while 0 counts as gained.
    /// </summary>
    private static readonly Dictionary<string, Func<JsonNode?, IEnumerable<string>>> Lines = new()
    {
        ["HeroEvents.ResourcesUpdated"] = e => e.Items("resources").Select(resource => (Id: resource.Text("id"), Count: resource.Long("count"))).Select(resource =>
            Say(resource.Count < 0 ? "profile.log.resource-lost" : "profile.log.resource-gained")
                .Fill(ResourceHolderFormat.PriceFormat(Math.Abs(resource.Count)), Equipment.GetCountedName(resource.Id, resource.Count))),
        ["HeroEvents.ThingsAdded"] = e => e.Items("things").Select(thing =>
            Say("profile.log.thing-added").Fill(Equipment.GetName(thing.Text("tagId"), thing.Text("modifierId")).TrimEnd())),
    };

    private readonly List<ClanLog> _log = [];

    public event OnVoidHandler? OnUpdate;

    public static IEnumerable<string> EventNames => Lines.Keys;

    /// <summary>
    /// The live list, which may only grow at its end: ClanLogView.Render skips as many lines as it
    /// already holds, so one inserted earlier would be missed.
    /// </summary>
    public IReadOnlyList<ClanLog> GetLog() => _log;

    public void ParseEntry(JsonNode? message)
    {
        if (!Lines.TryGetValue(message.Text("$type"), out var tell)) return;
        var now = DateTime.Now;
        // One message may give several lines, and they share one time.
        _log.AddRange(tell(message).Select(line => new ClanLog(LogType.Storage, now, line)));
        OnUpdate?.Invoke();
    }
}
