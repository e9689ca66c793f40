using Autofac;
using Engine.Scenes;
using Player;
using QMNet;
using Quillmere.Battle;
using StrategicalMap;

namespace QM.SceneManagement;

/// <summary>The main interface. It holds the connections, and everything else of the game stands on top of it.</summary>
public sealed class MainScene : Scene
{
    protected override void Install(ContainerBuilder builder)
    {
        builder.RegisterModule<UISceneNetManagersInstaller>();
        builder.RegisterType<AsyncScenesManager>().As<IScenesManager>().SingleInstance();
        builder.RegisterModule<UIScenePlayerInstaller>();
        builder.RegisterModule<LocationManagerInstaller>();
    }

    protected override void Build(SceneObject root)
    {
        root.Add("entry").Add<EventBusConnectionInitializer>();
        root.Add("battle entrance").Add<BattleEntrance>();
        root.Add("connection checker").Add<ConnectionChecker>();
    }
}
