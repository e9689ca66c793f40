/*
 * Lets clans challenge the holder of a city and brings heroes of both sides to the field, while
 * Battlefields keeps the sieges and decides them. A challenge passes Check, is paid for and goes
 * through Register, which works out the times and hands the siege to Battlefields.Await. From then
 * on heroes may enter between its Open and Start times. The siege command starts, ends or clears a
 * siege without a price.
 */
using Practice.Clans;
using Practice.Controls;
using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;

namespace Practice.Sieges;

/// <summary>Before each city clans can challenge whoever holds it, and both sides find their way to the field.</summary>
internal sealed class SiegeCamp(
    Battlefields fields, Cityhalls halls, ClanRoll roll, Ledger ledger, Commands commands, PracticeOptions options) : IFeature
{
    /// <summary>Clients count whole ones, and may come so much early.</summary>
    private const int Second = 1000;

    /// <summary>
    /// The pace divides the times but not the price: a delay of 60000 at pace 2 becomes 30000.
    /// </summary>
    private readonly SiegeRules _rules = World.Read<SiegeRules>("sieges.json").At(options.Pace);

    public void Open(Entrance entrance)
    {
        entrance.Get("/siege", _ => _rules);
        entrance.Get("/locations/{location}/cities/{city}", call => Shown(call.Route("location"), call.Route("city")));
        // The clan's right and the state of the city are checked before the payment, so a refusal
        // there costs nothing. The answer gives the time left until the start, whereas Register
        // sends the clans the clock time.
        entrance.Post("/clans/{clan}/siege", call =>
        {
            var (clan, hero) = Sender(call);
            roll.Check(clan, hero, "siege");
            var (location, city) = City(call);
            Check(clan, location, city);
            ledger.Take(hero, _rules.Price.ResourceId, _rules.Price.Count, "siege");
            return new { siege = new { startTime = Register(clan, location, city).Start - Clock.Now } };
        });
        entrance.Put("/clans/{clan}/siege", call =>
        {
            var (clan, hero) = Sender(call);
            var (location, city) = City(call);
            if ((hero.LocationId, hero.CityId) != (location, city)) throw new Refusal("siege.far", "The hero is not in this city.");
            if (!clan.Members.ContainsKey(hero.Id) || fields.At(location, city) is not { } siege || clan.Id != siege.OffenseId && clan != halls.OwnerOf(location, city))
                throw new Refusal("siege.stranger", "This is not the hero's fight.", 403);
            // With Open at 10000 a hero gets in from 9000 on.
            if (siege.Open > Clock.Now + Second) throw new Refusal("siege.early", "The field is not open yet.");
            // At still returns a siege that is over until its peace ends, hence the look at
            // IsOver.
            if (siege.IsOver || siege.Start <= Clock.Now) throw new Refusal("siege.late", "The siege has begun without this hero.");
            return new { locationId = fields.Enter(hero, siege) };
        });
        commands.Add("siege", "[free|over]", order =>
        {
            var (location, city) = (order.Hero.LocationId, order.Hero.CityId);
            switch (order.Word(0, ""))
            {
                // Forget also drops the peace that is left, so the city can be challenged again at
                // once.
                case "free":
                    CheckCity(location, city);
                    fields.Forget(location, city);
                    halls.HandOver(location, city, null);
                    break;
                // On finds the siege when the hero stands on the field, At when it is in the city.
                // Ended this way, the city is not handed over.
                case "over":
                    fields.End(fields.On(location) ?? fields.At(location, city) ?? throw new Refusal("practice.command", "There is no siege here."), false);
                    break;
                default:
                    // Without a word, or with an unknown one, the first clan that is neither the
                    // hero's own nor the owner attacks.
                    var clan = roll.All.FirstOrDefault(clan => clan != roll.Of(order.Hero) && clan != halls.OwnerOf(location, city))
                        ?? throw new Refusal("practice.command", "There is no clan that could attack.");
                    Check(clan, location, city);
                    Register(clan, location, city);
                    break;
            }
        });
    }

    private (Clan Clan, Hero Hero) Sender(Call call) => (roll.Get(call.Route("clan")), call.Hero);

    private static (string Location, string City) City(Call call) => (call.Body.Text("locationId"), call.Body.Text("cityId"));

    private void CheckCity(string location, string city)
    {
        if (!fields.IsBefore(location, city)) throw new Refusal("siege.nowhere", "There is nothing to besiege.");
    }

    private void Check(Clan clan, string location, string city)
    {
        CheckCity(location, city);
        if (halls.OwnerOf(location, city) == clan) throw new Refusal("siege.own", "The city is the clan's own.");
        if (fields.At(location, city) is { } siege) throw new Refusal(siege.IsOver ? "siege.peace" : "siege.taken", "Somebody else was quicker.");
    }

    private Siege Register(Clan clan, string location, string city)
    {
        // With a start delay of 60, a siege time of 40 and a cooldown of 100, a siege registered
        // at 0 starts at 60, ends at 100 and keeps its peace until 200.
        var start = Clock.Now + _rules.StartDelay;
        var siege = new Siege
        {
            LocationId = location,
            CityId = city,
            OffenseId = clan.Id,
            Open = Clock.Now + _rules.OpenDelay,
            Start = start,
            End = start + _rules.SiegeTime,
            Peace = start + _rules.SiegeTime + _rules.CoolDown,
        };
        fields.Await(siege);
        // OfType drops the null of a city without an owner, so then only the attackers are told.
        foreach (var side in new[] { clan, halls.OwnerOf(location, city) }.OfType<Clan>())
            roll.Tell(side, "SiegeUpdated", new { cityId = new { locationId = location, cityId = city }, startTime = siege.Start });
        return siege;
    }

    /// <summary>The times count from this answer on; those that have passed are 0.</summary>
    private object Shown(string location, string city)
    {
        var now = Clock.Now;
        return new
        {
            ownerId = halls.OwnerOf(location, city)?.Id ?? "",
            siege = fields.At(location, city) is { } siege
                ? new { siege.OffenseId, startTime = Left(siege.Start), openTime = Left(siege.Open), coolDownTime = Left(siege.Peace) }
                : null,
        };

        long Left(long time) => Math.Max(0, time - now);
    }
}
