using System.Globalization;
using System.Text.Json.Nodes;
using QMNet;

/// <summary>Every text that the player reads. What is missing reads as empty text.</summary>
public sealed class I18N : SOSingleton<I18N>
{
    private readonly TextTable _strings, _declensions, _errors;
    private TextTable? _serverStrings;

    /// <summary>The texts that came with the program, in the player's language.</summary>
    public I18N() : this(Path.Combine(AppContext.BaseDirectory, "translations"), QmCultureInfo.CurrentLanguage) { }

    public I18N(string folder, string language)
    {
        var strings = Path.Combine(folder, $"{language}-{language}.strings");
        _strings = TextTable.Open(strings);
        _declensions = TextTable.Open(strings + "-declensions");
        _errors = TextTable.Open(strings + "-errors");
    }

    /// <summary>The server's own texts have been loaded.</summary>
    public bool IsInitialized => _serverStrings != null;

    public void SetServerStrings(string lines) => _serverStrings = new(lines);

    public string GetString(string key) => _strings.Find(key).safe();
    public string GetServerString(string key) => _serverStrings?.Find(key) ?? "";
    public string GetServerOrClientString(string key) => _serverStrings?.Find(key) ?? GetString(key);

    /// <summary>The noun that goes with so many: "hour", "hours".</summary>
    public string GetCase(int count, string key) => _declensions.Find(AddLanguageCasePostfix(count, key)).safe();

    public string? GetErrorString(string key) => _errors.Find(key) ?? _serverStrings?.Find(key);

    /// <summary>A failure's text may be plain, or the server's description of the error.</summary>
    public string GetError(string error)
    {
        if (!error.StartsWith('{') || Json.TryParse(error) is not JsonObject answer) return error;
        var text = GetErrorString($"ex.{answer.Text("code")}");
        return string.IsNullOrEmpty(text) ? answer.Text("message") : FormatErrorByType(text, answer);
    }

    /// <summary>For the screen that ends the game; the code helps those who have to find out why.</summary>
    public string GetFatalError(string code) => $"({code}) {_errors.Find($"ex.{code}")}";

    /// <summary>The same, followed by what the server said.</summary>
    public string GetFatalError(string code, string error) => $"{GetFatalError(code)}:\n{GetFailure(error)}";

    /// <summary>
    /// What to tell the player of a failure, also when there was no answer at all. What the client itself says of one may
    /// have a translation.
    /// </summary>
    public string GetFailure(string error) => error == "" ? GetString("net.noanswer") : _errors.Find(error) ?? GetError(error);

    public string CutString(string text) => text.Length < 19 ? text : text[..16] + "...";

    public static string GetLevelFormat(int level) => $"Lv.{level}";

    /// <summary>Numbers above ten to the exponent in thousands: 1500 as "1k", 1500000 as "1kk".</summary>
    public static string StringifyWithExponent(long value, uint exponent)
    {
        var thousands = 0;
        if (value > MathF.Pow(10, exponent))
            for (; value > 1000; value /= 1000) thousands++;
        return value.ToString(CultureInfo.InvariantCulture) + new string('k', thousands);
    }

    private string FormatErrorByType(string text, JsonNode answer)
    {
        var args = answer.Items("args").Select(arg => arg.Text());
        // "Not enough {0}": of which there would be many.
        if (answer.Text("$type") == "Exception.Resource") args = args.Select(id => GetCase(11, $"value.{id}") is { Length: > 0 } name ? name : id);
        return args.ToArray() is { Length: > 0 } filled ? text.Fill(filled) : text;
    }

    private static string AddLanguageCasePostfix(int count, string key) => (QmCultureInfo.CurrentLanguage, count % 100, count % 10) switch
    {
        ("ru", >= 11 and <= 20, _) => key + ".plural",
        (_, _, 1) => key,
        ("ru", _, 2 or 3 or 4) => key + ".genitive",
        _ => key + ".plural",
    };
}
