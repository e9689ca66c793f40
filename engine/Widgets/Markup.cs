using System.Globalization;
using System.Text.RegularExpressions;
using FontStashSharp.RichText;
using Microsoft.Xna.Framework;

namespace Engine.Widgets;

/// <summary>The look of a piece of text. Without a colour or alignment of its own it has that of the label.</summary>
public readonly record struct TextLook(
    float Size, bool Bold = false, bool Italic = false, Color? Colour = null, float Offset = 0, TextHorizontalAlignment? Align = null);

/// <summary>A piece of text, or a picture when <see cref="Sprite"/> is set; a tinted picture takes the colour of the text.</summary>
public readonly record struct TextRun(string Text, TextLook Look, string? Sprite = null, bool Tinted = false, bool Unbroken = false);

/// <summary>Reads the markup of game texts. Unknown and broken tags stay in the text as they were written.</summary>
public static partial class Markup
{
    private const char InertBracket = '\u0001';

    [GeneratedRegex("""
        <(?:
            (?<close>/) (?<name>[a-z]+)
            | (?<name>[a-z]+) (?: \s*=\s* (?<value> "[^"<>]*" | [^\s<>]+ ) )? (?<rest> (?: \s+ [a-z]+ \s*=\s* (?: "[^"<>]*" | [^\s<>]+ ) )* )
            | (?<hex> \#[0-9a-f]{6} (?:[0-9a-f]{2})? )
        )\s*>
        """, RegexOptions.IgnoreCase | RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Tag();

    [GeneratedRegex("""([a-z]+)\s*=\s*(?:"([^"]*)"|(\S+))""", RegexOptions.IgnoreCase)]
    private static partial Regex Attribute();

    /// <summary>Text written by people: every "&lt;" in it is shown, none opens a tag.</summary>
    public static string Escape(string text) => text.Replace('<', InertBracket);

    /// <summary>What is left to read when no tag is obeyed; a picture leaves nothing.</summary>
    public static string Plain(string markup) => string.Concat(Parse(markup, new(1)).Select(run => run.Text));

    public static List<TextRun> Parse(string markup, TextLook look)
    {
        var runs = new List<TextRun>(1);
        var open = new List<(string Name, TextLook Before)>();
        var from = 0;
        void Add(string text)
        {
            if (text.Length > 0) runs.Add(new(text.Replace(InertBracket, '<').Replace("\r", ""), look, Unbroken: open.Exists(o => o.Name == "nobr")));
        }
        if (!markup.Contains('<'))
        {
            Add(markup);
            return runs;
        }
        foreach (Match tag in Tag().Matches(markup))
        {
            var name = tag.Groups["hex"].Success ? "color" : tag.Groups["name"].Value.ToLowerInvariant();
            var value = (tag.Groups["hex"].Success ? tag.Groups["hex"].Value : tag.Groups["value"].Value).Trim('"');
            var closes = tag.Groups["close"].Success;
            var sprite = name == "sprite" && !closes ? ReadSprite(value, tag.Groups["rest"].Value) : default;
            var next = closes ? look : Change(look, name, value);
            if (next == null && sprite.Name == null && name != "br" || closes && !IsPaired(name)) continue;

            Add(markup[from..tag.Index]);
            from = tag.Index + tag.Length;
            if (closes) look = Close(open, name, look);
            else if (sprite.Name != null) runs.Add(new("", look, sprite.Name, sprite.Tinted, open.Exists(o => o.Name == "nobr")));
            else if (name == "br") Add("\n");
            else
            {
                open.Add((name, look));
                look = next!.Value;
            }
        }
        Add(markup[from..]);
        return runs;
    }

    private static bool IsPaired(string name) => name is "color" or "b" or "i" or "size" or "voffset" or "nobr" or "align";

    /// <summary>The look behind an opening tag; null when it is none.</summary>
    private static TextLook? Change(TextLook look, string name, string value) => name switch
    {
        "b" => look with { Bold = true },
        "i" => look with { Italic = true },
        "nobr" => look,
        "color" => ReadColour(value) is { } colour ? look with { Colour = colour } : null,
        "size" => ReadLength(value, look.Size) is { } size and > 0 and < 200 ? look with { Size = size } : null,
        "voffset" => ReadLength(value, look.Size) is { } offset ? look with { Offset = offset } : null,
        "align" => value.ToLowerInvariant() switch
        {
            "left" => look with { Align = TextHorizontalAlignment.Left },
            "center" => look with { Align = TextHorizontalAlignment.Center },
            "right" => look with { Align = TextHorizontalAlignment.Right },
            _ => null,
        },
        _ => null,
    };

    /// <summary>Only the closed property returns to what it was before: crossed tags do no harm to each other.</summary>
    private static TextLook Close(List<(string Name, TextLook Before)> open, string name, TextLook look)
    {
        var at = open.FindLastIndex(o => o.Name == name);
        if (at < 0) return look;
        var before = open[at].Before;
        open.RemoveAt(at);
        return name switch
        {
            "color" => look with { Colour = before.Colour },
            "b" => look with { Bold = before.Bold },
            "i" => look with { Italic = before.Italic },
            "size" => look with { Size = before.Size },
            "voffset" => look with { Offset = before.Offset },
            "align" => look with { Align = before.Align },
            _ => look,
        };
    }

    /// <summary>Units, "1.5em" or "80%" of the size of the text.</summary>
    private static float? ReadLength(string text, float size)
    {
        var (number, whole, parts) = text.EndsWith("em", StringComparison.OrdinalIgnoreCase) ? (text[..^2], size, 1)
            : text.EndsWith('%') ? (text[..^1], size, 100) : (text, 1f, 1);
        var isNumber = float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out var length);
        return isNumber && float.IsFinite(length) ? length * whole / parts : null;
    }

    private static Color? ReadColour(string value) =>
        // Drawing wants colours multiplied by their alpha.
        ColorStorage.FromName(value) is { } c ? Color.FromNonPremultiplied(c.R, c.G, c.B, c.A) : null;

    /// <summary>"gold", "8", or "set/gold" for a named set of pictures.</summary>
    private static (string? Name, bool Tinted) ReadSprite(string set, string rest)
    {
        var (item, tinted) = ("", false);
        foreach (Match attribute in Attribute().Matches(rest))
        {
            var value = attribute.Groups[2].Value + attribute.Groups[3].Value;
            if (attribute.Groups[1].Value is "name" or "index") item = value;
            if (attribute.Groups[1].Value is "tint") tinted = value == "1";
        }
        return ((set, item) switch { ("", "") => null, (_, "") => set, ("", _) => item, _ => set + "/" + item }, tinted);
    }
}
