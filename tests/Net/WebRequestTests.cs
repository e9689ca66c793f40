/*
 * Checks what callers of WebRequest and HeroAPI hear for good, bad and missing answers, and how an
 * answer's time sets ServerClock. Each test sets the peer's answer, starts the call and lets the
 * game run until a callback has come, since the outcome arrives while the game steps.
 */
using QMNet;
using Utils.WebRequest;

namespace Tests.Net;

public class WebRequestTests
{
    [Theory]
    [InlineData(200, "{\"a\":5}", "5")]
    [InlineData(200, "rubbish", "failed: ")]
    [InlineData(200, "", "failed: ")]
    [InlineData(200, "7", "failed: ")]
    [InlineData(200, "{\"a\":\"boom\"}", "failed: ")]
    [InlineData(400, "{\"code\":1}", "failed: {\"code\":1}")]
    [InlineData(500, "", "failed: ")]
    public async Task Each_answer_has_one_outcome(int status, string body, string expected)
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        peer.Otherwise = _ => (status, body);
        var heard = new List<string>();
        // The first function turns the answer into a value. If it throws, as for "boom", the call
        // fails with an empty text, and "end" still follows.
        WebRequest.Post(ServerUrl.Http($"x"), new Packet().AddField("n", 1))
            .Run(json => json.Text("a") == "boom" ? throw new FormatException() : json.Text("a"), heard.Add, error => heard.Add($"failed: {error}"))
            .OnComplete(() => heard.Add("end"));
        game.Until(() => heard.Contains("end"));
        // More steps, so that a second outcome would be caught.
        game.Step(5);
        Assert.Equal([expected, "end"], heard);
        Assert.Equal(["POST /x|{\"n\":1}"], peer.Requests);
    }

    /// <summary>An order needs no answer but that it was taken; only what cannot come from the game's server says nothing of the kind.</summary>
    [Theory]
    [InlineData(200, "ok", "taken")]
    [InlineData(200, "", "taken")]
    [InlineData(200, "{}", "taken")]
    [InlineData(200, "\n<!DOCTYPE html><html>Welcome!</html>", "refused: ")]
    [InlineData(502, "<html>Bad gateway</html>", "refused: ")]
    [InlineData(400, "Not now", "refused: Not now")]
    public async Task An_order_that_met_only_a_page_is_not_done(int status, string body, string expected)
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        peer.Otherwise = _ => (status, body);
        string? heard = null;
        HeroAPI.SendHeroData(" ", "buy", _ => heard = "taken", error => heard = $"refused: {error}");
        game.Until(() => heard != null);
        Assert.Equal(expected, heard);
    }

    [Fact]
    public async Task The_servers_clock_counts_where_the_players_is_wrong()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        // The order matters: after 7200 seconds, a difference of only 2 must bring the offset back
        // to 0 and not leave the old one standing.
        foreach (var (ahead, counted) in new[] { (-3600, -3600), (7200, 7200), (2, 0), (0, 0) })
        {
            peer.ClockAhead = TimeSpan.FromSeconds(ahead);
            double heard;
            var tries = 20; // the servers of tests beside this one set the same clock
            do
            {
                var ended = false;
                WebRequest.Get(ServerUrl.Http($"x")).Run(null, null).OnComplete(() => ended = true);
                game.Until(() => ended);
                // The offset now in use, in seconds: how far the game's idea of server time is
                // from this machine's clock.
                heard = (ServerClock.UtcNow - DateTime.UtcNow).TotalSeconds;
            }
            while (Math.Abs(heard - counted) > 2 && --tries > 0);
            Assert.Equal(counted, heard, tolerance: 2);
            // Two of its six hours are over.
            var begun = DateTimeOffset.UtcNow.AddSeconds(heard).AddHours(-2).ToUnixTimeMilliseconds();
            // Both values are in milliseconds: 4 hours left and begun 2 hours ago by the server's
            // clock, which makes 21600 seconds. With the server 7200 seconds ahead, the local
            // clock would see no time gone and give only 4 hours.
            var craft = new Crafting.CraftingState(new System.Text.Json.Nodes.JsonObject { ["timeLeft"] = 4 * 3600_000, ["startTime"] = begun });
            Assert.Equal(6 * 3600, craft.Duration, tolerance: 5);
        }
    }

    [Fact]
    public async Task Busy_signs_end_whatever_the_callback_does()
    {
        await using var peer = await Peer.Start();
        using var game = new SignedInGame(peer.Host);
        var ended = false;
        // Here the success callback itself throws. That must not turn into a call of the error
        // callback, as the answer has already been delivered, and OnComplete must still come.
        WebRequest.Get(ServerUrl.Http($"x"))
            .Run(_ => throw new InvalidOperationException("a screen that cannot"), _ => Assert.Fail("twice"))
            .OnComplete(() => ended = true);
        game.Until(() => ended);
        var headers = Assert.Single(peer.Headers);
        // The token goes into the header as it is, without the escaping an address needs.
        Assert.Equal(("application/json;charset=utf-8", "to&ken"), (headers.ContentType.ToString(), headers["Token"].ToString()));
    }

    /// <summary>
    /// One address refuses the connection, the other is no address at all. Both must reach the
    /// error callback with an empty text and not throw at the caller.
    /// </summary>
    [Theory]
    [InlineData("127.0.0.1:1")]
    [InlineData("not a host")]
    public void Without_a_server_a_call_fails(string host)
    {
        using var game = new SignedInGame(host);
        string? error = null;
        WebRequest.Get(ServerUrl.Http($"x")).Run(_ => Assert.Fail("answered"), text => error = text);
        game.Until(() => error != null);
        Assert.Equal("", error);
    }
}
