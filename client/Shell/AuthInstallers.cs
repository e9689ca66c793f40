using Autofac;
using QMNet;

namespace Quillmere.Shell;

/// <summary>The ways to sign in that most of the world has.</summary>
public sealed class WorldAuthInstaller : Module
{
    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<DeviceNetwork>().As<INetwork>().SingleInstance();
        builder.RegisterType<ServerIdentities>().As<IEmailIdentities>().SingleInstance();
        builder.RegisterType<ServerVkLogin>().As<IVkLogin>().SingleInstance();
        builder.RegisterType<AnonymousAuth>().As<IAnonymous>().SingleInstance();
        builder.RegisterType<FirebaseMailAuth>().As<IBasicAuth>().SingleInstance();
        builder.RegisterType<VkAuth>().As<IVkAuth>().SingleInstance();
        builder.RegisterType<MobileAuth>().As<AbstractAuth>().SingleInstance();
    }
}
