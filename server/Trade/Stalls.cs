/*
 * Puts up offers, takes them back, reopens them and shows them to clients. The block in the
 * seller's storage holds the goods and the terms, while a Lot is only a view of it, made when
 * asked for. Each change is made in the storage first and then told to the seller over the event
 * bus.
 */
using Practice.Catalogues;
using Practice.Doors;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Trade;

/// <summary>Somebody's offer, with the storage in which its goods wait.</summary>
internal sealed record Lot(Hero Seller, Storage Storage, Block Block)
{
    /// <summary>
    /// Needs a block that carries an offer; Of sees to that by leaving out the others.
    /// </summary>
    public Offer Offer => Block.Offer!;

    public string LocationId => Storage.Id.Split('/')[0];

    public string CityId => Storage.Id.Split('/')[1];
}

/// <summary>Where heroes put up their offers and take them back.</summary>
internal sealed class Stalls(Storehouse storehouse, Things things, EventBus bus, Store store) : IService
{
    public const string Crystal = "crystal";

    public static IEnumerable<Lot> Of(Hero hero) =>
        Storehouse.Kept(hero).SelectMany(s => s.Blocks.Where(b => b.Offer != null).Select(b => new Lot(hero, s, b)));

    /// <summary>
    /// Goods from a bag or a storage must have been taken out there before, as this only lays them
    /// into a block.
    /// </summary>
    public void Offer(Hero hero, Storage storage, Goods goods, long price, string currency)
    {
        var block = new Block(Store.NewId("lot"), "market", goods, new(price, currency, Clock.Now));
        storehouse.Block(hero, storage, block);
        Tell("HeroEvents.LotWasOffered", new(hero, storage, block));
    }

    /// <summary>
    /// Release only lifts the block, so Put has to lay the goods back. They go to the storage of
    /// that city, even if they came from the bag.
    /// </summary>
    public void Cancel(Lot lot)
    {
        storehouse.Release(lot.Seller, lot.Storage, lot.Block);
        storehouse.Put(lot.Seller, lot.Storage, lot.Block.Goods);
        Tell("HeroEvents.LotWasCancelled", lot);
    }

    /// <summary>Clients learn of another opening time as of a new offer.</summary>
    public void Reopen(Lot lot, long time)
    {
        // A changed copy of the block takes the old one's position in the list. The lot passed in
        // still holds the old block, so the event gets a lot with the new one.
        var blocks = lot.Storage.Blocks;
        var block = lot.Block with { Offer = lot.Offer with { OpenTime = time } };
        blocks[blocks.IndexOf(lot.Block)] = block;
        Tell("HeroEvents.LotWasOffered", lot with { Block = block });
    }

    public void Tell(string type, Lot lot) => bus.Send(lot.Seller, type, new
    {
        lot = new { lotId = lot.Block.Id, lot.Offer.Price, lot.Offer.Currency, openTm = lot.Offer.OpenTime, lot.LocationId, lot.CityId, stuff = Stuff(lot) },
    });

    /// <summary>Asked for, a lot looks a little different than when it is pushed.</summary>
    public object Listed(Lot lot) => new
    {
        lot.Block.Id,
        seller = new { userId = store.OwnerOf(lot.Seller).Id },
        lot.Offer.Price,
        lot.Offer.Currency,
        lot.Offer.OpenTime,
        lot.LocationId,
        lot.CityId,
        stuff = Stuff(lot),
    };

    /// <summary>
    /// The first resource is enough, as goods offered here hold either a thing or one kind of
    /// resource.
    /// </summary>
    private object Stuff(Lot lot) => lot.Block.Goods.Thing is { } thing
        ? Json.Named("Market.ThingStuff", new { thing = things.Shown(thing) })
        : Json.Named("Market.ResourcesStuff", lot.Block.Goods.Resources[0]);
}
