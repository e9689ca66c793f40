using System.Globalization;
using System.Text.Json.Nodes;
using Containers;
using QMNet;
using QMResources;

namespace Tasks;

/// <summary>A reward that a quest promises: a thing, or an amount of a resource, of which experience counts as one.</summary>
/// <param name="Value">What stands beside the picture.</param>
public sealed record RewardBadge(PictureKey Image, string Value, ResourceValueTuple Resource, Equipment? Thing = null);

/// <summary>Reads what a quest asks for and what it promises.</summary>
public static class QuestBadge
{
    /// <summary>An objective of an unknown kind counts as none.</summary>
    public static QuestTask TryCreateProcessBadge(string questId, JsonNode? json) => json.Text("$type") switch
    {
        "Quests.KillBotsByTemplateIdTask" => new KillTemplateProcess(questId, json),
        "Quests.TimerTask" => new TimerTask(questId, json),
        "Quests.ParallelTask" => new ParallelTask(questId, json),
        var type when QuestTaskTexts.Plain.TryGetValue(type, out var text) => new PlainQuestTask(questId, json, text),
        _ => new EmptyQuestTask(),
    };

    /// <summary>The badge only names the parameters that hold its values. Null for a kind that is not known.</summary>
    public static RewardBadge? TryCreateRewardBadge(JsonNode? json, JsonNode? parms, IStuffFactory stuffFactory)
    {
        var (first, second, third) = (Parameter("parName1"), Parameter("parName2"), Parameter("parName3"));
        switch (json.Text("type"))
        {
            case "experience": return new(stuffFactory.GetCurrency("experience"), first, new("experience", Count(first)));
            case "resource": return new(stuffFactory.GetCurrency(first), second, new(first, Count(second)));
            case "thing":
                var image = stuffFactory.GetThingSprite(Equipment.GetSpriteId(first, Count(second)));
                var quality = json.Text("parName3") == "" ? 1 : (int)Count(third);
                return new(image, Equipment.GetTagName(first), default, new("", Equipment.Slot.None, first, image, Count(second), 0, quality));
            default: return null;
        }

        string Parameter(string name) => json.Text(name) is { Length: > 0 } key ? parms.Text(key) : "";
    }

    private static long Count(string text) => long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var count) ? count : 0;
}
