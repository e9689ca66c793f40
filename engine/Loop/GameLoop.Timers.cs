using R3;

namespace Engine.Loop;

public sealed partial class GameLoop
{
    private readonly List<GameTimer> _timers = [];
    private readonly Frames _frames = new();

    public FrameProvider FrameProvider => _frames;
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override long GetTimestamp() => Volatile.Read(ref _now);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new GameTimer(this, callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    private void FireTimers()
    {
        GameTimer[] due;
        lock (_timers)
        {
            if (!_timers.Exists(t => t.Due <= _now)) return;
            due = [.. _timers.Where(t => t.Due <= _now).OrderBy(t => t.Due)];
        }
        foreach (var timer in due) timer.Fire();
    }

    private sealed class GameTimer(GameLoop loop, TimerCallback callback, object? state) : ITimer
    {
        private long _period;
        public long Due { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (loop._timers)
            {
                loop._timers.Remove(this);
                _period = period.Ticks;
                Due = loop._now + dueTime.Ticks;
                if (dueTime >= TimeSpan.Zero) loop._timers.Add(this);
            }
            return true;
        }

        public void Fire()
        {
            lock (loop._timers)
            {
                if (!loop._timers.Contains(this) || Due > loop._now) return; // stopped by an earlier timer
                if (_period > 0) Due = Math.Max(Due + _period, loop._now - _period);
                else loop._timers.Remove(this);
            }
            loop.Guard(s => callback(s), state);
        }

        public void Dispose() { lock (loop._timers) loop._timers.Remove(this); }
        public ValueTask DisposeAsync() { Dispose(); return default; }
    }

    private sealed class Frames : FrameProvider
    {
        private readonly Lock _lock = new();
        private List<IFrameRunnerWorkItem> _items = [], _running = [];
        private long _count;

        public override long GetFrameCount() => _count;
        public override void Register(IFrameRunnerWorkItem callback) { lock (_lock) _items.Add(callback); }

        public void Run(GameLoop loop)
        {
            lock (_lock) (_items, _running) = (_running, _items);
            foreach (var item in _running)
                try { if (item.MoveNext(_count)) Register(item); }
                catch (Exception error) { loop._report(error); }
            _running.Clear();
            _count++;
        }
    }
}
