using System.Diagnostics;

namespace Engine.Loop;

/// <summary>Measures frames and keeps them apart.</summary>
internal sealed class FrameClock
{
    private readonly Stopwatch _running = Stopwatch.StartNew();
    private TimeSpan _last, _due;
    private DateTime _lastOnWall = DateTime.UtcNow;

    /// <summary>Time since the last call.</summary>
    public TimeSpan Next()
    {
        var (now, wall) = (_running.Elapsed, DateTime.UtcNow);
        var (passed, passedOnWall) = (now - _last, wall - _lastOnWall);
        (_last, _lastOnWall) = (now, wall);
        // On some systems the stopwatch stands while the machine sleeps. Small differences are corrections of the wall clock.
        return passedOnWall - passed > TimeSpan.FromSeconds(10) ? passedOnWall : passed;
    }

    /// <summary>How long to wait for the next frame. A late frame does not hurry those after it.</summary>
    public TimeSpan UntilNext(int? framesPerSecond)
    {
        if (framesPerSecond is not { } perSecond) return TimeSpan.Zero;
        _due += TimeSpan.FromSeconds(1.0 / perSecond);
        var left = _due - _running.Elapsed;
        if (left >= TimeSpan.Zero) return left;
        _due = _running.Elapsed;
        return TimeSpan.Zero;
    }

    /// <summary>A frame begins now, whenever it was due; those after it keep their distance.</summary>
    public void BeginNow() => _due = _running.Elapsed;
}
