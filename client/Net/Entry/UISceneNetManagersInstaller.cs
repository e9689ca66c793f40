/*
 * Registers three connection managers and their installer as single instances, so that whoever
 * resolves them here works on the same lines.
 */
using Autofac;

namespace QMNet;

/// <summary>The connections live with the main interface's scene: its container closes them.</summary>
public sealed class UISceneNetManagersInstaller : Module
{
    protected override void Load(ContainerBuilder builder)
    {
        // AsSelf is needed because the installer's constructor takes the concrete classes, not the
        // interfaces.
        builder.RegisterType<EventManager>().AsSelf().AsImplementedInterfaces().SingleInstance();
        builder.RegisterType<BattleNetManager>().AsSelf().AsImplementedInterfaces().SingleInstance();
        builder.RegisterType<ReflectionNetManager>().AsSelf().AsImplementedInterfaces().SingleInstance();
        builder.RegisterType<WebsocketConnectionsInstaller>().As<IConnectionInstaller>().SingleInstance();
    }
}
