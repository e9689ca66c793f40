using Engine.Widgets;
using QMNet;
using QMNet.Packets.Hero;

namespace UI.Inventory;

/// <summary>Throws a thing away for good. It asks first, and what it names is what goes, whatever is chosen meanwhile.</summary>
public sealed class DropController : AbstractStorageController
{
    private ConfirmDialog _dropDialog = null!;
    private IWarningMessage _warningMessage = null!;

    public override IEnumerable<Deed> GetDeeds(SellableItem card, bool isInBag) =>
        card.Kind == CardKind.Thing ? [new("drop", Say("drop.button"), () => OpenDropDialog(card.Thing!, isInBag))] : [];

    private void Initialize(IWarningMessage warningMessage) => (_dropDialog, _warningMessage) = (Object.Get<ConfirmDialog>()!, warningMessage);

    private void OpenDropDialog(Equipment thing, bool isInBag)
    {
        var (id, scope, selection) = (thing.Id, Shown!.State.id, Shown.Selection);
        var price = $"<sprite name={thing.Price.resId}>{ResourceHolderFormat.PriceFormat(thing.Price.value)}";
        _dropDialog.Show(Say("drop.header"), Say("drop.warning").Fill(Markup.Escape(thing.template.Name.TrimExt()), price), Say("drop.button"), () =>
        {
            selection.Await(id);
            if (isInBag) HeroAPI.SendHeroData(new Drop(id).json, "drop-thing", null, Fail);
            else StorageAPI.DropThing(scope, id, null, Fail);
        });

        void Fail(string error)
        {
            selection.ActionFailHandler(id);
            _warningMessage.Show(SayFailure(error));
        }
    }
}
