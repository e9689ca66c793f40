namespace Quillmere;

/// <summary>This program's version, as the server's and the bundles' names know it.</summary>
public static class GameVersion
{
    public static string Current { get; } = typeof(GameVersion).Assembly.GetName().Version?.ToString(3) ?? "0.0.0";
}
