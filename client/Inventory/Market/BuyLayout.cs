/*
 * Builds the window of the Buy dialog and keeps it in step with the dialog's state. Make lays out
 * filters, lot tiles, item page and buttons, then subscribes its local Refresh to dialog.Changed.
 * Filters, tiles and the buy button only call into the dialog or its ShopFilter; the new state
 * comes back through Refresh, which ends in Describe for the chosen lot.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Inventory;

internal static class BuyLayout
{
    /// <summary>
    /// With LotItem.Width at 96 the list is 8 * (96 + 6) + 2 * 8 + 16 = 848 wide, so a change to
    /// Columns, Across or the card width changes it too.
    /// </summary>
    private const int Columns = 8, Across = 6, Edge = 8, PageWidth = 262, ListHeight = 446, ButtonWidth = 144;

    /// <summary>
    /// Buy.Frame keeps the result and so calls this once. A second call would subscribe another
    /// Refresh to the same dialog.
    /// </summary>
    public static WindowFrame Make(Buy dialog, ItemRenderer renderer)
    {
        var lots = new Tiles<LotItem>(Columns, LotItem.Width, LotItem.Height, Across, lot => lot.Make(renderer, () => dialog.Select(lot)));
        var (info, region) = (new ItemInfo(renderer, PageWidth).FillHigh(), new RegionToggler());
        RichLabel nothing;
        GameButton buy;
        var currencies = ShopFilter.Currencies.Select(id => ToggleButton(Sign($"resources/{id}"), on => dialog.ShopFilter.SetCurrency(id, on))
            .Named($"market.{id}")).ToArray();

        var frame = Window(Say("shop.screen.buy"), Column(10,
            Row(14, Text(Say("filters"), TextStyle.Caption), region, Text(Say("filters.currencies"), TextStyle.Caption), Row(4, currencies)).FillWide(),
            Columns(14,
                Column(8, Text(Say("shop.lots.header"), TextStyle.Caption), Layers(
                    new ScrollView(lots.Inside(Edge, Edge, Edge, Edge)).Sized(Columns * (LotItem.Width + Across) + 2 * Edge + 16, ListHeight),
                    Text(Say("filter.no.results"), TextStyle.Dim).At(Spot.Middle).As(out nothing)).On(Skin.Page, 5, 5)),
                Column(8, Text(Say("shop.item.info.header"), TextStyle.Caption), info, Row(8,
                    Button(Say("shop.buy"), dialog.BuyLot, ButtonStyle.Agree).Inside(8, 7, 8, 7).Wide(ButtonWidth).Named("market.buy").As(out buy),
                    Button(Say("shop.sell"), () => UIManager.Push("stored goods"))
                        .Inside(8, 7, 8, 7).Wide(ButtonWidth).Tip(Say("shop.sell.tip")).Named("market.sell"))).FillHigh())));

        region.onSelect += dialog.ShopFilter.SetSlot;
        dialog.Changed += Refresh;
        // Changed has not reached this frame yet, so the first state is drawn by hand, after the
        // widgets that Refresh uses have been made.
        Refresh();
        return frame;

        void Refresh()
        {
            // The filter is cleared with each visit.
            if (dialog.ShopFilter.Slot == Equipment.Slot.None) region.ClearToggleItems();
            // SetCurrency raises Changed only when the set of refused currencies really changes,
            // so setting a toggle to what the filter already holds cannot start another round.
            foreach (var (toggle, id) in currencies.Zip(ShopFilter.Currencies)) toggle.IsOn = dialog.ShopFilter.Takes(id);
            // Comes before the tiles are updated, because LotItem.Make takes the price colour from
            // CanPay. A label that already exists is recoloured by the setter.
            foreach (var lot in dialog.Lots) lot.CanPay = dialog.CanPay(lot.Lot);
            lots.Update(dialog.Lots);
            (nothing.Visible, buy.Enabled) = (dialog.Lots.Count == 0 && dialog.IsLoaded, dialog.Selected != null);
            Describe();
        }

        void Describe()
        {
            if (dialog.Selected is not { Lot: var lot, Caution: var caution })
            {
                info.SetEmpty();
                return;
            }
            if (lot.Item is EquipmentItem thing) info.Init(thing.item, isCraft: false);
            else info.Init(lot.Item.Id, lot.Item.Value, 0);
            info.SetInfo($"{Say("shop.price.format")}: {ResourceUtils.GetPriceFormat(lot.Currency, lot.Price, dialog.CanPay(lot))}{caution}");
        }
    }

    private static Drawn Sign(string picture)
    {
        var figure = Project.Get<PictureTable>()[picture];
        return Icon(figure.Icon, 24, figure.Colour);
    }
}
