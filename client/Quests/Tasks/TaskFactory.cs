/*
 * Turns a daily task's JSON into a Task and its Reward. The "$type" picks the TaskKind, and the
 * Task constructor calls back into RewardFactory only when a kind was found.
 */
using System.Text.Json.Nodes;
using QMNet;

namespace Tasks;

/// <summary>What completing a task gives.</summary>
/// <param name="I18NId">The key of its name.</param>
public readonly record struct Reward(string ImageId, long Count, string I18NId)
{
    /// <summary>Nothing more to get.</summary>
    public static readonly Reward Completed = new("completed", 0, "value.pieces");
}

public static class RewardFactory
{
    /// <summary>
    /// Absent JSON reads as an empty "$type" and so ends in Completed, as does an unlisted type.
    /// </summary>
    public static Reward ConstructReward(JsonNode? json) => json.Text("$type") switch
    {
        "Tasks.CrystalReward" => new("crystal", json.Long("value"), "value.crystals"),
        "Tasks.ResourcesReward" or "Tasks.ClanResourcesReward" => new(json.Text("id"), json.Long("value"), $"stuff.{json.Text("id")}.id"),
        "Tasks.ExperienceReward" => new("experience", json.Long("value"), "value.experience"),
        "Tasks.ClanGoldReward" => new("gold", json.Long("value"), "value.gold"),
        _ => Reward.Completed,
    };
}

public static class TaskFactory
{
    /// <summary>
    /// An unlisted "$type" gives a null kind, which Task turns into Unknown with a Completed
    /// reward.
    /// </summary>
    public static Task ConstructTask(JsonNode? json) => new(json, TaskKind.Daily.GetValueOrDefault(json.Text("$type")));
}
