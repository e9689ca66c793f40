namespace QMNet;

/// <summary>The server's time. The player's clock may be wrong by hours; each answer tells by how much.</summary>
public static class ServerClock
{
    /// <summary>Answers name whole seconds, and have been on the way for a while: so small a difference means nothing.</summary>
    private static readonly TimeSpan Inexact = TimeSpan.FromSeconds(5);
    private static long _ahead;

    public static DateTime UtcNow => DateTime.UtcNow + TimeSpan.FromTicks(Volatile.Read(ref _ahead));

    /// <summary>What an answer said. It may come on any thread.</summary>
    internal static void Hear(DateTimeOffset? now)
    {
        if (now is not { } time) return;
        var ahead = time.UtcDateTime - DateTime.UtcNow;
        Volatile.Write(ref _ahead, ahead.Duration() < Inexact ? 0 : ahead.Ticks);
    }
}
