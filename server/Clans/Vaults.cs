/*
 * Serves a clan's storages, both those at home and those in the hall of the city where the caller
 * is. Home or Hall first turns a call into a Place, once the roll has checked the caller's
 * privilege. Move then passes goods between hero and vault through Put and Take, while Share
 * passes them from the elite vault to the common one. The clan is sent a message about each
 * movement. Entrance runs these calls under one lock, so no other call comes between a check and
 * the change that relies on it.
 */
using Practice.Catalogues;
using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;

namespace Practice.Clans;

/// <summary>What clans keep, at home and in the halls of their cities. All members are told what one of them moves there.</summary>
internal sealed class Vaults(ClanRoll roll, Cityhalls halls, Ledger ledger, Things things, Catalogues.Resources resources) : IFeature
{
    /// <summary>
    /// This name and the elite one each serve as key into the storages, as the privilege asked of
    /// the roll and as the storage type in messages, so all three change together.
    /// </summary>
    public const string Common = "storage";

    private const string Elite = "eliteStorage";

    public void Open(Entrance entrance)
    {
        const string home = "/clans/{clan}", hall = "/locations/current-city-storages";
        entrance.Get($"{home}/storages", call => Shown(Home(call, Wanted(call))));
        entrance.Put($"{home}/storages", call => Move(Home(call, Wanted(call)), call.Body));
        entrance.Put($"{home}/share-from-elite-storage", call =>
        {
            // The storage is fixed, not read from the query, so the roll is asked for the elite
            // privilege even though the goods end up in the common storage.
            var place = Home(call, Elite);
            var goods = Share(place, call.Body);
            if (goods.Thing is { } thing)
                roll.Tell(place.Clan, "ThingMovedFromEliteToRegularStorageEx",
                    new { heroName = place.Hero.Name, thing = things.Shown(thing), thingTemplateId = thing.TagId, thingModifierId = thing.ModifierId });
            else roll.Tell(place.Clan, "ResourcesMovedFromEliteToRegularStorage", new { heroName = place.Hero.Name, goods.Resources });
        });
        entrance.Get(hall, call => Shown(Hall(call, Wanted(call))));
        entrance.Put(hall, call => Move(Hall(call, Wanted(call)), call.Body));
        entrance.Put($"{hall}/share", call =>
        {
            var place = Hall(call, Elite);
            var goods = Share(place, call.Body);
            // In a hall one share is told as two movements of the same goods: a loss in the elite
            // storage, then a gain in the common one.
            Tell(place, goods, isGain: false);
            Tell(place with { Storage = Common }, goods, isGain: true);
        });
    }

    /// <summary>
    /// Anything but the exact elite name, even a missing one, means the common storage and is not
    /// refused.
    /// </summary>
    private static string Wanted(Call call) => call.Query("storage") == Elite ? Elite : Common;

    private Place Home(Call call, string storage)
    {
        var clan = roll.Get(call.Route("clan"));
        return new(clan, Member(call, clan, storage), storage, clan.Storages, IsHall: false);
    }

    /// <summary>
    /// The clan comes from the query here, as the path has no place for it. Membership is checked
    /// first, then that the hero is in a city, then that this clan owns it, and only then are the
    /// hall's storages reached.
    /// </summary>
    private Place Hall(Call call, string storage)
    {
        var clan = roll.Get(call.Query("clanId"));
        var hero = Member(call, clan, storage);
        if (hero.CityId == "") throw new Refusal("storage.outside", "The hero is in no city.");
        if (halls.OwnerOf(hero.LocationId, hero.CityId) != clan) throw new Refusal("cityhall.owner", "Another clan holds this city, or none.", 403);
        return new(clan, hero, storage, halls.At(hero.LocationId, hero.CityId).Storages, IsHall: true);
    }

    private Hero Member(Call call, Clan clan, string privilege)
    {
        var hero = call.Hero;
        roll.Check(clan, hero, privilege);
        return hero;
    }

    private void Move(Place place, Body order)
    {
        // Only things not worn are searched, so a hero cannot store what is being worn.
        if (order.Text("thingStore") is { Length: > 0 } stored) Put(place, new(Thing.Find(place.Hero.Things.Where(t => !t.IsWorn), stored)));
        else if (order.Text("thingTake") is { Length: > 0 } taken) Take(place, new(Thing.Find(place.Vault.Things, taken)));
        else
        {
            // The sign of the count gives the direction: 30 stores thirty, -30 takes thirty out.
            // Zero goes the way of Take, where the vault refuses counts below 1.
            var (id, count) = (order.Child("resource").Text("resourceId"), order.Child("resource").Number("count"));
            if (count > 0) Put(place, new(id, count));
            else Take(place, new(id, -count));
        }
    }

    private void Put(Place place, Goods goods)
    {
        // Room is checked before the hero pays, since a refusal after the ledger's Take would come
        // when the goods had already left the hero.
        place.Vault.CheckRoom(goods);
        ledger.Take(place.Hero, goods, "clan");
        place.Vault.Put(goods);
        Tell(place, goods, isGain: true);
    }

    private void Take(Place place, Goods goods)
    {
        // The hero's room is checked while the goods still lie in the vault. The vault's own Take
        // may yet refuse, but it does so before changing anything, and the hero is given the goods
        // only after it.
        ledger.CheckRoom(place.Hero, goods);
        place.Vault.Take(goods);
        Tell(place, goods, isGain: false);
        ledger.Give(place.Hero, goods, "clan");
    }

    /// <summary>Lets all members have what only some could reach.</summary>
    private static Goods Share(Place place, Body order)
    {
        // "with" copies the place under the other name, so its Vault is the common one while
        // place.Vault stays the elite one.
        var (common, resource) = ((place with { Storage = Common }).Vault, order.Child("resourceShare"));
        Goods goods = order.Text("thingShare") is { Length: > 0 } id
            ? new(Thing.Find(place.Vault.Things, id))
            : new(resource.Text("resourceId"), resource.Number("count"));
        // The common vault must have room before anything leaves the elite one. A count below 1 is
        // stopped by Take, before Put could add it.
        common.CheckRoom(goods);
        place.Vault.Take(goods);
        common.Put(goods);
        return goods;
    }

    private void Tell(Place place, Goods goods, bool isGain)
    {
        // Resources have one message type for both directions and show a loss by a negative count:
        // thirty taken out are told as -30. Things have a type for each direction, and only a gain
        // carries the whole thing.
        var type = goods.Thing == null ? "ResourcesUpdated" : isGain ? "ThingsAdded" : "ThingRemoved";
        roll.Tell(place.Clan, place.IsHall ? type : type + "Ex", new
        {
            storageType = place.Storage,
            heroName = place.Hero.Name,
            locationId = place.IsHall ? place.Hero.LocationId : null,
            cityId = place.IsHall ? place.Hero.CityId : null,
            things = goods.Thing is { } added && isGain ? new[] { things.Shown(added) } : null,
            thingId = goods.Thing?.Id,
            thingTemplateId = goods.Thing?.TagId,
            thingModifierId = goods.Thing?.ModifierId,
            resources = goods.Thing == null ? goods.Resources.Select(r => isGain ? r : r with { Count = -r.Count }) : null,
        }, place.IsHall ? "CityEvents" : "ClanEvents");
    }

    private object Shown(Place place) => new
    {
        storage = new { things = place.Vault.Things.Select(things.Shown), resources = place.Vault.Resources.Select(r => new Amount(r.Key, r.Value)) },
        settings = new { maxSlots = Vault.Slots, maxResources = resources.All.ToDictionary(r => r.Id, r => Vault.Capacity(r.Id)) },
    };

    /// <summary>A member before one of the storages that the clan has at home, or in the hall of a city.</summary>
    private sealed record Place(Clan Clan, Hero Hero, string Storage, Dictionary<string, Vault> Vaults, bool IsHall)
    {
        /// <summary>
        /// Looked up anew at each reading, which is why a copy with another Storage leads to
        /// another vault. Reading it also creates a vault that was missing.
        /// </summary>
        public Vault Vault => Vault.In(Vaults, Storage);
    }
}
