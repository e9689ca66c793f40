using Engine.Scenes;
using Engine.Widgets;
using Storage;

namespace UI.Inventory;

/// <summary>The storage that is shown, with the room in it and in the bag.</summary>
public sealed record ShownStorage(StorageState State, Room Room, Room Bag, SelectionUpdater Selection);

/// <summary>Something that can be done with the chosen card. It becomes a button.</summary>
public sealed record Deed(string Name, string Caption, Action Act, ButtonStyle Style = ButtonStyle.Plain);

/// <summary>
/// One kind of deeds in a storage window. The window finds those that stand on its object. They send orders and never
/// change the lists: what comes of an order is pushed.
/// </summary>
public abstract class AbstractStorageController : Component
{
    /// <summary>Null while no storage is shown.</summary>
    public ShownStorage? Shown { get; set; }

    /// <summary>What fits this card now.</summary>
    public abstract IEnumerable<Deed> GetDeeds(SellableItem card, bool isInBag);

    /// <summary>Hides what the deeds have opened.</summary>
    public virtual void Close() { }
}
