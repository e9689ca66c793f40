/*
 * Runs the strategic map inside a test window, with one object in the place of the server, the
 * loader and the scene manager. Play builds a location from rows of characters, and the
 * constructor opens the main scene, pushes the location, loads the map over it and waits until the
 * loader is switched off. From then on a test acts through Push, Tap and Pass, and reads Line.Sent
 * and Line.Calls. Time moves only when the test lets it, so a test has to pass steps before it
 * looks for results.
 */
using System.Collections;
using System.Text.Json.Nodes;
using Autofac;
using ContentManagers;
using Engine.Boards;
using Engine.Scenes;
using Player;
using QM.SceneManagement;
using QMNet;
using Quillmere.Shell;
using StrategicalMap;

namespace Tests.Map;

/// <summary>The map as it is played, in the window, with a server that the test plays.</summary>
internal sealed class PlayedMap : Scene
{
    private readonly GridPosition _start, _size;
    private readonly bool _isPainted;

    /// <summary>
    /// The order matters: the main scene must be open, since its Install and Build register the
    /// listeners and give Line its scene host. Only then can the location be pushed and the map
    /// loaded over it.
    /// </summary>
    private PlayedMap(TestScreen screen, JsonNode location, GridPosition start, bool isPainted)
    {
        (Screen, _start, _size, _isPainted) = (screen, start, new(location.Int("columns"), location.Int("rows")), isPainted);
        screen.Play(Project.Current);
        Project.Current.Scenes.Add(SceneNames.StrategicMap, () => new StrategicMapScene());
        Project.Current.Scenes.LoadOnTop("main", () => this);
        screen.Until(() => IsOpen, "the main interface is there");
        Line.Push(location);
        ((IScenesManager)Line).LoadStrategicMap();
        // Waits is null before the first load, so the comparison with false holds only after a
        // load has begun and the loader was disabled again.
        screen.Until(() => Line.Waits == false, "the map is shown");
    }

    public TestScreen Screen { get; }
    public Connections Line { get; } = new();
    public Attacks Attacks => Scope.Resolve<Attacks>();
    public Controller Controller => Component<Controller>();
    public Crowd Crowd => Component<Crowd>();
    public QMCamera.FollowTarget Camera => Component<QMCamera.FollowTarget>();
    public StrategicalMap.Map Map => Component<StrategicalMap.Map>();
    public ILocationManager Locations => Scope.Resolve<ILocationManager>();

    /// <summary>'.' can be walked on, '#' not, and on 'o' stands a city; the hero starts at 'h'.</summary>
    /// <param name="isPainted">As players see it; else so coarsely that no test has to wait for it.</param>
    public static void Play(string[] rows, Action<PlayedMap> test, bool isPainted = false) => TestScreen.Run(screen =>
    {
        // The constructor below takes Project.Current, so the project has to exist before it and
        // live until the test is over.
        using var texts = new TestProject(install: b => b.RegisterModule<GameInstaller>());
        HeroAPI.ParsePlayer("""{"raceId":"human","classId":"warrior","name":"Rowan"}""");
        HeroAPI.SetHeroId("own", false);
        var cells = string.Concat(rows);
        // The rows are read as one string, so they must be equally long. In rows of 6, an 'h' at
        // index 8 gives x = 8 % 6 = 2 and y = 8 / 6 = 1. Without an 'h' the hero starts at (0,0).
        var (width, hero) = (rows[0].Length, Math.Max(0, cells.IndexOf('h')));
        var things = cells.Index().Where(c => c.Item == 'o').Select(c => (JsonNode)new JsonObject
        {
            ["$type"] = "World.City", ["id"] = "OldCity", ["x"] = c.Index % width, ["y"] = c.Index / width,
        });
        // Terrain is 0 for '#' and 1 for any other character, so the ground under a city counts as
        // open; what keeps the hero out is the city object itself.
        test(new(screen, new JsonObject
        {
            ["$type"] = "World.Location", ["id"] = "vale", ["columns"] = width, ["rows"] = rows.Length,
            ["terrain"] = new JsonArray([.. cells.Select(c => (JsonNode)(c == '#' ? 0 : 1))]), ["objects"] = new JsonArray([.. things]),
        }, new(hero % width, hero / width), isPainted));
    });

    /// <summary>
    /// What is given as more is pasted behind y, inside the braces, and so must begin with a comma,
    /// as in ,"name":"Rowan".
    /// </summary>
    public void Push(string type, string id = "own", int x = 0, int y = 0, string more = "") =>
        Line.Push(JsonNode.Parse($$"""{"$type":"{{type}}","id":"{{id}}","x":{{x}},"y":{{y}}{{more}}}""")!);

    /// <summary>
    /// The cell is turned into a point on the screen and really clicked, so whatever is drawn
    /// before the cell may take the tap.
    /// </summary>
    public void Tap(int x, int y) => Screen.Click(Map.Board.Camera.ToScreen(Map.ToBoard(Map.GetScenePosition(x, y))).ToPoint());

    /// <summary>Time passes, and nobody looks.</summary>
    public void Pass(int steps) => Screen.Pass(steps);

    public void Until(Func<bool> happened)
    {
        // The condition is asked before a step is made, so one that already holds costs no time.
        // After 3000 steps in vain the assertion ends the test instead of letting it hang.
        for (var left = 3000; !happened(); left--)
        {
            Assert.True(left > 0, "In vain waited a minute.");
            Pass(1);
        }
    }

    /// <summary>Until the hero rests; what it has told meanwhile.</summary>
    public string Walk()
    {
        Until(() => Controller.Walk!.finishedMoving);
        // The cells are given in the order they were told, such as "6,5 7,5", and the text is
        // empty if the hero told none.
        var steps = string.Join(' ', Line.Sent.Where(m => m.Text("$type") == "Reflection.MoveHero").Select(m => $"{m.Int("x")},{m.Int("y")}"));
        // Everything told so far is forgotten, not just the steps, so that the next Walk reports
        // only its own.
        Line.Sent.Clear();
        return steps;
    }

    /// <summary>
    /// What is marked AutoActivate is built along with the container and can listen before the
    /// location is pushed. LocationHeroes has no such mark and is built when first asked for.
    /// </summary>
    protected override void Install(ContainerBuilder builder)
    {
        builder.RegisterModule<UIScenePlayerInstaller>();
        builder.RegisterType<LocationManager>().As<ILocationManager>().SingleInstance().AutoActivate();
        builder.RegisterType<Attacks>().SingleInstance().AutoActivate();
        builder.RegisterType<LocationHeroes>().SingleInstance();
        builder.RegisterType<Doorway>().SingleInstance().AutoActivate();
        builder.RegisterType<Checkpoints>().SingleInstance().AutoActivate();
        // The map asks for a full update, and this is the reply: the own hero at the start cell.
        // It is pushed from within SendPacket, before that call returns.
        Line.Answer = () => Push("Reflection.FullHero", x: _start.x, y: _start.y, more: ",\"name\":\"Rowan\"");
        // One instance stands behind all its interfaces, so handlers added through any of them end
        // in the same two tables.
        builder.RegisterInstance(Line).AsImplementedInterfaces();
    }

    protected override void Build(SceneObject root)
    {
        Line.Scenes = Host;
        root.Add("challenge").Add<ChallengeAnswer>();
        root.Add("waiting").Add(new UI.OuterToggler { Id = "waiting" });
        if (_isPainted) return;
        // The board looks at the middle of the map, (6, 0, 6) for 12 by 12 cells.
        var board = new Board(new(new(_size.x / 2f, 0, _size.y / 2f), 27, -45), new(), detail: 4);
        root.Add("land").Add(new MapLocationHelper(new(board, QMAudio.MusicTheme.NONE)));
    }

    /// <summary>
    /// The scene is searched on each call, so after a reload the new component is found. Single
    /// throws if there is none or more than one.
    /// </summary>
    private T Component<T>() where T : class => Host.Find(SceneNames.StrategicMap)!.Root.FindDown<T>().Single();

    /// <summary>Everything beyond the map.</summary>
    internal sealed class Connections
        : IReflectionNetManager, IEventManager, IBattleNetManager, IConnectionInstaller, IScenesManager, ILocationSceneManager, IContentAwaiter, ILoader
    {
        /// <summary>
        /// Handlers in _scene last until the map is loaded again; those in _lasting stay as long as
        /// the connection object.
        /// </summary>
        private readonly HandlerTable _lasting = new(), _scene = new();

        public SceneHost Scenes { get; set; } = null!;
        public Action Answer { get; set; } = () => { };
        public List<JsonNode> Sent { get; } = [];
        public List<string> Calls { get; } = [];
        public bool? Waits { get; private set; }
        public bool IsShown => false;
        public event NetEvent? OnDisconnect { add { } remove { } }
        public event NetEvent? OnLost, OnRestored, Restored;
        public event Action? onLoaded;

        public void Begin(string battle)
        {
            // The state is set before the message goes out, so that a handler can already read it.
            BattleState = new(battle, new JsonObject());
            Push(new JsonObject { ["$type"] = "Battle.State" });
        }

        public void Lose() => OnLost?.Invoke();
        public void Restore() => OnRestored?.Invoke();
        public void RestoreBus() => Restored?.Invoke();

        public void Push(JsonNode message)
        {
            // A message goes to both tables, first to the handlers of the scene and then to the
            // lasting ones.
            _scene.Dispatch(message.Text("$type"), message);
            _lasting.Dispatch(message.Text("$type"), message);
        }

        public void RecieveData(string data) => Push(JsonNode.Parse(data)!);

        /// <summary>
        /// A full update is answered at once and a request for heroes is dropped. Neither gets into
        /// Sent, so tests can compare Sent with what the player caused.
        /// </summary>
        public void SendPacket(Packet packet)
        {
            var message = JsonNode.Parse(packet.json)!;
            if (message.Text("$type") == "Reflection.FullUpdate") Answer();
            else if (message.Text("$type") != "Reflection.RequestHeroes") Sent.Add(message);
        }

        public void LoadStrategicMap()
        {
            Waits = true;
            Scenes.Unload(SceneNames.StrategicMap);
            // The old handlers go after the old scene is unloaded and before the new one is
            // loaded; cleared any later, the table could lose what the new scene has just added.
            _scene.Clear();
            Scenes.LoadOnTop(SceneNames.StrategicMap);
        }

        /// <summary>
        /// The id is not looked at: the main scene becomes the active one and the loading is
        /// reported as done within the call.
        /// </summary>
        public void LoadLocation(string locId)
        {
            Scenes.Active = Scenes.Find("main");
            onLoaded?.Invoke();
        }

        /// <summary>
        /// Changes of scene and battle are only noted in Calls, as "city", "battle " with the id,
        /// or "no battle", for tests to compare.
        /// </summary>
        public void LoadCity() => Calls.Add("city");
        public void ConnectToBattle(string battleId, string aggressorId, string terrainId, string sign, bool isDuel) => Calls.Add("battle " + battleId);
        public void Disable() => Waits = false;
        /// <summary>
        /// The callback runs at once, so nobody has to wait for content.
        /// </summary>
        public void Ready(Action cb) => cb();
        public event ContentReadyEvent? OnContentReady { add { } remove { } }
        public bool IsInitialized() => true;
        public bool IsLocationLoaded => true;
        public bool IsWorking() => true;
        public bool IsWanted => true;
        public bool IsFighting => false;
        public bool IsReady => true;
        public bool IsConnected => false;
        public BattleStateData? BattleState { get; private set; }
        public void AddHandler(string packetName, PacketHandler handler) => _scene.Add(packetName, handler);
        public void AddSceneContextHandler(string packetName, PacketHandler handler) => _scene.Add(packetName, handler);
        public void AddPersistentHandler(string packetName, PacketHandler handler) => _lasting.Add(packetName, handler);
        public void AddClanHandler(string packetName, PacketHandler handler) { }
        public void ClearHandlers() { }
        public void ClearClanHandlers() { }
        public void CloseBattleConnection() => Calls.Add("no battle");
        public void CloseEventBusConnection() { }
        public void CloseReflectionConnection() { }
        public void ConnectToEventBus(Action onSuccess) { }
        public void ConnectToReflection(bool requireProfile) { }
        public void Enable() { }
        public void LoadBattler() { }
        public void LeaveBattler() { }
        public void LoadLogin() { }
        public void LoadPostTutor(bool isWin) { }
        public void LoadScene(string name) { }
        public void LoadStrategicMapOrCityScene(string cityId) { }
        public void LoadUI() { }
        public IEnumerator Ping(IErrorHandler errorHandler) { yield break; }
        public IEnumerator Ping(Action onFail) { yield break; }
        public void RefuseBattle(string battleId, string heroId, string aggressorId, string sign) { }
        public void SetLoadProgress(float value) { }
        public void SetReady() { }
        public void SetText(string text) { }
        public void UnloadLocation() { }
    }
}
