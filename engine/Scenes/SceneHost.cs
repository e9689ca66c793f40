using System.Collections;
using Autofac;
using Engine.Loop;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Scenes;

/// <summary>
/// Loads scenes by name, alone or on top of those that are there, and lets them live. They are prepared side by side but
/// appear in the order in which they were asked for.
/// </summary>
public sealed class SceneHost
{
    private readonly Dictionary<string, Func<Scene>> _known = [];
    private readonly List<SceneLoad> _pending = [];
    private readonly Dictionary<string, Task<Scene>> _expected = [];
    private readonly CancellationTokenSource _shut = new();
    private readonly List<IDrawn> _drawn = [];
    private readonly ILifetimeScope _project;
    private readonly LastingScene _lasting;
    /// <summary>Replaced, never changed: scenes come and go while somebody walks through them.</summary>
    private Scene[] _open = [];

    public SceneHost(GameLoop loop, ILifetimeScope project)
    {
        (Loop, _project) = (loop, project);
        _lasting = new LastingScene { Name = "Lasting", Host = this };
        _lasting.Make(project);
        _lasting.Wake();
        loop.FixedStepped += FixedStep;
        loop.Framed += Frame;
    }

    public GameLoop Loop { get; }
    /// <summary>The lowest scene first.</summary>
    public IReadOnlyList<Scene> Open => _open;
    /// <summary>Scenes on their way.</summary>
    public IReadOnlyList<SceneLoad> Loading => _pending;
    /// <summary>The scene that new things belong to; the last one opened unless somebody chose another.</summary>
    public Scene? Active { get; set; }
    /// <summary>Objects under this one survive all changes of scene. Their services come from the project.</summary>
    public SceneObject Lasting => _lasting.Root;

    public event Action<Scene>? Opened;
    public event Action<Scene>? Closed;
    /// <summary>A scene could not be opened. One that was to replace all others leaves the window empty: load another.</summary>
    public event Action<SceneLoad>? Failed;

    public void Add(string name, Func<Scene> make) => _known.Add(name, make);

    public Scene? Find(string name) => Array.FindLast(_open, s => s.Name == name);
    public bool IsLoaded(string name) => Find(name) != null;

    /// <summary>Prepares a scene that will soon be loaded, so that it is there at once. It may be called before the window opens.</summary>
    public void Expect(string name) => _expected[name] = Prepare(name, Known(name), _shut.Token);

    /// <summary>Loads a scene in place of all others; they stay until it is ready. Overtakes every load on its way.</summary>
    public SceneLoad Load(string name)
    {
        foreach (var overtaken in _pending.ToArray()) overtaken.Cancel();
        return Begin(name, Known(name), alone: true);
    }

    public SceneLoad LoadOnTop(string name) => Begin(name, Known(name), alone: false);

    /// <summary>Loads a scene on top that is made for the occasion.</summary>
    public SceneLoad LoadOnTop(string name, Func<Scene> make) => Begin(name, make, alone: false);

    public void Unload(string name)
    {
        if (Find(name) is { } scene) Unload(scene);
    }

    public void Unload(Scene scene)
    {
        if (!_open.Contains(scene)) return;
        _open = [.. _open.Where(s => s != scene)];
        if (Active == scene) Active = _open.LastOrDefault();
        scene.Close();
        Loop.Redraw.Request();
        Raise(Closed, scene);
    }

    /// <summary>Tells all components that the program sleeps or goes on.</summary>
    public void Pause(bool paused)
    {
        _lasting.Pause(paused);
        foreach (var scene in _open) scene.Pause(paused);
    }

    /// <summary>Paints what the scenes show. What cannot be painted is switched off, the rest still appears.</summary>
    public void Draw(GraphicsDevice device)
    {
        _drawn.Clear();
        _lasting.Collect(_drawn);
        foreach (var scene in _open) scene.Collect(_drawn);
        if (!_drawn.Exists(drawn => drawn.Covers)) device.Clear(Color.Black);
        foreach (var drawn in _drawn)
            try { drawn.Draw(device); }
            catch (Exception error)
            {
                Log.Exception(error);
                ((Component)drawn).Enabled = false;
            }
    }

    /// <summary>Closes everything, the uppermost scene first. Nothing can be loaded afterwards.</summary>
    internal void Shut()
    {
        Loop.FixedStepped -= FixedStep;
        Loop.Framed -= Frame;
        _shut.Cancel();
        foreach (var load in _pending.ToArray()) load.Cancel();
        foreach (var scene in _open.Reverse()) Unload(scene);
        _lasting.Close();
    }

    private Func<Scene> Known(string name) =>
        _known.GetValueOrDefault(name) ?? (() => throw new KeyNotFoundException($"There is no scene \"{name}\"."));

    private SceneLoad Begin(string name, Func<Scene> make, bool alone)
    {
        var load = new SceneLoad { Name = name };
        _pending.Add(load);
        load.Done += l => _pending.Remove(l);
        Loop.Routines.Run(Steps(load, make, alone));
        return load;
    }

    private IEnumerator Steps(SceneLoad load, Func<Scene> make, bool alone)
    {
        yield return null; // never before the caller has kept the load
        if (load.IsDone) yield break;
        var preparing = _expected.Remove(load.Name, out var expected) ? expected : Prepare(load.Name, make, load.Cancellation.Token);
        while (!load.IsDone && (!preparing.IsCompleted || _pending[0] != load)) yield return null;
        if (load.IsDone) yield break;
        load.Opening = true;
        Scene? scene = null;
        Exception? error = null;
        // The task has ended, so this does not wait; it throws what the preparation threw.
        try { Show(scene = preparing.GetAwaiter().GetResult(), alone); }
        catch (Exception thrown) { (scene, error) = (null, thrown); }
        if (error != null) Log.Exception(error);
        load.Finish(scene, error);
        if (error != null) Raise(Failed, load);
    }

    private async Task<Scene> Prepare(string name, Func<Scene> make, CancellationToken cancelled)
    {
        var scene = make();
        (scene.Name, scene.Host) = (name, this);
        await Task.Run(() => scene.Prepare(cancelled), cancelled).Counted().ConfigureAwait(false);
        return scene;
    }

    private void Show(Scene scene, bool alone)
    {
        if (alone) foreach (var old in _open.Reverse()) Unload(old);
        scene.Make(_open is [var lowest, ..] ? lowest.Scope : _project);
        _open = [.. _open, scene];
        Active = scene;
        scene.Wake();
        Loop.Redraw.Request();
        Raise(Opened, scene);
    }

    private static void Raise<T>(Action<T>? all, T about)
    {
        foreach (var one in Delegate.EnumerateInvocationList(all)) Scene.Call(() => one(about));
    }

    private void FixedStep()
    {
        _lasting.FixedStep();
        foreach (var scene in _open) scene.FixedStep();
    }

    private void Frame()
    {
        _lasting.Frame(Loop.Delta);
        foreach (var scene in _open) scene.Frame(Loop.Delta);
    }

    private sealed class LastingScene : Scene
    {
        protected override void Build(SceneObject root) { }
    }
}
