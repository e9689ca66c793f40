using Engine;

/// <summary>Texts by key, read from lines "key=value".</summary>
public sealed class TextTable
{
    private readonly Dictionary<string, string> _texts = new(StringComparer.Ordinal);

    public TextTable(string lines)
    {
        foreach (var line in lines.Split('\n'))
        {
            var sign = line.IndexOf('=');
            if (sign <= 0 || sign == line.Length - 1) continue;
            _texts[line[..sign].TrimExt()] = line[(sign + 1)..].TrimExt().Replace("\\n", Environment.NewLine);
        }
    }

    /// <summary>A page that something between server and client has put in the answer's place is none.</summary>
    public static bool IsTable(string lines) => lines.TrimExt() is var text && (text == "" || text[0] != '<' && new TextTable(text).Keys.Count > 0);

    public IReadOnlyCollection<string> Keys => _texts.Keys;

    /// <summary>Null when there is no such text.</summary>
    public string? Find(string key) => _texts.GetValueOrDefault(key);

    /// <summary>A table that is missing or cannot be read has no texts.</summary>
    public static TextTable Open(string path)
    {
        try { return new(File.ReadAllText(path)); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Exception(error);
            return new("");
        }
    }
}
