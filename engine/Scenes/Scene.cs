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

    /// <summary>Slow work that needs neither the window nor other scenes (painting, reading files); runs on another thread.</summary>
    protected internal virtual Task Prepare(CancellationToken cancelled) => Task.CompletedTask;

    /// <summary>The scene's own services.</summary>
    protected virtual void Install(ContainerBuilder builder) { }

    /// <summary>Makes the tree. Services are not there yet: components get them afterwards.</summary>
    protected abstract void Build(SceneObject root);

    internal void Open(ILifetimeScope outer)
    {
        Scope = outer.BeginLifetimeScope(Install);
        Root = new SceneObject(Name, this, null, true);
        Build(Root);
        foreach (var component in Root.FindDown<Component>().ToArray()) Inject(component);
        IsOpen = true;
        Root.RefreshAll();
    }

    /// <summary>The container goes first, so that no connection delivers to objects that are half gone.</summary>
    internal void Close()
    {
        Call(Scope.Dispose);
        IsOpen = false; // nothing more awakes in here
        Root.Destroy();
    }

    internal void Inject(Component component) => Injection.Initialize(component, Scope);

    internal void Remember(Component component) { _running.Add(component); _changed = true; }
    internal void Forget(Component component) { _running.Remove(component); _changed = true; }

    internal void Frame(float delta)
    {
        foreach (var component in Running())
        {
            if (!component.Running) continue;
            if (!component.Started)
            {
                component.Started = true;
                Call(component.OnStart);
                if (!component.Running) continue;
            }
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
            if (component.Created) Call(() => component.OnPause(paused));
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
        _running.RemoveAll(c => !c.Running);
        _changed = false;
        return _stepped = [.. _running];
    }
}
