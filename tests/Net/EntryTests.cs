using Autofac;
using Engine.Scenes;
using Player;
using Practice;
using QM.SceneManagement;
using QMNet;

namespace Tests.Net;

/// <summary>The way of the hero into the world, and back into it.</summary>
public class EntryTests
{
    [Fact]
    public async Task A_hero_lives_in_the_world_of_the_practice_server()
    {
        await using var server = await PracticeServer.Start(new(Pace: 50, IsAuto: true));
        await using var player = await Server.Player.Guest(server.Address, "Аделина");
        var world = new World(isWhole: true);
        // The world's services go into the game's container here, since Open asks the project for
        // the SceneHost registered there.
        using var game = new SignedInGame(new Uri(server.Address).Authority, world.Services);
        Enter(world, game, player);
        Assert.NotEmpty(world.Place.LocationId);
        // What was not missed needs no new interface.
        server.Command("drop bus");
        // Waiting for the restoring first keeps the next line from being satisfied by the old
        // connection, whose loss the client may not have noticed yet.
        game.Until(() => world.Scope.Resolve<EventManager>().Reconnection.IsRestoring);
        game.Until(() => world.Scope.Resolve<EventManager>().IsConnected);
        game.Step(50 * 3);
        game.Linger();
        Assert.Single(world.Calls);
        var purse = world.Scope.Resolve<IHeroResources>();
        var gold = purse.Money;
        server.Command("drop bus");
        server.Command($"gold 7 @{player.HeroId}");
        // Gold given during the break is fetched and put into the purse that is already there, so
        // no scene is loaded again.
        game.Until(() => purse.Money == gold + 7);
        game.Step(50 * 3);
        game.Linger();
        Assert.Single(world.Calls);
        server.Command("drop bus");
        server.Command($"level 1 @{player.HeroId}");
        // A new level, unlike gold, is not patched in: the whole interface is loaded once more.
        game.Until(() => world.Calls.Count == 2);
        Assert.Equal("LoadUI", world.Calls[1]);

        var map = world.Scope.Resolve<IReflectionNetManager>();
        // The callback runs only if the answer fails to come, so it fails the test. The routine
        // has to be done for the wait to end.
        var ping = Project.Current.Loop.Routines.Run(map.Ping(() => Assert.Fail("no pong")));
        game.Until(() => ping.IsDone);

        var battle = world.Scope.Resolve<IBattleNetManager>();
        var (turns, finished) = (0, false);
        // These handlers belong to the scene's table and stay silent until SetReady, though the
        // battle is already joined.
        battle.AddSceneContextHandler("Battle.TurnSwitched", _ => turns++);
        battle.AddSceneContextHandler("Battle.Finished", _ => finished = true);
        map.AddHandler("Reflection.HeroIsAttacked", attack =>
        {
            world.Scope.Resolve<IConnectionInstaller>().ConnectToBattle(
                attack.Text("battleId"), attack.Text("aggressorId"), attack.Text("terrainId"), attack.Text("sign"), false);
            // The line is not open yet. The order waits and goes out once it is.
            battle.SendPacket(new QMNet.Packets.Battle.Accept());
        });
        server.Command("attack sure");
        game.Until(() => battle.BattleState != null);
        // Without this the turns and the end would be held back, and the wait for "finished" could
        // not succeed.
        battle.SetReady();
        game.Until(() => finished);
        game.Step(100);
        Assert.NotEqual(0, turns);
        Assert.Empty(game.Errors);
    }

    /// <summary>Whoever catches up learns that nobody is there before anybody else does. That is no reason to end the game.</summary>
    [Fact]
    public async Task A_server_that_goes_once_more_just_after_it_was_back_throws_nobody_out()
    {
        // The data file carries the hero from the first server to the second. Its random name
        // keeps parallel runs apart.
        var file = Path.Combine(Path.GetTempPath(), $"quillmere-{Guid.NewGuid():N}.json");
        var server = await PracticeServer.Start(new(DataFile: file));
        try
        {
            await using var player = await Server.Player.Guest(server.Address, "Rowena");
            var world = new World(isWhole: true);
            using var game = new SignedInGame(new Uri(server.Address).Authority, world.Services);
            Enter(world, game, player);
            var (bus, purse) = (world.Scope.Resolve<EventManager>(), world.Scope.Resolve<IHeroResources>());
            var gold = purse.Money;
            // A slow answer about the storages leaves time to take the server away while the
            // client is still catching up.
            server.Command("slow /storages 20");
            server.Command("drop bus");
            game.Until(() => !bus.IsConnected);
            // Told by the first question after the break; that about the storages is the next one.
            server.Command($"gold 7 @{player.HeroId}");
            game.Until(() => purse.Money == gold + 7);
            var port = new Uri(server.Address).Port;
            await server.DisposeAsync();
            game.Until(() => !bus.IsConnected);
            game.Step(50 * 3);
            // The client goes on trying the old address, so the new server must take the same
            // port.
            server = await PracticeServer.Start(new(port, file));
            server.Command($"gold 7 @{player.HeroId}");
            // 14 is the 7 kept in the data file plus the 7 given just now, so both the stored and
            // the new gift have arrived.
            game.Until(() => purse.Money == gold + 14);
            game.Step(50 * 3);
            game.Linger();
            // The one call is that of the first entry: the failed catching up has led neither to
            // the login nor to a new interface.
            Assert.Single(world.Calls);
            Assert.Empty(game.Errors);
        }
        finally
        {
            // By now the variable may hold the second server, so whichever was started last is
            // stopped before its file is deleted.
            await server.DisposeAsync();
            File.Delete(file);
        }
    }

    [Fact]
    public async Task What_happens_between_the_heros_state_and_the_open_line_is_not_lost()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Server.Player.Guest(server.Address, "Rowena");
        var world = new World(isWhole: true);
        using var game = new SignedInGame(new Uri(server.Address).Authority, world.Services);
        (LoginAPI.UserId, LoginAPI.Token, HeroAPI.HeroId) = (player.UserId, player.Token, player.HeroId);
        var isAsked = false;
        // The profile is read here without opening the world, which makes a gap between the hero's
        // state and the open line.
        UserAPI.GetUserState(() => HeroAPI.RequestProfile(() => isAsked = true, game.HandleError), game.HandleError);
        game.Until(() => isAsked);
        // Taken before the gift, this amount is what the game believes when the world opens. The 7
        // can only come from catching up afterwards.
        var gold = new HeroResources().Money;
        server.Command($"gold 7 @{player.HeroId}");
        world.Open();
        game.Until(() => world.Calls.Count == 1);
        game.Until(() => world.Scope.Resolve<IHeroResources>().Money == gold + 7);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("myCity1", "LoadCity", 2)]
    [InlineData("citadel", "LoadStrategicMap", 3)]
    [InlineData("", "LoadStrategicMap", 2)]
    public async Task The_hero_enters_where_it_stands(string cityId, string scene, int messages)
    {
        await using var peer = await Peer.Start();
        var world = new World();
        using var game = new SignedInGame(peer.Host, world.Services);
        world.Open();
        game.Until(() => peer.Sockets.Count == 2);
        var map = peer.Socket(path: "/ws/reflection");
        // Two messages go out on the map's line before the server has said where the hero is. Any
        // third one is the answer to that.
        game.Until(() => map.Received.Count == 2);
        map.Send($$"""{"$type":"Reflection.FullHero","locationId":"l","cityId":"{{cityId}}"}""");
        game.Until(() => world.Calls.Count == 1 && map.Received.Count == messages);
        Assert.Equal([scene], world.Calls);
        Assert.Equal(new("l", cityId), world.Place);
        // Only the "citadel" case sends this: the hero is led to the strategic map and must leave
        // the city first. With "myCity1" he enters the city, and with no city there is nothing to
        // leave.
        if (messages == 3) Assert.Equal("""{"$type":"Reflection.LeaveCity"}""", map.Received.Last());

        // Unloading the scene has to close its lines, or they would outlive it.
        world.Close();
        SignedInGame.Meanwhile(() => peer.Sockets.All(socket => socket.IsClosed));
    }

    [Fact]
    public async Task A_dropped_bus_leads_back_to_where_the_hero_is_now()
    {
        await using var peer = await Peer.Start();
        var world = new World();
        using var game = new SignedInGame(peer.Host, world.Services);
        world.Open();
        game.Until(() => peer.Sockets.Count == 2);

        // The battle began after the game had read the hero's state.
        peer.Otherwise = request => (200, request.Contains("/state") ? """{"battle":{"battleId":"b","isDuel":"true"}}""" : """{"nodeId":"n"}""");
        peer.Socket(path: "/stream").Drop();
        game.Until(() => world.Scope.Resolve<IBattleNetManager>().IsConnected);
        Assert.Contains(peer.Requests, request => request.StartsWith("GET /ws/battle?nodeId=n&battleId=b&") && request.EndsWith("&isDuel=true|"));

        // While it runs, the next drop disturbs nothing.
        var asked = peer.Requests.Count;
        peer.Socket(1, "/stream").Drop();
        game.Until(() => peer.Requests.Count > asked);
        game.Linger();
        game.Step(150);
        // Opening a socket counts as a request too, so the one extra is the new /stream itself. A
        // question about the hero's state would make it two.
        Assert.Equal(asked + 1, peer.Requests.Count);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("{}", "(2011) ")]
    [InlineData("""{"battle":{"battleId":"b"}}""", "(2016) ")]
    public async Task A_server_that_falls_silent_on_the_way_keeps_nobody_waiting(string hero, string error)
    {
        await using var peer = await Peer.Start();
        var world = new World();
        using var game = new SignedInGame(peer.Host, world.Services);
        // "{}" sends the hero to the map and a battle id to that battle, so the same silence ends
        // in two different errors.
        HeroAPI.ParsePlayer(hero);
        world.Open();
        game.Until(() => peer.Sockets.Count == 2);
        game.Linger(); // until the client knows it too
        game.Step(50 * 25);
        // After 1250 steps the client must still be patient. Within the next 500 it gives up, and
        // does so exactly once.
        Assert.Empty(game.Errors);
        game.Step(50 * 10);
        Assert.StartsWith(error, Assert.Single(game.Errors));
    }

    /// <param name="isRetired">The hero was that of the tutorial, and this was its last battle.</param>
    [Theory, InlineData(false, "LoadUI"), InlineData(true, "LoadLogin")]
    public async Task Whose_battle_ended_without_him_is_told_and_led_back(bool isRetired, string way)
    {
        await using var peer = await Peer.Start();
        var world = new World();
        using var game = new SignedInGame(peer.Host, world.Services);
        HeroAPI.ParsePlayer("""{"battle":{"battleId":"b"}}""");
        world.Open();
        game.Until(() => peer.Sockets.Count == 2);
        game.Until(() => world.Scope.Resolve<IBattleNetManager>().IsConnected);
        // Set only after the battle is joined, so that it decides the way back and not the way in.
        HeroAPI.IsSuperHero = isRetired;
        var asked = 0;
        // The state is refused twice and given at the third request, while the battle itself is
        // over. The two failures must not show up as errors.
        peer.Otherwise = request => !request.Contains("/state") ? (404, """{"code":"battle.over"}""") : ++asked < 3 ? (500, "") : (200, "{}");
        peer.Socket(path: "/ws/battle").Drop();
        game.Until(() => world.Calls.Count == 1);
        Assert.Equal([way], world.Calls);
        Assert.Equal((1, 0), (game.Notices.Count, game.Errors.Count));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Who_comes_just_too_late_for_his_battle_is_not_left_waiting(bool answers)
    {
        await using var peer = await Peer.Start();
        var world = new World();
        using var game = new SignedInGame(peer.Host, world.Services);
        HeroAPI.ParsePlayer("""{"battle":{"battleId":"b"}}""");
        world.Open();
        game.Until(() => peer.Sockets.Count == 2);
        // The answers are prepared before the cancellation is sent, because the client may ask at
        // once when it hears of it.
        peer.Otherwise = _ => (200, "{}");
        if (!answers) peer.Hold();
        peer.Socket(path: "/ws/battle").Send("""{"$type":"Battle.Cancelled"}""");
        game.Until(() => game.Notices.Count == 1);
        if (answers)
        {
            game.Until(() => world.Calls.Count == 1);
            Assert.Equal(["LoadUI"], world.Calls);
        }
        else
        {
            game.Step(50 * 20);
            // A dot does not match a line break, so the pattern demands a message of at least two
            // lines with text in both.
            Assert.Matches(@"^\(2006\) .+\n.+", Assert.Single(game.Errors));
        }
    }

    [Fact]
    public async Task Waking_up_without_a_map_leads_to_the_start()
    {
        await using var peer = await Peer.Start();
        var world = new World();
        using var game = new SignedInGame(peer.Host, world.Services);
        world.Open();
        game.Until(() => peer.Sockets.Count == 2);
        var host = Project.Get<SceneHost>();
        host.Pause(true);
        // Going to sleep changes nothing. The check for a map is made on waking.
        Assert.Empty(world.Calls);
        world.Scope.Resolve<IConnectionInstaller>().CloseReflectionConnection();
        host.Pause(false);
        Assert.Equal(["LoadLogin"], world.Calls);

        // A line that died meanwhile is restored like any other, also one that only keeps silent.
        var map = world.Scope.Resolve<IReflectionNetManager>();
        world.Scope.Resolve<IConnectionInstaller>().ConnectToReflection(false);
        game.Until(() => peer.Sockets.Count == 3 && map.IsWorking()); // the server may know of a line before the client does
        // With a working map, waking must not lead away; the drop that follows is mended as usual.
        host.Pause(false);
        peer.Socket(2).Drop();
        game.Until(() => peer.Sockets.Count == 4 && map.IsWorking());
        game.Step(150);
        host.Pause(false);
        // The peer never answers on the fourth line, so waking finds it silent and replaces it
        // though it was not dropped. Sockets already closed stay in the count.
        game.Until(() => peer.Sockets.Count == 5);
        Assert.Single(world.Calls);

        // In battle there may be no map, and need not be.
        world.Scope.Resolve<IConnectionInstaller>().ConnectToBattle("b", "", "", "", false);
        game.Until(() => world.Scope.Resolve<IBattleNetManager>().IsConnected);
        host.Pause(false);
        Assert.Single(world.Calls);

        // Its line is restored, too.
        game.Step(5); // until the client has heard that it is open
        world.Scope.Resolve<IConnectionInstaller>().CloseReflectionConnection();
        // Holding the answers keeps the battle from coming back before the game wakes. There is
        // then neither map nor open battle line, and only the battle being restored keeps the hero
        // from the login.
        peer.Hold();
        peer.Socket(path: "/ws/battle").Drop();
        game.Until(() => !world.Scope.Resolve<IBattleNetManager>().IsConnected);
        host.Pause(false);
        Assert.Single(world.Calls);
    }

    /// <summary>The whole way of a player who signs in.</summary>
    private static void Enter(World world, SignedInGame game, Server.Player player)
    {
        (LoginAPI.UserId, LoginAPI.Token, HeroAPI.HeroId) = (player.UserId, player.Token, player.HeroId);
        // The three ids must be set before the first request. The world opens only when both
        // answers are in, and the first noted call means that the hero has arrived.
        UserAPI.GetUserState(() => HeroAPI.RequestProfile(world.Open, game.HandleError), game.HandleError);
        game.Until(() => world.Calls.Count == 1);
    }

    /// <summary>The main interface's scene with its connections and nothing else; notes where the hero was led.</summary>
    /// <param name="isWhole">With all that the hero has.</param>
    private sealed class World(bool isWhole = false) : Scene
    {
        public List<string> Calls { get; } = [];

        public void Services(ContainerBuilder builder)
        {
            builder.RegisterType<SceneHost>().SingleInstance();
            builder.RegisterInstance(StandIn.For<IScenesManager>(Calls));
        }

        /// <summary>
        /// The scene host is handed this very object, so the test can read the scope of the loaded
        /// scene from it.
        /// </summary>
        public void Open() => Project.Get<SceneHost>().LoadOnTop("UI", () => this);
        public void Close() => Host.Unload(this);
        public Location Place => Scope.Resolve<IHeroStateHolder>().Location;

        protected override void Install(ContainerBuilder builder)
        {
            builder.RegisterModule<UISceneNetManagersInstaller>();
            // The tests with a Peer need only the hero's place and likeness. Registering the rest
            // would take data the Peer does not give.
            if (isWhole)
            {
                builder.RegisterModule<UIScenePlayerInstaller>();
                return;
            }
            builder.RegisterType<HeroStateHolder>().As<IHeroStateHolder>().SingleInstance();
            builder.RegisterType<HeroLikeness>();
        }

        protected override void Build(SceneObject root)
        {
            root.Add<EventBusConnectionInitializer>();
            root.Add<MissedEvents>();
            root.Add<ConnectionChecker>();
        }
    }
}
