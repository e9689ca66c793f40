using Engine.Widgets;
using UI;
using UI.Inventory;

namespace Crafting;

/// <summary>Leads from what is being made for a storage to its workbench.</summary>
public sealed class CraftController : AbstractStorageController
{
    public override IEnumerable<Deed> GetDeeds(SellableItem card, bool isInBag) => card.Kind == CardKind.Craft
        ? [new(DeedPlace.Move, "craft", Say("storage.craft.button"), () => Object.Get<StorageDialog>()!.ShowCraft(card.Id), ButtonStyle.Agree)] : [];
}
