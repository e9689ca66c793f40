using Practice.Catalogues;
using Practice.Map;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>One side of a battle: a leader and its troops.</summary>
internal sealed class Side(IFigure leader, Dictionary<string, long> skills, Spells.Known[] spells, bool isAggressor)
{
    private const double LeastResist = -.5, MostResist = .35;

    public IFigure Leader => leader;

    public List<Fighter> Fighters { get; } = [];

    public Spells.Known[] Spells => spells;

    public int Mana { get; set; }

    /// <summary>In this round.</summary>
    public int SpellsCast { get; set; }

    public bool HasAccepted { get; set; }

    /// <summary>Its player let a turn pass while away.</summary>
    public bool IsForsaken { get; set; }

    public bool HasFled { get; set; }

    /// <summary>Its fallen all recover.</summary>
    public bool IsSpared { get; set; }

    public bool IsBeaten => Fighters.TrueForAll(f => !f.IsAlive);

    /// <summary>How the wire names a participant.</summary>
    public object Reference => leader is Bot bot ? new { botInstanceId = bot.Id, bot.TemplateId } : new { heroId = leader.Id };

    /// <summary>The share of blows that these troops turn aside. Against a much stronger leader it is below 0, and they suffer more.</summary>
    public double PhysicalResist(Side enemy) => Resist(enemy.Skill("strength"), Skill("stamina"));

    public double MagicalResist(Side enemy) => Resist(enemy.Skill("intellect"), Skill("resistance"));

    public object Shown(Side enemy, bool isActive) => new
    {
        id = Reference,
        name = (leader as Hero)?.Name,
        leader.Level,
        modelId = leader is Hero hero ? hero.RaceId + hero.ClassId : leader.Name,
        strength = Skill("strength"),
        stamina = Skill("stamina"),
        intellect = Skill("intellect"),
        resistance = Skill("resistance"),
        physResist = PhysicalResist(enemy),
        magicResist = MagicalResist(enemy),
        Mana,
        maxMana = Skill("max-mana"),
        leadership = Skill("leadership"),
        isAggressor,
        isActive,
        spellCount = SpellsCast,
        spells = spells.Select(s => s.Shown),
        troops = Fighters.Select(f => f.Shown),
    };

    private long Skill(string id) => skills.GetValueOrDefault(id);

    /// <summary>Only the proportion counts, so that battles stay as long when heroes grow.</summary>
    private static double Resist(long attack, long defense) =>
        Math.Round(Math.Clamp(1 - Math.Sqrt(Math.Max(1, attack) / (double)Math.Max(1, defense)), LeastResist, MostResist), 3);
}
