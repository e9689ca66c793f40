using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>A battle as it begins, from its first message.</summary>
public sealed class BattleStateData(string battleId, JsonNode message)
{
    public string BattleId { get; } = battleId;
    public JsonNode Message { get; } = message;
}
