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

    public void After(double seconds, Action action) => AfterReal(seconds / options.Pace, action);

    /// <summary>For what waits for players: they are no quicker in a world that hurries.</summary>
    public void AfterReal(double seconds, Action action)
    {
        var time = Environment.TickCount64 + (long)(seconds * 1000);
        if (!_due.TryPeek(out _, out var next) || time < next) _sooner.Release();
        _due.Enqueue(action, time);
    }

    public async Task Run(CancellationToken end)
    {
        var saved = Environment.TickCount64;
        while (!end.IsCancellationRequested)
        {
            long pause;
            lock (store.Gate)
            {
                while (_due.TryPeek(out _, out var time) && time <= Environment.TickCount64) Try(_due.Dequeue());
                if (Environment.TickCount64 - saved >= SaveEvery)
                {
                    Try(store.SaveTouched);
                    saved = Environment.TickCount64;
                }
                pause = _due.TryPeek(out _, out var next) ? next - Environment.TickCount64 : SaveEvery;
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
