/*
 * Drives a GameLoop by hand, without a window or a real clock, and checks what it makes of the
 * time it is given. Time passes when a test calls Advance, mostly through Frames, so the expected
 * counts follow from frames and milliseconds. Exceptions thrown inside the loop land in _reported
 * instead of the test, which has to look for them there. xUnit builds a new instance, and so a
 * fresh loop, for each case.
 */
using System.Collections;
using Engine.Loop;

namespace Tests.Engine;

public sealed class GameLoopTests
{
    private readonly List<Exception> _reported = [];
    private readonly GameLoop _loop;

    public GameLoopTests() => _loop = new(_reported.Add);

    /// <summary>
    /// The default of 20 ms equals one fixed step, so Frames(n) also means n steps at normal scale.
    /// </summary>
    private void Frames(int count, double milliseconds = 20)
    {
        for (var i = 0; i < count; i++) _loop.Advance(TimeSpan.FromMilliseconds(milliseconds));
    }

    /// <summary>
    /// Ten frames of 100 ms give five steps each, 50 in all. The single frame of 60 s gives 12
    /// steps, 0.24 s of them, while RealNow still moves on by the whole 60 s.
    /// </summary>
    [Theory]
    [InlineData(1000, 1, 50)]
    [InlineData(30, 33.4, 50)]
    [InlineData(10, 100, 50)]
    [InlineData(1, 60_000, 12)] // after a hang the lost time is not made up for
    public void Fixed_steps_keep_to_game_time_whatever_the_frames(int frames, double milliseconds, int steps)
    {
        var counted = 0;
        _loop.FixedStepped += () => counted++;
        Frames(frames, milliseconds);
        Assert.Equal(steps, counted);
        Assert.Equal(frames * milliseconds / 1000, _loop.RealNow, 3);
    }

    [Fact]
    public void Other_threads_hand_over_in_order_and_a_failure_stops_nobody()
    {
        var (order, thread) = ("", 0);
        var posting = new Thread(() =>
        {
            _loop.Post(() => order += "a");
            _loop.Post(() => throw new FormatException());
            _loop.Post(() => { order += "b"; thread = Environment.CurrentManagedThreadId; });
        });
        posting.Start();
        // Join comes before the frame, so all three actions are waiting when Advance runs them on
        // this thread.
        posting.Join();
        // Subscribed ahead of the handler that adds "c", so the "c" proves that later handlers
        // still run.
        _loop.FixedStepped += () => throw new TimeoutException();
        _loop.FixedStepped += () => order += "c";
        Frames(1);
        Assert.Equal(("abc", Environment.CurrentManagedThreadId), (order, thread));
        Assert.Equal([typeof(FormatException), typeof(TimeoutException)], _reported.Select(e => e.GetType()));
    }

    [Fact]
    public void Timers_follow_game_time()
    {
        var rings = 0;
        using var timer = _loop.CreateTimer(_ => rings++, null, TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(0.5));
        _loop.Scale = 0;
        Frames(100);
        Assert.Equal(0, rings);
        // 50 frames of 20 ms at double scale are 2 s of game time, with rings at 1, 1.5 and 2 s.
        _loop.Scale = 2;
        Frames(50);
        Assert.Equal(3, rings);
        timer.Dispose();
        Assert.False(timer.Change(TimeSpan.Zero, TimeSpan.Zero));
        Frames(50);
        Assert.Equal(3, rings);
    }

    [Fact]
    public void Routines_wait_for_time_for_each_other_and_for_inner_ones()
    {
        var log = new List<string>();
        IEnumerator Inner() { log.Add("inner"); yield return new Wait(0.1f); log.Add("rested"); }
        IEnumerator Outer() { yield return Inner(); log.Add("outer"); }
        IEnumerator After(Routine other) { yield return other; log.Add("after"); }

        // Run carries a routine to its first yield at once, so "inner" is logged before any frame.
        // The wait of 0.1 s takes five frames: four are too few, seven leave room for the others
        // to follow.
        _loop.Routines.Run(After(_loop.Routines.Run(Outer())), Pace.Fixed);
        Assert.Equal(["inner"], log);
        Frames(4);
        Assert.Equal(["inner"], log);
        Frames(3);
        Assert.Equal(["inner", "rested", "outer", "after"], log);
    }

    [Fact]
    public void A_routine_cleans_up_however_it_ends()
    {
        var (alive, cleaned) = (true, 0);
        IEnumerator Steps(bool fails)
        {
            try { yield return null; if (fails) throw new FormatException(); while (true) yield return null; }
            finally { cleaned++; }
        }
        // Run is handed only this outer enumerator, so the finally in Steps is reached only if the
        // loop ends the nested one too.
        IEnumerator Around(bool fails) { yield return Steps(fails); }

        _loop.Routines.Run(Around(fails: true));
        var stopped = _loop.Routines.Run(Around(fails: false));
        _loop.Routines.Run(Around(fails: false), lives: () => alive);
        Frames(2);
        Assert.Equal((1, 1), (cleaned, _reported.Count));
        stopped.Stop();
        alive = false;
        Frames(1);
        Assert.Equal(3, cleaned);
    }

    [Fact]
    public void The_loop_naps_until_something_is_due_or_somebody_wakes_it()
    {
        // As the window does, with a clock that only the naps and frames move.
        var woken = 0;
        _loop.EndNap = () => woken++;
        // Counts the rounds it takes to pass the given seconds. A nap counts as slept to its end;
        // without one a frame of 16 ms passes. The .001 absorbs rounding in the summed time.
        int Looks(double seconds)
        {
            var looks = 0;
            for (var end = _loop.RealNow + seconds; _loop.RealNow < end - .001; looks++)
            {
                var nap = _loop.BeginNap();
                _loop.Advance(nap > TimeSpan.Zero ? _loop.CatchUp(nap) : TimeSpan.FromMilliseconds(16));
                _loop.Redraw.Take(_loop.RealNow);
            }
            return looks;
        }

        Looks(1);
        // 50 rounds in 5 s mean naps of about 0.1 s while nothing is due.
        Assert.InRange(Looks(5), 50, 55);
        Assert.Equal(0, woken);

        // What is due comes in time, and what moves moves at the usual pace.
        var (rang, went) = (0.0, 0.0);
        using var timer = _loop.CreateTimer(_ => rang = _loop.Now, null, TimeSpan.FromSeconds(.23), Timeout.InfiniteTimeSpan);
        IEnumerator Waits() { yield return new Wait(.31f); went = _loop.Now; }
        var start = _loop.Now;
        _loop.Routines.Run(Waits(), Pace.Fixed);
        Looks(1);
        Assert.InRange(rang - start, .23, .235);
        Assert.InRange(went - start, .31, .35);
        _loop.WakeAt(_loop.RealNow + .05);
        Assert.Equal(.05, _loop.BeginNap().TotalSeconds, 3);
        IEnumerator Moves() { for (var i = 0; i < 60; i++) yield return null; }
        _loop.Routines.Run(Moves());
        // .9 s in frames of 16 ms are about 57 rounds, where a resting loop would need nine. The
        // 60 yields last .96 s, so the routine outlives the count.
        Assert.InRange(Looks(.9), 50, 60);

        foreach (var stir in (Action[])[() => _loop.Post(() => { }), _loop.Redraw.Request, _loop.Wake])
        {
            // Brings the loop to rest, for there must be a nap to interrupt. The thread then stirs
            // twice, yet EndNap may be called only once.
            Looks(1);
            woken = 0;
            Assert.True(_loop.BeginNap() > TimeSpan.Zero);
            var other = new Thread(() => { stir(); stir(); });
            other.Start();
            Patience.Until(() => Volatile.Read(ref woken) > 0, "the nap ends", _ => { });
            other.Join(); // else its second word may reach the next nap
            _loop.Advance(_loop.CatchUp(TimeSpan.Zero));
            Assert.Equal((1, TimeSpan.Zero), (woken, _loop.BeginNap()));
        }
    }

    [Fact]
    public void The_window_rests_while_nothing_moves()
    {
        int Painted(int frames)
        {
            var painted = 0;
            for (var i = 0; i < frames; i++)
            {
                Frames(1);
                if (_loop.Redraw.Take(_loop.RealNow)) painted++;
            }
            return painted;
        }
        IEnumerator Moves() { for (var i = 0; i < 20; i++) yield return null; }
        IEnumerator Waits() { yield return new Wait(1); }

        Painted(1);
        Assert.InRange(Painted(50), 1, 2); // only in case somebody forgot to ask
        Painted(50 * 20);
        // Three paints in 24 s are one in about eight seconds.
        Assert.InRange(Painted(50 * 24), 3, 3); // and less and less for the sake of that
        _loop.Routines.Run(Moves());
        Assert.Equal(20, Painted(20));
        // The 25, 10 and 1 frames counted from here make 0.72 s, so the end of this wait of 1 s
        // cannot add a paint.
        _loop.Routines.Run(Waits());
        Assert.InRange(Painted(25), 0, 1);
        _loop.Redraw.For(0.2);
        Assert.InRange(Painted(10), 9, 10);
        _loop.Post(() => { });
        Assert.Equal(1, Painted(1));
    }
}
