/*
 * Builds one row for each listed skill and a wear bar, all in the constructor; InitWith then only
 * rewrites, shows or hides them, so one panel can serve many things in turn, and subclasses can
 * change the wording through Describe.
 */
using Engine.Widgets;
using QMSkills;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>What a thing does for whoever wears it, and how much wear it still stands.</summary>
public class StuffParamsPanel : Pile
{
    protected const uint Gain = 0x3F7A1E, Loss = 0xA03018;
    /// <summary>
    /// Rows stand from top to bottom in this order; an improvement whose skill is not listed here
    /// is not shown.
    /// </summary>
    private static readonly (SKILLS Skill, string Icon, uint Colour)[] Stats =
    [
        (SKILLS.STRENGTH, "crossed-swords", 0x8A3A1C), (SKILLS.STAMINA, "hearts", 0xB02A22), (SKILLS.INTELLECT, "magic-swirl", 0x5A4A9A),
        (SKILLS.RESISTANCE, "checked-shield", 0x4A6A9A), (SKILLS.LEADERSHIP, "flying-flag", 0xA8741C),
    ];

    private readonly Dictionary<SKILLS, (Widget Row, RichLabel Text)> _params = [];
    private readonly Bar _endurance;
    private readonly Widget _enduranceRow;

    public StuffParamsPanel(int width = 250)
    {
        Widgets.Add(Column(5,
            Column(1, Stats.Select(stat =>
            {
                var name = Say($"skill.{SkillsManager.GetSkillId(stat.Skill)}");
                var row = Row(7, Icon(stat.Icon, 18, stat.Colour), Text(name, TextStyle.Ink), Text("", TextStyle.Ink, Gain).As(out var text));
                _params[stat.Skill] = (row, text);
                return row;
            })),
            Row(10, Text(Say("item.info.endurance"), TextStyle.Ink), new Bar(0x6A9A34).FillWide().As(out _endurance)).Wide(width).As(out _enduranceRow)));
    }

    public virtual void InitWith(Equipment thing)
    {
        // With durability 0 the row is hidden, and the Max below still keeps the divisor at 1 or
        // more. Endurance 30 of 40 fills the bar to 0.75.
        _enduranceRow.Visible = thing.Durability > 0;
        (_endurance.Share, _endurance.Text) = (thing.Endurance / (float)Math.Max(1, thing.Durability), $"{thing.Endurance}/{thing.Durability}");
        foreach (var (skill, (row, text)) in _params)
        {
            var id = SkillsManager.GetSkillId(skill);
            row.Visible = thing.Improvements.TryGetValue(id, out var value);
            (text.Text, text.Colour) = (Describe(id, value), value < 0 ? Loss : Gain);
        }
    }

    /// <summary>
    /// 5 becomes "+5", -3 becomes "-3" and 0 stays "0". Called for hidden rows too, so an override
    /// must cope with skills the thing does not improve.
    /// </summary>
    protected virtual string Describe(string skillId, int value) => $"{value:+0;-0;0}";
}
