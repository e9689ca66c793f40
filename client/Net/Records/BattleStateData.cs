using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>A battle as it begins, or as it stands when the player comes back to it: its first message.</summary>
public sealed class BattleStateData
{
    public BattleStateData(string battleId, JsonNode message, bool isDuel = false)
    {
        var arena = message.Child("arena");
        (BattleId, IsDuel) = (battleId, isDuel);
        playerProfiles = [.. message.Items("participants").Select(p => new ParticipantProfile(p, HeroAPI.HeroId))];
        Effects = [.. message.Items("effects").Select(e => new BattleEffect(e))];
        TurnCount = message.Int("turnSwitchCount");
        TimeAtStart = message.Long("timeout");
        DamageFactor = message.Float("damageFactor");
        ArenaId = arena.Text("arenaId");
        MapWidth = arena.Int("columns");
        BattlerMap = [.. arena.Items("obstacles").Select(code => code.Int() is >= 0 and <= byte.MaxValue and var value ? (byte)value : (byte)0)];
        ActiveTroopId = message.Text("activeTroopId");
        ActionQueue = [.. message.Items("actionQueue").Select(id => id.Text())];
    }

    public string BattleId { get; }
    /// <summary>Agreed upon: nobody falls for good.</summary>
    public bool IsDuel { get; }
    public ParticipantProfile[] playerProfiles { get; }
    public BattleEffect[] Effects { get; }
    public int TurnCount { get; }
    /// <summary>What is left of the turn, in milliseconds.</summary>
    public long TimeAtStart { get; }
    public float DamageFactor { get; }
    public string ArenaId { get; }
    /// <summary>Cells of one row.</summary>
    public int MapWidth { get; }
    /// <summary>What lies on each cell, row by row.</summary>
    public byte[] BattlerMap { get; }
    public string ActiveTroopId { get; }
    /// <summary>The troops to come.</summary>
    public string[] ActionQueue { get; }

    /// <summary>There are whole rows of cells to fight on.</summary>
    public bool HasArena => MapWidth > 0 && BattlerMap.Length > 0 && BattlerMap.Length % MapWidth == 0;
    public ParticipantProfile PlayerProfile => playerProfiles.FirstOrDefault(p => p.IsPlayer, ParticipantProfile.Empty);
    public ParticipantProfile OpponentProfile => playerProfiles.FirstOrDefault(p => !p.IsPlayer, ParticipantProfile.Empty);
}
