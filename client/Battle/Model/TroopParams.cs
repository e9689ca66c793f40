/*
 * Keeps the changing figures of a troop, taken from TroopInfo at the start and then overwritten
 * through the Update methods. UpdateBiomass and UpdateParams store the new value first and then
 * raise OnParamsChange, so listeners read the new state. The other updates raise nothing; whoever
 * shows those figures must read them again. TroopState ties the figures to an owner and a cell.
 */
using QMNet;

namespace Quillmere.Battle;

/// <summary>How a troop fares right now.</summary>
public sealed class TroopParams(TroopInfo troop)
{
    private UnitParams _unitParams = troop.unitParams;
    private int distantAttacks = troop.distantAttacks, attackCount = troop.attackCount, moveCount = troop.moveCount;

    /// <summary>Its health or what its creatures can do has changed.</summary>
    public event Action? OnParamsChange;

    public string troopId { get; } = troop.id;
    public string ownerId { get; } = troop.ownerId;
    public int InitialCount { get; } = troop.initialCount;
    /// <summary>The health of all its creatures together.</summary>
    public long Biomass { get; private set; } = troop.currentBiomass;
    public float DefenseFactor { get; private set; } = troop.defenseFactor;
    public bool IsInDefensiveStance { get; private set; } = troop.isInDefensiveStance;
    public int Initiative { get; private set; } = troop.initiative;

    /// <summary>
    /// The counters hold what has been done: 0 allows the deed, 1 or more refuses it until an
    /// update sets the counter back.
    /// </summary>
    public bool CanAttack => attackCount < 1;
    public bool CanMove => moveCount < 1;
    /// <summary>
    /// With 3 charges, 2 distant attacks leave one more and 3 leave none. The limit comes from the
    /// current unit parameters, so UpdateParams can change the answer while the count stays.
    /// </summary>
    public bool HasCharges => distantAttacks < _unitParams.charges;
    public bool IsAlive => Biomass > 0;
    /// <summary>
    /// Rounded up for a wounded creature: 250 health at 100 each makes 3. It is 0 when either
    /// figure is 0 or less.
    /// </summary>
    public long Number => CountUnits(Biomass, UnitHealth);
    public int UnitHealth => _unitParams.health;
    public int Range => _unitParams.range;
    public int Speed => _unitParams.speed;
    public bool IsFlying => _unitParams.isFlying;
    public string UnitName => _unitParams.unitName;
    public UnitParams Parms => _unitParams;

    /// <summary>How many creatures share this health; the last of them may be wounded. Whatever shows a number of them asks here.</summary>
    public static long CountUnits(long biomass, int unitHealth) =>
        biomass <= 0 || unitHealth <= 0 ? 0 : biomass / unitHealth + (biomass % unitHealth > 0 ? 1 : 0);

    public void UpdateBiomass(long value)
    {
        Biomass = value;
        OnParamsChange?.Invoke();
    }

    public void UpdateParams(UnitParams newParams)
    {
        // Biomass stays as it is, so a new health per creature changes Number: 300 makes 3 at 100
        // each, but 2 at 150.
        _unitParams = newParams;
        OnParamsChange?.Invoke();
    }

    public void UpdateAttacked(int value) => attackCount = value;
    public void UpdateMoved(int value) => moveCount = value;
    public void UpdateFarAttacked(int value) => distantAttacks = value;
    public void UpdateIsInDefensive(bool value) => IsInDefensiveStance = value;
    public void UpdateInitiative(int value) => Initiative = value;
    public void UpdateDefenseFactor(float value) => DefenseFactor = value;
}

/// <summary>A troop's place in the battle.</summary>
public sealed class TroopState(TroopParams troop, int cellIndex, string ownerId, string troopId)
{
    public TroopParams Model { get; } = troop;
    public int CellIndex { get; internal set; } = cellIndex;
    /// <summary>
    /// BattleModel sorts the sides by this id, which Join takes from the participant, and not by
    /// the ownerId in Model.
    /// </summary>
    public string OwnerId { get; } = ownerId;
    public string TroopId { get; } = troopId;
}
