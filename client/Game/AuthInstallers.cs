/*
 * Autofac modules that settle how a player signs in and which AuthConfig is used. Two of them
 * register a network, the ways to sign in and an AbstractAuth; the other two register nothing but
 * an AuthConfig. Where several modules register the same service, Autofac hands out the one
 * registered last, so the order of loading decides. Each service is a single instance, made when
 * it is first asked for and not during Load.
 */
using Autofac;
using Engine.Settings;
using QMNet;
using QMNet.Auth;
using QMNet.Authorization;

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

/// <summary>For regions with a login backend of their own and without the social network.</summary>
public sealed class IranAuthInstaller(ParseSettings settings) : Module
{
    /// <summary>
    /// IVkLogin, IVkAuth and IEmailIdentities are not registered here, so resolving one of them
    /// works only if another module supplies it.
    /// </summary>
    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<DeviceNetwork>().As<INetwork>().SingleInstance();
        builder.RegisterType<AnonymousAuth>().As<IAnonymous>().SingleInstance();
        builder.Register(_ => new ParseAuth(settings)).As<IBasicAuth>().SingleInstance();
        builder.RegisterType<IranMobileAuth>().As<AbstractAuth>().SingleInstance();
    }
}

/// <summary>Leads the world build to one branch of the server.</summary>
public sealed class EnvironmentConfigInstaller(BuildServers servers, Environments environment) : Module
{
    /// <summary>
    /// Credentials has to come from another module, as it does from ProjectInstaller; it is looked
    /// up only when AuthConfig is first resolved.
    /// </summary>
    protected override void Load(ContainerBuilder builder) =>
        builder.Register(c => new MobileConfigAuth(c.Resolve<Credentials>(), servers, environment.ToString())).As<AuthConfig>().SingleInstance();
}

public sealed class IranConfigInstaller(BuildServers servers) : Module
{
    protected override void Load(ContainerBuilder builder) =>
        builder.Register(c => new MobileConfigIranAuth(c.Resolve<Credentials>(), servers)).As<AuthConfig>().SingleInstance();
}
