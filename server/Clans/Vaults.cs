using Practice.Catalogues;
using Practice.Doors;
using Practice.Saves;

namespace Practice.Clans;

/// <summary>What clans keep, at home and in the halls of cities.</summary>
internal sealed class Vaults(ClanRoll roll, Things things, Catalogues.Resources resources, Store store) : IFeature
{
    private const int Slots = 40;
    private const long MostGold = 1_000_000, Most = 5000;

    public void Open(Entrance entrance)
    {
        entrance.Get("/clans/{clan}/storages", call => Shown(Member(call, call.Route("clan")).Clan.Storages.GetValueOrDefault(call.Query("storage"))));
        entrance.Get("/locations/current-city-storages", call => Member(call, call.Query("clanId")).Hero.CityId == ""
            ? throw new Refusal("storage.outside", "The hero is in no city.")
            : Shown(null));
    }

    private (Clan Clan, Hero Hero) Member(Call call, string id)
    {
        var (clan, hero) = (roll.Get(id), store.FindHero(call.Account.Id, call.Query("heroId")));
        roll.Check(clan, hero, call.Query("storage") == "eliteStorage" ? "eliteStorage" : "storage");
        return (clan, hero);
    }

    private object Shown(Vault? vault) => new
    {
        storage = new
        {
            things = (vault?.Things ?? []).Select(things.Shown),
            resources = (vault?.Resources ?? []).Select(r => new Amount(r.Key, r.Value)),
        },
        settings = new { maxSlots = Slots, maxResources = resources.All.ToDictionary(r => r.Id, r => r.Id == "gold" ? MostGold : Most) },
    };
}
