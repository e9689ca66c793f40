/*
 * Offers the deeds for a card and turns the events of StoreDialog into orders for the storage
 * dialog. Sharing goes through Move, which gets the room of the common storage and the calls of
 * StoreDialog; the handlers set in Initialize answer its events by passing the matching request to
 * Order.
 */
using UI.Inventory;

namespace UI.Clans;

/// <summary>Moves things and resources between the bag and a storage of the clan, and from the elite storage to the common one.</summary>
public sealed class ClanStoreController : MovingController
{
    private ClanStorageDialog _storage = null!;

    /// <summary>
    /// With the elite storage shown, a card there can be taken or shared; in the common one it can
    /// only be taken. A card in the bag can be put away only while the storage takes goods.
    /// </summary>
    public override IEnumerable<Deed> GetDeeds(SellableItem card, bool isInBag)
    {
        if (!isInBag) yield return Take(card);
        else if (_storage.TakesGoods) yield return Put(card);
        if (!isInBag && Type == ClanStorageType.eliteStorage) yield return new(DeedPlace.GiveAway, "share", Say("clan.share"), () => Share(card));
    }

    /// <summary>Of the storage that is shown.</summary>
    private ClanStorageType Type => _storage.CurrentType;

    private void Initialize()
    {
        _storage = Object.Get<ClanStorageDialog>()!;
        // Type is read when the request is made, not when the handler is added, so the order names
        // the storage shown at that moment.
        StoreDialog.OnStoreEquipment += action => Order(action.itemId, fail => _storage.Orders.StoreThing(action.itemId, Type, fail), isInBag: true);
        StoreDialog.OnTakeEquipment += action => Order(action.itemId, fail => _storage.Orders.TakeThing(action.itemId, Type, fail), isInBag: false);
        StoreDialog.OnShareEquipment += action => Order(action.itemId, fail => _storage.Orders.ShareThing(action.itemId, fail), isInBag: false);
        StoreDialog.OnStoreResource += action => Order(action.itemId, fail => _storage.Orders.StoreResource(action.itemId, action.count, Type, fail));
        StoreDialog.OnTakeResource += action => Order(action.itemId, fail => _storage.Orders.TakeResource(action.itemId, action.count, Type, fail));
        StoreDialog.OnShareResource += action => Order(action.itemId, fail => _storage.Orders.ShareResource(action.itemId, action.count, fail), isInBag: false);
    }

    /// <summary>
    /// The room that counts is that of the common storage, where the goods end up, not that of the
    /// one shown.
    /// </summary>
    private void Share(SellableItem card) =>
        Move(card, _storage.GetRoom(ClanStorageType.storage), "storage.store.warning.nostorageslots", StoreDialog.ShareEquipment, StoreDialog.ShareResource);
}
