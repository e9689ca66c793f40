/*
 * Answers who is at a location and passes messages to the heroes there. Heroes are worked out anew
 * from the map's open lines plus Wanderers, so a hero who is no wanderer vanishes from here when
 * its last line closes. Bots joins a location's own creatures with the Guests placed there.
 * Introduce, SetStatus and Wake spread what they describe or change through Tell.
 */
using Practice.Lines;
using Practice.Saves;

namespace Practice.Map;

/// <summary>Who is where, and who sees it.</summary>
internal sealed class Crowd(MapNode map, Locations locations, Store store) : IService
{
    /// <summary>Heroes that the server plays and lets walk about.</summary>
    public List<Hero> Wanderers { get; } = [];

    /// <summary>The server plays it, wherever it is.</summary>
    public bool IsScripted(Hero hero) => store.Accounts.Any(account => account.IsScripted && account.Heroes.Contains(hero));

    /// <summary>
    /// Distinct, because a hero has two lines for a moment when a second connection takes over.
    /// </summary>
    public IEnumerable<Hero> Heroes(string location) =>
        map.Lines.Select(l => l.Hero).Concat(Wanderers).Distinct().Where(h => h.LocationId == location);

    /// <summary>Creatures that live nowhere and are there for a while.</summary>
    public List<Bot> Guests { get; } = [];

    public IEnumerable<Bot> Bots(string location) => locations.Get(location).Bots.Concat(Guests.Where(b => b.LocationId == location));

    /// <summary>
    /// A hero inside a place is not found; a sleeping or beaten bot is.
    /// </summary>
    public IFigure? Find(string location, string id) =>
        Heroes(location).Where(h => h.CityId == "").Concat<IFigure>(Bots(location)).FirstOrDefault(f => f.Id == id);

    public void Tell(string location, string type, object fields, IFigure? except = null)
    {
        // Chosen by location alone, so heroes inside a place hear it too.
        foreach (var line in map.Lines.Where(l => l.Hero.LocationId == location && l.Hero != except))
            line.Send(type, fields);
    }

    /// <summary>Two messages, for clients first make a figure and then show it.</summary>
    public void Introduce(Hero hero)
    {
        Tell(hero.LocationId, "Reflection.Hero", Card(hero), hero);
        // For a hero inside a place only the card goes out; Places sends HeroIsCome when it
        // leaves.
        if (hero.CityId == "") Tell(hero.LocationId, "Reflection.HeroIsCome", Spot(hero), hero);
    }

    public void SetStatus(IFigure figure, string status)
    {
        figure.Status = status;
        Tell(figure.LocationId, "Reflection.StatusChanged", new { figure.Id, status });
    }

    public void Wake(Bot bot)
    {
        bot.IsAsleep = false;
        // Sends the whole bot again, since clients that looked around while it slept were told
        // that it is gone.
        Tell(bot.LocationId, "Reflection.Bot", bot.Shown);
    }

    public object Card(Hero hero) => new { hero.Id, userId = store.OwnerOf(hero).Id, heroId = hero.Id, hero.RaceId, hero.ClassId, rankId = "none", hero.Name };

    public static object Spot(Hero hero) => new { hero.Id, hero.X, hero.Y, hero.Status, hero.ShieldDuration };

    public static void SendOwn(Line line)
    {
        var hero = line.Hero;
        line.Send("Reflection.FullHero", new { hero.Id, hero.LocationId, hero.CityId, hero.X, hero.Y, rankId = "none", hero.Name, hero.ShieldDuration });
    }
}
