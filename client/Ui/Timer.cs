using System.Collections;
using Engine.Loop;
using QMNet;

namespace Utils;

/// <summary>
/// Counts down by the player's clock, whatever the game's does: tells the seconds left about once a tick, at last 0.
/// One countdown at a time; give it to the screen's life, so that it ends with it.
/// </summary>
public sealed class Timer : IDisposable
{
    private readonly GameLoop _loop = Project.Current.Loop;
    private Routine? _worker;
    private Action<float>? _onTick;
    private double _endTime;

    /// <param name="atTime">By the server's clock, in UTC.</param>
    public void StartTimer(DateTime atTime, Action<float> callBack, float tick = 1) => Start((atTime - ServerClock.UtcNow).TotalSeconds, callBack, tick);

    /// <summary>Only whole seconds count.</summary>
    public void StartTimer(long atTime_ms, Action<float> callBack, float tick = 1) => Start(atTime_ms / 1000, callBack, tick);

    public void StartTimer(float atTime_s, Action<float> callBack, float tick = 1) => Start(atTime_s, callBack, tick);

    /// <summary>Goes on, or begins again, with another tick.</summary>
    public void SetTickTime(float tick)
    {
        PauseTimer();
        _worker = _loop.Routines.Run(Count(tick), Pace.Fixed);
    }

    /// <summary>Without the last tick.</summary>
    public void PauseTimer() => _worker?.Stop();

    public float GetTimeLeft() => (float)System.Math.Max(0, _endTime - _loop.RealNow);

    public void Dispose() => PauseTimer();

    private void Start(double seconds, Action<float> callBack, float tick)
    {
        (_onTick, _endTime) = (callBack, _loop.RealNow + seconds);
        SetTickTime(tick);
    }

    private IEnumerator Count(float tick)
    {
        // The screen that starts it may still be building itself.
        yield return null;
        yield return null;
        while (GetTimeLeft() is > 0 and var left)
        {
            _onTick?.Invoke(left);
            var ticked = _loop.RealNow;
            _loop.WakeAt(ticked + tick); // or the seconds would limp
            while (_loop.RealNow - ticked <= tick) yield return null;
        }
        _onTick?.Invoke(0);
    }
}
