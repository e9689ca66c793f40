using QMNet;

namespace Quillmere.Battle;

/// <summary>
/// The client's copy of the running battle. The server decides everything: from here only what it has told can be read,
/// and which orders make sense (<see cref="GetRunnableCells"/> and its neighbours).
/// </summary>
public sealed partial class BattleModel
{
    private readonly Dictionary<string, BattleEffect> effects = [];
    private readonly Dictionary<string, SpellInfo> spells = [];
    private readonly Dictionary<string, TroopState> troops = [];
    private readonly List<ParticipantProfile> participants = [];
    private readonly List<string> actionQueue = [];

    public event Action? onManaUpdated;

    public IMapper Map { get; private set; } = new BattlerMap([], 1);
    public string PlayerId { get; private set; } = "";
    public string PlayerName { get; private set; } = "";
    public string OpponentName { get; private set; } = "";
    /// <summary>What is left of the player's turn, in milliseconds.</summary>
    public long Timeout { get; private set; }
    public float DamageFactor { get; private set; }
    public string ActiveTroopId { get; private set; } = "";
    public bool PlayerIsAggressor { get; private set; }
    public int PlayerMana { get; private set; }
    public int PlayerMaxMana { get; private set; }
    public int TurnCount { get; private set; }
    /// <summary>The troop that acts now is the player's.</summary>
    public bool PlayerIsActive { get; private set; }
    /// <summary>There as soon as the battle is over.</summary>
    public BattleResult? BattleResult { get; private set; }
    /// <summary>Spells that the player has cast in this turn.</summary>
    public int spellCount { get; private set; }
    public bool PlayerCanCast => spellCount < 1;
    /// <summary>Ids of the troops to come, the next one first.</summary>
    public IReadOnlyList<string> GetActionQueue => actionQueue;

    /// <summary>The player's, by their ids.</summary>
    public List<SpellInfo> Spells => [.. spells.Values.OrderBy(s => s.spellId, StringComparer.Ordinal)];

    public void Init(string playerId, IMapper map, IEnumerable<BattleEffect> bEffects, IEnumerable<ParticipantProfile> participants,
        long turnTimeout, float damageFactor, int turnCount, string activeTroopId, IEnumerable<string> actionQueue)
    {
        (PlayerId, Map, Timeout, DamageFactor, TurnCount) = (playerId, map, turnTimeout, damageFactor, turnCount);
        foreach (var effect in bEffects) EffectAdded(effect);
        foreach (var participant in participants) Join(participant);
        QueueUpdated(actionQueue);
        ActiveTroopId = activeTroopId;
        PlayerIsActive = IsPlayerTroopActive;
    }

    public bool TryGetSpell(string? spellId, out SpellInfo info) => spells.TryGetValue(spellId ?? "", out info!);
    public bool HasManaForAnySpell() => spells.Values.Any(s => s.cost <= PlayerMana);

    /// <summary>Dead ones too.</summary>
    public IReadOnlyCollection<TroopState> Troops() => troops.Values;
    public IEnumerable<TroopParams> TroopModels() => troops.Values.Select(t => t.Model);
    public IEnumerable<TroopState> GetPlayerTroops() => troops.Values.Where(t => t.OwnerId == PlayerId);
    public IEnumerable<TroopState> GetOpponentTroops() => troops.Values.Where(t => t.OwnerId != PlayerId);

    public bool IsPlayerTroopActive => TryGetTroopById(ActiveTroopId, out var troop) && troop.OwnerId == PlayerId;
    public TroopState GetTroopById(string troopId) => troops[troopId];
    public bool TryGetTroopById(string? troopId, out TroopState res) => troops.TryGetValue(troopId ?? "", out res!);

    /// <summary>What the living troops take of their leader's strength.</summary>
    public long GetLeadership(string participantId) => Leadership(t => t.OwnerId == participantId);
    public long GetOpponentLeadership(string participantId) => Leadership(t => t.OwnerId != participantId);
    public int GetMaxLeadership(string participantId) => participants.Find(p => p.Id == participantId)?.MaxLeadership ?? 0;
    public int GetOpponentMaxLeadership(string participantId) => participants.Find(p => p.Id != participantId)?.MaxLeadership ?? 0;

    private long Leadership(Func<TroopState, bool> isMeant) => troops.Values.Where(isMeant).Sum(t => t.Model.Parms.subordination * t.Model.Number);

    private void Join(ParticipantProfile participant)
    {
        participants.Add(participant);
        foreach (var troop in participant.Troops) troops[troop.id] = new(new(troop), troop.cellIndex, participant.Id, troop.id);
        if (participant.Id != PlayerId)
        {
            OpponentName = participant.Name;
            return;
        }
        PlayerName = participant.Name;
        foreach (var spell in participant.Spells) spells[spell.spellId] = spell;
        (spellCount, PlayerMana, PlayerMaxMana, PlayerIsAggressor) = (participant.SpellCount, participant.Mana, participant.MaxMana, participant.IsAggressor);
    }
}
