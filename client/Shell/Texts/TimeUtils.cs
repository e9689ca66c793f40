/// <summary>Times of the server and durations, as the player reads them.</summary>
public static class TimeUtils
{
    /// <summary>From milliseconds since 1970, in UTC.</summary>
    public static DateTime FromUnix(long milliseconds) =>
        DateTime.UnixEpoch.AddMilliseconds(Math.Clamp(milliseconds, 0, (DateTime.MaxValue - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond));

    public static DateTime FromUnixToLocal(long milliseconds) => FromUnix(milliseconds).ToLocalTime();

    /// <summary>"01:02:05"; the hours grow beyond a day.</summary>
    public static string PrettyPrintSeconds(double t) => $"{(long)(t / 3600):00}:{(long)(t / 60) % 60:00}:{(long)t % 60:00}";

    /// <summary>"2 hours", "5 minutes", or that it is less than one.</summary>
    public static string PrettyPrintApproximate(double t) =>
        t >= 3600 ? Counted((int)(t / 3600), "value.hours")
        : t >= 60 ? Counted((int)(t / 60), "value.minutes")
        : Say("timer.minute");

    /// <summary>The time of day.</summary>
    public static string PrettyPrint(DateTime time) => QmCultureInfo.CurrentLanguage == "ru" ? $"{time:HH:mm:ss}" : $"{time:t}";

    /// <summary>"1 d. 0 h. 5 min. 0 s."</summary>
    public static string HumanFormatTimeLeft(long milliseconds)
    {
        var time = TimeSpan.FromMilliseconds(milliseconds);
        return string.Join(' ', Parts().Select(p => $"{p.Count} {Say(p.Unit)}."));

        IEnumerable<(int Count, string Unit)> Parts()
        {
            if (time.TotalDays >= 1) yield return (time.Days, "value.days");
            if (time.TotalHours >= 1) yield return (time.Hours, "value.hours");
            if (time.TotalMinutes >= 1) yield return (time.Minutes, "value.minutes");
            if (time.TotalSeconds >= 1) yield return (time.Seconds, "value.seconds");
        }
    }

    /// <summary>Whole days, or hours and minutes on the last one.</summary>
    public static string PrettyPrintSecondsAsDays(double t)
    {
        var (days, hours, minutes) = ((long)(t / 86400), (long)(t / 3600), (long)(t / 60) % 60);
        if (days > 0) return $"{days} {Say("value.days")}";
        return $"{(hours > 0 ? $"{hours} {Say("value.hours")}. " : "")}{minutes} {Say("value.minutes")}.";
    }

    private static string Counted(int count, string key) => $"{count} {I18N.Instance.GetCase(count, key)}";
}
