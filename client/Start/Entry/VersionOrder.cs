using StartedScreen;

namespace UI.Login;

/// <summary>Compares versions like "1.10.2" number by number; what a version does not name is 0.</summary>
public static class VersionOrder
{
    public static bool IsBelow(string version, string other)
    {
        var (left, right) = (version.Trim().Split('.'), other.Trim().Split('.'));
        for (var i = 0; i < Math.Max(left.Length, right.Length); i++)
            if (Compare(left.ElementAtOrDefault(i) ?? "0", right.ElementAtOrDefault(i) ?? "0") is not 0 and var order) return order < 0;
        return false;
    }

    /// <summary>Letters count only after equal numbers: 9, 9b, 10.</summary>
    private static int Compare(string part, string other)
    {
        if (NewsController.ParseVersion(part, out var rest) is not { } number || NewsController.ParseVersion(other, out var otherRest) is not { } otherNumber)
            return string.CompareOrdinal(part, other);
        return number != otherNumber ? number.CompareTo(otherNumber) : string.CompareOrdinal(rest, otherRest);
    }
}
