/*
 * Puts the start screen together in three steps that depend on each other. Prepare paints the
 * board and the sky, Install registers the board and the screen's shared services with Autofac,
 * and Build hangs the views and controllers on the scene's root. Build hands objects to one
 * another through constructors, so the order of its statements follows who needs whom.
 */
using Autofac;
using Engine.Boards;
using Engine.Painting;
using Engine.Scenes;
using QMAudio;
using SkiaSharp;
using StartedScreen;
using UI;
using UI.HeroCreator;
using UI.Login;

namespace Quillmere.Start;

/// <summary>The heroes of the account on a turning stage. From here every road into the game begins.</summary>
public sealed class StartScene : Scene
{
    private Board _board = null!;
    private SKBitmap _sky = null!;

    protected override async Task Prepare(CancellationToken cancelled)
    {
        // The sky is begun on a worker first and awaited last, so it can be painted while the
        // board is being prepared.
        var sky = Task.Run(() => Sky.Dusk(1280, 720), cancelled);
        _board = DuskStage.Make();
        await _board.Paint(cancelled);
        _sky = await sky;
    }

    protected override void Install(ContainerBuilder builder)
    {
        // ExternallyOwned keeps Autofac from disposing the board together with the container.
        builder.RegisterInstance(_board).ExternallyOwned();
        // Shared by all who resolve it. Autofac disposes it with its scope, and Dispose sets the
        // flag that silences errors arriving late.
        builder.RegisterType<RaceToClassMap>().As<IRaceToClassMap>().SingleInstance();
        builder.RegisterType<LoadingHeroInGameManager>().As<IGameLoader>().SingleInstance();
        foreach (var one in (Type[])[typeof(StartScreen), typeof(AccountChange), typeof(ControlRotaryController), typeof(PositionController), typeof(MovePlatformController),
            typeof(ShaderController), typeof(HeroSelection), typeof(RaceSelection), typeof(ClassSelection), typeof(StartedScreen.HeroName)])
            builder.RegisterType(one).SingleInstance();
    }

    protected override void Build(SceneObject root)
    {
        root.Add("music").Add(new MusicChangerOnEnable { themeId = MusicTheme.MAIN });
        root.Add("sky").Add(new Backdrop(_sky));
        var creation = root.Add("creation").Add<CreateHero>(); // the stage connects to its parts
        var stage = root.Add("stage");
        stage.Add(new BoardView(_board));
        var chooser = stage.Add(new HeroChooseController(stage.Add<TouchEventsGenerator>(), stage.Add<InterfaceSwitch>()));
        stage.Add(new CarouselPanel(chooser));

        // Made before the panel and the login entry, since both take something from it.
        var accounts = new AccountWindows(root.Add("accounts"));
        root.Add("panel").Add(new StartScreenView(root.Add("settings").Add<SettingsWindow>(), accounts));
        stage.Add(new DrumToUIConnector(chooser, creation, root.Add("delete hero").Add<DeleteHeroWarning>()));
        root.Add("news").Add(new NewsController(root.Add("news dialog").Add<NewsDialog>()));
        root.Add("entry").Add(new LoginState(root.Add("update").Add<NewUpdateMessage>(), accounts.HaveAnAccount));
    }
}
