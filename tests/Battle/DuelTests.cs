/*
 * Checks how challenges to a duel are answered and how battle messages lead into and out of the
 * battle scene. Play builds a game with a Meeting scene on top, in which DuelController works
 * against a Server that writes down each request. Challenges arrive over the Line, battle messages
 * through the Server's own handler table, and the tests compare Told, which empties the list on
 * each reading. Thus every expected text holds only what happened since the last look.
 */
using System.Text.Json.Nodes;
using Autofac;
using ContentManagers;
using Engine.Scenes;
using Player;
using QM.SceneManagement;
using QMNet;
using Quillmere.Battle;
using Quillmere.Shell;
using UI;
using UI.StrategicMap;

namespace Tests.Battle;

public class DuelTests
{
    /// <summary>
    /// The third text is the answer to a later challenge. It is empty where a new dialog can ask
    /// the player, and a refusal where the accepted duel is still pending or the dialog's scene is
    /// gone.
    /// </summary>
    [Theory]
    [InlineData("duel.accept", "ConnectToBattle Battle.Accept", "refuse 3")]
    [InlineData("duel.cancel", "refuse 1", "")]
    [InlineData("escape", "refuse 1", "")]
    [InlineData("silence", "refuse 1", "")]
    [InlineData("the scene goes", "refuse 1", "refuse 3")]
    public void A_challenge_gets_one_answer(string how, string expected, string later) => Play((screen, server) =>
    {
        var scouting = UIManager.GetComponent<ScoutDialog>()!;
        server.Challenge("1", "hero-2");
        server.Challenge("2", "hero-3"); // the first is still being thought about
        screen.Frames(2);
        Assert.Equal("refuse 2", server.Told);
        Assert.NotNull(UIManager.GetCurrentDialog());
        if (how == "escape") UIManager.Back();
        else if (how == "the scene goes")
        {
            UIManager.Clear();
            // Clearing the dialogs is not enough for this case: the object that holds the scouting
            // dialog must go too, so that nobody is left to show the next challenge.
            scouting.Object.Destroy();
        }
        else if (how != "silence") screen.Click(how);
        else
        {
            // After 1200 more frames the player may still think it over. The next 1300 bring the
            // refusal, so the time limit ends somewhere between the two.
            screen.Frames(24 * 50);
            Assert.Equal("", server.Told);
        }
        // The other cases wait as well, which proves that the time limit adds no second answer to
        // one already given.
        screen.Frames(26 * 50);
        Assert.Equal(expected, server.Told);
        Assert.Null(UIManager.GetCurrentDialog());
        server.Challenge("3", "hero-3");
        Assert.Equal(later, server.Told);
    });

    [Fact]
    public void A_challenger_goes_to_the_field_at_once_and_every_battle_finds_its_scene() => Play((screen, server) =>
    {
        // The challenger is the player's own hero, as set in Play, so no dialog is needed and the
        // duel is accepted at once.
        server.Challenge("1", "own");
        Assert.Equal("ConnectToBattle Battle.Accept", server.Told);
        server.Challenge("2", "hero-2"); // the first has not begun yet
        Assert.Equal("refuse 2", server.Told);
        Assert.Null(UIManager.GetCurrentDialog());
        // No battle state exists yet, so the end of the battle only closes the connection, and no
        // scene is loaded or left.
        server.Push("Battle.Finished"); // before there was anything to see
        Assert.Equal("CloseBattleConnection", server.Told);

        server.Begin();
        server.Push("Battle.Finished"); // while the arena loads: the scene will show it
        server.Challenge("2", "hero-2");
        Assert.Equal("LoadBattler UnloadLocation refuse 2", server.Told);
        // This handler gets no battle id, and the arena is already loading. A cancellation at this
        // point must not tear down the battle that has begun.
        server.Push("Battle.Cancelled"); // the duel that was refused
        Assert.Equal("", server.Told);

        // The same message after a second beginning does leave the scene, and the order of the
        // closing calls is part of what is checked.
        server.Begin();
        server.Push("Battle.Cancelled");
        Assert.Equal("LoadBattler UnloadLocation CloseBattleConnection CloseReflectionConnection LeaveBattler", server.Told);
    });

    [Fact]
    public void A_map_battle_that_comes_between_leaves_no_duel_behind() => Play((screen, server) =>
    {
        server.Challenge("1", "own");
        // After 2300 frames without a beginning the accepted duel no longer blocks others, so the
        // second challenge gets a dialog instead of a refusal.
        screen.Frames(46 * 50); // its line was taken, and nobody told of its end
        server.Challenge("2", "hero-2");
        Assert.Equal("ConnectToBattle Battle.Accept", server.Told);
        Assert.NotNull(UIManager.GetCurrentDialog());
        // The battle begins while the dialog is open. It must close and refuse its challenge
        // before the scenes change, or the challenger would wait for an answer.
        server.Begin();
        Assert.Null(UIManager.GetCurrentDialog());
        Assert.Equal("refuse 2 LoadBattler UnloadLocation", server.Told);
    });

    private static void Play(Action<TestScreen, Server> test) => TestScreen.Run(screen =>
    {
        using var game = new TestProject(install: b => b.RegisterModule<GameInstaller>());
        HeroAPI.ParsePlayer("""{"level":1}""");
        HeroAPI.SetHeroId("own", false);
        screen.Play(Project.Current);
        var (line, server) = (new Line(), new Server());
        // The server needs its bus before a challenge can be pushed. The same Line is registered
        // in the scene, so the controller hears what the server sends.
        server.Bus = line;
        Project.Current.Scenes.LoadOnTop("duel", () => new Meeting(line, server));
        screen.Until(() => Project.Current.Scenes.IsLoaded("duel"), "the dialogs are there");
        test(screen, server);
    });

    private sealed class Meeting(Line line, Server server) : Scene
    {
        protected override void Install(ContainerBuilder builder)
        {
            builder.RegisterModule<UIScenePlayerInstaller>();
            builder.RegisterType<ItemRenderer>();
            builder.RegisterType<BattlerUnits>();
            builder.RegisterInstance(line).As<IReflectionNetManager>().As<IEventManager>();
            builder.RegisterInstance(StandIn.For<IContentAwaiter>());
            builder.RegisterInstance(StandIn.For<ILocationSceneManager>(server.Calls));
            builder.RegisterInstance(server).As<IBattleNetManager>();
            builder.RegisterInstance(StandIn.For<IScenesManager>(server.Calls));
            builder.RegisterInstance(StandIn.For<IConnectionInstaller>(server.Calls));
            // Nothing in the scene asks for the controller, so it must be activated with the
            // container. Without that nobody would listen to the challenges.
            builder.RegisterType<DuelController>().SingleInstance().AutoActivate();
        }

        protected override void Build(SceneObject root) => root.Add("scout").Add(new ScoutDialog { Id = nameof(ScoutDialog) });
    }

    private sealed class Server : IBattleNetManager
    {
        private readonly HandlerTable _handlers = new();

        public Line Bus { get; set; } = null!;
        public List<string> Calls { get; } = [];
        public BattleStateData? BattleState { get; private set; }
        public bool IsWanted => true;
        public bool IsFighting => BattleState != null;
        public bool IsReady => true;
        public bool IsConnected => false;

        /// <summary>What was asked of anybody since the last look.</summary>
        public string Told
        {
            get
            {
                var told = string.Join(' ', Calls);
                Calls.Clear();
                return told;
            }
        }

        public void Challenge(string battle, string hero) =>
            Bus.Push($$"""{"$type":"HeroEvents.DuelRequestAdded","battleId":"{{battle}}","aggressorHeroId":"{{hero}}"}""");

        /// <summary>
        /// The state is set before the message goes out, so that a handler already finds IsFighting
        /// true. Nothing here sets it back to null, so it stays true for the rest of the test.
        /// </summary>
        public void Begin()
        {
            BattleState = new("b", new JsonObject());
            Push("Battle.State");
        }

        public void Push(string name) => _handlers.Dispatch(name, new JsonObject());
        public void AddPersistentHandler(string packetName, PacketHandler handler) => _handlers.Add(packetName, handler);
        /// <summary>
        /// Handlers bound to a scene are dropped, so Push reaches only the persistent ones.
        /// </summary>
        public void AddSceneContextHandler(string packetName, PacketHandler handler) { }
        public void RefuseBattle(string battleId, string heroId, string aggressorId, string sign) => Calls.Add("refuse " + battleId);
        public void SendPacket(Packet packet) => Calls.Add(JsonNode.Parse(packet.json).Text("$type"));
        public void ClearHandlers() { }
        public void SetReady() { }
    }
}
