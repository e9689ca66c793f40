using Engine.Widgets;
using Player;
using QMSkills;
using static Engine.Widgets.Ui;

namespace UI.LevelUp;

/// <summary>The characteristics of the hero and its leadership, each with what it has gained since the player was last told.</summary>
public sealed class LvlUpStats : Pile
{
    private const int LeadershipPerLevel = 200, FirstLeadership = 1200;

    private readonly HeroStatSlider[] _stats = [.. CharacteristicsDB.Characteristics.Select(Bar)];
    private readonly HeroStatSlider _leadership = Bar(SKILLS.LEADERSHIP);
    private readonly IHeroSkills _heroSkills;
    private readonly long _maxLeadership;
    private readonly ToldLevel _told;

    public LvlUpStats(IHeroSkills heroSkills, int maxLevel, ToldLevel told)
    {
        (_heroSkills, _told, _maxLeadership) = (heroSkills, told, maxLevel * LeadershipPerLevel + FirstLeadership);
        Widgets.Add(LvlUpDialogLayout.Block(Text(Say("levelup.stats.caption"), TextStyle.Name), Column(8, [.. _stats, _leadership])));
    }

    /// <summary>What the hero has now is known to the player: later gains begin here.</summary>
    public void Remember()
    {
        foreach (var bar in _stats.Append(_leadership)) _told.Skills[bar.SkillId] = Now(bar);
    }

    public void StatsUpdateHandler()
    {
        var half = _stats.Sum(Now) / 2;
        foreach (var bar in _stats) bar.UpdateStat(half, Told(bar), Now(bar));
        _leadership.UpdateStat(_maxLeadership, Told(_leadership), Now(_leadership));
    }

    public IEnumerable<IAnimatableElement> GetAnimatableElements() => [.. _stats, _leadership];

    private static HeroStatSlider Bar(SKILLS skill) => new(SkillsManager.GetSkillId(skill));

    private long Told(HeroStatSlider bar) => _told.Skills.GetValueOrDefault(bar.SkillId);
    private long Now(HeroStatSlider bar) => _heroSkills.GetSkill(bar.SkillId);
}
