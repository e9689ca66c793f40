using Engine.Widgets;
using QMSkills;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>
/// A hero's leadership against what its army takes, its four characteristics against each other, and their sum against what
/// heroes of its level have.
/// </summary>
public sealed class CharacteristicBars : Pile
{
    private readonly UserInfoProgressBar _leadership, _total;
    private readonly UserInfoProgressBar[] _stats;
    private readonly PowerSlider _totalSlider = new();

    public CharacteristicBars(int width = 300)
    {
        (_leadership, _total) = (new(width), new(width, _totalSlider.Bar));
        _stats = [.. CharacteristicsDB.Characteristics.Select(_ => new UserInfoProgressBar(width))];
        Widgets.Add(Column(8, [_leadership, .. _stats, _total]));
        Reset();
    }

    /// <param name="skills">By the server's names; what is missing is 0.</param>
    /// <param name="subordination">The leadership in use.</param>
    public void FillProgressBars(int level, IReadOnlyDictionary<string, long> skills, long subordination)
    {
        _leadership.Init(NameOf(SKILLS.LEADERSHIP), ValueOf(SKILLS.LEADERSHIP), subordination, $"{subordination}");
        var values = CharacteristicsDB.Characteristics.Select(ValueOf).ToArray();
        var total = values.Sum();
        _total.Init(Say("hero.profile.total-stats"), _totalSlider.SetLevel(level), total, $"{total}");
        // Each is seen against half of all. If one of them is more than that, all are drawn smaller.
        var half = total / 2;
        var scale = half > 0 ? Math.Max(1, values.Max() / half) : 1;
        foreach (var (i, value) in values.Index())
            _stats[i].Init(NameOf(CharacteristicsDB.Characteristics[i]), half, value / scale, $"{value}", total > 0 ? value / (float)total * 100 : 0);

        long ValueOf(SKILLS skill) => skills.GetValueOrDefault(SkillsManager.GetSkillId(skill));
    }

    /// <summary>While a hero is being loaded.</summary>
    public void Reset()
    {
        foreach (var bar in _stats.Append(_total)) bar.Init("—", 1, 1, "");
    }

    private static string NameOf(SKILLS skill) => SkillsManager.GetSkillName(SkillsManager.GetSkillId(skill));
}
