using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>
/// Writes JSON as the server expects it: no blanks except in arrays ("[5, 6 ]"), and texts that are unsigned numbers or
/// "true" or "false" go out bare, whatever type they had here.
/// </summary>
public static class PacketText
{
    public static string Write(JsonNode? node)
    {
        var text = new StringBuilder();
        Append(text, node);
        return text.ToString();
    }

    /// <summary>An object of texts for the few calls whose server wants them quoted, numbers too.</summary>
    public static string WriteQuoted(params ReadOnlySpan<(string Key, string Value)> fields)
    {
        var text = new StringBuilder("{");
        foreach (var (key, value) in fields)
        {
            if (text.Length > 1) text.Append(',');
            AppendQuoted(text, key);
            text.Append(':');
            AppendQuoted(text, value);
        }
        return text.Append('}').ToString();
    }

    private static void Append(StringBuilder text, JsonNode? node)
    {
        switch (node)
        {
            case JsonObject fields:
                text.Append('{');
                var first = true;
                foreach (var (key, value) in fields)
                {
                    if (!first) text.Append(',');
                    first = false;
                    AppendQuoted(text, key);
                    text.Append(':');
                    Append(text, value);
                }
                text.Append('}');
                break;
            case JsonArray items:
                text.Append('[');
                for (var i = 0; i < items.Count; i++)
                {
                    if (i > 0) text.Append(", ");
                    Append(text, items[i]);
                }
                text.Append(" ]");
                break;
            default:
                var plain = node.Text();
                if (plain is "true" or "false" || IsUnsignedNumber(plain)) text.Append(plain);
                else AppendQuoted(text, plain);
                break;
        }
    }

    /// <summary>Only what is a number to every reader: a player may well be called "007" or write just a point.</summary>
    private static bool IsUnsignedNumber(ReadOnlySpan<char> text)
    {
        var point = text.IndexOf('.');
        var whole = point < 0 ? text : text[..point];
        return AreDigits(whole) && (whole.Length == 1 || whole[0] != '0') && (point < 0 || AreDigits(text[(point + 1)..]));
    }

    private static bool AreDigits(ReadOnlySpan<char> text) => text.Length > 0 && !text.ContainsAnyExceptInRange('0', '9');

    private static void AppendQuoted(StringBuilder text, string value)
    {
        text.Append('"');
        foreach (var character in value)
            _ = character switch
            {
                '"' => text.Append("\\\""),
                '\\' => text.Append(@"\\"),
                '\b' => text.Append(@"\b"),
                '\t' => text.Append(@"\t"),
                '\n' => text.Append(@"\n"),
                '\f' => text.Append(@"\f"),
                '\r' => text.Append(@"\r"),
                < ' ' => text.Append(CultureInfo.InvariantCulture, $"\\u{(int)character:x4}"),
                _ => text.Append(character),
            };
        text.Append('"');
    }
}
