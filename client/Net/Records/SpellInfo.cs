using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>What a spell is aimed at.</summary>
public enum Targets { None = -1, Cell, Allies, Opponents, TroopAndCell }

/// <summary>A spell that a hero brings into the battle.</summary>
public sealed class SpellInfo(JsonNode? json)
{
    /// <summary>Names it and its picture.</summary>
    public string typeId { get; } = json.Text("typeId");
    /// <summary>What it looks like on the arena.</summary>
    public string fxId { get; } = json.Text("fxId");
    /// <summary>By this id it is cast.</summary>
    public string spellId { get; } = json.Text("id");
    /// <summary>In mana.</summary>
    public int cost { get; } = json.Int("mana");
    public int range { get; } = json.Int("range");
    public Targets targets { get; } = json.Child("targets").Text("$type") switch
    {
        "Targets.Ally" => Targets.Allies,
        "Targets.Opponent" => Targets.Opponents,
        "Targets.TroopAndCell" => Targets.TroopAndCell,
        _ => Targets.Cell,
    };
}
