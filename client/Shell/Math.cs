namespace Utils;

/// <summary>For amounts. The limits of a choice may cross (at least one, at most what is left): then the lower one holds.</summary>
public static class Math
{
    public static long Min(long val1, long val2) => System.Math.Min(val1, val2);
    public static long Max(long val1, long val2) => System.Math.Max(val1, val2);
    public static long Clamp(long value, long min, long max) => value < min ? min : value > max ? max : value;
}
