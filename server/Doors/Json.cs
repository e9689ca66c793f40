/*
 * Turns objects into JSON under one set of options, either plainly or, through Named, as a message
 * that carries its type in "$type".
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Practice.Doors;

/// <summary>What goes over the wire: objects as they are written in code, the name of a message first.</summary>
internal static class Json
{
    public static readonly JsonSerializerOptions Options = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        DefaultIgnoreCondition = System.Text.Json.Serialization.JsonIgnoreCondition.WhenWritingNull,
    };

    public static string Text(object value) => JsonSerializer.Serialize(value, Options);

    public static string Text(string type, object? fields = null) => Named(type, fields).ToJsonString(Options);

    /// <summary>
    /// The fields must serialize to a JSON object, as AsObject throws for a list or a bare value.
    /// </summary>
    public static JsonObject Named(string type, object? fields = null)
    {
        // Put in before the fields are copied, so it is written first.
        var message = new JsonObject { ["$type"] = type };
        if (fields == null) return message;
        var content = JsonSerializer.SerializeToNode(fields, Options)!.AsObject();
        // The copy by ToArray allows removal while looping. Each value has to leave its old object
        // first, because a node with a parent cannot be given another.
        foreach (var (key, value) in content.ToArray())
        {
            content.Remove(key);
            message[key] = value;
        }
        return message;
    }
}
