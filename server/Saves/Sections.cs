using System.Text.Json;
using Practice.Doors;

namespace Practice.Saves;

/// <summary>
/// Room in the saved file for what features keep. Each name belongs to one feature, which alone knows its shape; what
/// nobody asks for any more is kept as it was.
/// </summary>
internal sealed class Sections : Dictionary<string, object>
{
    /// <summary>Always the same object, so it is changed in place. The file follows with the next save.</summary>
    public T Of<T>(string name) where T : class, new()
    {
        if (TryGetValue(name, out var kept) && kept is not JsonElement) return (T)kept;
        var section = kept is JsonElement saved ? Read<T>(name, saved) : new T();
        this[name] = section;
        return section;
    }

    private T Read<T>(string name, JsonElement saved) where T : class, new()
    {
        try
        {
            return saved.Deserialize<T>(Json.Options) ?? new T();
        }
        catch (JsonException e)
        {
            var aside = $"{name}.broken-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            this[aside] = saved;
            Console.Error.WriteLine($"The saved \"{name}\" cannot be read and is kept as \"{aside}\": {e.Message}");
            return new T();
        }
    }
}
