using Autofac;
using ContentManagers;
using Engine.Scenes;
using Engine.Settings;
using Practice;
using QM.SceneManagement;
using QMNet;
using Quillmere.Shell;
using StrategicalMap;

namespace Tests.Hud;

/// <summary>The main interface on the screen, with a hero of the practice server in it and nothing beneath.</summary>
internal sealed class PlayedGame : IAsyncDisposable
{
    private readonly PracticeServer _server;
    private readonly Server.Player _player;

    private PlayedGame(PracticeServer server, Server.Player player) => (_server, _player) = (server, player);

    /// <param name="isInCity">The hero has gone into the nearest city, and is there when the game begins.</param>
    /// <param name="turnTime">Seconds after which the server plays for whoever has left a battle.</param>
    public static async Task<PlayedGame> Start(string hero, int pace = 50, bool isInCity = false, double turnTime = 30)
    {
        var server = await PracticeServer.Start(new(Pace: pace, TurnTime: turnTime));
        var player = await Server.Player.Guest(server.Address, hero);
        if (isInCity)
        {
            using var bus = await player.Bus();
            using var map = (await player.EnterMap()).Map;
            await map.Send($$"""{"$type":"Reflection.EnterCity","cityId":"{{await player.WalkTo(map, "World.City")}}"}""");
            await bus.Next("HeroEvents.CityEntered");
        }
        return new(server, player);
    }

    /// <summary>A service of the main interface.</summary>
    public static T Get<T>() where T : notnull => Project.Current.Scenes.Find(SceneNames.UI)!.Scope.Resolve<T>();

    /// <summary>The hero is in the world, knows all catalogues, and no loading screen covers it. On a real map it stands there.</summary>
    public static bool IsInWorld => Project.Current.Scenes.Find(SceneNames.StrategicMap) is { } world && !Project.Get<ILoader>().IsShown
        && Get<IContentAwaiter>().IsInitialized() && world.Root.FindDown<Controller>().All(map => map.hero != null);

    public static void AwaitWorld(TestScreen screen) => screen.Until(() => IsInWorld, "the hero is in the world");

    public string Command(string line) => _server.Command(line);

    /// <summary>Plays until the test ends.</summary>
    /// <param name="isWhole">With all scenes as players have them; else there is nothing beneath the main interface.</param>
    public void Play(Action<TestScreen> test, string culture = "en-US", bool isWhole = false, bool isFirstToday = false) => TestScreen.Run(screen =>
    {
        using var game = new TestProject(culture, new Uri(_server.Address).Authority, b => b.RegisterModule<GameInstaller>());
        screen.Play(Project.Current);
        var scenes = Project.Current.Scenes;
        if (isWhole) GameScenes.AddTo(scenes);
        else
        {
            scenes.Add(SceneNames.UI, () => new MainScene());
            foreach (var place in (string[])[SceneNames.StartScreen, SceneNames.StrategicMap, SceneNames.City, SceneNames.Battler])
                scenes.Add(place, () => new Meadow());
        }
        (LoginAPI.UserId, LoginAPI.Token, HeroAPI.HeroId) = (_player.UserId, _player.Token, _player.HeroId);
        Assert.Equal("done", game.Ask(UserAPI.GetUserState));
        Assert.Equal("done", game.Ask(HeroAPI.RequestProfile));
        if (!isFirstToday) HideBoard();
        Project.Get<IScenesManager>().LoadUI();
        test(screen);
    });

    /// <summary>The board of tasks comes by itself on the first visit of a day, and would cover what is tested.</summary>
    public static void HideBoard() => Project.Get<StoredSettings>().Set($"daily.show.{HeroAPI.HeroId}", DateTime.MaxValue.ToString("o"));

    public async ValueTask DisposeAsync()
    {
        await _player.DisposeAsync();
        await _server.DisposeAsync();
    }

    private sealed class Meadow : Scene
    {
        protected override void Build(SceneObject root) => root.Add("gate").Add<Gate>();
    }

    private sealed class Gate : Component
    {
        private void Initialize(ILoader loader) => loader.Disable();
    }
}
