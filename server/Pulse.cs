using System.Diagnostics;
using Practice.Saves;

namespace Practice;

/// <summary>The world's own time. What it runs, runs under the same lock as answers to players.</summary>
internal sealed class Pulse(Store store, PracticeOptions options) : IService
{
    private const long SaveEvery = 1000;

    /// <summary>Waits end a little early, and waking twice costs more than being late.</summary>
    private const long Slack = 3;

    private readonly PriorityQueue<Action, long> _due = new();
    private readonly SemaphoreSlim _sooner = new(0);
    private readonly Stopwatch _running = Stopwatch.StartNew();

    private long Now => _running.ElapsedMilliseconds;

    public void After(double seconds, Action action) => AfterReal(seconds / options.Pace, action);

    /// <summary>For what waits for players: they are no quicker in a world that hurries.</summary>
    public void AfterReal(double seconds, Action action)
    {
        var time = Now + (long)(seconds * 1000);
        if (!_due.TryPeek(out _, out var next) || time < next) _sooner.Release();
        _due.Enqueue(action, time);
    }

    public async Task Run(CancellationToken end)
    {
        var saved = Now;
        while (!end.IsCancellationRequested)
        {
            long pause;
            lock (store.Gate)
            {
                while (_due.TryPeek(out _, out var time) && time <= Now) Try(_due.Dequeue());
                if (Now - saved >= SaveEvery)
                {
                    Try(store.SaveTouched);
                    saved = Now;
                }
                pause = _due.TryPeek(out _, out var next) ? next - Now : SaveEvery;
            }
            try
            {
                await _sooner.WaitAsync((int)Math.Clamp(pause + Slack, 1, SaveEvery), end);
            }
            catch (OperationCanceledException)
            {
                // The server ends.
            }
        }
        lock (store.Gate) Try(store.SaveTouched);
    }

    private static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Console.Error.WriteLine($"Pulse: {e}");
        }
    }
}
