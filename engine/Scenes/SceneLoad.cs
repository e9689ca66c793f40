namespace Engine.Scenes;

/// <summary>A scene on its way. It ends with a <see cref="Scene"/>, with an <see cref="Error"/>, or cancelled.</summary>
public sealed class SceneLoad
{
    internal readonly CancellationTokenSource Cancellation = new();
    private readonly TaskCompletionSource _ended = new(TaskCreationOptions.RunContinuationsAsynchronously);
    /// <summary>Past the point of no return: the scene is being built.</summary>
    internal bool Opening;

    public required string Name { get; init; }
    public bool IsDone { get; private set; }
    public Scene? Scene { get; private set; }
    public Exception? Error { get; private set; }
    public event Action<SceneLoad>? Done;
    /// <summary>Completes when the load is done, however it ended.</summary>
    public Task Ended => _ended.Task;

    /// <summary>A scene that is not there yet will not come.</summary>
    public void Cancel()
    {
        if (IsDone || Opening) return;
        Cancellation.Cancel();
        Finish(null, null);
    }

    internal void Finish(Scene? scene, Exception? error)
    {
        (Scene, Error, IsDone) = (scene, error, true);
        foreach (var one in Delegate.EnumerateInvocationList(Done)) Engine.Scenes.Scene.Call(() => one(this));
        _ended.SetResult();
    }
}
