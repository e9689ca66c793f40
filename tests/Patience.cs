using System.Diagnostics;

namespace Tests;

/// <summary>Waits for what other threads or programs take part in.</summary>
internal static class Patience
{
    /// <summary>Only a test that fails waits so long, however busy the machine is.</summary>
    private static readonly TimeSpan Longest = TimeSpan.FromMinutes(3);
    private static readonly TimeSpan Step = TimeSpan.FromMilliseconds(20);
    /// <summary>Milliseconds between two frames of a game that waits for others: more frames would only take their processor away.</summary>
    private const int Pause = 8;

    /// <param name="live">
    /// Lets so much time pass for the game. It is never more than passed for the others: else the game would lose its own
    /// patience with a server that had no chance to answer yet.
    /// </param>
    public static void Until(Func<bool> happened, string what, Action<TimeSpan>? live = null) => Until(happened, () => what, null, live);

    /// <param name="what">Asked only when the wait was in vain.</param>
    public static void Until(Func<bool> happened, Func<string> what, TimeSpan? longest, Action<TimeSpan>? live)
    {
        var (waited, lived) = (Stopwatch.StartNew(), TimeSpan.Zero);
        for (; !happened(); Thread.Sleep(live == null ? 1 : Pause))
        {
            var now = waited.Elapsed;
            if (now > (longest ?? Longest)) Assert.Fail($"In vain waited until {what()}");
            live?.Invoke(now - lived < Step ? now - lived : Step);
            lived = now;
        }
    }
}
