using System.Globalization;

namespace UI.Login;

/// <summary>Compares versions like "1.10.2" number by number; what a version does not name is 0.</summary>
public static class VersionOrder
{
    public static bool IsBelow(string version, string other)
    {
        var (left, right) = (version.Trim().Split('.'), other.Trim().Split('.'));
        for (var i = 0; i < Math.Max(left.Length, right.Length); i++)
        {
            var (a, b) = (left.ElementAtOrDefault(i) ?? "0", right.ElementAtOrDefault(i) ?? "0");
            // From the first part that is no number on, like "2-beta", only letters can be compared.
            var order = TryRead(a, out var one) && TryRead(b, out var two) ? one.CompareTo(two) : string.CompareOrdinal(a, b);
            if (order != 0) return order < 0;
        }
        return false;
    }

    private static bool TryRead(string part, out int number) => int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out number);
}
