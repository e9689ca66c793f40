using System.Collections;

namespace Engine.Loop;

/// <summary>
/// How often a routine goes on: with every drawn frame, or 50 times a second whatever is drawn. Each step of the first kind has the
/// window painted, so whoever only waits for something, or counts seconds, takes the second.
/// </summary>
public enum Pace { Frame, Fixed }

/// <summary>Yielded by a routine that wants to go on after so much game time.</summary>
public readonly record struct Wait(float Seconds);

/// <summary>A running routine. Another routine may yield it to wait for its end.</summary>
public sealed class Routine
{
    internal readonly Stack<IEnumerator> Steps = new();
    internal Func<bool>? Lives;
    internal double WakesAt;
    internal Routine? Awaits;

    public bool IsDone { get; internal set; }

    public void Stop() => IsDone = true;
}

/// <summary>
/// Runs routines: methods that pause with "yield return". Null pauses until the next step, <see cref="Wait"/> for a
/// time, another enumerator or <see cref="Routine"/> until that has ended.
/// </summary>
public sealed class Routines(Func<double> now, Action<Exception> report)
{
    private readonly List<Routine> _frame = [], _fixed = [];

    /// <summary>The game time by which they wait.</summary>
    public double Now => now();

    /// <summary>
    /// The first part runs at once, the rest with the given pace. The routine ends early when
    /// <paramref name="lives"/> turns false, and when it throws, which is reported.
    /// </summary>
    public Routine Run(IEnumerator steps, Pace pace = Pace.Frame, Func<bool>? lives = null)
    {
        var routine = new Routine { Lives = lives };
        routine.Steps.Push(steps);
        Continue(routine);
        if (routine.IsDone) Leave(routine);
        else (pace == Pace.Frame ? _frame : _fixed).Add(routine);
        return routine;
    }

    /// <summary>When the next of those that wait for a time goes on; infinite when none does.</summary>
    internal double NextDue => Math.Min(Earliest(_frame), Earliest(_fixed));

    /// <summary>True when at least one routine went on instead of waiting.</summary>
    internal bool Advance(Pace pace)
    {
        var routines = pace == Pace.Frame ? _frame : _fixed;
        var moved = false;
        // Routines started by these steps have run their first part already: they wait for the next pass.
        var count = routines.Count;
        for (var i = 0; i < count; i++)
            if (!routines[i].IsDone) moved |= Continue(routines[i]);
        for (var i = routines.Count - 1; i >= 0; i--)
            if (routines[i].IsDone)
            {
                Leave(routines[i]);
                routines.RemoveAt(i);
            }
        return moved;
    }

    private double Earliest(List<Routine> routines)
    {
        var (earliest, present) = (double.PositiveInfinity, now());
        foreach (var routine in routines)
            if (routine.WakesAt > present) earliest = Math.Min(earliest, routine.WakesAt);
        return earliest;
    }

    /// <summary>A routine that was stopped on its way still runs its "finally" and "using" parts.</summary>
    private void Leave(Routine routine)
    {
        while (routine.Steps.TryPop(out var steps))
            try { (steps as IDisposable)?.Dispose(); }
            catch (Exception error) { report(error); }
    }

    private bool Continue(Routine routine)
    {
        if (routine.Lives?.Invoke() == false) routine.Stop();
        if (routine.IsDone || routine.WakesAt > now() || routine.Awaits is { IsDone: false }) return false;
        routine.Awaits = null;
        try
        {
            while (!routine.IsDone)
            {
                if (!routine.Steps.Peek().MoveNext())
                {
                    (routine.Steps.Pop() as IDisposable)?.Dispose();
                    if (routine.Steps.Count == 0) routine.Stop();
                    continue;
                }
                switch (routine.Steps.Peek().Current)
                {
                    case null: return true;
                    case Wait wait: routine.WakesAt = now() + wait.Seconds; return true;
                    case Routine { IsDone: true }: continue;
                    case Routine other: routine.Awaits = other; return true;
                    case IEnumerator inner: routine.Steps.Push(inner); continue;
                    case var unknown: throw new InvalidOperationException($"A routine cannot wait for {unknown.GetType()}.");
                }
            }
        }
        catch (Exception error)
        {
            routine.Stop();
            report(error);
        }
        return true;
    }
}
