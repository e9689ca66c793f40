using Engine.Scenes;
using Engine.Widgets;

namespace UI.Inventory;

/// <summary>The storage that is shown, with the room in it and in the bag.</summary>
/// <param name="Id">Of a hero's storage, the scope.</param>
public sealed record ShownStorage(string Id, Room Room, Room Bag, SelectionUpdater Selection);

/// <summary>Where the button of a deed stands, whatever others there are: nobody shall throw away what he means to store.</summary>
public enum DeedPlace { Move, GiveAway, Enhance, BreakDown, Drop }

/// <summary>Something that can be done with the chosen card. It becomes a button.</summary>
public sealed record Deed(DeedPlace Place, string Name, string Caption, Action Act, ButtonStyle Style = ButtonStyle.Plain);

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

    /// <summary>
    /// Gives an order about a card. The card waits for what is pushed, and the player goes on with the next one. After a refusal,
    /// of which he is told, it is free again.
    /// </summary>
    /// <param name="send">Is given what to call after a refusal.</param>
    /// <param name="isInBag">Only the card there will change, or only the one in the storage; null when both will.</param>
    protected void Order(string id, Action<Action<string>> send, bool? isInBag = null)
    {
        if (Shown is not { Selection: var selection }) return;
        selection.Await(id, isInBag);
        send(error =>
        {
            selection.ActionFailHandler(id);
            Project.Get<INotifier>().Notify(SayFailure(error));
        });
    }
}
