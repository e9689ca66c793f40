/*
 * Checks that faults ordered on purpose strike where they are aimed and leave the rest working.
 * Orders reach the server through Command or a post to /practice/refuse, and the tests then watch
 * requests, the bus and the map line for the effect. A name after @ picks one hero, so a second
 * player serves as the witness who must notice nothing.
 */
using Practice;

namespace Tests.Server;

public class FaultTests
{
    [Fact]
    public async Task Calls_go_wrong_as_ordered_and_right_again()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Victim");
        // The order gives a path, a code and a count: the next two calls to /crystals fail with
        // code 308 and the third succeeds.
        await player.Ask("POST", "/practice/refuse", "/crystals 308 2");
        // No count is given here, and one call is spoiled: the first /state below gets HTML, the
        // second is normal again. The calls to /crystals in between do not use it up.
        server.Command("rubbish /state");
        Assert.Equal(400, (await player.Ask("GET", "/crystals")).Status);
        Assert.Contains("\"code\":\"308\"", (await player.Ask("GET", "/crystals")).Text);
        Assert.Equal(200, (await player.Ask("GET", "/crystals")).Status);
        Assert.StartsWith("<html>", (await player.Ask("GET", player.HeroPath + "/state")).Text);
        await player.Send("GET", player.HeroPath + "/state");
    }

    [Fact]
    public async Task Console_reaches_the_hero_it_names()
    {
        await using var server = await PracticeServer.Start(new(Pace: 50));
        await using var first = await Player.Guest(server.Address, "First");
        await using var second = await Player.Guest(server.Address, "Second");
        var bus = await first.Bus();
        // Left unread until the end, where its first text must be the maintenance notice. An event
        // meant for First would show up there instead.
        var unwanted = await second.Bus();
        Assert.Equal("done", server.Command("level 2 @First"));
        // The value is the number of levels gained: a new hero at level 1 gains 2 and stands at
        // level 3.
        Assert.Equal(2, (await bus.Next("HeroEvents.LevelUpped"))["value"]!.GetValue<int>());
        Assert.Equal(3, (await first.Send("GET", first.HeroPath + "/state"))["level"]!.GetValue<int>());

        server.Command("silent");
        var (map, _) = await first.EnterMap();
        // Sent before the attack is ordered, so that an answer would be met on the way to it.
        await map.Send("ping");
        server.Command("attack sure @First");
        // The attack comes with no "pong" before it.
        string? text;
        do
            Assert.NotEqual("pong", text = await map.Text());
        while (!text!.Contains("HeroIsAttacked"));

        server.Command("drop bus @First");
        // Text gives null once the line has closed, so the loop ends when the drop has taken
        // effect.
        while (await bus.Text() is not null) { }
        server.Command("ban @First");
        // The ban closes the hero's path with 403, while the user's state can still be read and
        // tells of it.
        Assert.Equal(403, (await first.Ask("GET", first.HeroPath + "/state")).Status);
        Assert.True((await first.Send("GET", $"/users/{first.UserId}/state"))["isBanned"]!.GetValue<bool>());
        server.Command("maintenance");
        Assert.Contains("DontWorryBeHappy", await unwanted.Text());
    }

    [Fact]
    public async Task A_deaf_line_misses_what_happens_and_breaks_off()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Deaf");
        var bus = await player.Bus();
        server.Command("deaf bus 1");
        server.Command("level");
        // Ends when the line breaks off, and until then no text may tell of the new level.
        while (await bus.Text() is { } text)
            Assert.DoesNotContain("LevelUpped", text);
        // The level did rise from 1 to 2, so the news was lost and not the change itself.
        Assert.Equal(2, (await player.Send("GET", player.HeroPath + "/state"))["level"]!.GetValue<int>());
    }
}
