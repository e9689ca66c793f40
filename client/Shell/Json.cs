using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>
/// Reads of the server's answers that never fail: what is missing or of another kind reads as empty text, 0, false or
/// an empty list. Whether a value came quoted or bare makes no difference.
/// </summary>
public static class Json
{
    /// <summary>The tree of a text, or null when the text is not JSON.</summary>
    public static JsonNode? TryParse(string? text)
    {
        if (string.IsNullOrWhiteSpace(text)) return null;
        try { return JsonNode.Parse(text); }
        catch (JsonException) { return null; }
    }

    public static JsonNode? Child(this JsonNode? node, string key) => (node as JsonObject)?.TryGetPropertyValue(key, out var child) == true ? child : null;

    public static string Text(this JsonNode? node) => node switch
    {
        JsonValue value when value.GetValueKind() == JsonValueKind.String => value.GetValue<string>(),
        JsonValue value => value.TryGetValue(out JsonElement element) ? element.GetRawText() : value.ToJsonString(),
        _ => "",
    };

    public static long Long(this JsonNode? node)
    {
        if (node is JsonValue value && value.TryGetValue(out long number)) return number; // nearly always, and far quicker
        var text = node.Text();
        return long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var whole) ? whole : Saturate(node.Double());
    }

    public static int Int(this JsonNode? node) => (int)Math.Clamp(node.Long(), int.MinValue, int.MaxValue);

    public static double Double(this JsonNode? node) =>
        double.TryParse(node.Text(), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number) ? number : 0;

    public static float Float(this JsonNode? node) => (float)node.Double();
    public static bool Bool(this JsonNode? node) => node.Text() == "true";

    /// <summary>The elements; none when this is not an array.</summary>
    public static IReadOnlyList<JsonNode?> Items(this JsonNode? node) => node is JsonArray array ? [.. array] : [];

    public static string Text(this JsonNode? node, string key) => node.Child(key).Text();
    public static int Int(this JsonNode? node, string key) => node.Child(key).Int();
    public static long Long(this JsonNode? node, string key) => node.Child(key).Long();
    public static float Float(this JsonNode? node, string key) => node.Child(key).Float();
    public static double Double(this JsonNode? node, string key) => node.Child(key).Double();
    public static bool Bool(this JsonNode? node, string key) => node.Child(key).Bool();
    public static IReadOnlyList<JsonNode?> Items(this JsonNode? node, string key) => node.Child(key).Items();
    /// <summary>The fields of the object under this key, in their order.</summary>
    public static IEnumerable<KeyValuePair<string, JsonNode?>> Fields(this JsonNode? node, string key) => node.Child(key) as JsonObject ?? [];

    private static long Saturate(double number) => number >= long.MaxValue ? long.MaxValue : number <= long.MinValue ? long.MinValue : (long)number;
}
