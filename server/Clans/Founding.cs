using System.Globalization;
using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Saves;
using Practice.Start;

namespace Practice.Clans;

/// <summary>New clans, and what the people of the others say to heroes who want to join them.</summary>
internal sealed class Founding(ClanRoll roll, People people, Ledger ledger, Prices prices, EventBus bus, Store store, Pulse pulse) : IFeature
{
    private const int ShortestTitle = 3, LongestTitle = 20;

    /// <summary>In seconds. The player shall see that he waits.</summary>
    private const double Thinking = 8;

    public void Open(Entrance entrance)
    {
        entrance.Post("/clans", call =>
        {
            var (hero, title, description) = (call.Hero, call.Body.Text("title").Trim(), call.Body.Text("description"));
            roll.CheckFree(hero);
            if (title.Length is < ShortestTitle or > LongestTitle || double.TryParse(title, CultureInfo.InvariantCulture, out _)) throw new Refusal("clan.title", "This is no name for a clan.");
            if (roll.All.Any(clan => string.Equals(clan.Title, title, StringComparison.OrdinalIgnoreCase))) throw new Refusal("clan.title.taken", "There is such a clan already.");
            ClanHall.CheckDescription(description);
            ledger.GiveCrystals(call.Account, -prices.Clan, "create-clan");
            roll.Found(title, description, hero);
        });
        roll.Asked += Consider;
        // Whoever had asked when the server ended still waits.
        foreach (var clan in roll.All)
            foreach (var hero in clan.Requests.Select(store.FindHero).OfType<Hero>()) Consider(clan, hero);
    }

    private void Consider(Clan clan, Hero hero)
    {
        // Whom the server plays waits for a player to decide, or players who lead a clan would have nobody to take in.
        if (roll.TakesFrom(clan) is not { } level || !roll.IsPlayers(hero.Id)) return;
        pulse.After(Thinking, () =>
        {
            // The hero may have thought better of it, and the clan may have another leader by now.
            var leader = people.All.FirstOrDefault(person => clan.Members.GetValueOrDefault(person.Id) == "admin");
            if (leader == null || !clan.Requests.Contains(hero.Id)) return;
            if (bus.Lines.Any(line => roll.May(clan, line.Hero, "accept"))) Consider(clan, hero); // a player who is here has the first word
            else if (hero.Level >= level && clan.Members.Count < Clan.Capacity) roll.TakeIn(clan, hero, leader);
            else roll.Reject(clan, hero, leader);
        });
    }
}
