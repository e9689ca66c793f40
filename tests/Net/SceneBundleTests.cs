/*
 * Loads locations from start to end: VersionManager fetches or finds the bundles,
 * AssetLoaderFactory brings them together with their dependencies, and AsyncLocationSceneManager
 * opens the scene. AssetServer takes the place of the network inside HttpClient and can hold an
 * answer back, while Screen records errors and progress. The code under test continues on the game
 * loop, so a test must set the loop's synchronization context and advance the loop while it waits,
 * as Load does. Each test has its own folder, holding one packed location and whatever the loads
 * keep.
 */
using System.Net;
using Autofac;
using Engine.Scenes;
using QM.SceneManagement;
using QMNet;
using QMNet.AssetLoad;
using Quillmere.Shell;
using Tests.Shell;

namespace Tests.Net;

public sealed class SceneBundleTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("quillmere-bundles").FullName;
    private readonly AssetServer _server = new();
    private readonly Screen _screen = new();
    private readonly TestScene _scene;
    private readonly SceneHost _scenes;
    private readonly AsyncLocationSceneManager _locations;

    public SceneBundleTests()
    {
        _scene = TestScene.Open(b => b.RegisterModule(new ProjectInstaller(_folder)));
        _scenes = _scene.Project.Scope.Resolve<SceneHost>();
        var packed = Directory.CreateDirectory(Path.Combine(_folder, "packed", "maps", "scenes")).FullName;
        // The space and the line end after the name are there on purpose: the entry must be found
        // without them. The server does not have this scene, so meadow can come only from the
        // packed folder.
        File.WriteAllText(Path.Combine(_folder, "packed", "included.list"), "maps/scenes/meadowscene \r\n");
        File.WriteAllText(Path.Combine(packed, "meadowscene"), "{}");
        var versions = new VersionManager(new HttpClient(_server), new(Path.Combine(_folder, "packed"), Path.Combine(_folder, "kept")), "1.0.0");
        var assets = new AssetLoaderFactory(versions, new SharedBundles(), _scenes);
        // The location is built with the text of its data and the number of bundles it needed,
        // which lets a test check both. The screen is passed twice, as the loader and as the error
        // handler.
        _locations = new(assets, (data, needed) => new Location(data.ToJsonString(), needed.Count), _scenes, _screen, _screen);
    }

    public void Dispose()
    {
        // The scene goes first, so that nothing in it still uses the folder when that is deleted.
        _scene.Dispose();
        Directory.Delete(_folder, true);
    }

    /// <summary>
    /// Starts all the ids without waiting in between, so several of them overlap, then advances the
    /// loop until a location is there or an error was told. The context is taken away again in any
    /// case, or later awaits of the test would be posted to a loop that nobody advances.
    /// </summary>
    private void Load(params string[] ids)
    {
        SynchronizationContext.SetSynchronizationContext(_scene.Project.Loop.Context);
        try
        {
            foreach (var id in ids) _locations.LoadLocation(id);
            Patience.Until(() => _locations.IsLocationLoaded || _screen.Errors.Count > 0, "the location is there or has failed", _scene.Project.Loop.Advance);
        }
        finally { SynchronizationContext.SetSynchronizationContext(null); }
    }

    [Fact]
    public void A_location_comes_with_all_it_depends_on_and_is_fetched_once()
    {
        Load("vale");
        // The list gives vale only common/wood, but wood needs common/light in turn, so two
        // bundles are counted.
        Assert.Equal(2, Assert.IsType<Location>(_scenes.Active).Needed);
        _locations.UnloadLocation();
        Assert.False(_scenes.IsLoaded("vale"));
        // With the server empty, the second load can succeed only from what the first one kept.
        _server.Files.Clear();
        Load("vale");
        Assert.Equal("vale", _scenes.Active?.Name);
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public async Task A_place_that_the_server_has_changed_is_fetched_anew()
    {
        const string List = "android1.0.0", Vale = "maps/scenes/valescene", Address = $"http://files.example/{List}/";
        // Each round has a new VersionManager but the same folder for kept files. In the second
        // the hash has changed from "old" to "new", so the copy kept under the same name must not
        // be used.
        foreach (var land in new[] { "old", "new" })
        {
            _server.Files[List] = $$"""{"bundles":{"{{Vale}}":{"hash":"{{land}}"} } }""";
            _server.Files[Vale] = $$"""{"land":"{{land}}"}""";
            var versions = new VersionManager(new HttpClient(_server), new(_folder, Path.Combine(_folder, "kept")), "1.0.0");
            await versions.Init(Address, List);
            Assert.Equal(land, (await versions.Fetch(Address, Vale, null, TestContext.Current.CancellationToken)).Text("land"));
        }
    }

    [Fact]
    public void Of_two_overlapping_loads_the_last_one_stays()
    {
        // Vale is still on its way when meadow is asked for. The further frames give it time to
        // arrive late, and it must not open beside meadow or in its place.
        Load("vale", "meadow");
        _scene.Frames(20);
        Assert.Equal(["test", "meadow"], _scenes.Open.Select(s => s.Name));
    }

    /// <summary>Its progress would bring the loading screen back over the scene to which the player has gone.</summary>
    [Fact]
    public void Whoever_leaves_hears_no_more_of_a_land_on_its_way()
    {
        // Holds the scene itself but not the version list, whose name does not contain this text,
        // so the load gets as far as the transfer.
        _server.Held = "vale";
        SynchronizationContext.SetSynchronizationContext(_scene.Project.Loop.Context);
        try
        {
            _locations.LoadLocation("vale");
            Patience.Until(() => _server.Waiting == 1, "the transfer has begun", _scene.Project.Loop.Advance);
            _locations.LoadLocation("vale");
            _scene.Frames(5);
            // Asking again for the same land must not leave two transfers running.
            Assert.Equal(1, _server.Waiting);
            // Disposing cancels the transfer, which brings Waiting back to 0 without a Release.
            // Progress is counted from zero only after that, and leaving on purpose must not be
            // told as an error.
            _locations.Dispose();
            Patience.Until(() => _server.Waiting == 0, "the transfer has ended", _scene.Project.Loop.Advance);
            _screen.Told = 0;
            _scene.Frames(20);
            Assert.Equal(0, _screen.Told);
            Assert.Empty(_screen.Errors);
        }
        finally { SynchronizationContext.SetSynchronizationContext(null); }
    }

    [Fact]
    public async Task All_who_ask_at_once_share_one_list()
    {
        const string Address = "http://files.example/android1.0.0/";
        _server.Held = "android1.0.0";
        var versions = new VersionManager(new HttpClient(_server), new(_folder, Path.Combine(_folder, "kept")), "1.0.0");
        // All three start while the list is held back, so just one request may be waiting, and its
        // answer has to serve them all.
        Task[] loads = [.. Enumerable.Range(0, 3).Select(_ => versions.Init(Address, "android1.0.0"))];
        SignedInGame.Meanwhile(() => _server.Waiting > 0);
        Assert.DoesNotContain(loads, load => load.IsCompleted);
        Assert.Equal(1, _server.Waiting);
        _server.Release();
        foreach (var load in loads) await load;
        Assert.Equal(["common/wood", "common/light"], versions.Dependencies("maps/scenes/valescene"));
    }

    /// <summary>
    /// Three ways to fail: an id that would climb out of the folder, one that the list does not
    /// have, and one whose content is not JSON. Each must give a single error without an address in
    /// it, and leave the manager able to load vale.
    /// </summary>
    [Theory]
    [InlineData("../../x")]
    [InlineData("unknown")]
    [InlineData("broken")]
    public void What_cannot_be_loaded_is_told_once_and_can_be_tried_again(string id)
    {
        Load(id);
        _scene.Frames(20);
        Assert.Single(_screen.Errors);
        Assert.DoesNotContain("://", _screen.Errors[0]);
        _screen.Errors.Clear();
        Load("vale");
        Assert.True(_locations.IsLocationLoaded);
    }

    [Fact]
    public void A_dependency_that_failed_is_fetched_again_next_time()
    {
        var wood = _server.Files["common/wood"];
        // The server now answers 404 for this bundle. The failure must not be remembered, or vale
        // could not be loaded once the bundle is back.
        _server.Files.Remove("common/wood");
        Load("vale");
        Assert.Single(_screen.Errors);
        _screen.Errors.Clear();
        _server.Files["common/wood"] = wood;
        Load("vale");
        Assert.Equal(2, Assert.IsType<Location>(_scenes.Active).Needed);
    }

    private sealed class Location(string data, int needed) : Scene
    {
        public string Data => data;
        public int Needed => needed;
        protected override void Build(SceneObject root) { }
    }

    private sealed class Screen : ILoader, IErrorHandler
    {
        public List<string> Errors { get; } = [];
        /// <summary>
        /// Counts texts and progress together, for either would show that a load still speaks to
        /// the screen.
        /// </summary>
        public int Told;
        public bool IsShown => true;
        public void HandleError(string text) => Errors.Add(text);
        public void Enable() { }
        public void SetText(string text) => Told++;
        public void SetLoadProgress(float value) => Told++;
        public void Disable() { }
    }

    private sealed class AssetServer : HttpMessageHandler
    {
        public Dictionary<string, string> Files { get; } = new()
        {
            ["android1.0.0"] = """
                {"bundles":{"maps/scenes/valescene":{"dependencies":["common/wood"]},"maps/scenes/brokenscene":{},
                            "common/wood":{"dependencies":["common/light"]}}}
                """,
            ["maps/scenes/valescene"] = "{}", ["maps/scenes/brokenscene"] = "<html>", ["common/wood"] = "{}", ["common/light"] = "{}",
        };

        /// <summary>What has this in its name waits for the <see cref="Release"/>.</summary>
        public string? Held { get; set; }
        public int Waiting => Volatile.Read(ref _waiting);
        /// <summary>
        /// The continuations run elsewhere, so Release returns before the requests it frees go on.
        /// Once released the task stays complete, and held names pass without waiting from then on.
        /// </summary>
        private readonly TaskCompletionSource _release = new(TaskCreationOptions.RunContinuationsAsynchronously);
        /// <summary>
        /// Changed with Interlocked and read with Volatile, because requests may run on other
        /// threads than the test that watches the count.
        /// </summary>
        private int _waiting;

        public void Release() => _release.SetResult();

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancelled)
        {
            // Takes what follows the version folder. The list has the same name as its folder, so
            // "/android1.0.0/android1.0.0" gives "android1.0.0", and a bundle gives "common/wood".
            var name = request.RequestUri!.AbsolutePath.Split("/android1.0.0/")[^1];
            if (Held != null && name.Contains(Held))
            {
                Interlocked.Increment(ref _waiting);
                // A cancelled request leaves through the finally as well, so Waiting falls both on
                // release and on cancelling.
                try { await _release.Task.WaitAsync(cancelled); }
                finally { Interlocked.Decrement(ref _waiting); }
            }
            return Files.TryGetValue(name, out var text)
                ? new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent(text) }
                : new HttpResponseMessage(HttpStatusCode.NotFound);
        }
    }
}
