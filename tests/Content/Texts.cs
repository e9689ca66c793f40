using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Tests.Content;

/// <summary>All texts of one language as their authors wrote them: the client's by table, and the server's.</summary>
internal sealed class Texts
{
    private readonly ILookup<string, string> _strings, _declensions, _errors, _server;

    public Texts(string language)
    {
        var client = Path.Combine(Root, "content", "translations", $"{language}-{language}.strings");
        _strings = ReadAll(Directory.GetFiles(client, "*.txt"));
        _declensions = ReadAll(Directory.GetFiles(client + "-declensions", "*.txt"));
        _errors = ReadAll(Directory.GetFiles(client + "-errors", "*.txt"));
        _server = ReadAll(Directory.GetFiles(Path.Combine(Root, "server", "world"), $"{language}.strings", SearchOption.AllDirectories));
        Groups = [.. All.Select(text => text.Key.Split('.')[0])];
    }

    public static string Root { get; } = Path.GetFullPath(Path.Combine(SourceFolder(), "..", ".."));

    /// <summary>What keys begin with, up to the first dot.</summary>
    public HashSet<string> Groups { get; }

    /// <summary>"table key" with its texts; more than one when areas quarrel about a key.</summary>
    public IEnumerable<(string Table, string Key, string[] Texts)> All =>
        from table in new[] { ("strings", _strings), ("declensions", _declensions), ("errors", _errors), ("server", _server) }
        from text in table.Item2
        select (table.Item1, text.Key, text.ToArray());

    /// <param name="key">With {} where the code inserts something; then any text that fits will do.</param>
    public bool Has(string lookup, string key)
    {
        var tables = lookup switch
        {
            "Say" or "GetString" => [_strings],
            "GetServerString" => [_server],
            "GetServerOrClientString" => [_server, _strings],
            "GetCase" => [_declensions],
            "GetFatalError" => [_errors],
            _ => new[] { _strings, _server, _declensions, _errors },
        };
        if (lookup == "GetFatalError") key = $"ex.{key}";
        if (!key.Contains("{}")) return tables.Any(table => table.Contains(key));
        var fits = new Regex("^" + string.Join(".+", key.Split("{}").Select(Regex.Escape)) + "$");
        return tables.Any(table => table.Any(text => fits.IsMatch(text.Key)));
    }

    private static ILookup<string, string> ReadAll(string[] files) => files
        .Select(file => new TextTable(File.ReadAllText(file)))
        .SelectMany(table => table.Keys.Select(key => (key, table.Find(key)!)))
        .ToLookup(text => text.key, text => text.Item2);

    private static string SourceFolder([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;
}
