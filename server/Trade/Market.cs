/*
 * Lists the offers of a city, sells them to heroes and lets a command play the buyer. No list of
 * lots is kept: Lots gathers them on each call from the storages of all heroes, so a lot is gone
 * once its block is released. An expired lot stays in its storage, but a city no longer shows it
 * and nobody can buy it. Buy and the command share Sell, which releases the goods and pays the
 * seller.
 */
using Practice.Controls;
using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;
using Practice.Start;

namespace Practice.Trade;

/// <summary>Offers of all heroes. What is offered waits in a storage of its seller's, in the city where it is for sale.</summary>
internal sealed class Market(Storehouse storehouse, Ledger ledger, Skills skills, Stalls stalls, Prices prices, Store store, Commands commands) : IFeature
{
    /// <summary>Things that are too far above a hero are not shown to it.</summary>
    private const int LevelsAhead = 10;

    public void Open(Entrance entrance)
    {
        entrance.Get("/markets/{region}/{location}/{city}/{level:int}", call =>
        {
            // Asked with level 5, the market shows things up to level 15. Resources have no level,
            // so the comparison with null is false and they pass.
            var most = int.Parse(call.Route("level"), System.Globalization.CultureInfo.InvariantCulture) + LevelsAhead;
            var lots = Lots($"{call.Route("location")}/{call.Route("city")}").Where(l => !IsExpired(l) && !(l.Block.Goods.Thing?.Level > most));
            return new { lots = lots.Select(stalls.Listed) };
        });
        entrance.Get($"{Entrance.Hero}/lots", call => new { lots = Stalls.Of(call.Hero).Select(stalls.Listed) });
        entrance.Post($"{Entrance.Hero}/buy", Buy);
        commands.Add("lot", "sold|expired [SECONDS]", Happen);
    }

    private IEnumerable<Lot> Lots(string city) =>
        store.Accounts.SelectMany(a => a.Heroes).SelectMany(Stalls.Of).Where(l => l.Storage.Id == city);

    private bool IsExpired(Lot lot) => Clock.Now - lot.Offer.OpenTime > prices.LotTimeout;

    /// <summary>
    /// Room for a thing is checked before money moves, and Sell releases the goods before the buyer
    /// gets them, so that they do not lie in two places.
    /// </summary>
    private void Buy(Call call)
    {
        var lot = Lots($"{call.Body.Text("locationId")}/{call.Body.Text("cityId")}").FirstOrDefault(l => l.Block.Id == call.Body.Text("lotId") && !IsExpired(l))
            ?? throw new Refusal("offer.unknown", "This offer is gone.");
        // Offers of the account's other heroes are refused as well.
        if (call.Account.Heroes.Contains(lot.Seller)) throw new Refusal("lot.own", "This is the hero's own offer.");
        if (lot.Block.Goods.Thing != null) ledger.CheckRoom(call.Hero, lot.Block.Goods);
        ledger.Pay(call.Hero, lot.Offer.Currency, -lot.Offer.Price, "market");
        Sell(lot);
        ledger.Give(call.Hero, lot.Block.Goods, "market");
    }

    /// <summary>The city keeps its share of the price.</summary>
    private void Sell(Lot lot)
    {
        // The percentage that the seller gets: at 90 a price of 200 brings 180, and nobody
        // receives the other 20.
        var share = skills.Of(lot.Seller)[lot.Offer.Currency == Stalls.Crystal ? "crystal-market-fee" : "resource-market-fee"];
        storehouse.Release(lot.Seller, lot.Storage, lot.Block);
        ledger.Pay(lot.Seller, lot.Offer.Currency, lot.Offer.Price * share / 100, "market");
        stalls.Tell("HeroEvents.LotWasSold", lot);
    }

    private void Happen(Order order)
    {
        var lot = Stalls.Of(order.Hero).FirstOrDefault(l => !IsExpired(l)) ?? throw new Refusal("practice.command", "The hero offers nothing.");
        // Nobody pays or gets the goods here. With 0 seconds the lot's age becomes the timeout
        // plus one millisecond, so it is expired at once; with 30 it expires 30000 milliseconds
        // from now.
        if (order.Word(0) == "sold") Sell(lot);
        else if (order.Word(0) == "expired") stalls.Reopen(lot, Clock.Now - prices.LotTimeout + 1000 * order.Number(1, 0) - 1);
        else
            throw new Refusal("practice.command", "An offer can be sold or expired.");
    }
}
