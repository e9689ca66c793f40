/*
 * Fills the info panel for the dialog's chosen card and returns the caption that belongs to it.
 * Show branches on the card's kind: it initialises the panel, adds progress, craft state or price
 * where there is one, and gets the place's name through Caption. An empty caption means that no
 * place can be named.
 */
using UI;

namespace Property;

/// <summary>What the parchment says about the chosen card.</summary>
internal static class PropertyInfo
{
    /// <returns>What the card is, and where it lies.</returns>
    public static string Show(ItemInfo info, PropertyDialog dialog)
    {
        var (card, place) = (dialog.Selected, dialog.SelectedStorageId);
        switch (card?.Kind)
        {
            case CardKind.Thing:
                info.Init(card.Thing!, isCraft: false);
                return Caption("item.info.caption.item", place);
            case CardKind.Resource:
                // Only the bag and the storage that the dialog shows have a Room to ask. For a
                // resource found elsewhere room is null, so the capacity becomes 0 and the
                // progress -1, as for a place without a limit. With 30 held of 120, GetFilled
                // gives 0.25.
                var room = place == PropertyId.BAG ? dialog.Bag : place == dialog.StorageId ? dialog.Room : null;
                info.Init(card.Id, card.Content!.Value, room?.GetCapacity(card.Id) ?? 0);
                info.SetProgress(room?.GetFilled(card.Id) ?? -1);
                return Caption("item.info.caption.resource", place);
            case CardKind.Craft:
                info.Init(card.Thing!, isCraft: true);
                // The craft may no longer be among the states while its card is still chosen; then
                // only the thing itself is described.
                if (dialog.Storages.GetCraftingStates().FirstOrDefault(one => one.CraftId == card.Id) is not { } craft) return "";
                info.SetInfo(craft.IsReady ? Say("item.info.craft.ready") : Say("item.info.craft.time.left").Fill(TimeUtils.PrettyPrintApproximate(craft.TimeLeft)));
                return Caption("item.info.caption.craft", craft.StorageId);
            case CardKind.Block:
                if (card.Thing is { } thing) info.Init(thing, isCraft: false);
                else info.Init(card.Content!.Id, card.Content.Value, 0);
                // The price and the city come from the lot, not from the card, so without a lot
                // neither can be shown.
                if (!dialog.Market.TryGetLot(card.Id, out var lot))
                {
                    info.SetInfo(Say("storage.lot.info"));
                    return "";
                }
                if (lot.IsExpired) info.SetInfo(Say("shop.lot.expired"));
                else info.SetPrice(Say("item.info.price.template"), lot.Currency, lot.Price);
                return Caption("item.info.caption.market", $"{lot.LocationId}/{lot.CityId}");
            default:
                info.SetEmpty();
                return Say("bag.reference.caption");
        }
    }

    private static string Caption(string template, string place) => Say(template).Fill(PropertyId.NameOf(place));
}
