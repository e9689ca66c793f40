/*
 * Sells and opens the ways into dungeons, rewards those who clear them and brings them back. A
 * public route is paid for with POST, which opens it for a while, and entered with PUT; a personal
 * one is paid for and entered in a single PUT. Enter notes where the hero came from. When a
 * FullUpdate finds the dungeon's bots beaten, the hero gets its prize and is marked in _done, and
 * its next map connection makes Leave take it back.
 */
using Practice.Catalogues;
using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Map;

/// <summary>Dungeons are locations of their own. Once all that live there are beaten, their visitors are brought home.</summary>
internal sealed class Dungeons(MapNode map, Locations locations, Crowd crowd, Travel travel, Ledger ledger) : IFeature
{
    /// <summary>
    /// Comes to 900,000, which is fifteen minutes in milliseconds; it is added to Clock.Now and so
    /// must be in the same unit.
    /// </summary>
    private const long OpenFor = 15 * 60 * 1000;

    private readonly Route[] _routes = World.Read<Route[]>("dungeons.json");
    /// <summary>
    /// By route id, and only in memory: after a restart the public routes are closed until somebody
    /// pays again.
    /// </summary>
    private readonly Dictionary<string, long> _openUntil = [];
    /// <summary>
    /// Heroes who have their prize but are not yet home. Membership keeps a repeated FullUpdate
    /// from paying twice.
    /// </summary>
    private readonly HashSet<Hero> _done = [];

    public void Open(Entrance entrance)
    {
        entrance.Get($"{Entrance.Hero}/dungeons", _ => new { destinations = _routes.Where(IsOpen).Select(Destination), routes = Shown(false) });
        entrance.Get($"{Entrance.Hero}/personaldungeons", _ => new { routes = Shown(true) });
        entrance.Post($"{Entrance.Hero}/dungeons", call =>
        {
            var route = Pay(call, call.Body.Text("routeId"), false);
            // Paying for a route that is still open starts the time afresh and does not add to
            // what is left.
            _openUntil[route.Id] = Clock.Now + OpenFor;
        });
        entrance.Put($"{Entrance.Hero}/dungeons", call => Enter(call.Hero, Find(call.Body.Text("destinationId"), r => !r.IsPersonal && IsOpen(r))));
        entrance.Put($"{Entrance.Hero}/personaldungeons", call => Enter(call.Hero, Pay(call, call.Body.Text("destinationId"), true)));

        map.On("Reflection.FullUpdate", (line, _) =>
        {
            var location = locations.Of(line.Hero);
            // Add stands last because it changes the set: a hero may be marked only once the
            // dungeon is known to be cleared. TrueForAll also holds for a dungeon without bots.
            if (!location.IsDungeon || !Array.TrueForAll(location.Bots, b => b.Status == IFigure.Beaten) || !_done.Add(line.Hero)) return;
            Reward(line, Array.Find(_routes, r => r.LocationId == location.Id)!.Prize);
        });
        // The client reads its news in the dungeon and connects anew when it has.
        map.Opened += line =>
        {
            // Remove stands first, so the mark goes even if the hero has left the dungeon some
            // other way, and its next visit can be rewarded.
            if (_done.Remove(line.Hero) && locations.Of(line.Hero).IsDungeon) Leave(line.Hero);
        };
    }

    /// <summary>
    /// A route that was never opened counts as 0 and is therefore closed.
    /// </summary>
    private bool IsOpen(Route route) => _openUntil.GetValueOrDefault(route.Id) > Clock.Now;

    /// <summary>
    /// An unknown id, a route of the wrong kind and one that is not open get the same refusal.
    /// </summary>
    private Route Find(string id, Predicate<Route> isOffered) =>
        Array.Find(_routes, r => r.Id == id && isOffered(r)) ?? throw new Refusal("portal.closed", "This way is closed.");

    private Route Pay(Call call, string id, bool isPersonal)
    {
        // Looked up before the gold is taken, so that a wrong id costs nothing.
        var route = Find(id, r => r.IsPersonal == isPersonal);
        ledger.Take(call.Hero, route.Price.CurrencyId, route.Price.Value, "dungeon");
        return route;
    }

    private void Enter(Hero hero, Route route)
    {
        // The bots are reset before the move, while the newcomer is not yet counted among the
        // heroes there. If somebody is inside, the beaten stay beaten.
        var location = locations.Get(route.LocationId);
        // Whoever pays finds somebody to fight, even right after others have been there.
        if (!crowd.Heroes(location.Id).Any())
            foreach (var bot in location.Bots.Where(b => b.Status == IFigure.Beaten)) crowd.SetStatus(bot, IFigure.AtEase);
        // Noted before Move, while the hero's fields still name the place it comes from.
        var mouth = hero.Own.Of<Mouth>("dungeon");
        (mouth.LocationId, mouth.Id) = (hero.LocationId, hero.CityId);
        travel.Move(hero, location, (location.Start[0], location.Start[1]));
    }

    private void Reward(Line line, Prize prize)
    {
        // GetItems draws one id at random and throws on an empty list, so each prize needs at
        // least one thing.
        var (hero, thing) = (line.Hero, Things.Make(Random.Shared.GetItems(prize.Things, 1)[0], line.Hero.Level));
        Amount[] amounts = [new("gold", prize.Gold), new("crystal", prize.Crystals)];
        foreach (var (id, count) in amounts) ledger.Pay(hero, id, count, "dungeon");
        ledger.AddThings(hero, thing);
        line.Send("Reflection.MissionCompleted", new { reason = hero.LocationId, things = new[] { thing.TagId }, resources = amounts });
    }

    /// <summary>Back to where the hero went in.</summary>
    private void Leave(Hero hero)
    {
        var mouth = hero.Own.Of<Mouth>("dungeon");
        // If that location no longer exists, the first one serves; if only the place is gone, the
        // location's start does. For a mouth at (10, 5) the cell (10, 6) is tried first.
        var location = locations.All.FirstOrDefault(l => l.Id == mouth.LocationId) ?? locations.All[0];
        travel.Move(hero, location, location.Thing(mouth.Id) is { } place ? location.FreeBeside(place.X, place.Y) : (location.Start[0], location.Start[1]));
    }

    /// <summary>
    /// Offers what can be bought now. Personal routes never get an entry in _openUntil, so they are
    /// always listed.
    /// </summary>
    private IEnumerable<object> Shown(bool isPersonal) => _routes.Where(r => r.IsPersonal == isPersonal && !IsOpen(r)).Select(r => new
    {
        r.Id,
        r.LocationId,
        sceneId = r.LocationId,
        r.Capacity,
        isAvailable = true,
        r.Level,
        r.MaxLevel,
        r.Tier,
        r.Price,
    });

    /// <summary>
    /// Only for routes that IsOpen has let through, since the lookup in _openUntil throws for one
    /// that was never opened.
    /// </summary>
    private object Destination(Route r) => new
    {
        r.Id,
        r.LocationId,
        sceneId = r.LocationId,
        timeout = _openUntil[r.Id] - Clock.Now,
        r.Tier,
        isAvailable = true,
        r.Level,
        r.MaxLevel,
        heroes = new { current = crowd.Heroes(r.LocationId).Count(), r.Capacity },
    };

    /// <summary>Through which the hero has come.</summary>
    private sealed class Mouth
    {
        public string LocationId { get; set; } = "";
        public string Id { get; set; } = "";
    }

    private sealed record Price(string CurrencyId, int Value);

    /// <param name="Things">One of them.</param>
    private sealed record Prize(int Gold, int Crystals, string[] Things);

    /// <summary>
    /// IsPersonal decides whether payment opens the route to everybody for a time or lets in the
    /// payer alone at once.
    /// </summary>
    private sealed record Route(string Id, string LocationId, int Capacity, int Level, int MaxLevel, int Tier, Price Price, Prize Prize, bool IsPersonal);
}
