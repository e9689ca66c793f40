using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>A troop as it enters the battle, or stands in it when the player comes back.</summary>
public sealed class TroopInfo(JsonNode? troop, string participantId)
{
    public string id { get; } = troop.Text("id");
    public string ownerId { get; } = participantId;
    public string unitId { get; } = troop.Child("unit").Text("id");
    public string unitType { get; } = troop.Child("unit").Text("typeId");
    public int count { get; } = troop.Int("count");
    public int cellIndex { get; } = troop.Int("cellIndex");
    public int stepCount { get; } = troop.Int("stepCount");
    public int attackCount { get; } = troop.Int("attackCount");
    public int moveCount { get; } = troop.Int("moveCount");
    /// <summary>Shots it has used up.</summary>
    public int distantAttacks { get; } = troop.Int("farAttackCount");
    /// <summary>The health of all its creatures together.</summary>
    public long currentBiomass { get; } = troop.Long("biomass");
    public int initialCount { get; } = troop.Int("initialUnitCount");
    public float defenseFactor { get; } = troop.Float("defenseFactor");
    public bool isInDefensiveStance { get; } = troop.Bool("isDefensive");
    public int initiative { get; } = troop.Int("initiative");
    public UnitParams unitParams { get; } = new(troop.Child("unit"));
}
