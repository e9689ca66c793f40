using Engine;
using Engine.Loop;
using QMNet;

namespace Tests.Net;

public class ReflectionTests
{
    [Fact]
    public async Task The_fourth_failure_in_a_row_is_fatal()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        using var map = new ReflectionNetManager(game);
        var lookups = 0;
        peer.Otherwise = _ => ++lookups switch
        {
            <= 2 => (500, "down"),
            3 => (200, "{}"),
            4 => (200, "rubbish"),
            5 or 6 => (500, "down"),
            _ => (400, """{"code":"none","message":"The server sleeps."}"""),
        };
        Start(game, map);
        game.Until(map.IsWorking);
        game.Until(() => peer.Socket().Received.Count == 2);
        Assert.Equal(["""{"$type":"Reflection.RequireLocationState"}""", """{"$type":"Reflection.RequireOwnProfile"}"""], peer.Socket().Received);
        Assert.Contains("GET /ws/reflection?nodeId=&userId=user-1&heroId=hero-1&token=to%26ken|", peer.Requests);

        Start(game, map);
        game.Until(() => game.Errors.Count > 0);
        game.Step(50);
        Assert.Equal(7, lookups);
        Assert.Matches(@"^\(2010\) .+:\nThe server sleeps\.\z", Assert.Single(game.Errors));
    }

    [Fact]
    public async Task A_closed_attempt_opens_nothing()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        var map = new ReflectionNetManager(game);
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
        Assert.Equal(1, drops);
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
