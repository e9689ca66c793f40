/*
 * Adds heroes to an account, changes their class and removes them. Each handler makes its own
 * checks before it takes crystals or alters the account, so a refused request leaves both as they
 * were.
 */
using Practice.Clans;
using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Saves;
using Practice.Start;

namespace Practice.Accounts;

/// <summary>Heroes come and go.</summary>
internal sealed class HeroRoster(Store store, Races races, Prices prices, Newcomers newcomers, Ledger ledger, ClanRoll clans, EventBus bus) : IFeature
{
    public void Open(Entrance entrance)
    {
        entrance.Post("/users/{user}/add-hero", call => new { heroId = Add(call.Account, call.Body).Id });
        entrance.Post("/users/{user}/delete-hero", Remove);
        entrance.Put($"{Entrance.Hero}/class", ChangeClass);
    }

    private Hero Add(Account account, Body body)
    {
        var name = body.Text("name").Trim();
        var race = races.Find(body.Text("raceId")) ?? throw new Refusal("race.unknown", "There is no such race.");
        // Tutorial heroes count neither towards the places nor towards the level a race demands.
        var own = account.Heroes.FindAll(h => !h.IsTutorial);
        if (!race.Classes.Contains(body.Text("classId")))
            throw new Refusal("class.unknown", "This race has no such class.");
        if (name.Length is < 3 or > 16)
            throw new Refusal("hero.name.length", "A name has 3 to 16 letters.", 400, 3, 16);
        // Compared across all accounts and without regard to case, so "Anna" blocks "anna"; names
        // of tutorial heroes stay free.
        if (store.Accounts.SelectMany(a => a.Heroes).Any(h => !h.IsTutorial && h.Name.Equals(name, StringComparison.OrdinalIgnoreCase)))
            throw new Refusal("hero.name.taken", $"Somebody is called {name} already.", 400, name);
        if (race.Restriction is { } restriction && !own.Exists(h => h.Level >= restriction.MinLevel))
            throw new Refusal("race.level", "None of your heroes has the level for this race.", 400, restriction.MinLevel);
        // With 2 places and 1 own hero only the race's price is due; with 2 own heroes the price
        // of a place is added, and the places then grow to 3.
        var price = race.HeroPrice + (own.Count >= account.MaxHeroes ? prices.AddHero : 0);
        if (price > 0) ledger.GiveCrystals(account, -price, "hero");
        account.MaxHeroes = Math.Max(account.MaxHeroes, own.Count + 1);
        // The first real hero takes the place of the tutorial hero.
        account.Heroes.RemoveAll(h => h.IsTutorial);
        var hero = newcomers.Make(name, race.Id, body.Text("classId"));
        account.Heroes.Add(hero);
        return hero;
    }

    /// <summary>
    /// A hero whose race is not found is refused too, since the lookup then yields null, which is
    /// not true.
    /// </summary>
    private void ChangeClass(Call call)
    {
        var hero = call.Hero;
        var id = call.Body.Text("classId");
        if (races.Find(hero.RaceId)?.Classes.Contains(id) != true)
            throw new Refusal("class.unknown", "This race has no such class.");
        // The first class is free.
        if (hero.ClassId != "") ledger.GiveCrystals(call.Account, -prices.ClassChange, "class");
        hero.ClassId = id;
    }

    private void Remove(Call call)
    {
        // Searched only in the caller's account, so the id of somebody else's hero ends in a 404.
        var hero = call.Account.Heroes.Find(h => h.Id == call.Body.Text("heroId")) ?? throw new Refusal("hero.unknown", "There is no such hero.", 404);
        clans.Part(hero);
        call.Account.Heroes.Remove(hero);
        // There may be no bus for this hero; then nothing is closed.
        bus.Of(hero)?.Close();
    }
}
