using Practice.Battle;
using Practice.Clans;
using Practice.Doors;
using Practice.Map;
using Practice.Saves;

namespace Practice.Sieges;

/// <summary>
/// The fields before the walls, on which sieges are decided. Whoever fights there, be it with a hero or with the levies that roam
/// about, wins for his side: the attackers breach the walls, the defenders close a breach. Enough of them, and the city falls.
/// </summary>
internal sealed class Battlefields(
    MapNode map, Locations locations, Travel travel, Aftermath aftermath, Crowd crowd, Cityhalls halls, ClanRoll roll, Store store, Pulse pulse) : IFeature
{
    private const int Breaches = 3;

    private readonly Dictionary<string, string> _fields = World.Read<Plan>("sieges.json").Fields;
    private readonly List<Siege> _sieges = store.Shared.Of<List<Siege>>("sieges");

    public void Open(Entrance entrance)
    {
        foreach (var siege in _sieges.Where(siege => !siege.IsOver)) Run(siege);
        aftermath.Settled += (hero, other, hasWon) =>
        {
            // Members who beat each other take no city.
            var side = roll.HomeOf(hero);
            if (other is Hero rival && roll.HomeOf(rival) == side) return;
            if (hasWon == true && On(hero.LocationId) is { } siege && siege.Start <= Clock.Now) Count(siege, side);
        };
        // Whoever has read the news connects anew, and so does whoever missed them.
        map.Opened += line =>
        {
            if (locations.Of(line.Hero).IsBattlefield && On(line.Hero.LocationId) == null) BringHome(line.Hero);
        };
    }

    public bool IsBefore(string location, string city) => _fields.ContainsKey($"{location}/{city}");

    /// <summary>The siege of this city, also when it is over, until another may follow.</summary>
    public Siege? At(string location, string city) => _sieges.Find(siege => siege.City == $"{location}/{city}" && siege.Peace > Clock.Now);

    /// <summary>The city may be challenged again.</summary>
    public void Forget(string location, string city)
    {
        if (At(location, city) is not { } siege) return;
        End(siege, false);
        _sieges.Remove(siege);
    }

    public void Await(Siege siege)
    {
        _sieges.RemoveAll(old => old.City == siege.City);
        _sieges.Add(siege);
        Run(siege);
    }

    /// <summary>Attackers come from afar, defenders out of the gate.</summary>
    public string Enter(Hero hero, Siege siege)
    {
        var field = locations.Get(_fields[siege.City]);
        var gate = field.Thing(siege.CityId)!;
        travel.Move(hero, field, roll.HomeOf(hero)?.Id == siege.OffenseId ? (field.Start[0], field.Start[1]) : field.FreeBeside(gate.X, gate.Y));
        return field.Id;
    }

    /// <summary>What is fought out there now.</summary>
    public Siege? On(string field) => _sieges.Find(siege => !siege.IsOver && _fields[siege.City] == field);

    /// <summary>Also goes on with a siege that was under way when the server ended.</summary>
    private void Run(Siege siege)
    {
        if (siege.Start > Clock.Now) After(siege.Start, () => Tell(siege, "siege-begins"));
        // A clan without players sends its levies, who need three quarters of the time when nobody stops them.
        for (var i = 1; i <= Breaches; i++)
        {
            var time = siege.Start + (siege.End - siege.Start) * i / (Breaches + 1);
            if (time > Clock.Now) After(time, () => { if (Offense(siege) is { } clan && !clan.Members.Keys.Any(roll.IsPlayers)) Count(siege, clan); });
        }
        After(siege.End, () => End(siege, false));

        void After(long time, Action action) => pulse.AfterReal(Math.Max(0, time - Clock.Now) / 1000.0, () => { if (!siege.IsOver) action(); });
    }

    private void Count(Siege siege, Clan? winner)
    {
        if (winner == null) return;
        var isAttack = winner.Id == siege.OffenseId;
        if (!isAttack && (siege.Breaches == 0 || winner != halls.OwnerOf(siege.LocationId, siege.CityId))) return;
        siege.Breaches += isAttack ? 1 : -1;
        store.Touch();
        if (siege.Breaches == Breaches) End(siege, true);
        else Tell(siege, isAttack ? "siege-breach" : "siege-mended");
    }

    public void End(Siege siege, bool hasFallen)
    {
        if (siege.IsOver) return;
        siege.IsOver = true;
        store.Touch();
        var (offense, defense) = (Offense(siege), halls.OwnerOf(siege.LocationId, siege.CityId));
        if (hasFallen && offense != null) halls.HandOver(siege.LocationId, siege.CityId, offense);
        foreach (var hero in Fighters(siege))
        {
            // Who is here reads the news first.
            if (map.Of(hero) is { } line) line.Send("Reflection.Message", new { message = Outcome(roll.HomeOf(hero)) });
            else BringHome(hero);
        }

        string Outcome(Clan? side) => !hasFallen || side == null ? "siege-over" : side == offense ? "siege-win" : side == defense ? "siege-loss" : "siege-over";
    }

    private void BringHome(Hero hero)
    {
        var city = _fields.First(field => field.Value == hero.LocationId).Key.Split('/');
        var location = locations.Get(city[0]);
        var gate = location.Thing(city[1])!;
        travel.Move(hero, location, location.FreeBeside(gate.X, gate.Y));
    }

    private void Tell(Siege siege, string message) => crowd.Tell(_fields[siege.City], "Reflection.Message", new { message });

    private Hero[] Fighters(Siege siege) => [.. store.Accounts.SelectMany(account => account.Heroes).Where(hero => hero.LocationId == _fields[siege.City])];

    private Clan? Offense(Siege siege) => roll.FindClan(siege.OffenseId);

    /// <param name="Fields">By the city before which they lie.</param>
    private sealed record Plan(Dictionary<string, string> Fields);
}
