using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine.Painting;

/// <summary>
/// What everything looks like, by keys such as "units/goblin". Ids that come from a server may be unknown or longer than
/// those of the table: then the longest name answers with which the id or one of its words begins, else the group's own "*".
/// </summary>
public sealed class PictureTable
{
    private const string Any = "*";
    private const int ShortestName = 3;
    private readonly Dictionary<string, Figure> _figures = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<string> _faults = [];

    public PictureTable(string json)
    {
        var table = JsonNode.Parse(json, documentOptions: new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true })!.AsObject();
        var dyes = table["dyes"]?.AsObject().ToDictionary(d => d.Key, d => ReadDye((string)d.Value!)) ?? [];
        foreach (var (group, entries) in table)
            if (group != "dyes")
                foreach (var (name, entry) in entries!.AsObject()) _figures[$"{group}/{name}"] = Read($"{group}/{name}", entry!, dyes);
    }

    public static PictureTable Load(string path) => new(File.ReadAllText(path));

    /// <summary>Shown for what no table knows.</summary>
    public static Figure Unknown { get; } = new(Icons.Unknown, Dye.Of(Tone.TextDim), Tone.TextDim);

    public IReadOnlyDictionary<string, Figure> All => _figures;

    /// <summary>Entries whose icon does not exist.</summary>
    public IReadOnlyList<string> Faults => _faults;

    public Figure this[string key] => Match(key) ?? _figures.GetValueOrDefault(key[..(key.IndexOf('/') + 1)] + Any, Unknown);

    /// <summary>The same, but nothing where only the group's own picture would answer.</summary>
    public Figure? Match(string key)
    {
        if (_figures.TryGetValue(key, out var figure)) return figure;
        var group = key[..(key.IndexOf('/') + 1)];
        for (var word = group.Length; word < key.Length; word = NextWord(key, word))
            for (var end = key.Length; end >= word + ShortestName; end--)
                if (_figures.TryGetValue(group + key[word..end], out figure)) return figure;
        return null;
    }

    /// <summary>Exactly this key, or nothing.</summary>
    public Figure? Find(string key) => _figures.GetValueOrDefault(key);

    private static int NextWord(string key, int from) => key.IndexOf('-', from) is >= 0 and var dash ? dash + 1 : key.Length;

    private Figure Read(string key, JsonNode entry, Dictionary<string, Dye> dyes)
    {
        // An icon alone, or an icon and its colour, need no more than a text.
        if (entry is JsonValue)
        {
            var (words, look) = (((string)entry!).Split(' '), "colour");
            if (words.Length > 1 && dyes.ContainsKey(words[1])) look = "dye";
            entry = new JsonObject { ["icon"] = words[0], [look] = words.ElementAtOrDefault(1) };
        }
        var icon = (string)entry["icon"]!;
        if (!Icons.Exists(icon)) _faults.Add($"{key}: there is no icon \"{icon}\"");
        var given = (string?)entry["dye"];
        var dye = given == null ? null : dyes.GetValueOrDefault(given) ?? ReadDye(given);
        var colour = (string?)entry["colour"] is { } text ? ReadColour(text) : dye?.Tones[dye.Tones.Count / 2] ?? Tone.Gilt;
        dye = (dye ?? Dye.Of(colour)) with { Filled = !((bool?)entry["thin"] ?? false) };
        return new(icon, dye, colour, (float?)entry["size"] ?? 1, (float?)entry["lift"] ?? 0);
    }

    /// <summary>"hollow: top ... bottom"</summary>
    private static Dye ReadDye(string text)
    {
        var parts = text.Split(':');
        return new(ReadColour(parts[0]), true, [.. parts[1].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(ReadColour)]);
    }

    /// <summary>Six hexadecimal digits, as all tables write colours.</summary>
    public static uint ReadColour(string text) => uint.Parse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
}
