using Autofac;

namespace Engine.Scenes;

/// <summary>
/// One scene of the game: a tree of objects with a container of its own. A scene loaded on top of another resolves from
/// the other's container what its own lacks.
/// </summary>
public abstract class Scene
{
    private readonly List<Component> _running = [];
    private Component[] _stepped = [];
    private bool _changed;

    public string Name { get; internal set; } = "";
    public SceneHost Host { get; internal set; } = null!;
    public SceneObject Root { get; private set; } = null!;
    public ILifetimeScope Scope { get; private set; } = null!;
    public bool IsOpen { get; private set; }
    /// <summary>From now on components get their services as they come.</summary>
    internal bool IsBuilt { get; private set; }

    /// <summary>Slow work that needs neither the window nor other scenes (painting, reading files); runs on another thread.</summary>
    protected internal virtual Task Prepare(CancellationToken cancelled) => Task.CompletedTask;

    /// <summary>The scene's own services. Those that are components may put themselves under <see cref="Root"/> when they are made.</summary>
    protected virtual void Install(ContainerBuilder builder) { }

    /// <summary>Makes the tree. Services are not there yet: components get them afterwards.</summary>
    protected abstract void Build(SceneObject root);

    /// <summary>Builds the tree and hands out the services. A scene that fails on the way takes back what it had begun.</summary>
    internal void Make(ILifetimeScope outer)
    {
        Root = new SceneObject(Name, this, null, true);
        try
        {
            Scope = outer.BeginLifetimeScope(Install);
            Build(Root);
            var built = Root.FindDown<Component>().ToArray();
            IsBuilt = true;
            foreach (var component in built) Inject(component);
        }
        catch
        {
            Close();
            throw;
        }
    }

    /// <summary>Lets the components live.</summary>
    internal void Wake()
    {
        IsOpen = true;
        Root.RefreshAll();
    }

    /// <summary>The container goes first, so that no connection delivers to objects that are half gone.</summary>
    internal void Close()
    {
        if (Scope is { } scope) Call(scope.Dispose);
        IsOpen = false; // nothing more awakes in here
        Root.Destroy();
    }

    /// <summary>Adds what paints, in the order of painting.</summary>
    internal void Collect(List<IDrawn> drawn)
    {
        foreach (var component in Running())
        {
            if (component is not IDrawn one || !component.Running || !component.Started) continue;
            var at = drawn.Count;
            while (at > 0 && drawn[at - 1].DrawOrder > one.DrawOrder) at--;
            drawn.Insert(at, one);
        }
    }

    internal void Inject(Component component) => Injection.Initialize(component, Scope);

    internal void Remember(Component component) { _running.Add(component); _changed = true; }
    internal void Forget(Component component) { _running.Remove(component); _changed = true; }

    internal void Frame(float delta)
    {
        // All that are new start before any of them gets its first frame.
        foreach (var component in Running())
            if (component is { Running: true, Started: false })
            {
                component.Started = true;
                Call(component.OnStart);
            }
        foreach (var component in Running())
        {
            if (!component.Running || !component.Started) continue;
            try { component.OnFrame(delta); }
            catch (Exception error) { Log.Exception(error); }
        }
    }

    internal void FixedStep()
    {
        foreach (var component in Running())
        {
            if (!component.Running || !component.Started) continue;
            try { component.OnFixedStep(); }
            catch (Exception error) { Log.Exception(error); }
        }
    }

    internal void Pause(bool paused)
    {
        foreach (var component in Running())
            if (component.Running) Call(() => component.OnPause(paused));
    }

    /// <summary>One broken component must not take the others with it.</summary>
    internal static void Call(Action call)
    {
        try { call(); }
        catch (Exception error) { Log.Exception(error); }
    }

    /// <summary>A copy that is made anew only when something has changed, since components come and go while it is walked.</summary>
    private Component[] Running()
    {
        if (!_changed) return _stepped;
        _changed = false;
        return _stepped = [.. _running];
    }
}
