using Engine.Widgets;
using Player;
using QMResources;

namespace UI.Inventory;

/// <summary>Moves things and resources between the bag and the storage.</summary>
public sealed class StoreController : AbstractStorageController
{
    private StoreDialog _storeDialog = null!;
    private IResourceManager _resourceManager = null!;
    private IWarningMessage _warningMessage = null!;

    public override IEnumerable<Deed> GetDeeds(SellableItem card, bool isInBag)
    {
        if (card.Kind is not (CardKind.Thing or CardKind.Resource)) return [];
        return isInBag
            ? [new(DeedPlace.Move, "put", Say("storage.put"), () => Put(card), ButtonStyle.Agree)]
            : [new(DeedPlace.Move, "take", Say("storage.take"), () => Take(card), ButtonStyle.Agree)];
    }

    public override void Close() => _storeDialog.Hide();

    private void Initialize(IStorageController controller, IResourceManager resourceManager, IWarningMessage warningMessage)
    {
        (_storeDialog, _resourceManager, _warningMessage) = (Object.Get<StoreDialog>()!, resourceManager, warningMessage);
        _storeDialog.OnStoreEquipment += action => Order(action.itemId, fail => controller.StoreThing(Shown!.Id, action.itemId, fail));
        _storeDialog.OnTakeEquipment += action => Order(action.itemId, fail => controller.TakeThing(Shown!.Id, action.itemId, fail));
        _storeDialog.OnStoreResource += action => Order(action.itemId, fail => controller.StoreResource(Shown!.Id, action.itemId, action.count, fail));
        _storeDialog.OnTakeResource += action => Order(action.itemId, fail => controller.TakeResource(Shown!.Id, action.itemId, action.count, fail));
    }

    private void Put(SellableItem card) =>
        Move(card, Shown!.Room, "storage.store.warning.nostorageslots", _storeDialog.StoreEquipment, _storeDialog.StoreResource);
    private void Take(SellableItem card) => Move(card, Shown!.Bag, "storage.store.warning.nobagslots", _storeDialog.TakeEquipment, _storeDialog.TakeResource);

    private void Move(SellableItem card, Room to, string noSlots, Action<Equipment> moveThing, Action<ResourceValueTuple, long> moveResource)
    {
        if (card.Thing is { } thing)
        {
            if (to.FreeSlots > 0) moveThing(thing);
            else _warningMessage.Show(Say(noSlots));
        }
        else if (to.GetRoom(card.Id) is var room and not 0) moveResource(new(card.Id, card.Content!.Value), room);
        else _warningMessage.Show(Say("storage.store.warning.full").Fill(_resourceManager.GetResource(card.Id).Name));
    }
}
