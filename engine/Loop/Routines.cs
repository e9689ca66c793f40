using System.Collections;

namespace Engine.Loop;

/// <summary>How often a routine goes on: with every drawn frame, or 50 times a second whatever is drawn.</summary>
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

    /// <summary>
    /// The first part runs at once, the rest with the given pace. The routine ends early when
    /// <paramref name="lives"/> turns false, and when it throws, which is reported.
    /// </summary>
    public Routine Run(IEnumerator steps, Pace pace = Pace.Frame, Func<bool>? lives = null)
    {
        var routine = new Routine { Lives = lives };
        routine.Steps.Push(steps);
        Continue(routine);
        if (!routine.IsDone) (pace == Pace.Frame ? _frame : _fixed).Add(routine);
        return routine;
    }

    internal void Advance(Pace pace)
    {
        var routines = pace == Pace.Frame ? _frame : _fixed;
        // Routines started by these steps have run their first part already: they wait for the next pass.
        var count = routines.Count;
        for (var i = 0; i < count; i++)
            if (!routines[i].IsDone) Continue(routines[i]);
        for (var i = routines.Count - 1; i >= 0; i--)
            if (routines[i].IsDone) routines.RemoveAt(i);
    }

    private void Continue(Routine routine)
    {
        if (routine.Lives?.Invoke() == false) { routine.Stop(); return; }
        if (routine.WakesAt > now() || routine.Awaits is { IsDone: false }) return;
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
                    case null: return;
                    case Wait wait: routine.WakesAt = now() + wait.Seconds; return;
                    case Routine { IsDone: true }: continue;
                    case Routine other: routine.Awaits = other; return;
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
    }
}
