/*
 * Follows the line to a battle from joining to its end, with a BattleNetManager on one side and a
 * scripted Peer as the server on the other. ConnectToBattle first looks up a node over HTTP and
 * then opens a socket to /ws/battle; both steps can fail and are tried again. The tests set
 * RefusesSockets and Otherwise to choose the peer's answers, and step the game until the client
 * has reacted. The first Battle.State divides the rules: before it a waiting order is kept over a
 * drop, after it orders given while cut off are discarded.
 */
using QMNet;
using QMNet.Packets.Battle;

namespace Tests.Net;

public class BattleConnectionTests
{
    private const string State = """{"$type":"Battle.State","n":0}""";

    [Fact]
    public async Task Orders_wait_for_their_own_battle_only()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        using var battle = new BattleNetManager();
        Join(game, battle, "old");
        // This order belongs to "old". Joining the next battle discards it, so the only socket
        // gets nothing but the Accept.
        battle.SendPacket(new Retreat(false));
        Join(game, battle, "b&1");
        battle.SendPacket(new Accept());
        game.Until(() => peer.Sockets.Any(socket => !socket.Received.IsEmpty));
        Assert.Equal(["""{"$type":"Battle.Accept"}"""], Assert.Single(peer.Sockets).Received);
        // The id "b&1" has to arrive as b%261 and the sign "s+g=" as s%2Bg%3D. Unescaped, the &
        // would end the parameter early and the + could be read as a space.
        Assert.Contains("GET /ws/battle?nodeId=node%201&battleId=b%261&userId=user-1&heroId=hero-1&aggressorId=orc"
            + "&terrainId=plain&sign=s%2Bg%3D&token=to%26ken&isDuel=false|", peer.Requests);

        // RefuseBattle is given no duel flag, yet its request says isDuel=true. It goes out by
        // POST and needs no socket.
        battle.RefuseBattle("duel", "hero-1", "orc", "s+g=");
        game.Until(() => peer.Requests.Any(request => request.StartsWith("POST")));
        Assert.Contains("POST /battles/cancel?nodeId=node%201&userId=user-1&heroId=hero-1&battleId=duel&aggressorId=orc"
            + "&sign=s%2Bg%3D&token=to%26ken&isDuel=true|", peer.Requests);
    }

    [Fact]
    public void Messages_are_held_back_until_the_scene_is_ready()
    {
        using var game = new SignedInGame("nowhere");
        using var battle = new BattleNetManager();
        var heard = "";
        foreach (var name in new[] { "Battle.State", "Battle.Turn" })
        {
            battle.AddSceneContextHandler(name, message => heard += $"s{message.Text("n")} ");
            // The "!" marks what a persistent handler hears while the scene is not ready.
            battle.AddPersistentHandler(name, message => heard += $"p{message.Text("n")}{(battle.IsReady ? "" : "!")} ");
        }
        // The state reaches both handlers at once and then makes the battle unready. The turns
        // after it go to the persistent handler straight away, while the scene's handler has to
        // wait.
        Hear(State, Turn(1), Turn(2));
        Assert.Equal("s0 p0 p1! p2! ", heard);
        heard = "";
        battle.SetReady();
        Hear(Turn(3));
        // Held turns are replayed to both tables, so the persistent handler hears 1 and 2 a second
        // time, now without the "!". They come before turn 3, which keeps the order.
        Assert.Equal("s1 p1 s2 p2 s3 p3 ", heard);

        // What was held for one battle must not end the next.
        heard = "";
        Hear(State, Turn(4), State, Turn(5));
        battle.SetReady();
        Hear(State, Turn(6));
        battle.CloseConnection();
        battle.SetReady();
        // The second state throws away turn 4, so SetReady replays only turn 5. Turn 6 is held
        // after the third state and lost when the connection closes, so the last SetReady replays
        // nothing.
        Assert.Equal("s0 p0 p4! s0 p0! p5! s5 p5 s0 p0 p6! ", heard);
        Assert.Null(battle.BattleState);

        void Hear(params string[] texts) => Array.ForEach(texts, battle.ParseReplyAndReact);
        static string Turn(int n) => $$"""{"$type":"Battle.Turn","n":{{n}}}""";
    }

    [Theory]
    [InlineData("", 1)]
    [InlineData("""{"$type":"Battle.Finished"}""", 0)]
    [InlineData("""{"$type":"Battle.Cancelled"}""", 0)]
    public async Task A_drop_is_mended_or_told_unless_the_battle_was_over(string last, int errors)
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        using var battle = new BattleNetManager();
        Join(game, battle, "b");
        game.Until(() => battle.IsConnected);
        game.Step(5);
        peer.Socket().Send(State, last);
        // The state makes this a running battle, and the last message decides whether the closing
        // that follows is a loss or the expected end.
        peer.Socket().Close();
        peer.RefusesSockets = true;
        game.Until(() => !battle.IsConnected);
        game.Step(10);
        // An unfinished battle is being restored by now, but no error is shown until the attempts
        // are given up. A finished or cancelled one does neither.
        Assert.Equal((errors == 1, 0), (battle.Reconnection.IsRestoring, game.Errors.Count));
        if (errors == 1) game.Until(() => game.Errors.Count > 0);
        game.Linger();
        Assert.Equal(errors, game.Errors.Count(error => error.StartsWith("(2016) ")));
        // Together with the line above this means that the 2016 error is the only one, and comes
        // once.
        Assert.Equal(errors, game.Errors.Count);
    }

    [Fact]
    public async Task Whoever_is_cut_off_from_a_battle_comes_back_to_it()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        using var battle = new BattleNetManager();
        var states = 0;
        // A persistent handler hears the state without waiting for SetReady, so it can count the
        // states after the reconnection too.
        battle.AddPersistentHandler("Battle.State", _ => states++);
        Join(game, battle, "b", isDuel: "true");
        game.Until(() => battle.IsConnected);
        peer.Socket().Send(State);
        game.Until(() => states == 1);
        battle.SetReady();
        battle.SendPacket(new ActivateAI());
        game.Until(() => peer.Socket().Received.Count == 1);
        peer.Socket().Drop();
        game.Until(() => !battle.IsConnected);
        // Given while cut off, this order is dropped and not kept for the new line, as the list
        // asserted below shows.
        battle.SendPacket(new SwitchTurn());
        game.Until(() => peer.Sockets.Count == 2 && battle.IsConnected);
        game.Step(5);
        battle.SendPacket(new SwitchTurn()); // whose turn it is now he has not seen
        peer.Socket(1).Send(State);
        game.Until(() => states == 2);
        // Only the state received on the new line lets orders through again, and it does so
        // without another SetReady.
        battle.SendPacket(new Retreat(false));
        game.Until(() => !peer.Socket(1).Received.IsEmpty);
        Assert.Equal(["""{"$type":"Battle.Retreat","isSafe":false}"""], peer.Socket(1).Received);
        Assert.Empty(game.Errors);
        Assert.Equal(("b", true), (battle.BattleState!.BattleId, battle.BattleState.IsDuel));

        // Meanwhile it may have come to its end.
        var ended = 0;
        // The 404 with battle.over tells a client that had already seen this battle that it ended
        // in its absence. That raises EndedUnseen instead of an error.
        battle.EndedUnseen += _ => ended++;
        peer.Otherwise = _ => (404, """{"code":"battle.over","message":"This battle is over."}""");
        peer.Socket(1).Drop();
        game.Until(() => ended == 1);
        Assert.Equal((null, false, 0), (battle.BattleState, battle.Reconnection.IsRestoring, game.Errors.Count));
    }

    /// <summary>The server holds the hero in the battle, so one answer that went astray must not cost him his game.</summary>
    [Fact]
    public async Task A_battle_is_joined_though_the_first_attempts_fail()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        using var battle = new BattleNetManager();
        var lookups = 0;
        // The first lookup gets a 500 and later ones a node. The sockets are still refused, so
        // both steps of joining fail at least once.
        peer.Otherwise = _ => ++lookups == 1 ? (500, "") : (200, """{"nodeId":"n"}""");
        peer.RefusesSockets = true;
        Join(game, battle, "b");
        Assert.True(battle.Reconnection.IsWanted); // who wakes now must not be led away
        battle.SendPacket(new Accept());
        game.Until(() => lookups == 2);
        Assert.True(battle.Reconnection.IsRestoring);
        peer.RefusesSockets = false;
        game.Until(() => battle.IsConnected && peer.Socket().Received.Count == 1);
        Assert.Empty(game.Errors);
        peer.Socket().Drop(); // and nobody knows what became of the answer
        // No state ever came on the first socket, so the Accept may have been lost and is sent
        // again on the second.
        game.Until(() => peer.Sockets.Count == 2 && peer.Socket(1).Received.Count == 1);

        // A refusal is an answer: the battle was called off, and whoever was invited to it plays on.
        var calledOff = 0;
        battle.AddPersistentHandler("Battle.Cancelled", _ => calledOff++);
        peer.Otherwise = _ => (404, """{"code":"battle.over","message":"This battle is over."}""");
        Join(game, battle, "c");
        // The peer sends no such message: the client itself raises Battle.Cancelled from the 404,
        // since this battle was never seen. EndedUnseen serves the case where it was.
        game.Until(() => calledOff == 1);
        Assert.False(battle.Reconnection.IsWanted);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The duel flag travels as text, and failures go to game.HandleError, so tests can look for
    /// them in game.Errors.
    /// </summary>
    private static void Join(SignedInGame game, BattleNetManager battle, string id, string isDuel = "false") =>
        battle.ConnectToBattle(id, "hero-1", "orc", "plain", "s+g=", isDuel, game.HandleError);
}
