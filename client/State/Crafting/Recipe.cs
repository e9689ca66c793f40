using System.Text.Json.Nodes;
using QMNet;
using QMResources;
using QMSkills;

namespace Crafting;

/// <summary>What can be crafted, from what, for how much.</summary>
/// <param name="Stats">What the thing will add to the hero's skills.</param>
/// <param name="CraftTime">In milliseconds.</param>
/// <param name="CraftPrice">In gold.</param>
/// <param name="CrystalPrice">What finishing at once costs at the start of the craft.</param>
public sealed record Recipe(string Id, ResourceValueTuple[] Requirements, string TagId, int Level, long CraftTime, long CraftPrice, int CrystalPrice,
    Equipment.Slot Slot, IReadOnlyDictionary<string, int> Stats)
{
    public Recipe(JsonNode? recipe) : this(
        recipe.Text("id"),
        [.. recipe.Items("requires").Select(r => new ResourceValueTuple(r.Text("resId"), r.Long("count")))],
        recipe.Child("result").Text("tagId"),
        recipe.Child("result").Int("level"),
        recipe.Long("craftTime"),
        recipe.Long("craftPrice"),
        recipe.Int("crystalPrice"),
        Equipment.GetSlotByName(recipe.Child("result").Text("slotId")),
        ReadStats(recipe.Child("result"))) { }

    public string GetStatsDescription()
    {
        var format = Say("crafting.recipe.description.format");
        return string.Join("  ", Stats.Select(s => format.Fill(s.Value, SkillsManager.GetSkillSprite(s.Key))));
    }

    private static Dictionary<string, int> ReadStats(JsonNode? result)
    {
        var stats = new Dictionary<string, int>();
        foreach (var stat in result.Items("skills")) stats[stat.Text("skill")] = stat.Int("value");
        return stats;
    }
}
