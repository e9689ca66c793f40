namespace Containers;

/// <summary>
/// Which pictures the painter knows, by keys such as "units/goblin". He has something for every key, but an id may be meant
/// to fall to another table: <see cref="Knows"/> tells whether this one or the beginning of it is listed.
/// </summary>
public sealed class PictureNames(IEnumerable<string> keys)
{
    private readonly string[] _keys = [.. keys];
    private readonly HashSet<string> _known = new(keys, StringComparer.OrdinalIgnoreCase);

    public IReadOnlyList<string> Of(string group) => Array.FindAll(_keys, k => k.StartsWith(group + "/") && !k.EndsWith("/*"));

    /// <summary>This very one.</summary>
    public bool Lists(string key) => _known.Contains(key);

    public bool Knows(string key)
    {
        for (var length = key.Length; length > key.IndexOf('/') + 1; length--)
            if (_known.Contains(key[..length])) return true;
        return false;
    }
}
