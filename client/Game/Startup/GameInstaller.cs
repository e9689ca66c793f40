/*
 * Registers with Autofac what the interface shares across scenes, mostly as single instances built
 * when first resolved. MainScene later registers AsyncScenesManager for IScenesManager in its own
 * Install, so the StartScenesManager given here serves where that registration does not reach.
 */
using Autofac;
using Engine.Painting;
using QM.SceneManagement;
using UI;

namespace Quillmere.Shell;

/// <summary>The parts of the interface that serve all scenes. They need the window.</summary>
public sealed class GameInstaller : Module
{
    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<ComponentRegistry>().SingleInstance();
        builder.RegisterType<DialogStack>().SingleInstance();
        builder.RegisterType<Loader>().As<ILoader>().SingleInstance();
        builder.RegisterType<VSLoader>().As<IBattleLoader>().SingleInstance();
        builder.RegisterType<ErrorScreenManager>().As<IErrorHandler>().SingleInstance();
        builder.RegisterType<Tooltip>().As<ITooltip>().SingleInstance();
        // Registered under both types, yet one instance: whoever asks for Notifier or INotifier
        // gets the same object.
        builder.RegisterType<Notifier>().As<INotifier>().AsSelf().SingleInstance();
        builder.RegisterType<WarningMessage>().As<IWarningMessage>().SingleInstance();
        builder.RegisterType<StartScenesManager>().As<IScenesManager>().SingleInstance();
        builder.Register(_ => ExternalLinks.Read(Path.Combine(AppContext.BaseDirectory, "links.json"))).SingleInstance();
        builder.RegisterType<MouseTouches>().As<ITouches>().SingleInstance();
        // Without SingleInstance these two are made anew for each request.
        builder.RegisterType<ChangeHeroForm>();
        builder.RegisterType<SettingsDialog>();
        // Runs as soon as the container is built, so PictureTable must be registered by then.
        builder.RegisterBuildCallback(services => TextSprites.Use(services.Resolve<PictureTable>()));
        builder.RegisterType<InterfaceSounds>().SingleInstance();
        // Nothing happens until somebody resolves it: Starter names this, InterfaceSounds and
        // AccountKeeper as parameters just to bring them to life.
        builder.RegisterType<BackButtonHandler>().SingleInstance();
        builder.RegisterType<AccountKeeper>().SingleInstance();
    }
}
