/*
 * Sets up the interface scene in two steps: Install registers the services in the container, and
 * Build adds the objects whose components run in the scene. Battle units, scene switching and the
 * making of location scenes are single instances here, so whatever resolves them from this scene
 * shares them.
 */
using Autofac;
using Engine.Scenes;
using Player;
using QMNet;
using QMNet.AssetLoad;
using Quillmere.Battle;
using StrategicalMap;
using UI;
using UI.HeroCreator;
using UI.StrategicMap;

namespace QM.SceneManagement;

/// <summary>The main interface. It holds the connections, and everything else of the game stands on top of it.</summary>
public sealed class MainScene : Scene
{
    protected override void Install(ContainerBuilder builder)
    {
        builder.RegisterModule<UISceneNetManagersInstaller>();
        builder.RegisterType<AsyncScenesManager>().As<IScenesManager>().SingleInstance();
        builder.RegisterModule<UIScenePlayerInstaller>();
        builder.RegisterType<BattlerUnits>().SingleInstance();
        builder.RegisterModule<LocationInstaller>();
        builder.Register<BundledScene>(c =>
        {
            // Resolved here and not inside the returned function, because the context c may not be
            // used once this registration has finished.
            var locations = c.Resolve<ILocationManager>();
            // CurrentLocation is read at each call, so a scene gets the location that is current
            // when it is made, though the function itself is made once.
            return (_, _, data, shared) => new LocationScene(data, shared, locations.CurrentLocation);
        }).SingleInstance();
    }

    protected override void Build(SceneObject root)
    {
        root.Add("entry").Add<EventBusConnectionInitializer>();
        root.Add("battle entrance").Add<BattleEntrance>();
        root.Add("connection checker").Add<ConnectionChecker>();
        root.Add("second connection").Add<SecondConnectionListener>();
        // The dialogs are passed as ready objects instead of by type, so that their Id is set
        // before they are added.
        root.Add("wait panel").Add(new OuterToggler { Id = nameof(OuterToggler) });
        root.Add("scout").Add(new ScoutDialog { Id = nameof(ScoutDialog) });
        root.Add("attack").Add(new AttackConfirmDialog { Id = nameof(AttackConfirmDialog) });
        root.Add("diplomacy").Add(new DiplomacyDialog { Id = nameof(DiplomacyDialog) });
        root.Add("class").Add(new ClassAdder { Id = "class_adder" });
        root.Add("settings").Add(new SettingsDialogWrapper { Id = "settings" });
        Hud.AddTo(root);
    }
}
