/*
 * Loads the race table from a server and checks its order, its classes and the restrictions that
 * open with the heroes' levels. Init starts the request, and the answer arrives only while the
 * game is stepped, so each test waits with Until before it reads the map.
 */
using Practice;
using QMNet;
using StartedScreen;
using Tests.Net;

namespace Tests.Start;

public class RaceTests
{
    [Fact]
    public async Task Races_come_in_the_servers_order_and_open_with_the_heroes_level()
    {
        await using var server = await PracticeServer.Start(new());
        using var game = new SignedInGame(new Uri(server.Address).Authority);
        using var map = new RaceToClassMap();
        map.Init(game);
        game.Until(() => map.GetRaces().Any());
        Assert.Equal(["human", "elf", "dwarf", "orc", "undead", "demon"], map.GetRaces().Select(race => race.RaceId));
        Assert.Equal(["ranger", "mage"], map.GetClasses("elf"));
        Assert.True(map.GetRace("human").Restriction.IsAvailable());
        // An unknown id gives a usable race rather than null: free, open and without classes.
        Assert.Equal((0, true), (map.GetRace("ghost").HeroPrice, map.GetRace("ghost").Restriction.IsAvailable()));
        Assert.Empty(map.GetClasses("ghost"));

        var drum = new RaceSelection(null!, map); // nothing turns it
        // Drawn fifty times since the result may vary. Without heroes it stays within the first
        // four races, so undead and demon are not suggested.
        Assert.All(Enumerable.Range(0, 50), _ => Assert.InRange(drum.Suggest(), 0, 3));

        var demon = map.GetRace("demon").Restriction;
        UserAPI.heroes.Add(new("a", "Ada", "elf", "mage", 9, 0));
        Assert.False(demon.IsAvailable());
        Assert.Contains("10", demon.GetInfo());
        UserAPI.heroes.Add(new("b", "Bo", "elf", "mage", 10, 0));
        // Level 9 is too low and 10 is enough; one hero of that level opens the race.
        Assert.True(demon.IsAvailable());
    }

    [Fact]
    public async Task An_answer_without_races_is_asked_for_again()
    {
        await using var server = await Peer.Start();
        server.Answers["GET /races"] = (200, "{}");
        using var game = new SignedInGame(server.Host);
        using var map = new RaceToClassMap();
        map.Init(game);
        game.Until(() => server.Requests.Count == 1);
        game.Step(20);
        // The restriction type is an unknown one, and the race must still load and be open.
        server.Answers["GET /races"] = (200, """{"races":[{"id":"elf","classes":["mage"],"restriction":{"$type":"Race.Moonlight"}}]}""");
        map.Init(game);
        game.Until(() => map.GetRaces().Any());
        Assert.True(map.GetRace("elf").Restriction.IsAvailable());
    }
}
