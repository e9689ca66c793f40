using System.Text.Json;
using Practice.Doors;

namespace Practice;

/// <summary>The files of the folder "world", which lie inside the program.</summary>
internal static class World
{
    public static string Text(string name)
    {
        using var stream = typeof(World).Assembly.GetManifestResourceStream(name) ?? throw new FileNotFoundException($"The world has no \"{name}\".");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }

    /// <summary>The files between these beginnings and ends of their names.</summary>
    public static IEnumerable<string> Names(string from, string to) =>
        typeof(World).Assembly.GetManifestResourceNames().Where(name => name.StartsWith(from) && name.EndsWith(to)).Order(StringComparer.Ordinal);

    public static T Read<T>(string name) => JsonSerializer.Deserialize<T>(Text(name), Json.Options) ?? throw new JsonException($"\"{name}\" is empty.");
}
