using Engine.Widgets;
using QMResources;

namespace UI.Inventory;

/// <summary>
/// Moves things and resources to where there is room for them, and says so where there is none. The dialog tells how much
/// of a resource it shall be; whoever owns the storage gives the order.
/// </summary>
public abstract class MovingController : AbstractStorageController
{
    private IResourceManager _resourceManager = null!;
    private IWarningMessage _warningMessage = null!;

    protected StoreDialog StoreDialog { get; private set; } = null!;

    public override void Close() => StoreDialog.Hide();

    protected Deed Put(SellableItem card) => new(DeedPlace.Move, "put", Say("storage.put"),
        () => Move(card, Shown!.Room, "storage.store.warning.nostorageslots", StoreDialog.StoreEquipment, StoreDialog.StoreResource), ButtonStyle.Agree);

    protected Deed Take(SellableItem card) => new(DeedPlace.Move, "take", Say("storage.take"),
        () => Move(card, Shown!.Bag, "storage.store.warning.nobagslots", StoreDialog.TakeEquipment, StoreDialog.TakeResource), ButtonStyle.Agree);

    protected void Move(SellableItem card, Room to, string noSlots, Action<Equipment> moveThing, Action<ResourceValueTuple, long> moveResource)
    {
        if (card.Thing is { } thing)
        {
            if (to.FreeSlots > 0) moveThing(thing);
            else _warningMessage.Show(Say(noSlots));
        }
        else if (to.GetRoom(card.Id) is var room and not 0) moveResource(new(card.Id, card.Content!.Value), room);
        else _warningMessage.Show(Say("storage.store.warning.full").Fill(_resourceManager.GetResource(card.Id).Name));
    }

    private void Initialize(IResourceManager resourceManager, IWarningMessage warningMessage) =>
        (_resourceManager, _warningMessage, StoreDialog) = (resourceManager, warningMessage, Object.Get<StoreDialog>()!);
}
