/*
 * Offers the deed only for a thing with at least one improvement, and opens EnhancementDialog with
 * it and the shown storage's id.
 */
using UI;
using UI.Inventory;

namespace Crafting;

/// <summary>Takes the chosen thing to the anvil.</summary>
public sealed class EnhanceController : AbstractStorageController
{
    public override IEnumerable<Deed> GetDeeds(SellableItem card, bool isInBag) => card is { Kind: CardKind.Thing, Thing: { Improvements.Count: > 0 } thing }
        ? [new(DeedPlace.Enhance, "enhance", Say("enhance.button.text"), () => UIManager.GetComponent<EnhancementDialog>()!.Init(thing, Shown!.Id))] : [];
}
