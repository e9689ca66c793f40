using UI.Inventory;

namespace UI.Clans;

/// <summary>Resources fill a clan's storage just as things do.</summary>
public sealed class ClanStorageRoom(ClanStorageData storage) : Room
{
    public override int Slots => storage.Settings.maxSlots;
    public override int UsedSlots => storage.GetItems().Count;
    public override Stockpile Fullest => Stockpile.FindFullest(storage.GetResourceList(), GetCapacity);

    /// <summary>The server leaves out what has no limit.</summary>
    public override long GetCapacity(string resId) => storage.Settings.GetResourceCap(resId) is < long.MaxValue and var cap ? cap : 0;
    protected override long GetHeld(string resId) => storage.GetResourceCount(resId);
}
