using Practice.Saves;

namespace Practice;

/// <summary>The world's own time. What it runs, runs under the same lock as answers to players.</summary>
sealed class Pulse(Store store, PracticeOptions options) : IService
{
    static readonly TimeSpan _beat = TimeSpan.FromMilliseconds(20);

    readonly PriorityQueue<Action, long> _due = new();

    public void After(double seconds, Action action) =>
        _due.Enqueue(action, Environment.TickCount64 + (long)(seconds * 1000 / options.Pace));

    public async Task Run(CancellationToken end)
    {
        using var timer = new PeriodicTimer(_beat);
        var saved = Environment.TickCount64;
        while (!end.IsCancellationRequested)
        {
            await timer.WaitForNextTickAsync(CancellationToken.None);
            lock (store.Gate)
            {
                while (_due.TryPeek(out _, out var time) && time <= Environment.TickCount64)
                    Try(_due.Dequeue());
                if (Environment.TickCount64 - saved < 1000)
                    continue;
                Try(store.SaveTouched);
                saved = Environment.TickCount64;
            }
        }
        lock (store.Gate)
            Try(store.SaveTouched);
    }

    static void Try(Action action)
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
