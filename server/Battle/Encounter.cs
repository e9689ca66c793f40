using Practice.Doors;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>One battle from the challenge to its end.</summary>
internal sealed class Encounter(Side aggressor, Side defender, string terrain)
{
    public string Id { get; } = Store.NewId("battle");

    /// <summary>Shown by whoever was invited.</summary>
    public string Sign { get; } = Guid.NewGuid().ToString("N");

    public Side Aggressor => aggressor;

    public Side[] Sides { get; } = [aggressor, defender];

    public Fight? Fight { get; set; }

    public static int[] Obstacles { get; } = [34, 45, 55];

    public Side? SideOf(Hero hero) => Array.Find(Sides, s => s.Leader == hero);

    public Side Against(Side side) => side == aggressor ? defender : aggressor;

    public object Invitation(bool indisputable) =>
        new { battleId = Id, aggressorId = aggressor.Leader.Id, terrainId = terrain, Sign, isDuel = false, indisputable };

    public object Shown => new
    {
        turnSwitchCount = Fight!.Turn,
        timeout = 30_000,
        damageFactor = 1,
        activeTroopId = Fight.Active.Id,
        actionQueue = Fight.Queue,
        arena = new
        {
            arenaId = terrain,
            columns = Field.Columns,
            obstacles = Enumerable.Range(0, Field.Columns * Field.Rows).Select(c => Obstacles.Contains(c) ? 3 : 0),
        },
        effects = Array.Empty<object>(),
        participants = Sides.Select(Participant),
    };

    private object Participant(Side side)
    {
        var hero = side.Leader as Hero;
        return new
        {
            id = side.Reference,
            name = hero?.Name,
            side.Leader.Level,
            modelId = hero == null ? side.Leader.Name : hero.RaceId + hero.ClassId,
            strength = side.Skills.GetValueOrDefault("strength"),
            stamina = side.Skills.GetValueOrDefault("stamina"),
            intellect = side.Skills.GetValueOrDefault("intellect"),
            resistance = side.Skills.GetValueOrDefault("resistance"),
            physResist = 0,
            magicResist = 0,
            mana = hero?.Mana ?? 0,
            maxMana = side.Skills.GetValueOrDefault("max-mana"),
            leadership = side.Skills.GetValueOrDefault("leadership"),
            isAggressor = side == aggressor,
            isActive = Fight!.Active.Side == side,
            spellCount = 0,
            spells = Array.Empty<object>(),
            troops = side.Fighters.Select(f => new
            {
                f.Id,
                unit = Catalogues.Units.Shown(f.Unit, f.Level),
                f.Count,
                cellIndex = f.Cell,
                stepCount = 0,
                attackCount = 0,
                moveCount = 0,
                farAttackCount = f.ShotsFired,
                f.Biomass,
                initialUnitCount = f.Troop.Count,
                defenseFactor = 1,
                isDefensive = false,
                f.Unit.Initiative,
            }),
        };
    }
}
