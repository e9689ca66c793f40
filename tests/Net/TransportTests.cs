/*
 * Checks how WebSocketWrapper ties a socket, which works on network threads, to a game that moves
 * in steps. Callbacks come only in steps, so Meanwhile lets the network get ahead and Step or
 * Until then shows what the game hears of it.
 */
using QMNet.WebSockets;

namespace Tests.Net;

public class TransportTests
{
    [Fact]
    public async Task Texts_come_one_a_step_and_outlive_the_connection()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        var heard = new List<string>();
        var ws = new WebSocketWrapper($"ws://{peer.Host}/")
        {
            OnConnectSuccess = () => heard.Add("open"),
            OnDisconnect = () => heard.Add("closed"),
        };
        ws.OnReceive = text =>
        {
            heard.Add(text.Length > 100 ? "long" : text);
            // A handler that throws must not stop the texts after it.
            if (text == "2") throw new InvalidOperationException("a handler that cannot");
        };
        SignedInGame.Meanwhile(() => ws.Connected);
        var socket = peer.Socket();
        socket.Send("1", "2", "", new string('ж', 300_000), "4", "5");
        socket.Close();
        SignedInGame.Meanwhile(() => !ws.Connected);

        // The attempt ends after the socket has closed again: that is a failed one.
        game.Step(3);
        // The connection opened and closed before the first step, so neither "open" nor "closed"
        // is told.
        Assert.Empty(heard);
        ws.Reconnect();
        game.Until(() => heard.Count > 0);
        Assert.Equal(["open", "1"], heard);
        // The second "2" is a step in which nothing new is heard: the empty text is not handed on.
        foreach (var expected in new[] { "2", "2", "long" })
        {
            game.Step();
            Assert.Equal(expected, heard[^1]);
        }
        // Index 1 is the connection made by Reconnect.
        peer.Socket(1).Drop();
        SignedInGame.Meanwhile(() => !ws.Connected);
        game.Step(5);
        Assert.Equal(["open", "1", "2", "long", "4", "closed"], heard);
        ws.Disconnect();
    }

    [Fact]
    public async Task Nothing_stays_open_that_was_closed_while_it_opened()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        // Held before the wrapper is made, since making it already starts the connection.
        peer.Hold();
        var ws = new WebSocketWrapper($"ws://{peer.Host}/") { OnConnectSuccess = () => Assert.Fail("open"), OnConnectFail = _ => Assert.Fail("failed") };
        SignedInGame.Meanwhile(() => !peer.Requests.IsEmpty);
        ws.Disconnect();
        peer.Release();
        // Gives a late callback one second of game time to show itself.
        game.Step(50);
        SignedInGame.Meanwhile(() => peer.Sockets.All(socket => socket.IsClosed));
        Assert.False(ws.Connected);
    }

    [Fact]
    public async Task What_was_sent_before_the_end_still_arrives()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        peer.Hold();
        var ws = new WebSocketWrapper($"ws://{peer.Host}/");
        // Sent before the connection is open, so it is dropped and not kept for later.
        ws.SendString("lost");
        peer.Release();
        game.Until(() => ws.Connected);
        ws.SendString("first");
        ws.SendString("last");
        // Follows the sends at once; both texts must still go out before the socket closes.
        ws.Disconnect();
        SignedInGame.Meanwhile(() => peer.Socket().IsClosed);
        Assert.Equal(["first", "last"], peer.Socket().Received);
    }
}
