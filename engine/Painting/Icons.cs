using System.Text.Json;
using Microsoft.Win32.SafeHandles;
using SkiaSharp;

namespace Engine.Painting;

/// <summary>
/// The vector icons by name, each in a square of 512 units. Only where each one lies in the file is remembered: a picture
/// needs its icon once, and all of them together would take more memory than the pictures.
/// </summary>
public static class Icons
{
    public const float Size = 512;
    /// <summary>Stands in for an icon that does not exist.</summary>
    public const string Unknown = "help";

    private static readonly SafeFileHandle File = System.IO.File.OpenHandle(Art.Path("icons.json"));
    private static readonly Dictionary<string, (int At, int Length)> Index = MakeIndex();

    public static bool Exists(string name) => Index.ContainsKey(name);

    /// <summary>The outline of an icon; the caller disposes it.</summary>
    public static SKPath Get(string name)
    {
        var (at, length) = Index.TryGetValue(name, out var known) ? known : Index[Unknown];
        var bytes = new byte[length];
        RandomAccess.Read(File, bytes, at);
        var body = JsonSerializer.Deserialize<string>(bytes)!;
        using var path = new SKPathBuilder();
        const string start = " d=\"";
        for (var from = body.IndexOf(start, StringComparison.Ordinal); from >= 0; from = body.IndexOf(start, from + 1, StringComparison.Ordinal))
        {
            var first = from + start.Length;
            using var part = SKPath.ParseSvgPathData(body[first..body.IndexOf('"', first)]);
            if (part != null) path.AddPath(part);
        }
        return path.Detach();
    }

    private static Dictionary<string, (int, int)> MakeIndex()
    {
        var index = new Dictionary<string, (int, int)>(4500);
        var json = new Utf8JsonReader(System.IO.File.ReadAllBytes(Art.Path("icons.json")));
        var name = "";
        var inside = false;
        while (json.Read())
        {
            if (json.TokenType != JsonTokenType.PropertyName) continue;
            if (json.CurrentDepth == 1) inside = json.ValueTextEquals("icons"u8);
            else if (inside && json.CurrentDepth == 2) name = json.GetString()!;
            else if (inside && json.CurrentDepth == 3 && json.ValueTextEquals("body"u8))
            {
                json.Read();
                index[name] = ((int)json.TokenStartIndex, (int)(json.BytesConsumed - json.TokenStartIndex));
            }
        }
        return index;
    }
}
