/*
 * Searches the client's source for keys of texts, looks them up in the translations, and compares
 * the two languages with each other. KeysIn searches with regular expressions, not a parser: first
 * it takes literals handed to known lookup methods, then others that look like keys. A key with an
 * inserted part becomes a pattern with {}, which Texts.Has matches against the keys that exist.
 * Complaints are gathered as strings, and Nothing reports them together.
 */
using System.Text.RegularExpressions;

namespace Tests.Content;

public partial class TextTests
{
    /// <summary>They look like keys of texts and are none.</summary>
    private static readonly string[] NoKeys = ["ads.lastwatch", "chat.locale"];

    /// <summary>Asked for first, but seldom there.</summary>
    private static readonly string[] ElsewhereMade = ["units.name."];

    /// <summary>
    /// The order counts: the tests take 0 as English and 1 as Russian.
    /// </summary>
    private static readonly Texts[] Languages = [new("en"), new("ru")];

    [Fact]
    public void Every_text_the_code_asks_for_exists_in_both_languages()
    {
        var asked = Directory.GetFiles(Path.Combine(Texts.Root, "client"), "*.cs", SearchOption.AllDirectories)
            .Where(file => !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"))
            .SelectMany(file => KeysIn(File.ReadAllText(file)).Select(use => (File: Path.GetFileName(file), use.Lookup, use.Key)))
            .Distinct().ToArray();
        // Guards against a search that finds nothing, for which the check below would pass.
        Assert.Contains(asked, use => use.Key == "cancel" || use.Key == "timer.minute");
        Nothing(
            from use in asked
            let lacking = string.Join(", ", new[] { "en", "ru" }.Where((_, i) => !Languages[i].Has(use.Lookup, use.Key)))
            where lacking != ""
            select $"{use.File}: {use.Lookup} \"{use.Key}\" lacks {lacking}");
    }

    [Fact]
    public void Both_languages_say_the_same_things_once()
    {
        var (english, russian) = (Languages[0].All.ToDictionary(t => (t.Table, t.Key), t => t.Texts), Languages[1].All.ToDictionary(t => (t.Table, t.Key), t => t.Texts));
        // Russian counts in three forms, English in two.
        Nothing(english.Keys.Except(russian.Keys).Select(t => $"{t} lacks ru"));
        Nothing(russian.Keys.Except(english.Keys).Where(t => t.Table != "declensions" || !t.Key.EndsWith(".genitive")).Select(t => $"{t} lacks en"));
        Nothing(english.Concat(russian).Where(t => t.Value.Length > 1).Select(t => $"{t.Key} is given {t.Value.Length} times"));
        // Indexing russian works because the first check has already shown that it lacks no
        // English key.
        Nothing(english.Where(t => Places(t.Value[0]) != Places(russian[t.Key][0])).Select(t => $"{t.Key}: {t.Value[0]} / {russian[t.Key][0]}"));
    }

    /// <summary>
    /// In the first case the literal b.{(y ? ends at the inner quote, and its open brace becomes
    /// {}, giving b.{}. What is left over, such as " : ", does not fit the pattern for keys. In the
    /// third, shop.json is a file, nosuchgroup is no known group, and shop.x stands in a comment.
    /// </summary>
    [Theory]
    [InlineData("""Say("cancel") + I18N.Instance.GetString(x ? "a" : $"b.{(y ? "c" : "d")}")""", "Say cancel", "GetString a", "GetString b.{}")]
    [InlineData("""texts.GetServerString($"stuff.{id}.name")""", "GetServerString stuff.{}.name")]
    [InlineData("""Caption("shop.price"); File("shop.json"); Caption("nosuchgroup.key"); // see "shop.x" """, " shop.price")]
    [InlineData("""GetFatalError(error, "2008"); stored.GetString("Token"); GetCase(11, "value.gold")""", "GetFatalError 2008", "GetCase value.gold")]
    public void Keys_are_found_in_code(string code, params string[] expected) =>
        Assert.Equal(expected.Order(), KeysIn(code).Select(use => $"{use.Lookup} {use.Key}").Order());

    /// <summary>
    /// What is asked of the texts by name, and whatever else looks like a key of a group that exists, since layouts and
    /// tables hand keys on.
    /// </summary>
    private static IEnumerable<(string Lookup, string Key)> KeysIn(string code)
    {
        code = Comment().Replace(code, "");
        // Keyed by the position in the code, so a literal seen by both passes counts once and
        // keeps the lookup of the first.
        var found = new Dictionary<int, (string Lookup, string Key)>();
        foreach (Match call in Call().Matches(code))
            foreach (var (at, text) in LiteralsIn(call.Groups["arguments"].Value))
                if (call.Groups["lookup"].Value is var lookup && (lookup == "GetFatalError" ? Code() : Key()).IsMatch(text) && (lookup != "GetCase" || text.Contains('.')))
                    found[call.Groups["arguments"].Index + at] = (lookup, text);
        // Outside the lookups a key needs a dot and a known group, so a bare word like "cancel" is
        // found only in the first pass.
        foreach (var (at, text) in LiteralsIn(code))
            if (Key().IsMatch(text) && text.Contains('.') && Languages[0].Groups.Contains(text.Split('.')[0])) found.TryAdd(at, ("", text));
        return found.Values.Where(use => !NoKeys.Contains(use.Key) && !ElsewhereMade.Any(use.Key.StartsWith));
    }

    /// <summary>With {} for what is inserted. The ends of texts that insert other texts are left over; they are no keys.</summary>
    private static IEnumerable<(int At, string Text)> LiteralsIn(string code) =>
        Literal().Matches(code).Select(m => (m.Index, Inserted().Replace(m.Groups["text"].Value, "{}")));

    private static void Nothing(IEnumerable<string> complaints) => Assert.True(!complaints.Any(), string.Join('\n', complaints));

    /// <summary>
    /// "{1} of {0}, {0}" gives "{0} {1}": order and repetition are free, but {0} and {0:0} differ.
    /// </summary>
    private static string Places(string text) => string.Join(' ', Place().Matches(text).Select(m => m.Value).Distinct().Order());

    /// <summary>And the names of widgets.</summary>
    [GeneratedRegex(@"^\s*//.*$| // .*$|Named\(""[^""]*""\)", RegexOptions.Multiline)]
    private static partial Regex Comment();

    /// <summary>Stored settings are asked with GetString too.</summary>
    [GeneratedRegex(
        @"(?<!(stored|[Ss]ettings|Encoding\.\w+)>?\(?\)?\.)\b(?<lookup>Say|GetString|GetServerString|GetServerOrClientString|GetCase|GetFatalError)" +
        @"\((?<arguments>(?>[^()]+|(?<open>\()|(?<-open>\)))*(?(open)(?!)))\)")]
    private static partial Regex Call();

    [GeneratedRegex(@"""(?<text>[^""\n]*)""")]
    private static partial Regex Literal();

    [GeneratedRegex(@"\{[^}]*(\}|$)")]
    private static partial Regex Inserted();

    /// <summary>
    /// The lookbehind at the end refuses names of files, which otherwise have the shape of a key.
    /// </summary>
    [GeneratedRegex(@"^[a-z][\w-]*(\.[\w{}/-]+)*$(?<!\.(json|txt|strings))")]
    private static partial Regex Key();

    [GeneratedRegex(@"^\d+$")]
    private static partial Regex Code();

    [GeneratedRegex(@"\{\d+[^}]*\}")]
    private static partial Regex Place();
}
