/*
 * Offers the drop deed for things, and for no other kind of card. The deed opens the confirm
 * dialog through Ask, and only the confirmation gives the order, through the base class.
 */
using Engine.Widgets;
using QMNet;
using QMNet.Packets.Hero;

namespace UI.Inventory;

/// <summary>Throws a thing away for good. It asks first, and what it names is what goes, whatever is chosen meanwhile.</summary>
public sealed class DropController : AbstractStorageController
{
    private ConfirmDialog _dropDialog = null!;

    public override IEnumerable<Deed> GetDeeds(SellableItem card, bool isInBag) =>
        card.Kind == CardKind.Thing ? [new(DeedPlace.Drop, "drop", Say("drop.button"), () => OpenDropDialog(card.Thing!, isInBag))] : [];

    private void Initialize() => _dropDialog = Object.Get<ConfirmDialog>()!;

    private void OpenDropDialog(Equipment thing, bool isInBag)
    {
        // Id and scope are taken before the question is asked, because Shown may be another
        // storage by the time the player confirms.
        var (id, scope) = (thing.Id, Shown!.Id);
        Ask(_dropDialog, thing, () => Order(id, fail =>
        {
            // A thing in the bag is dropped by its id alone; one in a storage needs the scope too.
            // A refusal goes to fail, which frees the card.
            if (isInBag) HeroAPI.SendHeroData(new Drop(id).json, "drop-thing", null, fail);
            else StorageAPI.DropThing(scope, id, null, fail);
        }));
    }

    internal static void Ask(ConfirmDialog dialog, Equipment thing, Action drop)
    {
        var price = $"<sprite name={thing.Price.resId}>{ResourceHolderFormat.PriceFormat(thing.Price.value)}";
        dialog.Show(Say("drop.header"), Say("drop.warning").Fill(Markup.Escape(thing.template.Name.TrimExt()), price), Say("drop.button"), drop);
    }
}
