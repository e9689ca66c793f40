using Slot = Equipment.Slot;

namespace UI;

/// <summary>Which things a grid shows.</summary>
public sealed class FilterHolder
{
    /// <summary>None shows all.</summary>
    public Slot SlotFilter { get; set; }
    /// <summary>Exactly this quality; 0 for any.</summary>
    public int QualityFilter { get; set; }
    /// <summary>Enhanced at least so often.</summary>
    public int EnhanceFilter { get; set; }
    /// <summary>The tens of the level: 1 for levels 10 to 19; 0 for any.</summary>
    public int LevelFilter { get; set; }

    public bool Filter(IItem item)
    {
        // Resources know of neither quality nor level.
        if (item.Slot == Slot.Bag) return SlotFilter is Slot.None or Slot.Bag;
        if (SlotFilter != Slot.None && SlotFilter != item.Slot || item is not EquipmentItem { item: var thing }) return false;
        return (QualityFilter <= 0 || QualityFilter == thing.quality)
            && thing.CraftCount >= EnhanceFilter
            && (LevelFilter <= 0 || LevelFilter == thing.Level / 10);
    }
}
