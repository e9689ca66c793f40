/*
 * Runs a real battle scene in a test window while the test itself plays the server. Play builds
 * the project and the hero, then the constructor opens this scene as the main interface, pushes
 * the battle's state and loads the battle scene on top. From then on the test sends messages with
 * Push or HandOver, lets time go by with Pass or Rest, and reads the outcome from View and Model.
 * Both directions meet in one BattleNetManager: Push feeds it directly, and the container hands it
 * out wrapped in Ear, which keeps outgoing packets in Sent.
 */
using System.Text.Json.Nodes;
using Autofac;
using Engine.Scenes;
using Player;
using QM.SceneManagement;
using QMNet;
using Quillmere.Battle;
using Quillmere.Shell;
using StrategicalMap;

namespace Tests.Battle;

/// <summary>The battle as players see it, in the window, with a server that the test plays.</summary>
internal sealed class WatchedBattle : Scene
{
    private readonly BattleNetManager _net = new();

    private WatchedBattle(TestScreen screen, JsonNode state)
    {
        Screen = screen;
        screen.Play(Project.Current);
        Project.Current.Scenes.Add(SceneNames.Battler, () => new BattleScene());
        Project.Current.Scenes.LoadOnTop("main", () => this);
        screen.Until(() => IsOpen, "the main interface is there");
        // The state goes in once the main scene is open and before the battle scene is loaded, so
        // that scene starts with a battle already received.
        Push(state);
        Project.Current.Scenes.LoadOnTop(SceneNames.Battler);
        screen.AwaitScene(SceneNames.Battler);
    }

    public TestScreen Screen { get; }
    public List<string> Calls { get; } = [];
    public List<string> Sent { get; } = [];
    public BattleView View => Part<BattleView>();
    public BattleModel Model => Project.Current.Scenes.Find(SceneNames.Battler)!.Scope.Resolve<BattleModel>();

    /// <summary>Those of which something is or may still be seen.</summary>
    public IEnumerable<SpellFX> Spells => View.Object.FindDown<SpellFX>();

    /// <param name="troops">As <see cref="PlayedBattle"/> reads them.</param>
    /// <param name="hero">As the server describes the player's.</param>
    public static void Play(string[] troops, Action<WatchedBattle> test, string more = "{}", bool waits = true, string hero = "{}", Action? prepare = null,
        params (int Cell, int Code)[] arena) => TestScreen.Run(screen =>
    {
        using var project = new TestProject(install: b => b.RegisterModule<GameInstaller>());
        HeroAPI.SetHeroId("own", false);
        HeroAPI.ParsePlayer(hero);
        // Project and hero exist by now but no scene does, so this is the last moment to change
        // what the scenes will find.
        prepare?.Invoke();
        var battle = new WatchedBattle(screen, PlayedBattle.StateOf(troops, more, arena));
        if (waits) screen.Until(() => battle._net.IsReady, "the arena stands");
        test(battle);
    });

    public void Push(string name, string fields = "{}")
    {
        // The fields must be a JSON object without a $type of its own, or AsObject or Insert
        // throws. The name goes in front: X with {"a":1} becomes {"$type":"X","a":1}.
        var message = JsonNode.Parse(fields)!.AsObject();
        message.Insert(0, "$type", name);
        Push(message);
    }

    /// <summary>The server gives the word to a troop.</summary>
    public void HandOver(string troop) => Push("Battle.ActiveTroopUpdated", PlayedBattle.TurnOf(troop));

    public void Push(JsonNode message) => _net.ParseReplyAndReact(message.ToJsonString());

    /// <summary>Time passes, and nobody looks.</summary>
    public void Pass(double seconds) => Screen.Pass((int)Math.Ceiling(seconds * 50));

    /// <summary>Until nothing moves any more; tells after how many seconds.</summary>
    public double Rest(double longest = 60)
    {
        var began = Project.Current.Loop.Now;
        // The first .06 seconds (3 steps of 1/50) let a message just pushed set something in
        // motion; without them the check could succeed before anything has begun. After that it
        // looks again after each single step. With the two closing steps, even a battle in which
        // nothing moves reports about a tenth of a second.
        for (Pass(.06); !View.NoAnimationsPlaying(); Pass(.02)) Assert.True(Project.Current.Loop.Now - began < longest, "It never comes to rest.");
        Pass(.04);
        return Project.Current.Loop.Now - began;
    }

    protected override void Install(ContainerBuilder builder)
    {
        builder.RegisterModule<UIScenePlayerInstaller>();
        builder.RegisterModule<UI.UiArea>();
        builder.RegisterModule<MapArea>();
        builder.RegisterType<AutoBattle>().SingleInstance();
        // Ear must wrap the same _net that Push feeds and Play waits on; a second manager would
        // not hear the pushed messages.
        builder.RegisterInstance(new Ear(_net, Sent)).As<IBattleNetManager>();
        builder.RegisterInstance(StandIn.For<IEventManager>());
        builder.RegisterInstance(StandIn.For<IReflectionNetManager>());
        builder.RegisterInstance(StandIn.For<IConnectionInstaller>(Calls));
        builder.RegisterInstance(StandIn.For<IScenesManager>(Calls));
        builder.RegisterInstance(StandIn.For<IErrorHandler>()); // there is no server to bring the catalogues
    }

    protected override void Build(SceneObject root)
    {
        root.Add("rewards").Add(new UI.RewardScreen { Id = nameof(UI.RewardScreen) });
        root.Add("bank").Add(new UI.UIDialog { Id = "bank" });
    }

    /// <summary>
    /// Searches anew at each call, and throws unless the battle scene is loaded and holds exactly
    /// one T.
    /// </summary>
    private static T Part<T>() where T : class => Project.Current.Scenes.Find(SceneNames.Battler)!.Root.FindDown<T>().Single();

    /// <summary>The real connection, but for what is said into it.</summary>
    private sealed class Ear(BattleNetManager net, List<string> sent) : IBattleNetManager
    {
        public BattleStateData? BattleState => net.BattleState;
        public bool IsWanted => net.IsWanted;
        public bool IsFighting => net.IsFighting;
        public bool IsReady => net.IsReady;
        public bool IsConnected => net.IsConnected;
        public void AddSceneContextHandler(string packetName, PacketHandler handler) => net.AddSceneContextHandler(packetName, handler);
        public void AddPersistentHandler(string packetName, PacketHandler handler) => net.AddPersistentHandler(packetName, handler);
        /// <summary>
        /// Nothing goes out: the JSON is kept in the order of sending, for the test to compare.
        /// </summary>
        public void SendPacket(Packet packet) => sent.Add(packet.json);
        public void ClearHandlers() => net.ClearHandlers();
        public void RefuseBattle(string battleId, string heroId, string aggressorId, string sign) { }
        public void SetReady() => net.SetReady();
    }
}
