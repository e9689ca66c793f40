using Slot = Equipment.Slot;

namespace Property;

/// <param name="MaxLevel">0 for no limits at all.</param>
/// <param name="QualityMask">A bit for each quality; 0 for any.</param>
/// <param name="SlotMask">None for any.</param>
public readonly record struct ItemQuery(int MinLevel, int MaxLevel, int QualityMask, Slot SlotMask)
{
    public bool IsQualityFit(int quality) => QualityMask == 0 || (QualityMask & 1 << quality) != 0;
    public bool IsSlotFit(Slot slot) => SlotMask == Slot.None || (SlotMask & slot) != 0;
    public bool IsLevelFit(long level) => MaxLevel == 0 || level >= MinLevel && level <= MaxLevel;
    public bool IsItemFit(long level, Slot slot, int quality) => IsLevelFit(level) && IsSlotFit(slot) && IsQualityFit(quality);
}

/// <summary>Without any resource it asks for all.</summary>
public readonly record struct ResourceQuery(IReadOnlySet<string> ResourceSet)
{
    public bool IsResourceFit(string resId) => ResourceSet.Count == 0 || ResourceSet.Contains(resId);
}

/// <param name="Id">Of the thing, the craft or the offer; of a resource always its own.</param>
/// <param name="StorageId">Where it is: the bag, or the scope of a storage.</param>
public sealed record QueryResult(string Id, IItem Item, string StorageId, bool IsInMarket = false, bool IsInCrafting = false, bool IsLotExpired = false);
