/*
 * Checks the event bus by itself: how EventManager queues and sends packets, restores its line,
 * and hands messages to its handlers. ConnectTo takes a callback that runs after every successful
 * connection, also a restored one, and an error handler for when the attempts are given up. Where
 * the line does not matter, RecieveData is fed directly.
 */
using QMNet;

namespace Tests.Net;

public class EventManagerTests
{
    [Fact]
    public async Task Waiting_messages_go_first_and_a_drop_brings_it_back()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        using var bus = new EventManager(game);
        var entries = 0;
        bus.SendPacket(new Packet("a"));
        bus.ConnectTo($"ws://{peer.Host}/", () => bus.SendPacket(new Packet($"entry{++entries}")), game.HandleError);
        // The socket is open, the waiting messages not out yet.
        SignedInGame.Meanwhile(() => bus.IsConnected);
        bus.SendPacket(new Packet("b"));
        game.Until(() => peer.Socket().Received.Count == 3);
        // What waited goes out in the order it was sent, and the entry callback comes after it,
        // although "b" was sent when the socket was already open.
        Assert.Equal([Text("a"), Text("b"), Text("entry1")], peer.Socket().Received);

        for (var drop = 1; drop <= 2; drop++)
        {
            // Socket numbers count from 0: the first round drops socket 0 and expects only
            // "entry2" on socket 1. Nothing sent earlier is repeated.
            peer.Socket(drop - 1).Drop();
            game.Until(() => entries == drop + 1 && peer.Socket(drop).Received.Count == 1);
            Assert.Equal([Text($"entry{entries}")], peer.Socket(drop).Received);
            game.Step(150);
        }

        peer.RefusesSockets = true;
        // A proper closing by the server is mended like a drop.
        peer.Sockets.Last().Close();
        game.Until(() => bus.Reconnection.IsRestoring);
        Assert.Empty(game.Errors);
        game.Until(() => game.Errors.Count > 0);
        game.Step(100);
        Assert.Matches(@"^\(2012\) .+:\nThe connection could not be opened\z", Assert.Single(game.Errors));

        static string Text(string name) => $$"""{"$type":"{{name}}"}""";
    }

    [Fact]
    public async Task What_was_told_before_the_first_attempt_that_succeeds_is_missing_too()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        using var bus = new EventManager(game);
        var breaks = 0;
        bus.Restored += () => breaks++;
        peer.RefusesSockets = true;
        bus.ConnectTo($"ws://{peer.Host}/", () => { }, game.HandleError);
        game.Until(() => bus.Reconnection.IsRestoring);
        peer.RefusesSockets = false;
        game.Until(() => bus.Reconnection.HasHeld);
        // No line had been open before, yet Restored is raised once, so whoever listens asks for
        // what was missed during the failed attempts.
        Assert.Equal(1, breaks);
    }

    [Fact]
    public void Handlers_run_by_table_and_age_and_none_stops_another()
    {
        using var game = new SignedInGame("nowhere");
        using var bus = new EventManager(game);
        var heard = "";
        bus.AddClanHandler("e", _ => heard += "clan ");
        bus.AddPersistentHandler("e", _ => heard += "player ");
        bus.AddSceneContextHandler("e", _ => throw new InvalidOperationException("a handler that cannot"));
        bus.AddSceneContextHandler("e", message => heard += message.Text("x") + " ");
        foreach (var text in new[] { """{"$type":"e","x":5}""", "ping", "{rubbish", "[]", "null", "7", """{"$type":{}}""" }) bus.RecieveData(text);
        // Scene handlers run first, then persistent and clan ones, whatever the order of adding.
        // Within a table the older goes first, so the one that throws comes before "5" and stops
        // nobody. The malformed texts reach no handler and throw nothing.
        Assert.Equal("5 player clan ", heard);

        bus.ClearHandlers();
        bus.RecieveData("""{"$type":"e"}""");
        // ClearHandlers empties only the scene's table.
        Assert.Equal("5 player clan player clan ", heard);
        bus.RecieveData("""{"$type":"WorldEvents.DontWorryBeHappy"}""");
        // No handler was added for this message here, yet it puts up a notice.
        Assert.NotEmpty(Assert.Single(game.Notices));
    }
}
