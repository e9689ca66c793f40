using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>Something that lasts, on a troop or on a place.</summary>
public sealed class BattleEffect
{
    public BattleEffect(JsonNode? json)
    {
        var (target, spell) = (json.Child("target"), json.Child("spellInfo"));
        var caster = spell.Child("caster");
        effectType = json.Text("effectType");
        effectId = json.Text("effectId");
        troopId = target.Text("troopId");
        cellInd = IsCellEffect ? target.Int("cellIndex") : -1;
        spellTypeId = spell.Text("spellTypeId");
        range = spell.Int("range");
        casterHeroId = caster.Text("heroId") is { Length: > 0 } hero ? hero : caster.Text("botInstanceId");
    }

    /// <summary>What it is called and looks like.</summary>
    public string effectType { get; }
    /// <summary>Empty when it lies on a cell.</summary>
    public string troopId { get; }
    /// <summary>-1 when it lies on a troop.</summary>
    public int cellInd { get; }
    public string effectId { get; }
    public string spellTypeId { get; }
    public int range { get; }
    /// <summary>A bot's instance id when no hero has cast it.</summary>
    public string casterHeroId { get; }
    public bool HasRange => range > 0;
    public bool IsCellEffect => troopId == "";
}
