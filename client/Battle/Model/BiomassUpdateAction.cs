using System.Text.Json.Nodes;
using QMNet;

namespace Quillmere.Battle;

/// <summary>A troop has lost or regained health.</summary>
public sealed class BiomassUpdateAction : BattleAction
{
    private readonly float defenseFactor;

    public BiomassUpdateAction(JsonNode? json)
    {
        var info = json.Child("info");
        troopId = json.Text("troopId");
        biomassLeft = json.Long("value");
        biomassWas = info.Long("troopBiomass");
        isHeal = info.Text("$type") == "Battle.HealInfo";
        critMultiplier = info.Float("critFactor");
        defenseFactor = info.Float("troopDefense");
        (physDamage, magicDamage, total) = (info.Int("physical"), info.Int("magical"), info.Int("total"));
        (physBlock, magicBlock) = (-info.Int("phisycalBlock"), -info.Int("magicalBlock")); // the server spells it so
    }

    public string troopId { get; }
    public long biomassLeft { get; }
    public long biomassWas { get; }
    public bool isHeal { get; }
    public float critMultiplier { get; }
    public int physDamage { get; }
    public int magicDamage { get; }
    public int total { get; }
    /// <summary>What armour has kept off, below 0.</summary>
    public int physBlock { get; }
    public int magicBlock { get; }
    public bool IsCriticalStrike => critMultiplier > 1;

    public override void Show(IBattleStage battleView) => battleView.ShowNumber(troopId, biomassLeft);

    public long GetCountWas(int unitHealth) => TroopParams.CountUnits(biomassWas, unitHealth);
    public long GetCountAfter(int unitHealth) => TroopParams.CountUnits(biomassLeft, unitHealth);

    public LogDamageData GetLogDamageData(BattleModel battleModel)
    {
        var unitHealth = battleModel.TryGetTroopById(troopId, out var troop) ? troop.Model.UnitHealth : 0;
        var (was, after) = ((int)GetCountWas(unitHealth), (int)GetCountAfter(unitHealth));
        var data = new LogDamageData
        {
            TroopId = troopId, NumberBeforeDamage = was, DeathsCount = after - was, CritMultiplier = critMultiplier, IsHeal = isHeal,
        };
        if (isHeal) return data with { Total = total, FinalDamage = total };
        var raw = (int)MathF.Floor(Share(total, defenseFactor));
        // Nobody loses more than there was: the number that flew up says so, too.
        var loss = after <= 0 && biomassWas > 0 ? (int)Math.Min(raw, biomassWas) : raw;
        return data with
        {
            PhysDamage = Plain(physDamage), PhysBlock = Plain(physBlock), MagicDamage = Plain(magicDamage), MagicBlock = Plain(magicBlock),
            Total = Plain(total), DefensedDamage = raw - total, FinalDamage = -loss, IsKilled = after <= 0,
        };
    }

    /// <summary>As it would be without the luck of a critical blow.</summary>
    private int Plain(int value) => (int)Share(value, critMultiplier);
    /// <summary>A death that comes alone tells no factors.</summary>
    private static float Share(int value, float factor) => factor == 0 ? 0 : value / factor;
}

/// <summary>The figures of one line of the battle's log.</summary>
public sealed record LogDamageData
{
    public string TroopId { get; init; } = "";
    public int PhysDamage { get; init; }
    public int PhysBlock { get; init; }
    public int MagicDamage { get; init; }
    public int MagicBlock { get; init; }
    public int Total { get; init; }
    public int NumberBeforeDamage { get; init; }
    public int DefensedDamage { get; init; }
    public int FinalDamage { get; init; }
    /// <summary>Below 0 for the fallen, above for those brought back.</summary>
    public int DeathsCount { get; init; }
    public float CritMultiplier { get; init; }
    public bool IsHeal { get; init; }
    public bool IsKilled { get; init; }
}
