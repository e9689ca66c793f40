/*
 * Sells gold, shield time and premium time for crystals. Each handler first calls Pay, which finds
 * the offer in the price list and charges the account, and then has Ledger hand over what was
 * bought. Pay throws on an unknown offer or too few crystals, so nothing is given unpaid.
 */
using System.Text.Json.Nodes;
using Practice.Doors;
using Practice.Start;

namespace Practice.Heroes;

/// <summary>Turns crystals into other things.</summary>
internal sealed class Bank(Prices prices, Ledger ledger) : IFeature
{
    /// <summary>
    /// In milliseconds, as Clock.Now counts.
    /// </summary>
    private const long Hour = 60 * 60 * 1000;

    public void Open(Entrance entrance)
    {
        entrance.Post($"{Entrance.Hero}/exchange-crystals-to-gold", call =>
        {
            var offer = Pay(call, "gold", "itemId", "crystals");
            ledger.Give(call.Hero, "gold", offer["gold"]!.GetValue<int>(), "bank");
        });
        entrance.Post($"{Entrance.Hero}/exchange-crystals-to-shield", call =>
        {
            var hero = call.Hero;
            var offer = Pay(call, "shields", "itemId", "crystals");
            // Ledger.Shield counts from now and replaces the old end, so the time still left is
            // added here: 2 hours left and 8 bought make 10.
            ledger.Shield(hero, hero.ShieldDuration + offer["duration"]!.GetValue<int>() * Hour);
        });
        entrance.Post("/users/{user}/buy-premium", call =>
        {
            var offer = Pay(call, "premiums", "premiumId", "cost");
            // The offer counts in days. Ledger adds the time left by itself, unlike for shields.
            ledger.AddPremium(call.Account, offer["id"]!.GetValue<string>(), offer["duration"]!.GetValue<int>() * 24 * Hour);
        });
    }

    private JsonNode Pay(Call call, string list, string key, string price)
    {
        var offer = prices.Find(list, call.Body.Text(key)) ?? throw new Refusal("offer.unknown", "There is no such offer.");
        ledger.GiveCrystals(call.Account, -offer[price]!.GetValue<int>(), "bank");
        return offer;
    }
}
