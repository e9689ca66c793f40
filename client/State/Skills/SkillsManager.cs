using System.Globalization;
using System.Text;

namespace QMSkills;

/// <summary>The hero's characteristics and capacities, in the order they are shown.</summary>
public enum SKILLS
{
    STRENGTH, STAMINA, INTELLECT, RESISTANCE, LEADERSHIP, RESERVELEADERSHIP, MAXMANA, MANARESPAWNRATE, BAGCAPACITY, CRAFT, CRAFTSLOTS, SCOUTING,
    DIPLOMACY, MAXMARKETSLOT, MAXARMYSLOT, CRYSTALMARKETFEE, RESOURCEMARKETFEE, SPELLPOWER,
}

/// <summary>Names the skills as the server does, and shows them.</summary>
public static class SkillsManager
{
    private enum Format { Plain, Notable, Percent, InvertedPercent, Hidden }

    private static readonly (string Id, Format Format)[] Skills =
    [
        ("strength", Format.Notable),
        ("stamina", Format.Notable),
        ("intellect", Format.Notable),
        ("resistance", Format.Notable),
        ("leadership", Format.Notable),
        ("reserve-leadership-factor", Format.Percent),
        ("max-mana", Format.Plain),
        ("mana-respawn-rate", Format.Hidden),
        ("max-bag-size", Format.Plain),
        ("craft", Format.Hidden),
        ("craft-slots", Format.Plain),
        ("scouting", Format.Plain),
        ("diplomacy", Format.Hidden),
        ("max-market-slots", Format.Plain),
        ("army-size", Format.Plain),
        ("crystal-market-fee", Format.InvertedPercent),
        ("resource-market-fee", Format.InvertedPercent),
        ("spell-power", Format.Plain),
    ];

    public static string GetSkillId(SKILLS skill) => Skills[(int)skill].Id;
    public static string GetSkillName(string id) => Say($"skill.{id}");
    public static string GetSkillSprite(string id) => $"<sprite=\"hero_options\" name={id}>";

    /// <summary>One value as text: a whole line for the notable skills, a bare number or nothing for the others.</summary>
    public static string GetSkillValue(SKILLS skill, string skillId, long value)
    {
        var number = value.ToString(CultureInfo.InvariantCulture);
        return Skills[(int)skill].Format switch
        {
            Format.Notable => $"<sprite=\"hero_options\" name=\"{skillId}\"> {GetSkillName(skillId)}: {number}\r\n{(skill == SKILLS.LEADERSHIP ? "\n" : "")}",
            Format.Percent => $"{number}%",
            Format.InvertedPercent => $"{(100 - value).ToString(CultureInfo.InvariantCulture)}%",
            Format.Hidden => "",
            _ => number,
        };
    }

    /// <summary>All skills that are shown, each on a line of its own with its name.</summary>
    public static string FormatSkills(IReadOnlyDictionary<string, long> skillMap)
    {
        var text = new StringBuilder();
        foreach (var skill in Enum.GetValues<SKILLS>())
        {
            var (id, format) = Skills[(int)skill];
            var value = GetSkillValue(skill, id, skillMap.GetValueOrDefault(id));
            if (format is Format.Plain or Format.Percent or Format.InvertedPercent) value = $"{GetSkillSprite(id)} {GetSkillName(id)}: {value}\r\n";
            text.Append(value);
        }
        return text.ToString();
    }
}
