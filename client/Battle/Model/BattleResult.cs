using System.Text.Json.Nodes;
using Containers;
using QMNet;
using QMResources;
using QMStore;

namespace Quillmere.Battle;

/// <summary>How a battle has ended, and what the hero gains and loses by it.</summary>
public sealed class BattleResult(JsonNode? message, IStuffFactory stuffFactory)
{
    public string status { get; } = message.Text("status");
    public BattleTroopInfo[] playerInitialTroops { get; } = BattleTroopInfo.ParseToTroopInfos(message.Child("initialTroops"));
    public BattleTroopInfo[] playerCasualties { get; } = BattleTroopInfo.ParseToTroopInfos(message.Child("lostTroops"));
    public BattleTroopInfo[] opponentInitialTroops { get; } = BattleTroopInfo.ParseToTroopInfos(message.Child("opponent").Child("initialTroops"));
    public BattleTroopInfo[] opponentCasualties { get; } = BattleTroopInfo.ParseToTroopInfos(message.Child("opponent").Child("lostTroops"));
    public IReadOnlyList<Equipment> loot { get; } = [.. message.Items("loot").Select(t => Equipment.ParseFromJson(t, stuffFactory))];
    /// <summary>Things that the hero has lost.</summary>
    public IReadOnlyList<Equipment> drop { get; } = [.. message.Items("drop").Select(t => Equipment.ParseFromJson(t, stuffFactory))];
    public IReadOnlyList<Equipment> resources { get; } = [.. message.Items("resources").Select(r => Equipment.ParseResourceJson(r, stuffFactory))];
    public long experience { get; } = message.Long("experience");
    public long crystal { get; } = message.Long("crystals");
    public bool isDuel { get; } = message.Bool("isDuel");

    /// <summary>As the reward screen shows it. What the hero has lost is told elsewhere.</summary>
    public Rewards Gains => new(loot, [.. resources.Where(r => r.Level > 0).Select(r => new ResourceValueTuple(r.Id, r.Level))],
        (int)Math.Min(crystal, int.MaxValue), experience, 0);

    /// <summary>Whatever is none of these three is a victory.</summary>
    public bool IsLoss => status == "loss";
    public bool IsRetreat => status == "retreat";
    public bool IsDraw => status == "draw";
}
