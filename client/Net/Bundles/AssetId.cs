using System.Text.RegularExpressions;

namespace QMNet.AssetLoad;

/// <summary>Ids of locations and arenas come from the server and become parts of paths and addresses.</summary>
public static partial class AssetId
{
    [GeneratedRegex(@"\A[A-Za-z0-9_-][A-Za-z0-9_.-]*\z")]
    private static partial Regex Safe();

    public static bool IsSafe(string id) => Safe().IsMatch(id) && !id.Contains("..");
}
