using UI;
using UI.Inventory;

namespace Crafting;

/// <summary>Breaks the chosen thing down, after the player has seen what it may yield.</summary>
public sealed class DisassembleController : AbstractStorageController
{
    public override IEnumerable<Deed> GetDeeds(SellableItem card, bool isInBag) => card is { Kind: CardKind.Thing, Thing: { } thing }
        ? [new(DeedPlace.BreakDown, "disassemble", Say("disassemble.button.disassemble"),
            () => UIManager.GetComponent<DisassembleForesightDialog>()!.Init(thing, Shown!.Room, Shown.Bag))] : [];
}
