using Autofac;
using QM.SceneManagement;
using QMNet.AssetLoad;

namespace StrategicalMap;

/// <summary>The location that the hero is in, and the land that is shown for it.</summary>
public sealed class LocationInstaller : Module
{
    protected override void Load(ContainerBuilder builder)
    {
        // Made with the connection: the first location, and an attack, come before anybody asks for them.
        builder.RegisterType<LocationManager>().As<ILocationManager>().SingleInstance().AutoActivate();
        builder.RegisterType<Attacks>().SingleInstance().AutoActivate();
        builder.RegisterType<AssetLoaderFactory>().SingleInstance();
        builder.RegisterType<AsyncLocationSceneManager>().As<ILocationSceneManager>().SingleInstance();
    }
}
