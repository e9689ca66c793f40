/*
 * Runs ReflectionNetManager against a Peer on this machine: it looks up a node over HTTP, opens a
 * socket there and must then restore, give up or stay away according to how the line ended. The
 * peer acts on its own threads, so the tests step the game with Until until an effect shows, and
 * use Step or Linger to show that nothing more happens. Start begins each connection in the same
 * way.
 */
using Engine.Loop;
using QMNet;

namespace Tests.Net;

public class ReflectionTests
{
    [Fact]
    public async Task A_lost_line_is_looked_for_anew_until_it_is_found_or_given_up()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        using var map = new ReflectionNetManager(game);
        var (lookups, lost, restored) = (0, 0, 0);
        map.OnLost += () => lost++;
        map.OnRestored += () => restored++;
        // Only lookups are counted, as sockets do not ask Otherwise. Answers 1 and 2 are useless
        // and lead to another lookup, 3 names no node and connects with an empty nodeId, 4 serves
        // the restoring, and from 5 on the server refuses.
        peer.Otherwise = _ => ++lookups switch
        {
            1 => (500, "down"),
            2 => (200, "rubbish"),
            3 => (200, "{}"),
            4 => (200, """{"nodeId":"other"}"""),
            _ => (400, """{"code":"none","message":"The server sleeps."}"""),
        };
        Start(game, map);
        game.Until(map.IsWorking);
        game.Until(() => peer.Socket().Received.Count == 2);
        Assert.Equal(["""{"$type":"Reflection.RequireLocationState"}""", """{"$type":"Reflection.RequireOwnProfile"}"""], peer.Socket().Received);
        Assert.Contains("GET /ws/reflection?nodeId=&userId=user-1&heroId=hero-1&token=to%26ken|", peer.Requests);
        // Failed lookups before the first connection count neither as a loss nor as a restoring.
        Assert.Equal((0, 0), (lost, restored));

        game.Step(150);
        peer.Socket().Drop();
        game.Until(() => restored == 1);
        Assert.Contains(peer.Requests, request => request.StartsWith("GET /ws/reflection?nodeId=other&"));

        // The server sends the hero away: that is no reason to hurry back for ever.
        peer.Socket(1).Send("""{"$type":"Reflection.Disconnected","reason":"shutdown"}""");
        game.Until(() => game.Errors.Count > 0);
        game.Step(500);
        // Two losses but one restoring: after the second loss each lookup is refused until the map
        // gives up. The player is told once, not once for each try.
        Assert.Equal((2, 1), (lost, restored));
        Assert.InRange(lookups, 8, 14);
        Assert.Matches(@"^\(2010\) .+:\nThe server sleeps\.\z", Assert.Single(game.Errors));
    }

    [Fact]
    public async Task Whose_hero_is_played_elsewhere_stays_away()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        using var map = new ReflectionNetManager(game);
        Start(game, map);
        game.Until(map.IsWorking);
        peer.Socket().Send("""{"$type":"Reflection.Disconnected","reason":"second-connection"}""");
        game.Until(() => !map.IsWorking());
        game.Linger();
        // Coming back would throw out the other connection in turn, so this reason ends the wish
        // for a line as well as the line.
        Assert.False(map.IsWanted);
        Assert.Single(peer.Sockets);
    }

    [Fact]
    public async Task A_closed_attempt_opens_nothing()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        var map = new ReflectionNetManager(game);
        // The peer notes a request before it holds the answer, so the test can wait for the
        // lookup, dispose the map and only then let the answer through. A socket opened after that
        // would show as a second request.
        peer.Hold();
        Start(game, map);
        game.Until(() => peer.Requests.Count == 1);
        map.Dispose();
        peer.Release();
        game.Linger();
        Assert.Equal(["GET /lookup/reflection?userId=user-1&heroId=hero-1|"], peer.Requests);
    }

    [Fact]
    public async Task Only_its_own_pong_ends_a_ping()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        using var map = new ReflectionNetManager(game);
        var (failures, drops) = (0, 0);
        map.OnDisconnect += () => drops++;
        Assert.True(Ping().IsDone);
        Assert.Equal(1, failures);

        Start(game, map);
        game.Until(() => map.IsWorking() && peer.Socket().Received.Count == 2);
        // OnDisconnect has been raised once before any line was dropped, which is why the drop
        // below is awaited as the second.
        Assert.Equal(1, drops);
        // This pong comes while no ping waits. It must not be kept, or the next ping would end at
        // once instead of running out between 240 and 260 steps.
        map.ParseReplyAndReact("pong");
        var silent = Ping();
        game.Step(240);
        Assert.False(silent.IsDone);
        game.Step(20);
        Assert.True(silent.IsDone);
        Assert.Equal(2, failures);

        var answered = Ping();
        peer.Socket().Send("pong");
        game.Until(() => answered.IsDone);
        Assert.Equal(2, failures);

        var dropped = Ping();
        peer.Socket().Drop();
        game.Until(() => dropped.IsDone && drops == 2);
        Assert.Equal(3, failures);

        // IsDone alone does not tell success from failure, so each ping is judged by whether
        // failures has grown.
        Routine Ping() => Project.Current.Loop.Routines.Run(map.Ping(() => failures++));
    }

    [Fact]
    public void The_number_of_bots_is_told()
    {
        using var game = new SignedInGame("nowhere");
        using var map = new ReflectionNetManager(game);
        map.ParseReplyAndReact("""{"$type":"Reflection.ActiveBotsCount","count":"3"}""");
        Assert.Contains("3", Assert.Single(game.Notices));
    }

    private static void Start(SignedInGame game, ReflectionNetManager map) => map.StartConnection("user-1", "hero-1", LoginAPI.Token, game, true);
}
