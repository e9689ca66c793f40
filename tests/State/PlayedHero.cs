/*
 * Sets up the game's player services without a window, so that tests can drive them directly. Each
 * entry parses the profile and then opens a child scope of the project, with the areas of the
 * interface, a bus of its own and a listener in place of the screens. Push sends an event through
 * the current bus, and Get resolves from the current scope. EnterAgain replaces both, so services
 * fetched earlier belong to the previous entry and must be fetched again.
 */
using System.Text.Json.Nodes;
using Autofac;
using Containers;
using ContentManagers;
using Player;
using QMNet;
using UI.Clans;
using UI.Inventory;
using UI.Quests;

namespace Tests.State;

/// <summary>A hero in the game, without connections and window: the test gives the profile and pushes the events.</summary>
internal sealed class PlayedHero : IDisposable
{
    private readonly TestProject _project;
    private ILifetimeScope _scope;
    private Line _bus = new();

    public PlayedHero(string profile = "{}", string culture = "en-US", string server = "127.0.0.1:1", bool withContent = false)
    {
        _project = new(culture, server);
        HeroAPI.SetHeroId("h1", false);
        _scope = Enter(profile, withContent);
    }

    /// <summary>
    /// Both lists belong to the hero and not to the scope, so they keep growing over several
    /// entries.
    /// </summary>
    public List<string> Notices { get; } = [];
    public List<string> Errors { get; } = [];

    public string Folder => _project.Folder;

    public T Get<T>() where T : notnull => _scope.Resolve<T>();

    public void Push(string name, string fields = "{}")
    {
        // The fields must form a JSON object, since the type is written into it. A "$type" already
        // there is overwritten.
        var message = JsonNode.Parse(fields)!;
        message["$type"] = name;
        _bus.Push(message.ToJsonString());
    }

    /// <summary>Back to the start screen and into the game again.</summary>
    public void EnterAgain(string profile, bool withContent = false)
    {
        _scope.Dispose();
        // The new bus has to be in place before Enter, which registers whatever the field holds at
        // that moment.
        _bus = new();
        _scope = Enter(profile, withContent);
    }

    public void Until(Func<bool> happened, string what) => _project.Until(happened, what);
    public void Linger() => _project.Linger();

    public void Dispose()
    {
        // The scope is a child of the project's, so it goes first.
        _scope.Dispose();
        _project.Dispose();
    }

    private ILifetimeScope Enter(string profile, bool withContent)
    {
        // Parsed before the scope exists, so that services find the profile when they are first
        // resolved.
        HeroAPI.ParsePlayer(profile);
        return Project.Current.Scope.BeginLifetimeScope(builder =>
        {
            builder.RegisterModule<UIScenePlayerInstaller>();
            builder.RegisterModule<QuestsArea>();
            builder.RegisterModule<ClanArea>();
            builder.RegisterModule<InventoryArea>();
            builder.RegisterInstance(new PictureNames(["equipment/sword", "equipment/helm", "resources/gold", "units/archer"]));
            builder.RegisterInstance(_bus).As<IEventManager>();
            builder.RegisterInstance(new Listener(Notices, Errors)).As<INotifier>().As<IErrorHandler>();
            // Registered last, because in Autofac the later registration of a service wins over
            // the earlier one. With content wanted, the one from the modules stays in force.
            if (!withContent) builder.RegisterInstance(StandIn.For<IContentAwaiter>());
        });
    }

    private sealed class Listener(List<string> notices, List<string> errors) : INotifier, IErrorHandler
    {
        /// <summary>
        /// The condition is ignored: every notice is recorded at once, whether it would still hold
        /// or not.
        /// </summary>
        public void Notify(string message, Func<bool>? holds) => notices.Add(message);
        public void HandleError(string text) => errors.Add(text);
    }
}
