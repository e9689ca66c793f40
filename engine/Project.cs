using Autofac;
using Engine.Loop;
using Engine.Scenes;

namespace Engine;

/// <summary>
/// What lives as long as the program: the loop, the scenes and the outermost container. Static facades are thin doors to
/// services in here, so each test can open its own project beside the others.
/// </summary>
public sealed class Project : IDisposable
{
    private static readonly AsyncLocal<Project?> Flowing = new();
    private readonly Project? _outer = Flowing.Value;
    private readonly IContainer _container;

    public Project(Action<ContainerBuilder> install, GameLoop? loop = null)
    {
        Loop = loop ?? new GameLoop(Log.Exception);
        var builder = new ContainerBuilder();
        builder.RegisterInstance(Loop).ExternallyOwned();
        builder.RegisterInstance(Loop.Routines).ExternallyOwned();
        install(builder);
        builder.Register(_ => Scenes!).ExternallyOwned();
        builder.Register(_ => Window ?? throw new InvalidOperationException("No window shows this project.")).ExternallyOwned();
        builder.Register(c => c.Resolve<GameWindow>().Screen).ExternallyOwned();
        _container = builder.Build();
        Scenes = new SceneHost(Loop, _container);
        Flowing.Value = this;
    }

    /// <summary>The project of this flow of execution; the one made last on it.</summary>
    public static Project Current => Ambient ?? throw new InvalidOperationException("No project is open.");

    /// <summary>The same, or none.</summary>
    internal static Project? Ambient => Flowing.Value;

    public GameLoop Loop { get; }
    public SceneHost Scenes { get; }
    public ILifetimeScope Scope => _container;
    /// <summary>The window that shows it, if any. Components may ask for it, and for its <see cref="Widgets.Screen"/>.</summary>
    public GameWindow? Window { get; internal set; }

    /// <summary>The project-wide service of this type.</summary>
    public static T Get<T>() where T : notnull => Current._container.Resolve<T>();

    /// <summary>The scenes go first: they lean on the project's services.</summary>
    public void Dispose()
    {
        Scenes.Shut();
        _container.Dispose();
        if (Flowing.Value == this) Flowing.Value = _outer;
    }
}
