using Autofac;
using Engine.Scenes;
using QM.SceneManagement;
using QMNet;
using Tests.Shell;
using UI;

namespace Tests.Game;

public sealed class ScenesManagerTests : IDisposable
{
    private readonly List<string> _calls = [];
    private readonly TestScene _scene;
    private readonly SceneHost _scenes;
    private readonly BattleNetManager _battle = new();
    private readonly AsyncScenesManager _manager;

    public ScenesManagerTests()
    {
        _scene = TestScene.Open(b =>
        {
            b.RegisterType<ComponentRegistry>().SingleInstance();
            b.RegisterType<DialogStack>().SingleInstance();
        });
        _scenes = _scene.Project.Scope.Resolve<SceneHost>();
        foreach (var name in (string[])[SceneNames.City, SceneNames.StrategicMap, SceneNames.Battler]) _scenes.Add(name, () => new Empty());
        // The prefixes tell the two net managers apart in the shared list; the loaders write bare
        // method names.
        _manager = new(_scenes, StandIn.For<ILoader>(_calls), StandIn.For<IBattleLoader>(_calls), _battle,
            StandIn.For<IEventManager>(_calls, "bus "), StandIn.For<IReflectionNetManager>(_calls, "map "));
    }

    public void Dispose()
    {
        _battle.Dispose();
        _scene.Dispose();
    }

    /// <summary>
    /// Skips the scene at the bottom, on which the manager puts its own. LoadScene replaces that
    /// one too, so the last test looks at Open itself.
    /// </summary>
    private string[] Shown => [.. _scenes.Open.Skip(1).Select(s => s.Name)];

    /// <summary>
    /// Loading goes on only while the loop is advanced, so waiting has to drive it.
    /// </summary>
    private void Settle() => Patience.Until(() => _scenes.Loading.Count == 0, "all is loaded", _scene.Project.Loop.Advance);

    [Fact]
    public void The_city_the_map_and_the_battle_take_each_others_place()
    {
        _manager.LoadStrategicMap();
        Settle();
        Assert.Equal([SceneNames.StrategicMap], Shown);

        _manager.LoadCity();
        // A second request before the first is done must not leave two cities open.
        _manager.LoadCity();
        Settle();
        Assert.Equal([SceneNames.City], Shown);

        // The battle needs a state before its scene is asked for. Two requests for the same state
        // give one scene, while a new state further down gives a new one.
        _battle.ParseReplyAndReact("""{"$type":"Battle.State"}""");
        _manager.LoadBattler();
        _manager.LoadBattler();
        Settle();
        Assert.Equal([SceneNames.Battler], Shown);

        // Whoever was cut off from a battle comes back to another state of it.
        var former = _scenes.Find(SceneNames.Battler);
        _battle.ParseReplyAndReact("""{"$type":"Battle.State"}""");
        _manager.LoadBattler();
        Settle();
        Assert.Equal([SceneNames.Battler], Shown);
        Assert.NotSame(former, _scenes.Find(SceneNames.Battler));
    }

    [Fact]
    public void A_scene_shown_already_is_made_anew_without_its_old_handlers()
    {
        _manager.LoadCity();
        Settle();
        var before = _scenes.Find(SceneNames.City);
        _calls.Clear();
        _manager.LoadCity();
        Settle();
        Assert.Equal([SceneNames.City], Shown);
        Assert.NotSame(before, _scenes.Find(SceneNames.City));
        // The exact list shows that the handlers are cleared once per manager, although one city
        // leaves and another comes.
        Assert.Equal(["Enable", "bus ClearHandlers", "map ClearHandlers"], _calls);
    }

    [Fact]
    public void An_overtaken_scene_never_comes_and_leaves_its_successors_handlers_alone()
    {
        _manager.LoadStrategicMap();
        _manager.LoadCity();
        // Clearing the list here leaves only what happens during the loading itself. Were the
        // overtaken map to clear handlers on its arrival, it would take those of the city.
        _calls.Clear();
        Settle();
        _scene.Frames(5);
        Assert.Equal([SceneNames.City], Shown);
        Assert.Empty(_calls);
    }

    [Fact]
    public void Only_the_battle_itself_makes_room_for_the_map_and_nothing_comes_on_top_of_what_is_left()
    {
        _battle.ParseReplyAndReact("""{"$type":"Battle.State"}""");
        _manager.LoadBattler();
        // The battle is still loading here, yet it already has precedence: neither the city nor
        // the map gets in until LeaveBattler is called.
        _manager.LoadCity(); // on its way already
        Settle();
        _manager.LoadStrategicMap();
        Settle();
        Assert.Equal([SceneNames.Battler], Shown);
        _manager.LeaveBattler();
        Settle();
        Assert.Equal([SceneNames.StrategicMap], Shown);

        _scenes.Add(SceneNames.StartScreen, () => new Empty());
        _manager.LoadScene(SceneNames.StartScreen);
        // The battle went with everything else when the start screen was loaded, so this request
        // must open nothing.
        _manager.LoadBattler();
        Settle();
        Assert.Equal(SceneNames.StartScreen, Assert.Single(_scenes.Open).Name);
    }

    private sealed class Empty : Scene
    {
        protected override void Build(SceneObject root) { }
    }
}
