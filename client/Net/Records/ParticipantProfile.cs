/*
 * Reads one participant of a battle message into values that stay as they were at that moment. The
 * constructor settles first whether the side is a hero or a bot, because the id, name, picture and
 * troop ownership all follow from that. BattleStateData builds one per participant and picks
 * player and opponent by IsPlayer.
 */
using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>One side of a battle.</summary>
public sealed class ParticipantProfile
{
    /// <summary>
    /// Returned by BattleStateData when a side is not found; its Stats still hold four zeros, so
    /// reading them by position works.
    /// </summary>
    public static readonly ParticipantProfile Empty = new();

    private ParticipantProfile() { }

    public ParticipantProfile(JsonNode? profile, string playerId)
    {
        var id = profile.Child("id");
        Id = id.Text("heroId");
        // Tested before the branch below puts the bot's id into Id.
        IsBot = Id == "";
        var name = profile.Text("name");
        if (IsBot)
        {
            Id = id.Text("botInstanceId");
            // Replaces the name from the message: templateId "wolf" looks up "bot.wolf".
            name = I18N.Instance.GetServerString($"bot.{id.Text("templateId")}");
        }
        Name = name != "" ? name : Say("battler.screen.opponent");
        IsPlayer = Id == playerId;
        Level = profile.Int("level");
        Model = profile.Text("modelId");
        Stats = [profile.Int("strength"), profile.Int("stamina"), profile.Int("intellect"), profile.Int("resistance")];
        PhysResist = profile.Float("physResist");
        MagicResist = profile.Float("magicResist");
        Mana = profile.Int("mana");
        MaxMana = profile.Int("maxMana");
        MaxLeadership = profile.Int("leadership");
        IsAggressor = profile.Bool("isAggressor");
        IsActive = profile.Bool("isActive");
        SpellCount = profile.Int("spellCount");
        Spells = [.. profile.Items("spells").Select(s => new SpellInfo(s))];
        // Needs the final Id, which becomes each troop's ownerId: for a bot, its botInstanceId.
        Troops = [.. profile.Items("troops").Select(t => new TroopInfo(t, Id))];
    }

    public string Name { get; } = "";
    public string Id { get; } = "";
    public int Level { get; }
    /// <summary>What the leader looks like.</summary>
    public string Model { get; } = "";
    /// <summary>The name of its picture.</summary>
    public string Picture => (IsBot ? "units/" : "heroes/") + Model;
    /// <summary>Strength, stamina, intellect, resistance.</summary>
    public IReadOnlyList<int> Stats { get; } = [0, 0, 0, 0];
    public float PhysResist { get; }
    public float MagicResist { get; }
    public int Mana { get; }
    public int MaxMana { get; }
    public int MaxLeadership { get; }
    public bool IsAggressor { get; }
    public bool IsActive { get; }
    /// <summary>Spells cast in the current turn.</summary>
    public int SpellCount { get; }
    public IReadOnlyList<SpellInfo> Spells { get; } = [];
    public IReadOnlyList<TroopInfo> Troops { get; } = [];
    /// <summary>
    /// False in Empty, even where that stands in for the player.
    /// </summary>
    public bool IsPlayer { get; }
    public bool IsBot { get; }
}
