using System.Text.Json.Nodes;
using QMNet;
using QMResources;

/// <summary>What one creature of a type and level can do.</summary>
public sealed record UnitParams
{
    /// <summary>The answer for a unit that nobody knows.</summary>
    public static readonly UnitParams Empty = new();

    private UnitParams() { }

    public UnitParams(JsonNode? unit)
    {
        var attack = unit.Child("attack");
        var far = attack.Child("farAttack");
        id = unit.Text("id");
        typeId = unit.Text("typeId");
        unitName = I18N.Instance.GetServerOrClientString($"units.{typeId}");
        raceId = unit.Text("raceId");
        level = unit.Int("level");
        health = unit.Int("health");
        subordination = unit.Int("subordination");
        isFlying = unit.Bool("isFlying");
        speed = Math.Max(1, unit.Int("speed"));
        range = Math.Max(1, far.Int("radius"));
        threshold = Math.Max(1, far.Int("threshold"));
        breakFactor = far == null ? 1 : far.Float("breakFactor");
        charges = far.Int("farCount");
        (pAtkMin, pAtkMax) = Bounds(attack.Child("physic"));
        (mAtkMin, mAtkMax) = Bounds(attack.Child("magic"));
        initiative = unit.Int("initiative");
        if (unit.Items("price") is [var first, ..]) price = new(first.Text("resourceId"), first.Long("count"));
    }

    /// <summary>One for each type and level, while <see cref="typeId"/> is what troops are counted by.</summary>
    public string id { get; init; } = "";
    public string typeId { get; init; } = "";
    public string unitName { get; init; } = "";
    public string raceId { get; init; } = "";
    public int level { get; init; }
    public int health { get; init; }
    /// <summary>How much of the hero's leadership one creature takes.</summary>
    public int subordination { get; init; }
    public bool isFlying { get; init; }
    public int speed { get; init; }
    public int range { get; init; }
    /// <summary>Beyond this distance a shot loses force by <see cref="breakFactor"/>.</summary>
    public int threshold { get; init; }
    public float breakFactor { get; init; }
    /// <summary>Shots of one battle.</summary>
    public int charges { get; init; }
    public int pAtkMin { get; init; }
    public int pAtkMax { get; init; }
    public int mAtkMin { get; init; }
    public int mAtkMax { get; init; }
    public int initiative { get; init; }
    public ResourceValueTuple price { get; init; }
    public bool IsRanged => range > 1;

    private static (int Min, int Max) Bounds(JsonNode? attack) => (Rounded(attack.Float("min")), Rounded(attack.Float("max")));
    private static int Rounded(float value) => (int)Math.Clamp(MathF.Round(value), int.MinValue, int.MaxValue);
}
