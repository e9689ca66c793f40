/*
 * Reads the "Battle.State" message once, at construction: each entry of "participants" becomes a
 * ParticipantProfile, in the order of the message, and is compared with the hero id of that moment
 * to find the player's own side.
 */
using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>A battle as it begins, from its first message.</summary>
public sealed class BattleStateData(string battleId, JsonNode message)
{
    public string BattleId { get; } = battleId;
    public JsonNode Message { get; } = message;
    public ParticipantProfile[] playerProfiles { get; } = [.. message.Items("participants").Select(p => new ParticipantProfile(p, HeroAPI.HeroId))];
}

/// <summary>One side of a battle.</summary>
public sealed class ParticipantProfile
{
    public ParticipantProfile(JsonNode? profile, string playerId)
    {
        var id = profile.Child("id");
        Id = id.Text("heroId");
        // An empty "heroId" is the only mark of a bot.
        IsBot = Id == "";
        var name = profile.Text("name");
        if (IsBot)
        {
            // A bot goes by its instance id, and its name comes from its template, replacing any
            // name in the message.
            Id = id.Text("botInstanceId");
            name = I18N.Instance.GetServerString($"bot.{id.Text("templateId")}");
        }
        // Covers hero and bot alike, so it must follow the bot's renaming.
        Name = name != "" ? name : I18N.Instance.GetString("battler.screen.opponent");
        Level = profile.Int("level");
        Model = profile.Text("modelId");
        Stats = [profile.Int("strength"), profile.Int("stamina"), profile.Int("intellect"), profile.Int("resistance")];
        IsAggressor = profile.Bool("isAggressor");
        // Compares the final Id, which for a bot is the instance id.
        IsPlayer = Id == playerId;
    }

    public string Name { get; }
    public string Id { get; }
    public int Level { get; }
    /// <summary>What the leader looks like.</summary>
    public string Model { get; }
    /// <summary>Strength, stamina, intellect, resistance.</summary>
    public IReadOnlyList<int> Stats { get; }
    public bool IsAggressor { get; }
    public bool IsPlayer { get; }
    public bool IsBot { get; }
}
