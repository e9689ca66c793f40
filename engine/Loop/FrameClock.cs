using System.Diagnostics;

namespace Engine.Loop;

/// <summary>Measures frames and keeps them apart. Between them it sleeps.</summary>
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

    /// <summary>Waits until the next frame is due. A late frame does not hurry those after it.</summary>
    public void Rest(int? framesPerSecond)
    {
        if (framesPerSecond is not { } perSecond) return;
        _due += TimeSpan.FromSeconds(1.0 / perSecond);
        var left = _due - _running.Elapsed;
        if (left < TimeSpan.Zero) _due = _running.Elapsed;
        else Thread.Sleep(left);
    }
}
