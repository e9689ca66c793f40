/*
 * Puts things and resources from the storage or the bag on the market, and takes offers back.
 * GetDeeds picks the deed for a card, the deed opens a dialog, and the dialog's answer becomes an
 * order, through Send for an offer and straight through Order for a withdrawal. SellDialog has a
 * separate event for each pairing of thing or resource with storage or bag, and Initialize ties
 * each to its own generator call. The deeds read the storage through Shown, so one must be shown
 * before they are used.
 */
using Engine.Widgets;
using Player;
using QMResources;
using QMSkills;
using QMStore;
using StorageState = Storage.StorageState;

namespace UI.Inventory;

/// <summary>Offers things and resources on the city's market, and withdraws them.</summary>
public sealed class SellController : AbstractStorageController
{
    private SellDialog _sellDialog = null!;
    private ConfirmDialog _confirmDialog = null!;
    private StorageStateActionCreatorGenerators _actionGenerator = null!;
    private HeroStorage _storages = null!;
    private IResourceManager _resourceManager = null!;
    private IHeroSkills _heroSkills = null!;
    private IWarningMessage _warningMessage = null!;

    /// <summary>
    /// A block gets its deed only if the storage's present state holds one with the same id that is
    /// also in the market. Other blocks, gold and crafts get none.
    /// </summary>
    public override IEnumerable<Deed> GetDeeds(SellableItem card, bool isInBag) => card.Kind switch
    {
        // Gold can be kept, but it is what the others are paid with.
        CardKind.Thing or CardKind.Resource when card.Id != "gold" => [new(DeedPlace.GiveAway, "sell", Say("shop.sell"), () => OpenSellDialog(card, isInBag))],
        CardKind.Block when Offered.blocks.Exists(block => block.Id == card.Id && block.IsInMarket) =>
            [new(DeedPlace.GiveAway, "withdraw", Say("storage.sell.lot.cancel"), () => OpenCancelDialog(card))],
        _ => [],
    };

    public override void Close()
    {
        _sellDialog.Hide();
        _confirmDialog.Close();
    }

    /// <summary>
    /// Looked up anew at each use, so blocks and lot count are current. It needs Shown;
    /// StorageDesk.Deeds yields nothing while that is null.
    /// </summary>
    private StorageState Offered => _storages.GetStorage(Shown!.Id);

    private void Initialize(StorageStateActionCreatorGenerators actionGenerator, HeroStorage storages, IResourceManager resourceManager,
        IHeroSkills heroSkills, IWarningMessage warningMessage)
    {
        (_actionGenerator, _storages, _resourceManager, _heroSkills, _warningMessage) = (actionGenerator, storages, resourceManager, heroSkills, warningMessage);
        (_sellDialog, _confirmDialog) = (Object.Get<SellDialog>()!, Object.Get<ConfirmDialog>()!);
        _sellDialog.onEquipmentOffered += offer =>
            Send(offer, isInBag: false, fail => actionGenerator.SellThing(offer.itemId, offer.price, offer.currency, fail));
        _sellDialog.onBagEquipmentOffered += offer =>
            Send(offer, isInBag: true, fail => actionGenerator.SellThingFromBag(offer.itemId, offer.price, offer.currency, fail));
        _sellDialog.onResourceOffered += offer =>
            Send(offer, isInBag: false, fail => actionGenerator.SellResource(offer.itemId, offer.count, offer.price, offer.currency, fail));
        _sellDialog.onBagResourceOffered += offer =>
            Send(offer, isInBag: true, fail => actionGenerator.SellResourceFromBag(offer.itemId, offer.count, offer.price, offer.currency, fail));
    }

    /// <summary>
    /// The dialog goes as soon as the order is given, without waiting for the answer.
    /// </summary>
    private void Send(Offer offer, bool isInBag, Action<Action<string>> order)
    {
        _sellDialog.Hide();
        Order(offer.itemId, order, isInBag);
    }

    private void OpenSellDialog(SellableItem card, bool isInBag)
    {
        // Room matters only for cards from the bag. GetRoom gives 0 when nothing more fits and a
        // negative number when there is no limit: of 500 in the bag, a room of 120 lets 120 be
        // offered, and -1 lets all 500.
        var room = Shown!.Room;
        if (Offered.GetLotCount() >= _heroSkills.GetSkill(SKILLS.MAXMARKETSLOT)) _warningMessage.Show(Say("shop.noshopslots"));
        else if (card.Thing is { } thing)
        {
            // What is offered lies in the storage meanwhile.
            if (!isInBag) _sellDialog.OfferEquipment(thing);
            else if (room.FreeSlots > 0) _sellDialog.OfferBagEquipment(thing);
            else _warningMessage.Show(Say("storage.store.warning.nostorageslots"));
        }
        else if (!isInBag) _sellDialog.OfferResource(new(card.Id, card.Content!.Value));
        else if (room.GetRoom(card.Id) is var most and not 0)
            _sellDialog.OfferBagResource(new(card.Id, most < 0 ? card.Content!.Value : Math.Min(card.Content!.Value, most)));
        else _warningMessage.Show(Say("storage.store.warning.full").Fill(_resourceManager.GetResource(card.Id).Name));
    }

    private void OpenCancelDialog(SellableItem card)
    {
        // A thing's name is escaped so that none of its characters are read as markup; the
        // resource's sprite tag is markup on purpose.
        var name = card.IsResource
            ? $"<sprite name={card.Content!.Id}>{ResourceHolderFormat.PriceFormat(card.Content.Value)}"
            : Markup.Escape(card.Content!.Name.TrimExt());
        _confirmDialog.Show(Say("storage.sell.cancel.header"), Say("storage.sell.cancel.warning").Fill(name), Say("storage.sell.cancel.yes"),
            () => Order(card.Id, fail => _actionGenerator.CancelLot(card.Id, fail), isInBag: false));
    }
}
