/*
 * Fills the info page from the desk's selection, choosing by the kind of card, and empties it when
 * nothing is chosen. It keeps no state, so it has to be called again after each change.
 */
namespace UI.Inventory;

/// <summary>What the page beside the lists says about the chosen card.</summary>
internal static class StorageInfo
{
    public static void Show(ItemInfo info, StorageDesk desk)
    {
        // Capacity is that of the side the card lies on. Without a shown storage the room is null,
        // and the capacity given below is 0.
        var (card, room) = (desk.Selection.Selected, desk.Selection.IsInBag ? desk.Bag : desk.Shown?.Room);
        switch (card?.Kind)
        {
            case CardKind.Thing:
                info.Init(card.Thing!, isCraft: false);
                break;
            case CardKind.Resource:
                info.Init(card.Id, card.Content!.Value, room?.GetCapacity(card.Id) ?? 0);
                info.SetProgress(card.Progress);
                break;
            case CardKind.Craft:
                info.Init(card.Thing!, isCraft: true);
                info.SetInfo(Say("storage.craft.info"));
                break;
            case CardKind.Block:
                if (card.Thing is { } thing) info.Init(thing, isCraft: false);
                else info.Init(card.Content!.Id, card.Content.Value, 0);
                // Only an offer the hero's market knows and that has not expired shows a price.
                if (desk.GetLot(card.Id) is not { } lot) info.SetInfo(Say("storage.lot.info"));
                else if (lot.IsExpired) info.SetInfo(Say("shop.lot.expired"));
                else info.SetPrice(Say("item.info.price.template"), lot.Currency, lot.Price);
                break;
            default:
                info.SetEmpty();
                break;
        }
    }
}
