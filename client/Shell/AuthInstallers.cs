/*
 * Offers two alternative sets of sign-in services for the Autofac container. Both supply INetwork,
 * IAnonymous, IBasicAuth and AbstractAuth, each as a single instance found by its interface or
 * base class and not by its concrete type.
 */
using Autofac;
using QMNet;
using QMNet.Auth;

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
        // Consumers ask for AbstractAuth, so the choice of installer decides which sign-in they
        // get.
        builder.RegisterType<MobileAuth>().As<AbstractAuth>().SingleInstance();
    }
}

/// <summary>For regions with a login backend of their own and without the social network.</summary>
public sealed class IranAuthInstaller(ParseSettings settings) : Module
{
    /// <summary>
    /// Registers no IEmailIdentities, IVkLogin or IVkAuth, so whatever is used with this set must
    /// not require them from it.
    /// </summary>
    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<DeviceNetwork>().As<INetwork>().SingleInstance();
        builder.RegisterType<AnonymousAuth>().As<IAnonymous>().SingleInstance();
        // Built by hand because the settings come from the installer's constructor, not from the
        // container.
        builder.Register(_ => new ParseAuth(settings)).As<IBasicAuth>().SingleInstance();
        builder.RegisterType<IranMobileAuth>().As<AbstractAuth>().SingleInstance();
    }
}
