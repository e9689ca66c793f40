/*
 * Answers requests about a hero's storages and turns each change into calls on two sides:
 * Storehouse writes what lies in the city, Ledger what belongs to the hero. Open ties the
 * addresses to these calls. A move goes through Move, which picks the direction, and then through
 * Store or Take. Both ask the receiving side for room first, then take from the giving side, and
 * give last.
 */
using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;

namespace Practice.Trade;

/// <summary>Orders that move goods between the bag and the storages, and make these larger.</summary>
internal sealed class Storages(Storehouse storehouse, Ledger ledger, Catalogues.Resources resources) : IFeature
{
    private const int PricePerLevel = 100;

    public void Open(Entrance entrance)
    {
        const string storages = $"{Entrance.Hero}/storages", one = storages + "/{location}/{city}";
        entrance.Get(storages, call => new { storages = storehouse.Of(call.Hero).Select(storehouse.Shown) });
        entrance.Get(one, call => storehouse.Shown(Named(call)));
        entrance.Get($"{storages}/settings", call => Settings(call.QueryNumber("heroLevel"), call.QueryNumber("storageLevel")));
        entrance.Get($"{storages}/price", call => Price(storehouse.Here(call.Hero)));
        entrance.Post(storages, call =>
        {
            var storage = storehouse.Here(call.Hero);
            // The price comes from the level before Enlarge raises it: 100 * (1 - 1) = 0 at level
            // 1, 200 at level 3. Enlarge itself charges nothing.
            ledger.GiveCrystals(call.Account, -Price(storage), "storage");
            storehouse.Enlarge(call.Hero, storage);
        });
        entrance.Put(one, call => Move(call.Hero, Named(call), call.Body));
        entrance.Post($"{one}/drop-thing", call =>
        {
            var storage = Named(call);
            storehouse.Take(call.Hero, storage, new(Thing.Find(storage.Things, call.Body.Text("thingId"))));
        });
    }

    /// <summary>The first step in each city is a present.</summary>
    private static int Price(Storage storage) => PricePerLevel * (storage.Level - 1);

    private Storage Named(Call call) => storehouse.Get(call.Hero, call.Route("location"), call.Route("city"));

    private object Settings(int heroLevel, int level) => new
    {
        thingSlots = Storehouse.Slots(level),
        resources = resources.All.ToDictionary(r => r.Id, r => Storehouse.Capacity(r.Id, heroLevel, level)),
    };

    private void Move(Hero hero, Storage storage, Body order)
    {
        // Worn things are left out of the search, so a thing must be taken off before it can be
        // stored.
        if (order.Text("thingStore") is { Length: > 0 } stored) Store(hero, storage, new(Thing.Find(hero.Things.Where(t => !t.IsWorn), stored)));
        else if (order.Text("thingTake") is { Length: > 0 } taken) Take(hero, storage, new(Thing.Find(storage.Things, taken)));
        else
        {
            // The sign of the count gives the direction: 5 stores five, -5 takes five. A 0 also
            // goes to Take, where Storehouse.Take refuses counts below 1.
            var (id, count) = (order.Child("resource").Text("resourceId"), order.Child("resource").Number("count"));
            if (count > 0) Store(hero, storage, new(id, count));
            else Take(hero, storage, new(id, -count));
        }
    }

    private void Store(Hero hero, Storage storage, Goods goods)
    {
        // Storehouse.Put does not look at room, so this has to come before the goods leave the
        // bag.
        Storehouse.CheckRoom(hero, storage, goods);
        ledger.Take(hero, goods, "storage");
        storehouse.Put(hero, storage, goods);
    }

    private void Take(Hero hero, Storage storage, Goods goods)
    {
        ledger.CheckRoom(hero, goods);
        storehouse.Take(hero, storage, goods);
        ledger.Give(hero, goods, "storage");
    }
}
