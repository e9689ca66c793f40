/*
 * Builds the words for objectives that need no class of their own.
 * QuestBadge.TryCreateProcessBadge looks up the JSON's type in Plain and hands the function found
 * to a PlainQuestTask. That task calls it whenever its text is wanted and no text written for the
 * objective exists. The helpers below choose keys and word forms from the fields of the JSON.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using QMNet;

namespace Tasks;

/// <summary>What the kinds of objective say that hold nothing but a text.</summary>
internal static class QuestTaskTexts
{
    /// <summary>
    /// The keys must equal the server's type names exactly, since a type missing here and in
    /// QuestBadge's own cases becomes an EmptyQuestTask. To add a kind that is only text, one entry
    /// is enough.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Func<JsonNode?, string>> Plain = new Dictionary<string, Func<JsonNode?, string>>
    {
        ["Quests.KillUnitsTask"] = t => Text("quests.badge.kill-template", UnitName(t.Text("unitId")), t.Int("killed"), t.Int("required")),
        ["Quests.AreaTask"] = t => Text("quests.badge.talk-with-npc", Text($"npc.{t.Text("areaId")}.name")),
        ["Quests.LevelTask"] = t => Text("quests.badge.reach-level", t.Int("lowBound")),
        ["Quests.CityTask"] = t => CityText(t.Text("locationId"), t.Text("cityId")),
        ["Quests.ResourcesTask"] = t => ResourceText(t.Long("resourceValue"), t.Text("resourceId")),
        ["Quests.ThingTask"] = t => Text("quests.badge.bring-resource", t.Int("numberOfThings"), Equipment.GetTagName(t.Text("thingName"))),
        // The server spells this key so.
        ["Quests.UpgradeThingTask"] = t => t.Text("thingTemlateId") is { Length: > 0 } thing
            ? Text("quests.badge.upgrade-thing", Equipment.GetTagName(thing))
            : Text("quests.badge.upgrade-any-thing"),
        ["Quests.CompleteQuestTask"] = t => Text("quests.badge.complete-quest", Text($"quest.{t.Text("questId")}.name")),
        ["Quests.CollectOutfitTask"] = t => Text("quests.badge.collect-outfit-template", t.Int("collected"), t.Int("required")),
        ["Quests.TalentTask"] = t => TalentText(t.Text("talentId")),
        ["Quests.CollectResourceTask"] = t =>
            Text("quests.badge.collectresource", Equipment.GetTagName(t.Text("resourceId")), t.Long("currentCount"), t.Long("requiredCount")),
        ["Quests.CraftTask"] = t => Text($"quests.craft.{t.Text("action")}"),
        ["Quests.LocationTask"] = t => Text("quests.followto", Text($"location.{t.Text("locationId")}.to")),
        ["Quests.TaskInfo"] = _ => "",
    };

    /// <summary>
    /// The var pattern matches whatever comes and only gives it a name. Without arguments the text
    /// is returned unfilled, and callers compare it with "" to try another key.
    /// </summary>
    public static string Text(string key, params object[] args) =>
        I18N.Instance.GetServerOrClientString(key) is var text && args.Length > 0 ? text.Fill(args) : text;

    /// <summary>Quests may have a name of their own for a unit.</summary>
    private static string UnitName(string id) => Text($"units.name.{id}") is { Length: > 0 } name ? name : Text($"units.{id}");

    /// <summary>
    /// The remainder is taken before the cast, so a count beyond the range of int still gives its
    /// last two digits: 5000000021 gives 21.
    /// </summary>
    private static string ResourceText(long count, string id) =>
        Text("quests.badge.bring-resource", count, I18N.Instance.GetCase((int)(count % 100), $"value.{id}"));

    private static string CityText(string locationId, string cityId)
    {
        // The two fixed pairs must be tested first; further down, "leave" would be looked up as
        // the name of a place.
        if ((locationId, cityId) is ("", "")) return Text("quests.badge.visit-any-building");
        if ((locationId, cityId) is ("leave", "leave")) return Text("quests.badge.leave-city");
        var visit = Text("quests.badge.visit");
        var kind = cityId switch { "City" => Text("quests.badge.citytask.any-city"), "Hire" => Text("quests.badge.citytask.any-hire"), _ => "" };
        if (locationId == "") return $"{visit} {kind}";
        // A general kind wins over a name. Otherwise location "a" with city "b" asks for
        // "teleport.name.a/b", and an empty city takes the text for visiting anything.
        var city = kind != "" ? kind : Text(cityId == "" ? "quests.badge.citytask.visit-anything" : $"teleport.name.{locationId}/{cityId}");
        return $"{visit} {city} ({Text($"location.{locationId}")})";
    }

    /// <summary>The number at the end of a talent's id is the level that it brings; what stands before it is its group.</summary>
    private static string TalentText(string talentId)
    {
        // For "axe-12" the group is "axe-" and the level 12.
        var group = talentId.TrimEnd([.. "0123456789"]);
        // Without digits at the end, or with a number too big for int, parsing fails and the level
        // is 0.
        _ = int.TryParse(talentId[group.Length..], NumberStyles.None, CultureInfo.InvariantCulture, out var level);
        var name = Text($"skilltree.talents.name.{group}");
        // The group is tried as it stands first, then without its trailing separators: "axe-" and
        // then "axe".
        if (name == "") name = Text($"skilltree.talents.name.{group.TrimEnd('-', '_', '.')}");
        // Levels 0 and 1 both count as learning, so an id without a number does too; from 2 on it
        // is an upgrade.
        return Text(level < 2 ? "quests.badge.learntalent" : "quests.badge.upgradetalent", name);
    }
}
