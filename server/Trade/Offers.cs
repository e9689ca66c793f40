/*
 * Takes goods from a hero's bag or from its storage in the city and puts them on sale through
 * Stalls. FromBag and FromStorage differ in where the goods come from and pass the taking as an
 * action to Offer, which runs it only after the price and the number of offers have been accepted.
 * A refusal there leaves the goods where they were.
 */
using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;

namespace Practice.Trade;

/// <summary>Puts goods up for sale in the city where the hero is, from its bag or its storage there.</summary>
internal sealed class Offers(Stalls stalls, Storehouse storehouse, Ledger ledger, Skills skills, Catalogues.Resources resources) : IFeature
{
    private const long HighestPrice = 1_000_000_000;

    public void Open(Entrance entrance)
    {
        entrance.Post($"{Entrance.Hero}/offer-thing", call => FromBag(call, new(Thing.Find(call.Hero.Things.Where(t => !t.IsWorn), call.Body.Text("thingId")))));
        entrance.Post($"{Entrance.Hero}/offer-resources", call => FromBag(call, Resource(call.Body)));
        entrance.Post($"{Entrance.Hero}/offer-thing-from-storage", call =>
            FromStorage(call, new(Thing.Find(storehouse.Here(call.Hero).Things, call.Body.Text("thingId")))));
        entrance.Post($"{Entrance.Hero}/offer-resources-from-storage", call => FromStorage(call, Resource(call.Body)));
        // Searches the hero's own lots, expired ones included, so that goods nobody bought can be
        // taken back.
        entrance.Post($"{Entrance.Hero}/cancel-lot-in-storage", call => stalls.Cancel(
            Stalls.Of(call.Hero).FirstOrDefault(l => l.Block.Id == call.Body.Text("lotId")) ?? throw new Refusal("offer.unknown", "This offer is gone.")));
    }

    private void FromBag(Call call, Goods goods)
    {
        var storage = storehouse.Here(call.Hero);
        // Goods from the bag add to the storage, so it needs room; in FromStorage they lie there
        // already.
        Storehouse.CheckRoom(call.Hero, storage, goods);
        Offer(call, storage, goods, () => ledger.Take(call.Hero, goods, "market"));
    }

    private void FromStorage(Call call, Goods goods)
    {
        var storage = storehouse.Here(call.Hero);
        Offer(call, storage, goods, () => storehouse.Take(call.Hero, storage, goods));
    }

    private void Offer(Call call, Storage storage, Goods goods, Action take)
    {
        var (price, currency) = (call.Body.Number("price"), call.Body.Text("currency"));
        if (price is < 1 or > HighestPrice || currency is not (Stalls.Crystal or "gold")) throw new Refusal("lot.price", "This is no price.");
        // Blocks for crafts do not count, but expired offers do until they are cancelled. With 3
        // slots the fourth offer is refused.
        if (storage.Blocks.Count(b => b.Offer != null) >= skills.Of(call.Hero)["max-market-slots"])
            throw new Refusal("lot.count", "The hero has too many offers in this city.");
        // Must come before the block is made, or goods from the storage would count there twice.
        take();
        stalls.Offer(call.Hero, storage, goods, price, currency);
    }

    private Goods Resource(Body body)
    {
        var (id, count) = (body.Text("id"), body.Number("count"));
        // Gold is refused even if the catalogue calls it tradeable.
        if (count < 1 || id == "gold" || !Array.Exists(resources.All, r => r.Id == id && r.IsTradeable))
            throw new Refusal("lot.goods", "This cannot be sold.");
        return new(id, count);
    }
}
