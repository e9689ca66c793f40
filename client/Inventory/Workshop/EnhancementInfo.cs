using QMResources;

namespace Crafting;

/// <summary>What enhancing a thing would give and cost, once for resources and once for crystals.</summary>
/// <param name="Improvements">What the thing adds to the hero's skills afterwards.</param>
/// <param name="Chance">From 0 to 1, like the other.</param>
public sealed record EnhancementInfo(
    IReadOnlyDictionary<string, int> Improvements, float Chance, int GoldFee, ResourceValueTuple[] Price, float CrystalChance, int Crystals);
