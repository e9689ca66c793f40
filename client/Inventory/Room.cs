using Player;
using QMSkills;
using Storage;

namespace UI.Inventory;

/// <summary>How much fits into a bag or a storage, and how much of that is taken.</summary>
public abstract class Room
{
    public abstract int Slots { get; }
    public abstract int UsedSlots { get; }
    /// <summary>0 or less for no limit.</summary>
    public abstract long GetCapacity(string resId);
    protected abstract long GetHeld(string resId);
    /// <summary>The resource that fills it most, where resources count.</summary>
    public virtual Stockpile Fullest => default;

    /// <summary>0 to 1, more when there lies more than should.</summary>
    public float ThingLoad => Slots > 0 ? UsedSlots / (float)Slots : 0;
    public int FreeSlots => Math.Max(0, Slots - UsedSlots);
    /// <summary>Below 0 there is no limit.</summary>
    public long GetRoom(string resId) => GetCapacity(resId) is > 0 and var capacity ? Math.Max(0, capacity - GetHeld(resId)) : -1;
    /// <summary>Below 0 there is no limit.</summary>
    public float GetFilled(string resId) => GetCapacity(resId) is > 0 and var capacity ? GetHeld(resId) / (float)capacity : -1;
}

/// <summary>What is worn takes room in the bag too.</summary>
public sealed class BagRoom(IHeroSkills heroSkills, IHeroResources heroResources, IHeroBag heroBag) : Room
{
    public override int Slots => (int)Math.Clamp(heroSkills.GetSkill(SKILLS.BAGCAPACITY), 0, int.MaxValue);
    public override int UsedSlots => heroBag.BagSlots;
    public override long GetCapacity(string resId) => heroSkills.GetSkill(resId);
    protected override long GetHeld(string resId) => heroResources.GetResourceCount(resId);
}

/// <summary>What is on offer, or in the making, keeps its room.</summary>
public sealed class StorageRoom(StorageState state, StorageSettings settings) : Room
{
    public override int Slots => settings.GetThingSlots();
    public override int UsedSlots => state.GetThingCount();
    public override long GetCapacity(string resId) => settings.GetResourceCap(resId);
    protected override long GetHeld(string resId) => state.GetResourceCount(resId) + state.GetBlockedResourceCount(resId);
}
