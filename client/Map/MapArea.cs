/*
 * Brings the map and city into the client by giving the host two scene factories, hanging dialogs
 * and listeners below a root object, and registering the services behind them with Autofac. Every
 * service registered directly here is a single instance, so map components and dialogs that ask
 * for one share its state.
 */
using Autofac;
using Dungeon;
using Engine.Scenes;
using Player;
using QM.SceneManagement;
using QMNet.AssetLoad;
using Quillmere;
using UI;
using UI.StrategicMap;

namespace StrategicalMap;

public sealed class MapArea : Area
{
    public override void AddScenes(SceneHost scenes)
    {
        scenes.Add(SceneNames.City, () => new CityScene());
        scenes.Add(SceneNames.StrategicMap, () => new StrategicMapScene());
    }

    public override void AddTo(SceneObject root)
    {
        root.Add("second connection").Add<SecondConnectionListener>();
        root.Add("scout").Add(new ScoutDialog { Id = nameof(ScoutDialog) });
        root.Add("attack").Add(new AttackConfirmDialog { Id = nameof(AttackConfirmDialog) });
        root.Add("challenge").Add<ChallengeAnswer>();
        root.Add("teleport").Add(new TeleportDialog { Id = "teleport" });
        root.Add("dungeon").Add(new DungeonDialog { Id = "dungeon" });
        root.Add("dungeon's end").Add<DungeonCompletedWindow>();
        root.Add("chart").Add(new MiniMap { Id = "minimap" });
        root.Add("diplomacy").Add(new DiplomacyDialog { Id = nameof(DiplomacyDialog) });
    }

    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<BattlerUnits>().SingleInstance();
        builder.RegisterModule<LocationInstaller>();
        builder.RegisterType<Doorway>().SingleInstance().AutoActivate();
        // AutoActivate builds it along with the container. Its constructor is what subscribes to
        // check-ins, so built on first use it would miss those that came earlier.
        builder.RegisterType<Checkpoints>().SingleInstance().AutoActivate();
        builder.RegisterType<LocationHeroes>().SingleInstance().AutoActivate();
        builder.RegisterType<Journey>().SingleInstance();
        builder.RegisterType<Whereabouts>().As<ICatchUp>().SingleInstance().AutoActivate();
        builder.RegisterType<MapManager>().SingleInstance();
        builder.RegisterType<MinimapDataLoader>().SingleInstance();
        builder.RegisterType<GlobalMap>().SingleInstance();
        // The location manager is resolved outside the inner function because Autofac's context
        // may not be used after the registration has run. CurrentLocation is read inside it, so
        // one shared factory still gives each scene the location of that moment.
        builder.Register<BundledScene>(c =>
        {
            var locations = c.Resolve<ILocationManager>();
            return (data, shared) => new LocationScene(data, shared, locations.CurrentLocation);
        }).SingleInstance();
    }
}
