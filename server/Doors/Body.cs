/*
 * Wraps a JSON element so that handlers can read fields without first testing whether they exist
 * or what kind they are. Missing keys give an undefined element, which reads as an empty text, an
 * empty list or an empty child. Only Number and Int insist on a value, and refuse the call without
 * one.
 */
using System.Globalization;
using System.Text.Json;

namespace Practice.Doors;

/// <summary>
/// A JSON object from a client. Clients write digits without quotes even where they mean a text, and negative numbers
/// with them, so every value is read from its text.
/// </summary>
internal sealed class Body(JsonElement root)
{
    public static readonly Body Empty = new(default);

    public static Body Read(string text)
    {
        if (string.IsNullOrWhiteSpace(text)) return Empty;
        try
        {
            using var document = JsonDocument.Parse(text);
            // The clone outlives the document, which is disposed on leaving this block.
            return new(document.RootElement.Clone());
        }
        catch (JsonException)
        {
            throw new Refusal("bad-request", "This is not JSON.");
        }
    }

    public JsonElement this[string key] =>
        root.ValueKind == JsonValueKind.Object && root.TryGetProperty(key, out var value) ? value : default;

    public string Text(string key) => TextOf(this[key]);

    public long Number(string key) => NumberOf(this[key]) ?? throw new Refusal("bad-request", $"\"{key}\" must be a number.");

    /// <summary>
    /// A number too big changes in the cast and so differs: 3,000,000,000 would become
    /// -1,294,967,296 and is refused.
    /// </summary>
    public int Int(string key) => Number(key) is var n && n == (int)n ? (int)n : throw new Refusal("bad-request", $"\"{key}\" is out of range.");

    public bool Flag(string key) => Text(key) == "true";

    /// <summary>
    /// A missing child is an empty Body, not null, so calls can be chained.
    /// </summary>
    public Body Child(string key) => new(this[key]);

    public IEnumerable<Body> List(string key) =>
        this[key] is { ValueKind: JsonValueKind.Array } list ? list.EnumerateArray().Select(e => new Body(e)) : [];

    /// <summary>
    /// Values that are no whole number count as 0 here, where Number would refuse them.
    /// </summary>
    public IEnumerable<(string Key, long Value)> Numbers(string key) =>
        this[key] is { ValueKind: JsonValueKind.Object } map
            ? map.EnumerateObject().Select(p => (p.Name, NumberOf(p.Value) ?? 0))
            : [];

    public string Value => TextOf(root);

    private static string TextOf(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.Undefined or JsonValueKind.Null => "",
        JsonValueKind.String => value.GetString()!,
        _ => value.GetRawText(),
    };

    /// <summary>
    /// 5 and "5" both give 5, while 1.5, 1e3 and an empty text give null.
    /// </summary>
    private static long? NumberOf(JsonElement value) =>
        long.TryParse(TextOf(value), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : null;
}
