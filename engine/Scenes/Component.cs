using System.Collections;
using Engine.Loop;
using R3;

namespace Engine.Scenes;

/// <summary>
/// A piece of behaviour on a <see cref="SceneObject"/>. Its services come through a method named Initialize, whose
/// arguments the scene's container fills. Then follow, once the object is active: OnCreate, OnEnable, before the next
/// frame OnStart, then OnFrame and OnFixedStep, at last OnDisable and OnDestroy.
/// </summary>
public abstract class Component
{
    private readonly CompositeDisposable _life = [];
    internal bool Created, Started, Running, Destroyed;
    private bool _enabled = true;

    public SceneObject Object { get; internal set; } = null!;
    /// <summary>False once it, its object or its scene is gone; such a component counts as absent.</summary>
    public bool IsAlive => !Destroyed;
    /// <summary>Switched on, on an object that is active up to the root.</summary>
    public bool IsActive => !Destroyed && _enabled && Object.IsActive;

    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            Object.Refresh(this);
        }
    }

    /// <summary>What is added here is disposed when the component is destroyed: subscriptions leave with their scene.</summary>
    public ICollection<IDisposable> Life => _life;

    /// <summary>
    /// Begins something and ends it with the component. It is for what truly outlives the component: a service of the project, or
    /// of the scene beneath. Whoever ends together with it, like the services of its own scene, is listened to with a plain "+=".
    /// Unlike what stands in OnDestroy it ends also when the component was never active, so it is right in Initialize.
    /// </summary>
    protected void While(Action begin, Action end)
    {
        begin();
        _life.Add(Disposable.Create(end));
    }

    protected internal virtual void OnCreate() { }
    protected internal virtual void OnEnable() { }
    protected internal virtual void OnStart() { }
    protected internal virtual void OnFrame(float delta) { }
    protected internal virtual void OnFixedStep() { }
    protected internal virtual void OnDisable() { }
    /// <summary>Only for what was once active: it undoes what OnCreate has done.</summary>
    protected internal virtual void OnDestroy() { }
    /// <summary>The program was put to sleep (true) or goes on (false).</summary>
    protected internal virtual void OnPause(bool paused) { }

    /// <summary>Runs a routine that ends when this component is destroyed or its object is no longer active.</summary>
    protected Routine Run(IEnumerator steps, Pace pace = Pace.Frame) =>
        Object.Scene.Host.Loop.Routines.Run(steps, pace, () => !Destroyed && Object.IsActive);

    internal void EndLife() => _life.Dispose();
}
