/*
 * Walks once through the market window in each of two languages: loading, an offer that is too
 * dear, a purchase, a full bag, the filters and the way to selling. The steps build on each other,
 * since the purchase, the filled bag and the added gold stay for what follows. Lots are chosen by
 * what the hero can pay and not by name, so the test does not depend on what the merchants happen
 * to have.
 */
using Player;
using QM.SceneManagement;
using Tests.Hud;
using UI;
using UI.Inventory;

namespace Tests.Inventory;

/// <summary>The real window on the practice server, whose merchants always have something.</summary>
public class MarketTests
{
    [Theory, InlineData("en-US"), InlineData("ru-RU")]
    public async Task An_offer_is_bought_when_it_can_be_paid_and_carried(string culture)
    {
        await using var game = await PlayedGame.Start("Rowena", isInCity: true);
        game.Play(screen =>
        {
            screen.AwaitScene(SceneNames.City);
            UIManager.Push("market");
            var market = (Buy)UIManager.GetCurrentDialog()!;
            screen.Until(() => market.Selected != null, "there are offers");
            UIManager.Close();
            UIManager.Push("market");
            // After a single frame the offers are not expected yet, and an empty list must not be
            // called a search without results.
            screen.Frames(1);
            Assert.False(screen.Shows(I18N.Instance.GetString("filter.no.results")), "nobody knows yet what is for sale");
            screen.Until(() => market.Selected != null, "there are offers again");
            screen.Frames(150);
            screen.Until(() => !screen.Screen.Desktop.HasChanged, "all is painted");
            screen.Picture("market-" + culture);

            // What is too dear costs nothing but a word.
            var dear = market.Lots.First(lot => !market.CanPay(lot.Lot));
            screen.Click($"card.{dear.Lot.Id}");
            screen.Click("market.buy");
            screen.Click("warning.accept");
            // It must be equipment, because the bag is searched by the id of the item below.
            var cheap = market.Lots.First(lot => market.CanPay(lot.Lot) && lot.Lot.Item is EquipmentItem);
            screen.Click($"card.{cheap.Lot.Id}");
            screen.Click("market.buy");
            screen.Click("confirm.accept");
            // The lot must leave the list and the item must reach the bag; either alone would be
            // half a purchase.
            screen.Until(() => !market.Lots.Contains(cheap) && Bag.FindInBag(((EquipmentItem)cheap.Lot.Item).Id) != null, "it lies in the bag");
            Assert.NotNull(market.Selected);

            // With a full bag only resources can be bought.
            while (Bag.FreeSlots > 0)
            {
                // Each pass waits until the bag has really shrunk. Otherwise the loop would go on
                // sending things while the count is still the old one.
                var free = Bag.FreeSlots;
                game.Command("thing belt-rope");
                screen.Until(() => Bag.FreeSlots < free, "the bag fills");
            }
            screen.Click("warning.accept");
            // The first click leaves only lots for this slot, the second lifts the filter again.
            screen.Click("region.Bag");
            Assert.All(market.Lots, lot => Assert.Equal(Equipment.Slot.Bag, lot.Lot.Item.Slot));
            screen.Click("region.Bag");
            game.Command("gold 100000");
            screen.Click($"card.{market.Lots.First(lot => lot.Lot.Item is EquipmentItem && lot.Lot.Currency == "gold").Lot.Id}");
            // The hero can pay now, so only the full bag can stop the purchase, and no order may
            // be left running.
            screen.Until(() => market.CanPay(market.Selected!.Lot), "the gold has come");
            screen.Click("market.buy");
            screen.Click("warning.accept");
            Assert.False(market.Busy.IsBusy);
            screen.Click("market.gold");
            screen.Click("market.crystal");
            // Each click switches one currency off, and with both off no lot is left.
            Assert.Empty(market.Lots);
            screen.Click("market.sell");
            Assert.IsType<StorageDialog>(UIManager.GetCurrentDialog());
        }, culture);
    }

    private static IHeroBag Bag => PlayedGame.Get<IHeroBag>();
}
