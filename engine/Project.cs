using Autofac;
using Engine.Loop;

namespace Engine;

/// <summary>
/// What lives as long as the program: the loop and the outermost container. Static facades are thin doors to services in
/// here, so each test can open its own project beside the others.
/// </summary>
public sealed class Project : IDisposable
{
    private static readonly AsyncLocal<Project?> Ambient = new();
    private readonly IContainer _container;

    public Project(Action<ContainerBuilder> install, GameLoop? loop = null)
    {
        Loop = loop ?? new GameLoop(Log.Exception);
        var builder = new ContainerBuilder();
        builder.RegisterInstance(Loop).ExternallyOwned();
        builder.RegisterInstance(Loop.Routines).ExternallyOwned();
        install(builder);
        _container = builder.Build();
        Ambient.Value = this;
    }

    /// <summary>The project of this flow of execution; the one made last on it.</summary>
    public static Project Current => Ambient.Value ?? throw new InvalidOperationException("No project is open.");

    public GameLoop Loop { get; }
    public ILifetimeScope Scope => _container;

    /// <summary>The project-wide service of this type.</summary>
    public static T Get<T>() where T : notnull => Current._container.Resolve<T>();

    public void Dispose()
    {
        _container.Dispose();
        if (Ambient.Value == this) Ambient.Value = null;
    }
}
