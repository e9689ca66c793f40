using System.Text.Json;
using System.Text.Json.Nodes;

namespace Practice.Doors;

/// <summary>An answer about somebody to which features add what they know. Each key belongs to one of them.</summary>
/// <param name="core">What is always told.</param>
internal sealed class Parts<T>(Func<T, object> core)
{
    private readonly Dictionary<string, Func<T, object?>> _parts = [];

    /// <param name="part">Null leaves the key out.</param>
    public void Add(string key, Func<T, object?> part) => _parts.Add(key, part);

    public JsonObject Of(T subject)
    {
        var whole = JsonSerializer.SerializeToNode(core(subject), Json.Options)!.AsObject();
        foreach (var (key, part) in _parts)
            if (part(subject) is { } value) whole.Add(key, JsonSerializer.SerializeToNode(value, Json.Options));
        return whole;
    }
}
