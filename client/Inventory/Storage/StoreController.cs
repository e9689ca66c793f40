/*
 * Gives a thing or resource one deed, Put from the bag or Take from the storage, and turns the
 * answers of StoreDialog into orders to the storage controller.
 */
using Player;

namespace UI.Inventory;

/// <summary>Moves things and resources between the bag and the hero's own storage.</summary>
public sealed class StoreController : MovingController
{
    public override IEnumerable<Deed> GetDeeds(SellableItem card, bool isInBag) =>
        card.Kind is not (CardKind.Thing or CardKind.Resource) ? [] : [isInBag ? Put(card) : Take(card)];

    private void Initialize(IStorageController controller)
    {
        // Shown is read when the dialog answers, not when this is wired, so the order goes to the
        // storage shown then.
        StoreDialog.OnStoreEquipment += action => Order(action.itemId, fail => controller.StoreThing(Shown!.Id, action.itemId, fail));
        StoreDialog.OnTakeEquipment += action => Order(action.itemId, fail => controller.TakeThing(Shown!.Id, action.itemId, fail));
        StoreDialog.OnStoreResource += action => Order(action.itemId, fail => controller.StoreResource(Shown!.Id, action.itemId, action.count, fail));
        StoreDialog.OnTakeResource += action => Order(action.itemId, fail => controller.TakeResource(Shown!.Id, action.itemId, action.count, fail));
    }
}
