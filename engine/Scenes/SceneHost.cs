using Autofac;
using Engine.Loop;

namespace Engine.Scenes;

/// <summary>A scene on its way. It ends with a <see cref="Scene"/>, with an <see cref="Error"/>, or cancelled.</summary>
public sealed class SceneLoad
{
    internal readonly CancellationTokenSource Cancellation = new();
    private readonly TaskCompletionSource _ended = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public required string Name { get; init; }
    public bool IsDone { get; internal set; }
    public Scene? Scene { get; internal set; }
    public Exception? Error { get; internal set; }
    public event Action<SceneLoad>? Done;
    /// <summary>Completes when the load is done, however it ended.</summary>
    public Task Ended => _ended.Task;

    /// <summary>A scene that is not there yet will not come.</summary>
    public void Cancel()
    {
        if (IsDone) return;
        Cancellation.Cancel();
        Finish();
    }

    internal void Finish()
    {
        IsDone = true;
        Done?.Invoke(this);
        _ended.SetResult();
    }
}

/// <summary>Loads scenes by name, alone or on top of those that are there, and lets them live.</summary>
public sealed class SceneHost
{
    private readonly Dictionary<string, Func<Scene>> _known = [];
    private readonly List<Scene> _open = [];
    private readonly List<SceneLoad> _pending = [];
    private readonly ILifetimeScope _project;

    public SceneHost(GameLoop loop, ILifetimeScope project)
    {
        (Loop, _project) = (loop, project);
        loop.FixedStepped += () => Each(static (scene, _) => scene.FixedStep(), 0);
        loop.Framed += () => Each(static (scene, delta) => scene.Frame(delta), loop.Delta);
    }

    public GameLoop Loop { get; }
    /// <summary>The lowest scene first.</summary>
    public IReadOnlyList<Scene> Open => _open;
    /// <summary>Scenes on their way.</summary>
    public IReadOnlyList<SceneLoad> Loading => _pending;
    /// <summary>The scene that new things belong to; the last one opened unless somebody chose another.</summary>
    public Scene? Active { get; set; }

    public event Action<Scene>? Opened;
    public event Action<Scene>? Closed;
    /// <summary>A scene could not be opened; those before it are still there, or gone when it was to replace them.</summary>
    public event Action<SceneLoad>? Failed;

    public void Add(string name, Func<Scene> make) => _known.Add(name, make);

    public Scene? Find(string name) => _open.FindLast(s => s.Name == name);
    public bool IsLoaded(string name) => Find(name) != null;

    /// <summary>Loads a scene in place of all others; they stay until it is ready.</summary>
    public SceneLoad Load(string name) => Load(name, Known(name), alone: true);

    public SceneLoad LoadOnTop(string name) => Load(name, Known(name), alone: false);

    /// <summary>Loads a scene on top that is made for the occasion.</summary>
    public SceneLoad LoadOnTop(string name, Func<Scene> make) => Load(name, make, alone: false);

    public void Unload(string name)
    {
        if (Find(name) is { } scene) Unload(scene);
    }

    public void Unload(Scene scene)
    {
        if (!_open.Remove(scene)) return;
        scene.Close();
        if (Active == scene) Active = _open.LastOrDefault();
        Closed?.Invoke(scene);
    }

    /// <summary>Tells all components that the program sleeps or goes on.</summary>
    public void Pause(bool paused)
    {
        foreach (var scene in _open.ToArray()) scene.Pause(paused);
    }

    private Func<Scene> Known(string name) =>
        _known.GetValueOrDefault(name) ?? (() => throw new KeyNotFoundException($"There is no scene \"{name}\"."));

    private SceneLoad Load(string name, Func<Scene> make, bool alone)
    {
        var load = new SceneLoad { Name = name };
        if (alone) foreach (var overtaken in _pending.ToArray()) overtaken.Cancel();
        _pending.Add(load);
        load.Done += l => _pending.Remove(l);
        Loop.Routines.Run(Steps(load, make, alone));
        return load;
    }

    private System.Collections.IEnumerator Steps(SceneLoad load, Func<Scene> make, bool alone)
    {
        yield return null; // never before the caller has kept the load
        Scene? scene = null;
        var preparing = Task.CompletedTask;
        try
        {
            scene = make();
            (scene.Name, scene.Host) = (load.Name, this);
            preparing = Task.Run(() => scene.Prepare(load.Cancellation.Token), load.Cancellation.Token);
        }
        catch (Exception error) { load.Error = error; }
        while (!preparing.IsCompleted) yield return null;
        if (load.IsDone) yield break;
        load.Error ??= preparing.Exception?.GetBaseException();
        if (load.Error == null)
            try { Show(scene!, alone); load.Scene = scene; }
            catch (Exception error) { load.Error = error; }
        if (load.Error != null)
        {
            Log.Exception(load.Error);
            Failed?.Invoke(load);
        }
        load.Finish();
    }

    private void Show(Scene scene, bool alone)
    {
        if (alone) foreach (var old in _open.AsEnumerable().Reverse().ToArray()) Unload(old);
        _open.Add(scene);
        try { scene.Open(_open.Count > 1 ? _open[0].Scope : _project); }
        catch { _open.Remove(scene); throw; }
        Active = scene;
        Opened?.Invoke(scene);
    }

    private void Each(Action<Scene, float> step, float delta)
    {
        for (var i = 0; i < _open.Count; i++) step(_open[i], delta);
    }
}
