/*
 * Runs timers and R3's frame callbacks by the loop's game time and passes instead of the system
 * clock. CreateTimer hands out a timer whose Change puts it on a shared list; in each pass
 * FireTimers fires those whose time has come, and the frame callbacks run at the pass's end. The
 * lock on the list also guards each timer's own state, while callbacks run outside it.
 */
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
            if (!IsAnyDue()) return;
            // A copy, because callbacks may add, change or dispose timers while the others fire;
            // equal times keep their order in the list.
            due = [.. _timers.Where(t => t.Due <= _now).OrderBy(t => t.Due)];
        }
        foreach (var timer in due) timer.Fire();
        Redraw.Request();
    }

    /// <summary>Asked in every frame, so it must not allocate.</summary>
    private bool IsAnyDue()
    {
        foreach (var timer in _timers)
            if (timer.Due <= _now) return true;
        return false;
    }

    private sealed class GameTimer(GameLoop loop, TimerCallback callback, object? state) : ITimer
    {
        private long _period;
        private bool _disposed;
        public long Due { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (loop._timers)
            {
                if (_disposed) return false;
                // Taken out first, so that a timer changed twice stands in the list once. A
                // negative due time, such as Timeout.InfiniteTimeSpan, leaves it out and so
                // stopped.
                loop._timers.Remove(this);
                _period = period.Ticks;
                Due = loop._now + dueTime.Ticks;
                if (dueTime >= TimeSpan.Zero) loop._timers.Add(this);
            }
            loop.Interrupt(); // it may be due sooner than all others
            return true;
        }

        public void Fire()
        {
            lock (loop._timers)
            {
                if (!loop._timers.Contains(this) || Due > loop._now) return; // stopped by an earlier timer
                // At most one period of delay is made up for: with period 100, Due 1000 and now
                // 1500 the next Due is 1400, not 1100. Zero or less fires once.
                if (_period > 0) Due = Math.Max(Due + _period, loop._now - _period);
                else loop._timers.Remove(this);
            }
            loop.Guard(s => callback(s), state);
        }

        public void Dispose()
        {
            lock (loop._timers)
            {
                _disposed = true;
                loop._timers.Remove(this);
            }
        }

        public ValueTask DisposeAsync() { Dispose(); return default; }
    }

    private sealed class Frames : FrameProvider
    {
        private readonly Lock _lock = new();
        private List<IFrameRunnerWorkItem> _items = [], _running = [];
        private long _count;

        public bool HasAny { get { lock (_lock) return _items.Count > 0; } }

        public override long GetFrameCount() => _count;
        public override void Register(IFrameRunnerWorkItem callback) { lock (_lock) _items.Add(callback); }

        public void Run(GameLoop loop)
        {
            // After the swap, items registered during the run wait for the next one. An item that
            // returns false or throws is not registered again.
            lock (_lock) (_items, _running) = (_running, _items);
            foreach (var item in _running)
                try { if (item.MoveNext(_count)) Register(item); }
                catch (Exception error) { loop._report(error); }
            _running.Clear();
            _count++;
        }
    }
}
