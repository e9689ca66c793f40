namespace QMNet;

/// <summary>Stands where LoginAPI will: delete this file and name LoginAPI in its three uses.</summary>
public static class SignedIn
{
    public static string Safe { get; set; } = "";
    public static string PrimaryUrl { get; set; } = "127.0.0.1";
    public static IReadOnlyDictionary<string, string> Headers { get; set; } =
        new Dictionary<string, string> { ["Content-Type"] = "application/json;charset=utf-8" };
}
