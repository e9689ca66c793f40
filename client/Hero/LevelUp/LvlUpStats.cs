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
    private readonly long[] _statsCache;
    private readonly long _maxLeadership;
    private long _leadershipCache;

    public LvlUpStats(IHeroSkills heroSkills, int maxLevel)
    {
        (_heroSkills, _statsCache, _maxLeadership) = (heroSkills, new long[_stats.Length], maxLevel * LeadershipPerLevel + FirstLeadership);
        Widgets.Add(LvlUpDialogLayout.Block(Text(Say("levelup.stats.caption"), TextStyle.Name), Column(8, [.. _stats, _leadership])));
    }

    /// <summary>What the hero has now is known to the player: later gains begin here.</summary>
    public void Remember()
    {
        foreach (var (i, bar) in _stats.Index()) _statsCache[i] = Now(bar);
        _leadershipCache = Now(_leadership);
    }

    public void StatsUpdateHandler()
    {
        var half = _stats.Sum(Now) / 2;
        foreach (var (i, bar) in _stats.Index()) bar.UpdateStat(half, _statsCache[i], Now(bar));
        _leadership.UpdateStat(_maxLeadership, _leadershipCache, Now(_leadership));
    }

    public IEnumerable<IAnimatableElement> GetAnimatableElements() => [.. _stats, _leadership];

    private static HeroStatSlider Bar(SKILLS skill) => new(SkillsManager.GetSkillId(skill));

    private long Now(HeroStatSlider bar) => _heroSkills.GetSkill(bar.SkillId);
}
