/*
 * Checks how the scene manager swaps city, map and battle: one of them is shown at a time, and a
 * request that is overtaken leaves no trace. The scenes are empty, and the doubles for overlays
 * and connections write their calls into one shared list, so their order can be compared. Loading
 * spreads over frames, so a test asks for a scene, calls Settle to run the loop, and only then
 * looks at Shown or the list.
 */
using System.Collections;
using System.Text.Json.Nodes;
using Autofac;
using Engine.Scenes;
using QM.SceneManagement;
using QMNet;
using UI;

namespace Tests.Shell;

public sealed class ScenesManagerTests : IDisposable
{
    private readonly List<string> _calls = [];
    private readonly TestScene _scene;
    private readonly SceneHost _scenes;
    private readonly AsyncScenesManager _manager;
    private readonly Connections _connections;

    /// <summary>
    /// xUnit makes a new object for each test, so scenes and calls start afresh every time.
    /// </summary>
    public ScenesManagerTests()
    {
        _scene = TestScene.Open(b =>
        {
            b.RegisterType<ComponentRegistry>().SingleInstance();
            b.RegisterType<DialogStack>().SingleInstance();
        });
        _scenes = _scene.Project.Scope.Resolve<SceneHost>();
        foreach (var name in (string[])[SceneNames.City, SceneNames.StrategicMap, SceneNames.Battler]) _scenes.Add(name, () => new Empty());
        _connections = new(_calls);
        // One object stands for all three connections. Both overlays write the same words, so the
        // list does not tell which of them came on.
        _manager = new(_scenes, new Overlay(_calls), new Overlay(_calls), _connections, _connections, _connections);
    }

    public void Dispose() => _scene.Dispose();

    /// <summary>
    /// Leaves out the first open scene, which was there before the manager loaded anything.
    /// </summary>
    private string[] Shown => [.. _scenes.Open.Skip(1).Select(s => s.Name)];

    /// <summary>
    /// Runs frames until nothing is loading any more; without it the scene asked for would not be
    /// there yet.
    /// </summary>
    private void Settle() => Patience.Until(() => _scenes.Loading.Count == 0, "all is loaded", _scene.Project.Loop.Advance);

    [Fact]
    public void The_city_the_map_and_the_battle_take_each_others_place()
    {
        _manager.LoadStrategicMap();
        Settle();
        Assert.Equal([SceneNames.StrategicMap], Shown);

        _manager.LoadCity();
        // Asked for twice before a frame has passed, yet the city must come only once.
        _manager.LoadCity();
        Settle();
        Assert.Equal([SceneNames.City], Shown);

        _connections.BattleState = new("battle", new JsonObject());
        _manager.LoadBattler();
        _manager.LoadBattler();
        Settle();
        Assert.Equal([SceneNames.Battler], Shown);
    }

    [Fact]
    public void A_scene_shown_already_is_made_anew_without_its_old_handlers()
    {
        _manager.LoadCity();
        Settle();
        var before = _scenes.Find(SceneNames.City);
        // Forgets the calls of the first load, so that the list below belongs to the second alone.
        _calls.Clear();
        _manager.LoadCity();
        Settle();
        Assert.Equal([SceneNames.City], Shown);
        Assert.NotSame(before, _scenes.Find(SceneNames.City));
        // The loader covers the screen before the old handlers go. The battle's handlers are not
        // touched here.
        Assert.Equal(["loader on", "bus cleared", "map cleared"], _calls);
    }

    [Fact]
    public void An_overtaken_scene_never_comes_and_leaves_its_successors_handlers_alone()
    {
        _manager.LoadStrategicMap();
        _manager.LoadCity();
        // Cleared after both requests and before the first frame: what is recorded from here on
        // would be a late clearing, which could remove handlers the city has just set up.
        _calls.Clear();
        Settle();
        // A few more frames give the overtaken map a chance to turn up late.
        _scene.Frames(5);
        Assert.Equal([SceneNames.City], Shown);
        Assert.Empty(_calls);
    }

    private sealed class Empty : Scene
    {
        protected override void Build(SceneObject root) { }
    }

    private sealed class Overlay(List<string> calls) : IBattleLoader
    {
        public float LoadBeganTime { get; set; }
        public void Init(BattleStateData battleState) { }
        public void Enable() => calls.Add("loader on");
        public void SetText(string text) { }
        public void SetLoadProgress(float value) { }
        public void Disable() => calls.Add("loader off");
    }

    private sealed class Connections(List<string> calls) : IEventManager, IReflectionNetManager, IBattleNetManager
    {
        public BattleStateData? BattleState { get; set; }
        public bool IsReady => true;
        public bool IsConnected => true;
        public event NetEvent? OnDisconnect { add { } remove { } }
        public event NetEvent? OnLost { add { } remove { } }
        /// <summary>
        /// Implemented once per interface, so that three methods of the same name leave different
        /// words in the list.
        /// </summary>
        void IEventManager.ClearHandlers() => calls.Add("bus cleared");
        void IReflectionNetManager.ClearHandlers() => calls.Add("map cleared");
        void IBattleNetManager.ClearHandlers() => calls.Add("battle cleared");
        public void ClearClanHandlers() { }
        public void AddSceneContextHandler(string packetName, PacketHandler handler) { }
        public void AddPersistentHandler(string packetName, PacketHandler handler) { }
        public void AddClanHandler(string packetName, PacketHandler handler) { }
        public void AddHandler(string packetName, PacketHandler handler) { }
        public void SendPacket(Packet packet) { }
        public void SetReady() { }
        public void RefuseBattle(string battleId, string heroId, string aggressorId, string sign) { }
        public bool IsWorking() => true;
        /// <summary>
        /// Ends at once without reporting an error, so the connection passes for a living one.
        /// </summary>
        public IEnumerator Ping(IErrorHandler errorHandler) { yield break; }
        public IEnumerator Ping(Action onFail) { yield break; }
    }
}
