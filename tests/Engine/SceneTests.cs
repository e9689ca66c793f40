/*
 * Checks how scenes and their components are loaded, served, run and torn down, by way of a real
 * Project whose loop the tests advance themselves. Probe and Farewell write what happens to them
 * into a shared log, and the tests compare its order. Stage turns delegates into a scene, so that
 * a test can state its content, registrations and preparation in place. Loading needs frames to
 * finish: Settle advances the loop until a load is done, and Show adds, loads and unwraps a scene
 * in one go.
 */
using Autofac;
using Engine.Scenes;

namespace Tests.Engine;

public sealed class SceneTests : IDisposable
{
    /// <summary>
    /// The nested classes reach the log of the running test through this. AsyncLocal keeps tests
    /// that run side by side apart, and _log is the same list, so clearing one clears both.
    /// </summary>
    private static readonly AsyncLocal<List<string>> Log = new();
    private readonly List<string> _log = Log.Value = [];
    private readonly Project _project = new(b => b.Register(_ => new Service("project")).SingleInstance());

    private SceneHost Scenes => _project.Scenes;

    public void Dispose() => _project.Dispose();

    private void Frames(int count = 1)
    {
        for (var i = 0; i < count; i++) _project.Loop.Advance(TimeSpan.FromMilliseconds(20));
    }

    /// <summary>
    /// A failed load counts as done as well, so callers have to look at Error; Show throws it.
    /// </summary>
    private SceneLoad Settle(SceneLoad load)
    {
        Patience.Until(() => load.IsDone, $"{load.Name} is loaded", _project.Loop.Advance);
        return load;
    }

    private Scene Show(string name, Action<SceneObject> build, Action<ContainerBuilder>? install = null)
    {
        Scenes.Add(name, () => new Stage(build, install));
        var load = Settle(Scenes.Load(name));
        return load.Scene ?? throw load.Error!;
    }

    [Fact]
    public void Components_live_in_order()
    {
        Probe second = null!;
        Show("a", root =>
        {
            root.Add(new Probe("1"));
            // Added to an inactive object, this probe gets its services with the others but is
            // neither created nor enabled until SetActive(true).
            second = root.Add("child", active: false).Add(new Probe("2"));
        });
        Frames(2);
        // Take(6) because the number of frames that follow depends on how long Settle had to
        // advance.
        Assert.Equal(["1 services", "2 services", "1 create", "1 enable", "1 start", "1 frame"], _log.Take(6));
        _log.Clear();

        second.Object.SetActive(true);
        second.Object.SetActive(false);
        second.Object.SetActive(true);
        Frames();
        // Create and start come once despite the switching, while enable and disable follow each
        // switch. Start waits for the next frame.
        Assert.Equal(["2 create", "2 enable", "2 disable", "2 enable", "2 start", "1 frame", "2 frame"], _log);
        _log.Clear();

        var ended = false;
        second.Life.Add(R3.Disposable.Create(() => ended = true));
        Scenes.Pause(true);
        Scenes.Unload("a");
        Frames();
        // The container goes first, then the components, child before parent, each disabled before
        // it is destroyed.
        Assert.Equal(["1 pause", "2 pause", "scope of a", "2 disable", "2 destroy", "1 disable", "1 destroy"], _log);
        Assert.True(ended && !second.IsAlive);
    }

    [Fact]
    public void What_comes_later_gets_its_services_too()
    {
        // The late probe is added while the first is still being served. WhenServed runs before
        // the entry is written, hence "2 services" ahead of "1 services"; creation keeps to parent
        // first.
        var scene = Show("a", root => root.Add(new Probe("1") { WhenServed = o => o.Add("late").Add(new Probe("2")) }));
        Assert.Equal(["2 services", "1 services", "1 create", "1 enable", "2 create", "2 enable"], _log.Take(6));
        Assert.Throws<FormatException>(() => scene.Root.Add(new Probe("3") { WhenServed = _ => throw new FormatException() }));
        // The exception reached the caller of Add, and the third probe did not stay in the tree.
        Assert.Equal(2, scene.Root.FindDown<Probe>().Count());
    }

    [Fact]
    public void A_scene_that_fails_while_opening_leaves_nothing_behind()
    {
        Scenes.Add("bad", () => new Stage(root =>
        {
            root.Add(new Probe("1"));
            root.Add(new Probe("2") { WhenServed = _ => throw new FormatException() });
        }));
        SceneLoad? failed = null;
        Scenes.Failed += load => failed = load;
        var load = Settle(Scenes.Load("bad"));
        Frames(2);
        Assert.IsType<FormatException>(load.Error);
        Assert.Same(load, failed);
        // The second probe throws before it writes its entry. Nothing was created, so nothing is
        // destroyed either, but the container is still disposed.
        Assert.Equal(["1 services", "scope of bad"], _log);
        Assert.Empty(Scenes.Open);
        Assert.IsType<KeyNotFoundException>(Settle(Scenes.Load("nowhere")).Error);
    }

    [Fact]
    public void Scenes_appear_in_the_order_of_asking_and_the_last_alone_overtakes()
    {
        var slow = new TaskCompletionSource();
        Scenes.Add("slow", () => new Stage(_ => { }, prepare: slow.Task));
        Scenes.Add("quick", () => new Stage(_ => { }));
        var loads = (First: Scenes.Load("slow"), Second: Scenes.LoadOnTop("quick"));
        // Gives the quick scene time to get ready, so that only the order of asking can be holding
        // it back.
        Thread.Sleep(20);
        Frames(5);
        Assert.False(loads.Second.IsDone);
        slow.SetResult();
        Settle(loads.Second);
        Assert.Equal(["slow", "quick"], Scenes.Open.Select(s => s.Name));

        // Both are asked for before a frame passes, so the later Load wins although "slow" could
        // now be prepared at once. The overtaken load ends with neither scene nor error.
        var overtaken = Scenes.Load("slow");
        Settle(Scenes.Load("quick"));
        Frames(5);
        Assert.True(overtaken is { IsDone: true, Scene: null, Error: null, Ended.IsCompleted: true });
        Assert.Equal(["quick"], Scenes.Open.Select(s => s.Name));
    }

    [Fact]
    public void A_scene_that_was_expected_is_prepared_before_it_is_asked_for_and_only_once()
    {
        var made = 0;
        // Only the first stage made can finish preparing. If Load made a second one instead of
        // taking the expected one, Settle would not get its scene.
        Scenes.Add("next", () => new Stage(_ => { }, prepare: ++made == 1 ? Task.CompletedTask : new TaskCompletionSource().Task));
        Scenes.Expect("next");
        Assert.Equal(1, made);
        Frames(3);
        Assert.Empty(Scenes.Open);
        Assert.NotNull(Settle(Scenes.Load("next")).Scene);
        Assert.Equal(1, made);
        Scenes.Load("next"); // a new visit is another scene
        Frames(2);
        Assert.Equal(2, made);
    }

    [Fact]
    public void A_scene_may_lead_on_while_it_opens()
    {
        Scenes.Add("next", () => new Stage(_ => { }));
        // Load is called from within OnCreate, while "first" is still opening. That load still
        // delivers its scene before "next" replaces it.
        Scenes.Add("first", () => new Stage(root => root.Add(new Probe("1") { WhenCreated = o => o.Scene.Host.Load("next") })));
        var first = Settle(Scenes.Load("first"));
        Assert.NotNull(first.Scene);
        Patience.Until(() => Scenes.Open is [{ Name: "next" }], "the next one is there", _project.Loop.Advance);
    }

    [Fact]
    public void Containers_lie_in_each_other_and_lasting_objects_outlive_scenes()
    {
        var lasting = Scenes.Lasting.Add("keeper").Add(new Probe("keeper"));
        var lower = Show("lower", _ => { }, b => b.Register(_ => new Service("lower")).SingleInstance());
        Scenes.Add("upper", () => new Stage(_ => { }));
        var upper = Settle(Scenes.LoadOnTop("upper")).Scene!;
        // The upper scene registers no Service and finds that of the scene below it, not the
        // project's.
        Assert.Equal(("project", "lower", "lower"),
            (Project.Get<Service>().Name, lower.Scope.Resolve<Service>().Name, upper.Scope.Resolve<Service>().Name));
        Show("other", _ => { });
        _log.Clear();
        Frames();
        // Loading "other" without LoadOnTop closed both scenes, so the lasting probe alone still
        // gets frames.
        Assert.Equal(["keeper frame"], _log);
        _project.Dispose();
        Assert.False(lasting.IsAlive);
    }

    private sealed class Service(string name)
    {
        public string Name => name;
    }

    private sealed class Farewell(Scene scene) : IDisposable
    {
        public void Dispose() => Log.Value!.Add($"scope of {scene.Name}");
    }

    private sealed class Stage(Action<SceneObject> build, Action<ContainerBuilder>? install = null, Task? prepare = null) : Scene
    {
        protected override Task Prepare(CancellationToken cancelled) => prepare ?? Task.CompletedTask;

        protected override void Install(ContainerBuilder builder)
        {
            // Autofac owns a registered instance and disposes it with its container, so the entry
            // in the log marks the moment the scope ends.
            builder.RegisterInstance(new Farewell(this));
            install?.Invoke(builder);
        }

        protected override void Build(SceneObject root) => build(root);
    }

    private sealed class Probe(string name) : Component
    {
        public Action<SceneObject> WhenServed { get; init; } = _ => { };
        public Action<SceneObject> WhenCreated { get; init; } = _ => { };

        /// <summary>
        /// Asks for a Service from the container and runs before OnCreate. An exception from
        /// WhenServed leaves no "services" entry.
        /// </summary>
        private void Initialize(Service service)
        {
            WhenServed(Object);
            Say("services");
        }

        protected override void OnCreate() { Say("create"); WhenCreated(Object); }
        protected override void OnEnable() => Say("enable");
        protected override void OnStart() => Say("start");
        protected override void OnFrame(float delta) => Say("frame");
        protected override void OnPause(bool paused) => Say("pause");
        protected override void OnDisable() => Say("disable");
        protected override void OnDestroy() => Say("destroy");

        private void Say(string what) => Log.Value!.Add($"{name} {what}");
    }
}
