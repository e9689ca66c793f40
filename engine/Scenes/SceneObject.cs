namespace Engine.Scenes;

/// <summary>A named node of a scene's tree, with components on it. Made through <see cref="Add(string, bool)"/> of its parent.</summary>
public sealed class SceneObject
{
    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];
    private bool _activeSelf;

    internal SceneObject(string name, Scene scene, SceneObject? parent, bool active) =>
        (Name, Scene, Parent, _activeSelf) = (name, scene, parent, active);

    /// <summary>Raised with the object's own switch, also while a parent is inactive.</summary>
    public event Action<bool>? ActiveChanged;

    public string Name { get; }
    public Scene Scene { get; }
    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => _children;
    public bool IsAlive { get; private set; } = true;
    public bool ActiveSelf => _activeSelf;
    /// <summary>This object and all above it are switched on, and the scene is shown.</summary>
    public bool IsActive => IsAlive && _activeSelf && (Parent?.IsActive ?? Scene.IsOpen);

    public void SetActive(bool active)
    {
        if (!IsAlive || _activeSelf == active) return;
        _activeSelf = active;
        RefreshAll();
        ActiveChanged?.Invoke(active);
    }

    public SceneObject Add(string name, bool active = true)
    {
        var child = new SceneObject(name, Scene, this, active);
        _children.Add(child);
        return child;
    }

    /// <summary>Puts a component on this object. Once the scene is built it gets its services at once.</summary>
    public T Add<T>(T component) where T : Component
    {
        component.Object = this;
        if (Scene.IsBuilt) Scene.Inject(component); // first, so that one without its services is never on the object
        _components.Add(component);
        Refresh(component);
        return component;
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    public void MoveTo(SceneObject parent, int index = -1)
    {
        if (parent.Scene != Scene) throw new ArgumentException("An object cannot leave its scene.");
        Parent?._children.Remove(this);
        Parent = parent;
        parent._children.Insert(index < 0 ? parent._children.Count : index, this);
        RefreshAll();
    }

    public T? Get<T>() where T : class => _components.OfType<T>().FirstOrDefault();
    public IEnumerable<T> GetAll<T>() where T : class => _components.OfType<T>();

    /// <summary>The nearest on this object or one above it.</summary>
    public T? FindUp<T>() where T : class => Get<T>() ?? Parent?.FindUp<T>();

    /// <summary>On this object and all beneath it, in the order of the tree.</summary>
    public IEnumerable<T> FindDown<T>(bool inactiveToo = true) where T : class
    {
        if (!inactiveToo && !IsActive) yield break;
        foreach (var component in _components.OfType<T>().ToArray()) yield return component;
        foreach (var child in _children.ToArray())
            foreach (var found in child.FindDown<T>(inactiveToo)) yield return found;
    }

    public void Destroy()
    {
        if (!IsAlive) return;
        foreach (var child in _children.ToArray()) child.Destroy();
        foreach (var component in _components.ToArray()) Destroy(component);
        IsAlive = false;
        Parent?._children.Remove(this);
    }

    public void Destroy(Component component)
    {
        if (!_components.Remove(component)) return;
        if (component.Running)
        {
            component.Running = false;
            Scene.Forget(component);
            Scene.Call(component.OnDisable);
        }
        component.Destroyed = true;
        if (component.Created) Scene.Call(component.OnDestroy);
        Scene.Call(component.EndLife);
    }

    internal void RefreshAll()
    {
        foreach (var component in _components.ToArray()) Refresh(component);
        foreach (var child in _children.ToArray()) child.RefreshAll();
    }

    /// <summary>Brings the component's life in step with the switches above it.</summary>
    internal void Refresh(Component component)
    {
        if (component.Destroyed) return;
        if (!component.Created && IsActive)
        {
            component.Created = true;
            Scene.Call(component.OnCreate);
        }
        var runs = component.IsActive;
        if (component.Destroyed || runs == component.Running) return;
        component.Running = runs;
        if (runs) Scene.Remember(component);
        else Scene.Forget(component);
        Scene.Call(runs ? component.OnEnable : component.OnDisable);
    }
}
