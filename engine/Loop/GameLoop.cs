using System.Collections.Concurrent;
using R3;

namespace Engine.Loop;

/// <summary>
/// Time as the game lives it, on one thread. <see cref="Advance"/> is called once a frame; in it run, in this order, what
/// other threads have posted and the continuations of awaited calls, timers, fixed steps, and the frame's step.
/// As a <see cref="TimeProvider"/> it measures game time, so Task.Delay(time, loop) and R3 follow it too. A test lets
/// the time pass by calling Advance itself.
/// </summary>
public sealed partial class GameLoop : TimeProvider
{
    public const int FixedStepsPerSecond = 50;
    private static readonly TimeSpan FixedStep = TimeSpan.FromSeconds(1.0 / FixedStepsPerSecond);
    /// <summary>After a hang the game goes on where it was instead of hurrying after the lost time.</summary>
    private static readonly TimeSpan LongestFrame = TimeSpan.FromSeconds(0.25);

    private readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> _posted = new();
    private readonly Action<Exception> _report;
    private TimeSpan _untilFixed;
    private long _now;
    private int _underWay;

    public GameLoop(Action<Exception> report)
    {
        _report = report;
        Routines = new Routines(() => Now, report);
        Context = new PostingContext(this);
        Redraw = new(Interrupt);
    }

    /// <summary>Raised 50 times a second of game time, before the fixed routines.</summary>
    public event Action? FixedStepped;
    /// <summary>Raised once a frame, before the frame's routines.</summary>
    public event Action? Framed;

    public Routines Routines { get; }
    public SynchronizationContext Context { get; }
    public Redraw Redraw { get; }

    /// <summary>Game seconds since the start. Stands still while <see cref="Scale"/> is 0.</summary>
    public double Now => new TimeSpan(Volatile.Read(ref _now)).TotalSeconds;
    /// <summary>Game seconds that this frame took.</summary>
    public float Delta { get; private set; }
    /// <summary>Seconds that passed for the player, whatever the scale.</summary>
    public double RealNow { get; private set; }
    public long Frame { get; private set; }
    /// <summary>How fast game time runs against real time.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>
    /// Other threads have not ended yet what they do for the game (see <see cref="Work.Counted"/>). A test that lets time pass
    /// quicker than it does waits for them, or they would seem to take minutes.
    /// </summary>
    public bool IsAwaiting => Volatile.Read(ref _underWay) > 0;

    /// <summary>Frames a second that the window keeps to; null for as many as the machine can make.</summary>
    public int? FrameLimit { get; set; } = 60;

    /// <summary>Runs the action on the game's thread, at the start of the next frame. May be called from any thread.</summary>
    public void Post(Action action) => Context.Post(static state => ((Action)state!)(), action);

    /// <summary>
    /// Makes this loop the one that awaited calls and R3 return to. Call once, on the game's thread; a test that shares the
    /// process with others sets only <see cref="Context"/>.
    /// </summary>
    public void Install()
    {
        SynchronizationContext.SetSynchronizationContext(Context);
        ObservableSystem.DefaultTimeProvider = this;
        ObservableSystem.DefaultFrameProvider = _frames;
        ObservableSystem.RegisterUnhandledExceptionHandler(_report);
    }

    public void Advance(TimeSpan real) => Pass(real, hearsOthers: true);

    internal void Count(Task work)
    {
        Interlocked.Increment(ref _underWay);
        // Not at once: first those hear of the end who have waited for it.
        work.ContinueWith(_ => Interlocked.Decrement(ref _underWay), TaskScheduler.Default);
    }

    private void Pass(TimeSpan real, bool hearsOthers = false)
    {
        RealNow += real.TotalSeconds;
        if (real > LongestFrame) real = LongestFrame;
        var step = real * Scale;
        Delta = (float)step.TotalSeconds;
        Volatile.Write(ref _now, _now + step.Ticks);
        Frame++;
        for (var left = hearsOthers ? _posted.Count : 0; left > 0 && _posted.TryDequeue(out var posted); left--)
        {
            Guard(posted.Call, posted.State);
            Redraw.Request();
        }
        FireTimers();
        for (_untilFixed += step; _untilFixed >= FixedStep; _untilFixed -= FixedStep)
        {
            Raise(FixedStepped);
            Routines.Advance(Pace.Fixed);
        }
        Raise(Framed);
        if (Routines.Advance(Pace.Frame)) Redraw.Request();
        _frames.Run(this);
    }

    private void Raise(Action? all)
    {
        if (all == null) return;
        foreach (var one in Delegate.EnumerateInvocationList(all))
            try { one(); }
            catch (Exception error) { _report(error); }
    }

    private void Guard(SendOrPostCallback call, object? state)
    {
        try { call(state); }
        catch (Exception error) { _report(error); }
    }

    private sealed class PostingContext(GameLoop loop) : SynchronizationContext
    {
        public override void Post(SendOrPostCallback call, object? state)
        {
            loop._posted.Enqueue((call, state));
            loop.Interrupt();
        }

        public override SynchronizationContext CreateCopy() => this;
    }
}
