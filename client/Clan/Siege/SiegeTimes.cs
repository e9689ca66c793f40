using QMNet;

namespace UI.Clans;

/// <summary>Until when what lasts, in seconds of the loop's real time.</summary>
public readonly record struct SiegeTimes(double Open, double Start, double Peace)
{
    /// <summary>In milliseconds, by which the server counts.</summary>
    internal const int Minute = 60_000, Hour = 60 * Minute;

    /// <summary>The server counts from its answer on, and only whole seconds are shown.</summary>
    public SiegeTimes(SiegeAPI.CityState city, double now) : this(now + city.openTime / 1000, now + city.startTime / 1000, now + city.coolDownTime / 1000) { }

    public bool IsOpen(double now) => now >= Open;
    public bool IsAhead(double now) => now < Start;
    public bool IsRunning(double now) => now < Start || now < Peace;

    /// <summary>In whole units, as sieges are told of; what is shorter than one still takes time.</summary>
    internal static long Whole(long time, int unit) => time > 0 ? Math.Max(1, time / unit) : 0;
}
