/*
 * Holds one troop's state in a battle. Biomass, the health of all its units together, is the
 * figure that changes; the number standing, the number fallen and whether the troop lives are
 * derived from it. Speed and defense likewise combine the unit's own values with what spells and
 * the stance add.
 */
using Practice.Catalogues;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>One troop on the field.</summary>
internal sealed class Fighter(Side side, Troop troop, Units.Unit unit, int level, int cell)
{
    private const double StanceDefense = 1.5;

    private readonly int _health = Units.Health(unit, level);

    public string Id { get; } = $"{side.Leader.Id}:{troop.SlotId}";

    public Side Side => side;

    public Troop Troop => troop;

    public Units.Unit Unit => unit;

    public int Level => level;

    public int Cell { get; set; } = cell;

    /// <summary>
    /// Widened to long before multiplying, since health times a large count could overflow an int.
    /// </summary>
    public long Biomass { get; set; } = (long)Units.Health(unit, level) * troop.Count;

    /// <summary>In this round.</summary>
    public int Moves { get; set; }

    /// <summary>In this round.</summary>
    public int Attacks { get; set; }

    public int ShotsFired { get; set; }

    public bool IsDefensive { get; set; }

    public bool IsAlive => Biomass > 0;

    public long WholeBiomass => (long)_health * troop.Count;

    /// <summary>
    /// Rounds up, so a wounded unit still counts: with 100 health each, 201 biomass makes 3 units,
    /// 200 makes 2 and 0 makes none.
    /// </summary>
    public int Count => (int)((Biomass + _health - 1) / _health);

    public int Fallen => troop.Count - Count;

    /// <summary>What spells add to the unit's own.</summary>
    public int SpellSpeed { get; set; }

    public double SpellDefense { get; set; } = 1;

    /// <summary>
    /// However much spells slow it, a troop keeps a speed of 1.
    /// </summary>
    public int Speed => Math.Max(1, unit.Speed + SpellSpeed);

    /// <summary>Damage is divided by it.</summary>
    public double Defense => SpellDefense * (IsDefensive ? StanceDefense : 1);

    /// <summary>
    /// A copy with the current speed, so the shared catalogue unit stays unchanged.
    /// </summary>
    public object ShownUnit => Units.Shown(unit with { Speed = Speed }, level);

    public object Shown => new
    {
        Id,
        unit = ShownUnit,
        Count,
        cellIndex = Cell,
        stepCount = 0,
        attackCount = Attacks,
        moveCount = Moves,
        farAttackCount = ShotsFired,
        Biomass,
        initialUnitCount = troop.Count,
        defenseFactor = Defense,
        IsDefensive,
        unit.Initiative,
    };
}
