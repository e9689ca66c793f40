using System.Globalization;
using System.Text.RegularExpressions;
using Engine.Widgets;
using Player;

namespace Tasks;

/// <summary>
/// Fills quest texts. A placeholder stands between percent signs: "%hero-name%", "%unit: count, goblin%", or the name of a
/// parameter that came with the text. Arguments may themselves be names of parameters.
/// </summary>
public static partial class QuestInfoTranslator
{
    public static string GetInfoWithParameters(Identity identity, string input, IReadOnlyDictionary<string, string>? serverQuestParameters) =>
        Placeholder().Replace(input, match => TranslateQuestVariable(identity, match.Groups[1].Value, serverQuestParameters));

    private static string TranslateQuestVariable(Identity identity, string questVar, IReadOnlyDictionary<string, string>? parameters)
    {
        var parts = questVar.Split(':');
        var kind = parts[0].TrimExt();
        switch (kind)
        {
            case "hero-name": return Markup.Escape(identity.Nickname); // the text around it is rich text
            case "hero-class": return Text($"classes.{identity.ClassId}.name");
            case "hero-race": return Text($"races.{identity.Race}");
            case "thing" when parts.Length > 1:
                var thing = GetQuestParam(parts[1], parameters);
                return Say($"stuff.{thing}") is { Length: > 0 } name ? name : Equipment.GetTagName(thing);
            case "location" when parts.Length > 1: return Text($"location.{GetQuestParam(parts[1], parameters)}");
            case "unit" or "gem" or "currency" when parts.Length > 1:
                string[] args = [.. parts[1].Split(',').Select(a => GetQuestParam(a.TrimExt(), parameters))];
                if (args.Length < 2 || !long.TryParse(args[0], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var count)) return questVar;
                var (number, group) = kind switch
                {
                    "unit" => (ResourceHolderFormat.DefaultFormat(count), "units"),
                    "gem" => (ResourceHolderFormat.DefaultFormat(count), "gem"),
                    _ => (ResourceHolderFormat.PriceFormat(count), "value"),
                };
                return $"{number} {I18N.Instance.GetCase((int)(count % 100), $"{group}.{args[1]}")}";
            // A word that lacks its arguments can only be shown as it stands.
            case "thing" or "location" or "unit" or "gem" or "currency": return questVar;
            default: return GetQuestParam(kind, parameters);
        }
    }

    private static string GetQuestParam(string key, IReadOnlyDictionary<string, string>? parameters) =>
        parameters == null ? key : key == "" ? "[missing key]" : parameters.GetValueOrDefault(key, key);

    private static string Text(string key) => I18N.Instance.GetServerOrClientString(key);

    [GeneratedRegex("%([^%]+)%")]
    private static partial Regex Placeholder();
}
