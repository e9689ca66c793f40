using Practice.Saves;

namespace Practice.Battle;

/// <summary>One battle from the challenge to its end.</summary>
internal sealed class Encounter(Side aggressor, Side defender, string terrain, bool isDuel, bool isIndisputable)
{
    public string Id { get; } = Store.NewId("battle");

    /// <summary>Shown by whoever was invited.</summary>
    public string Sign { get; } = Guid.NewGuid().ToString("N");

    public string Terrain => terrain;

    /// <summary>Fought for honour alone.</summary>
    public bool IsDuel => isDuel;

    public Side[] Sides { get; } = [aggressor, defender];

    public Fight? Fight { get; set; }

    public bool IsOver { get; set; }

    /// <summary>How many there were, so that a plan made before the last one is known to be stale.</summary>
    public int Deeds { get; set; }

    public Side? SideOf(Hero hero) => Array.Find(Sides, s => s.Leader == hero);

    public Side Against(Side side) => side == aggressor ? defender : aggressor;

    /// <param name="isRunning">Nobody can refuse any more.</param>
    public object Invitation(bool isRunning = false) =>
        new { battleId = Id, aggressorId = aggressor.Leader.Id, terrainId = terrain, Sign, isDuel, indisputable = isIndisputable || isRunning };

    public object Shown => new
    {
        turnSwitchCount = Fight!.Round,
        timeout = Fight.TimeLeft,
        damageFactor = Fight.DamageFactor,
        activeTroopId = Fight.Active.Id,
        actionQueue = Fight.Queue,
        arena = new { arenaId = terrain, columns = Arena.Columns, obstacles = Fight.Field.Arena.Codes },
        effects = Fight.Field.Effects.Select(e => e.Shown),
        participants = Sides.Select(s => s.Shown(Against(s), Fight.Active.Side == s)),
    };
}
