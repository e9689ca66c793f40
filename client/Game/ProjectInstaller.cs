/*
 * Registers with Autofac the services that the whole program shares, and decides the folder for
 * settings, account, analytics events, crash reports and one of the two places for bundles. Client
 * loads it before GameInstaller, so what that module registers for the same service takes
 * precedence. RegisterInstance gets an object built at once, during Load; the other registrations
 * written here build theirs when first resolved and then keep it.
 */
using Autofac;
using Engine.Painting;
using Engine.Settings;
using QMAudio;
using QMNet;
using QMNet.Analytics;
using QMNet.AssetLoad;
using QMNet.Authorization;

namespace Quillmere.Shell;

/// <summary>What lives as long as the program, whatever scene is shown.</summary>
/// <param name="dataFolder">Where this user's settings and account are kept.</param>
public sealed class ProjectInstaller(string dataFolder) : Module
{
    /// <summary>
    /// RegisterModule, as Client calls it, needs a constructor without parameters. An unset or
    /// empty variable leads to the application data folder. DoNotVerify gives its path even if the
    /// folder does not exist yet; without it the answer would be empty, and the result the relative
    /// path Quillmere.
    /// </summary>
    public ProjectInstaller() : this(Environment.GetEnvironmentVariable("QUILLMERE_DATA") is { Length: > 0 } chosen
        ? chosen
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Quillmere")) { }

    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterInstance(new StoredSettings(Path.Combine(dataFolder, "settings.json")));
        builder.RegisterInstance(new Credentials(Path.Combine(dataFolder, "account.json")));
        // Only the default: a module loaded later that registers AuthConfig, such as
        // EnvironmentConfigInstaller, takes its place.
        builder.Register(c => new StandaloneConfigAuth(c.Resolve<Credentials>())).As<AuthConfig>().SingleInstance();
        builder.Register(_ => new I18N()).SingleInstance();
        builder.Register(_ => PictureTable.Load(Art.Path("pictures.json"))).SingleInstance();
        builder.RegisterModule<WorldAuthInstaller>();
        builder.RegisterModule<AudioManagerInstaller>();
        builder.RegisterType<PersistentGameSettings>().As<IGameSettings>().SingleInstance();
        builder.RegisterType<UserState>().SingleInstance();
        builder.RegisterType<CrystalShop>().SingleInstance();
        builder.RegisterType<NoPushMessages>().As<IPushMessages>().SingleInstance();
        builder.RegisterType<PushNotifications>().SingleInstance();
        builder.RegisterInstance(new AnalyticsFile(Path.Combine(dataFolder, "events.jsonl"))).As<IAnalyticsReceiver>();
        // This and the next line serve the same interface: a collection of IAnalytics holds both,
        // a single one is the last registered.
        builder.RegisterType<AnalyticDevToDev>().As<IAnalytics>().SingleInstance();
        builder.RegisterType<AnalyticYandexAppMetrica>().As<IAnalytics>().SingleInstance();
        builder.RegisterType<AnalyticsEventManager>().SingleInstance();
        builder.Register(_ => new CrashReports(dataFolder)).SingleInstance();
        builder.RegisterType<HeroSession>().SingleInstance();
        builder.RegisterType<LastingAnswers>().SingleInstance();
        builder.RegisterType<SiegeRules>().SingleInstance();
        builder.Register(_ => new VersionManager(new HttpClient { Timeout = VersionManager.LongestSilence },
            new(Path.Combine(AppContext.BaseDirectory, "bundles"), Path.Combine(dataFolder, "bundles")), GameVersion.Current)).SingleInstance();
        builder.RegisterType<SharedBundles>().SingleInstance();
    }
}
