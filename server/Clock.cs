namespace Practice;

internal static class Clock
{
    /// <summary>Milliseconds since 1970, as all times on the wire are.</summary>
    public static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
}
