/*
 * Checks how guests get into the world, who may act for whom, and what the world file keeps from
 * one run to the next. A test starts a PracticeServer, signs players in at its address and speaks
 * through requests, the bus and the map or battle lines. The saving tests hand one file to several
 * servers in turn through StartAndLeave, which stops its server before it returns. Map and bus
 * lines are read in order, so moving a read changes which message it meets.
 */
using System.Text.Json.Nodes;
using Practice;
using Practice.Saves;

namespace Tests.Server;

public class EntryTests
{
    [Fact]
    public async Task Guest_walks_from_sign_in_to_the_map()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address);
        var tutorial = (await player.Send("GET", $"/users/{player.UserId}/state"))["superHeroId"]!.GetValue<string>();
        Assert.NotEmpty(tutorial);

        // The hero's id comes from the user's state and has to be set before HeroPath is used
        // below.
        player.HeroId = tutorial;
        Assert.Equal("super-hero", (await player.Send("GET", player.HeroPath + "/state"))["raceId"]!.GetValue<string>());
        await player.Bus();
        var map = await player.Map();
        await map.Send("""{"$type":"Reflection.RequireLocationState"}""");
        await map.Send("""{"$type":"Reflection.RequireOwnProfile"}""");
        var location = await map.Next("World.Location");
        // The terrain holds one entry per cell, so 4 columns and 3 rows would need exactly 12.
        Assert.Equal(location["columns"]!.GetValue<int>() * location["rows"]!.GetValue<int>(), location["terrain"]!.AsArray().Count);
        Assert.Equal(tutorial, (await map.Next("Reflection.FullHero"))["id"]!.GetValue<string>());
        await map.Send("ping");
        var heard = ""; // bots may move in between
        // Reads at most 50 texts, so a missing answer fails the assertion below and shows the last
        // text heard.
        for (var left = 50; left > 0 && heard != "pong"; left--) heard = await map.Text();
        Assert.Equal("pong", heard);

        await map.Send("""{"$type":"Reflection.FullUpdate"}""");
        // The loop has read everything up to the pong, so this FullHero is a later one than that
        // checked above.
        await map.Next("Reflection.FullHero");
    }

    [Fact]
    public async Task Tutorial_hero_stays_until_its_battle_is_over()
    {
        await using var server = await PracticeServer.Start(new(Pace: 50));
        await using var player = await Player.Guest(server.Address);
        // Legend is asked anew each time, because superHeroId changes once the tutorial is over.
        player.HeroId = await Legend();
        var bus = await player.Bus();
        var (map, _) = await player.EnterMap();
        Assert.Equal(player.HeroId, await Legend());

        server.Command("attack sure");
        var battle = await player.Fight(await map.Next("Reflection.HeroIsAttacked"));
        await battle.Next("Battle.State");
        // Retreating ends the battle at once and as a loss, which isTutorialWin reports further
        // down.
        await battle.Send("""{"$type":"Battle.Retreat","isSafe":false}""");
        await battle.Next("Battle.Finished");
        // The result can still be looked at.
        Assert.Equal(player.HeroId, await Legend());
        // Up to here the state still names the hero. The battle line is closed before waiting for
        // SuperHeroUpdated, and the state is read after that event, so the last check does not
        // race the change.
        battle.Dispose();
        Assert.False((await bus.Next("UserEvents.SuperHeroUpdated"))["isTutorialWin"]!.GetValue<bool>());
        Assert.Equal("", await Legend());

        async Task<string> Legend() => (await player.Send("GET", $"/users/{player.UserId}/state"))["superHeroId"]!.GetValue<string>();
    }

    [Fact]
    public async Task Account_outlives_the_server_and_a_broken_file_is_kept_aside()
    {
        // The folder belongs to this test alone, so the search for "*.broken-*" below can demand
        // exactly one match.
        var folder = Directory.CreateTempSubdirectory();
        var file = Path.Combine(folder.FullName, "world.json");
        // The player outlives the server it signed in on; Return later brings the same account to
        // a server at another address.
        await using var player = await StartAndLeave(file, async address => await Player.Guest(address, "Аделина"));
        await StartAndLeave(file, async address =>
        {
            await using var back = player.Return(address);
            Assert.Equal("Аделина", (await back.Send("GET", $"/users/{player.UserId}/state"))["heroes"]![0]!["name"]!.GetValue<string>());
            return true;
        });

        // The first files were a bare list of accounts. What a newer server has saved there stays.
        var saved = JsonNode.Parse(await File.ReadAllTextAsync(file, TestContext.Current.CancellationToken))!;
        // Writes just the accounts array to the file, while the whole document stays in saved for
        // the next step.
        await File.WriteAllTextAsync(file, saved["accounts"]!.ToJsonString(), TestContext.Current.CancellationToken);
        await StartAndLeave(file, async address =>
        {
            await using var back = player.Return(address);
            return await back.Send("GET", $"/users/{player.UserId}/state");
        });
        // A key put into the shared part by hand has to come through a load and a save unchanged.
        saved["shared"]!["from-later"] = new JsonArray(1, "two");
        await File.WriteAllTextAsync(file, saved.ToJsonString(), TestContext.Current.CancellationToken);
        await StartAndLeave(file, address => Player.Guest(address));
        saved = JsonNode.Parse(await File.ReadAllTextAsync(file, TestContext.Current.CancellationToken))!;
        Assert.Equal("""[1,"two"]""", saved["shared"]!["from-later"]!.ToJsonString());
        // One account is the first player's, restored from saved, and the other is the guest who
        // has just signed in.
        Assert.Equal(2, saved["accounts"]!.AsArray().Count);

        // The first 100 characters make a JSON document that breaks off midway. The server must
        // still start and take a guest, and the cut text must turn up unchanged in the one file
        // set aside.
        var cut = (await File.ReadAllTextAsync(file, TestContext.Current.CancellationToken))[..100];
        await File.WriteAllTextAsync(file, cut, TestContext.Current.CancellationToken);
        await StartAndLeave(file, address => Player.Guest(address));
        Assert.Equal(cut, await File.ReadAllTextAsync(Assert.Single(Directory.GetFiles(folder.FullName, "*.broken-*")), TestContext.Current.CancellationToken));
        folder.Delete(true);
    }

    [Fact]
    public async Task A_world_is_kept_by_one_server_and_saved_once_there_is_room()
    {
        using var world = new WorldFile();
        string file = world;
        await StartAndLeave(file, async address =>
        {
            // The outer server is still running on this file, so a second one must refuse to
            // start.
            await Assert.ThrowsAsync<WorldTakenException>(() => PracticeServer.Start(new(DataFile: file)));
            var obstacle = Directory.CreateDirectory($"{file}.next"); // stops the server as a full disk does
            await using var player = await Player.Guest(address, "Squeezed");
            // The guest is in the world already, but with the obstacle in place the name cannot
            // have reached the file.
            Assert.False(IsSaved());
            obstacle.Delete();
            while (!IsSaved()) await Task.Delay(100, TestContext.Current.CancellationToken);
            return true;
        });
        // Starting again on the same path shows that a stopped server gives the world up.
        await StartAndLeave(file, address => Player.Guest(address));

        // The file may not exist yet, and reading it then would throw, so existence is checked
        // first. The guest's name serves as the mark of a finished save.
        bool IsSaved() => File.Exists(file) && File.ReadAllText(file).Contains("Squeezed");
    }

    [Fact]
    public async Task Nobody_acts_for_somebody_else()
    {
        await using var server = await PracticeServer.Start(new());
        await using var owner = await Player.Guest(server.Address, "Owner");
        await using var thief = await Player.Guest(server.Address, "Thief");
        // Another user's path is forbidden with 403. Under the thief's own path the owner's hero
        // is simply not found, hence 404.
        Assert.Equal(403, (await thief.Ask("GET", owner.HeroPath + "/state")).Status);
        Assert.Equal(404, (await thief.Ask("GET", $"/users/{thief.UserId}/heroes/{owner.HeroId}/state")).Status);
        // Replaces the thief's credentials with an unknown one, giving 401 even for its own state.
        // It comes last because the thief's earlier requests need the real one.
        thief.Use(thief.UserId, "made-up");
        Assert.Equal(401, (await thief.Ask("GET", $"/users/{thief.UserId}/state")).Status);
    }

    /// <summary>
    /// Awaits the visit before the server is disposed, and disposes the server before the caller
    /// gets the result. Callers can therefore read or rewrite the file with no server of this
    /// method running on it.
    /// </summary>
    private static async Task<T> StartAndLeave<T>(string file, Func<string, Task<T>> visit)
    {
        await using var server = await PracticeServer.Start(new(DataFile: file));
        return await visit(server.Address);
    }
}
