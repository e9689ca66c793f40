using Practice.Catalogues;
using Practice.Map;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>One side of a battle.</summary>
internal sealed class Side(IFigure leader, Dictionary<string, long> skills)
{
    public IFigure Leader => leader;

    public Dictionary<string, long> Skills => skills;

    public List<Fighter> Fighters { get; } = [];

    public bool HasAccepted { get; set; }

    public bool HasFled { get; set; }

    /// <summary>Its fallen all recover.</summary>
    public bool IsSpared { get; set; }

    public bool IsBeaten => Fighters.TrueForAll(f => f.Biomass == 0);

    /// <summary>How the wire names a participant.</summary>
    public object Reference => leader is Bot bot ? new { botInstanceId = bot.Id, bot.TemplateId } : new { heroId = leader.Id };
}

/// <summary>One troop on the field.</summary>
internal sealed class Fighter(Side side, Troop troop, Units.Unit unit, int level, int cell)
{
    public string Id { get; } = $"{side.Leader.Id}:{troop.SlotId}";

    public Side Side => side;

    public Troop Troop => troop;

    public Units.Unit Unit => unit;

    public int Level => level;

    public int Cell { get; set; } = cell;

    public long Biomass { get; set; } = (long)Units.Health(unit, level) * troop.Count;

    public int ShotsFired { get; set; }

    public int Count => (int)((Biomass + Units.Health(unit, level) - 1) / Units.Health(unit, level));

    public int Fallen => troop.Count - Count;
}
