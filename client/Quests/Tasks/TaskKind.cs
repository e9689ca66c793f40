/*
 * Describes task types as data, so that one Task class serves them all. A "$type" from the server
 * leads to an entry in Daily or Clan; the entry names the JSON fields that hold the goal and the
 * progress, and its delegates build text keys and an image id from the finished Task. Task reads
 * both numbers through its kind, then calls Texts and Image whenever a caption, description or
 * picture is asked for. Fields that only one kind has are read from Task.Json at that moment.
 */
using System.Text.Json.Nodes;
using QMNet;

namespace Tasks;

/// <summary>What one kind of task counts, and how it is told.</summary>
/// <param name="Texts">The keys of caption and description, and what the description is filled with.</param>
internal sealed record TaskKind(string RequiresKey, string StatusKey, Func<Task, (string Caption, string Info, object[] Args)> Texts)
{
    /// <summary>
    /// Stands in when no kind was found. Its delegate ignores the task, so it also works for a Task
    /// made without JSON.
    /// </summary>
    public static readonly TaskKind Unknown = new("", "", _ => ("quests.daily.completedtask.caption", "quests.daily.completedtask.info", []));

    /// <summary>
    /// Keys must equal the server's "$type" exactly. With numberOfBots 10 and killedBotsCount 3, a
    /// KillBotsTask has requires 10 and status 3. Where no unit or gem is named, the "any"
    /// description is chosen while the caption stays the same.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, TaskKind> Daily = new Dictionary<string, TaskKind>
    {
        ["Tasks.KillBotsTask"] = new("numberOfBots", "killedBotsCount", t => Units(t) is { Length: > 0 } units
            ? Told("killbotstask", "killbotstask", t.requires, Noun(t, "other.army"), units)
            : Told("killbotstask", "killanybotstask", t.requires, Noun(t, "other.army"))),
        ["Tasks.KillUnitsTask"] = new("numberOfUnits", "killedUnitsCount",
            t => Told("killunitstask", "killunitstask", t.requires, Noun(t, $"units.{t.Json.Text("unitId")}"))) { Image = t => t.Json.Text("unitId") },
        ["Tasks.GainGemsTask"] = new("numberOfGems", "gemsCount", t => t.Json.Text("gemId") is { Length: > 0 } gem
            ? Told("gaingemstask", "gaingemstask", t.requires, Noun(t, $"gem.{gem}"))
            : Told("gaingemstask", "gainanygemstask", t.requires, Noun(t, "gem"))) { Image = t => t.Json.Text("gemId") },
        ["Tasks.GainResourcesTask"] = new("numberOfResources", "resourcesCount",
            t => Told("gainresourcestask", "gainresourcestask", t.requires, Noun(t, $"value.{t.Json.Text("resourceId")}")))
            { Image = t => t.Json.Text("resourceId") },
        ["Tasks.PvpTask"] = new("numberOfHeroes", "killedHeroesCount", t => t.Json.Bool("isWinRequired")
            ? Told("winpvptask", "winpvptask", t.requires, Noun(t, "other.hero"))
            : Told("pvptask", "pvptask", t.requires, Noun(t, "other.battle"))),
        ["Tasks.LocationCountTask"] = new("numberOfLocations", "visitedLocations",
            t => Told("locationcounttask", "locationcounttask", t.requires, Noun(t, "other.location"))),
        ["Tasks.ThingUpgradeTask"] = new("numberOfUpgrades", "upgradeCount",
            t => Told("thingupgradetask", "thingupgradetask", t.requires, Noun(t, "other.thing"))),
    };

    /// <summary>A clan's progress is part of the description itself.</summary>
    public static readonly IReadOnlyDictionary<string, TaskKind> Clan = new Dictionary<string, TaskKind>
    {
        ["Tasks.KillBotsClanTask"] = new("numberOfBots", "killedBotsCount", t => Units(t) is { Length: > 0 } units
            ? (Header($"unit.plural.{t.Json.Items("containedUnits")[0].Text()}", "killbotstask"), "quests.daily.clan.killbotstask.info", [units, .. Progress(t)])
            : ("quests.daily.killbotstask.caption", "quests.daily.clan.killanybotstask.info", Progress(t))),
        ["Tasks.KillUnitsClanTask"] = new("numberOfUnits", "killedUnitsCount",
            t => (Header($"clantask.{t.Json.Text("unitId")}.header", "killunitstask"), "quests.daily.clan.killunitstask.info", [.. Progress(t), Plural("units", t.Json.Text("unitId"))]))
            { Image = t => t.Json.Text("unitId") },
        ["Tasks.GainResourcesClanTask"] = new("numberOfResources", "resourcesCount",
            t => (Header($"clantask.{FirstResource(t)}.header", "gainresourcestask"), "quests.daily.clan.gainresourcestask.info", [.. Progress(t), Plural("value", Listed(t, "resources"))]))
            { Image = FirstResource },
        ["Tasks.PvpClanTask"] = new("numberOfHeroes", "killedHeroesCount", t => t.Json.Bool("isWinRequired")
            ? ("quests.daily.winpvptask.caption", "quests.daily.clan.winpvptask.info", Progress(t))
            : ("quests.daily.pvptask.caption", "quests.daily.clan.pvptask.info", Progress(t))),
    };

    /// <summary>
    /// An empty answer makes Task.ImageId fall back to the type id, as for a gem task without a
    /// gemId.
    /// </summary>
    public Func<Task, string> Image { get; init; } = _ => "";

    /// <summary>Some kinds send what was counted instead of how much it is.</summary>
    public int ReadStatus(JsonNode? json) => json.Child(StatusKey) is JsonArray counted ? counted.Count : json.Int(StatusKey);

    /// <summary>
    /// Caption and description have separate names because variants may share a caption:
    /// "killbotstask" with "killanybotstask" gives quests.daily.killbotstask.caption and
    /// quests.daily.killanybotstask.info.
    /// </summary>
    private static (string, string, object[]) Told(string caption, string info, params object[] args) =>
        ($"quests.daily.{caption}.caption", $"quests.daily.{info}.info", args);

    /// <summary>Servers have troops and resources that nobody has written a header for.</summary>
    private static string Header(string own, string common) => I18N.Instance.GetServerOrClientString(own) == "" ? $"quests.daily.{common}.caption" : own;

    /// <summary>
    /// Formatted anew on each call, so the description follows Task.UpdateStatus. Status comes
    /// before requires; names are put ahead of the pair for clan bots, and behind it for clan units
    /// and resources.
    /// </summary>
    private static object[] Progress(Task task) => [ResourceHolderFormat.PriceFormat(task.status), ResourceHolderFormat.PriceFormat(task.requires)];
    /// <summary>
    /// The goal, not the progress, decides the grammatical form.
    /// </summary>
    private static string Noun(Task task, string key) => I18N.Instance.GetCase(task.requires, key);
    /// <summary>
    /// An empty or missing list gives empty text instead of an exception, and the image then falls
    /// back to the type id.
    /// </summary>
    private static string FirstResource(Task task) => task.Json.Items("resources").FirstOrDefault().Text();

    /// <summary>
    /// Empty exactly when containedUnits has no elements or is missing. KillBotsClanTask relies on
    /// this: it takes element [0] only after this text proved not empty.
    /// </summary>
    private static string Units(Task task) => Plural("units", Listed(task, "containedUnits"));
    private static string[] Listed(Task task, string key) => [.. task.Json.Items(key).Select(text => text.Text())];
    /// <summary>All that counts, as "goblins, orcs".</summary>
    private static string Plural(string kind, params string[] ids) => string.Join(", ", ids.Select(id => I18N.Instance.GetCase(5, $"{kind}.{id}")));
}
