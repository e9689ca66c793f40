namespace Engine.Loop;

/// <summary>
/// While nothing moves the loop is not run: the window waits until the next thing is due or somebody wakes it. These wake it
/// by themselves: mouse, keyboard and window, posted calls, timers, and whoever asks for a new picture. What is only looked
/// for in each step is found within <see cref="LongestNap"/>; call <see cref="Wake"/> where that is too late.
/// </summary>
public sealed partial class GameLoop
{
    public static readonly TimeSpan LongestNap = TimeSpan.FromSeconds(.1);
    /// <summary>Longer than a usual frame, as nothing moves, and short enough for what begins to move in it.</summary>
    private static readonly TimeSpan QuietStep = TimeSpan.FromSeconds(.05);

    private readonly SortedSet<double> _appointments = [];
    private int _isNapping;
    private volatile bool _wasWoken;
    private double _awakeUntil;

    /// <summary>Ends the window's nap; called on any thread.</summary>
    public Action? EndNap { get; set; }

    /// <summary>Something has come for which the game looks in its steps. May be called from any thread.</summary>
    public void Wake()
    {
        _wasWoken = true;
        Interrupt();
    }

    /// <summary>The loop shall not nap beyond this moment of <see cref="RealNow"/>. Only for the game's thread.</summary>
    public void WakeAt(double moment) => _appointments.Add(moment);

    /// <summary>For how long nothing will happen by itself; none while anything moves. The window asks, then naps until <see cref="EndNap"/>.</summary>
    public TimeSpan BeginNap()
    {
        // First, so that whatever comes from now on ends the nap.
        Interlocked.Exchange(ref _isNapping, 1);
        if (_wasWoken) (_wasWoken, _awakeUntil) = (false, RealNow + Redraw.Lull);
        var rest = RealNow < _awakeUntil || !Redraw.IsCalm || !_posted.IsEmpty || _frames.HasAny ? TimeSpan.Zero : UntilDue();
        if (rest <= TimeSpan.Zero) _isNapping = 0;
        return rest;
    }

    /// <summary>Lets the time of a nap pass in steps, so that nothing leaps which now begins to move. What is left belongs to the coming frame.</summary>
    public TimeSpan CatchUp(TimeSpan slept)
    {
        _isNapping = 0;
        if (slept > LongestFrame) return slept;
        for (; slept > QuietStep; slept -= QuietStep) Pass(QuietStep);
        return slept;
    }

    private void Interrupt()
    {
        if (Interlocked.Exchange(ref _isNapping, 0) == 1) EndNap?.Invoke();
    }

    private TimeSpan UntilDue()
    {
        while (_appointments.Count > 0 && _appointments.Min <= RealNow) _appointments.Remove(_appointments.Min);
        var left = _appointments.Count > 0 ? _appointments.Min - RealNow : double.PositiveInfinity;
        if (Scale > 0)
        {
            var due = Routines.NextDue;
            lock (_timers)
                foreach (var timer in _timers) due = Math.Min(due, new TimeSpan(timer.Due).TotalSeconds);
            left = Math.Min(left, (due - Now) / Scale);
        }
        return TimeSpan.FromSeconds(Math.Clamp(left, 0, LongestNap.TotalSeconds));
    }
}
