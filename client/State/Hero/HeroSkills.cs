using QMNet;
using QMSkills;

namespace Player;

/// <summary>The hero's skills by the server's ids; one that the hero has not is 0.</summary>
public interface IHeroSkills
{
    IReadOnlyDictionary<string, long> Skills { get; }
    long GetSkill(SKILLS skill);
    void UpdateSkill(SKILLS skill, long value);
    /// <summary>A unit's type names the level reached for it, a resource how much of it the hero can carry.</summary>
    long GetSkill(string id);
    void UpdateSkill(string id, long value);
    long QuarterOfLeadership { get; }
    long QuarterOfLeadershipReserve { get; }
    long LeadershipReserve { get; }
    long Leadership { get; }
}

public sealed class HeroSkills : IHeroSkills
{
    /// <summary>Shown in the profile also while the hero has none of them.</summary>
    private static readonly string[] AlwaysListed =
    [
        "reserve-leadership-factor", "resource-market-fee", "mana-respawn-rate", "max-bag-size", "resistance", "leadership",
        "craft-slots", "intellect", "strength", "max-mana", "stamina", "craft",
    ];

    private readonly Dictionary<string, long> _skills = AlwaysListed.ToDictionary(id => id, _ => 0L);

    public HeroSkills()
    {
        foreach (var (id, value) in HeroAPI.PlayerJSON.Fields("skills")) UpdateSkill(id, value.Long());
    }

    public IReadOnlyDictionary<string, long> Skills => _skills;
    public long GetSkill(SKILLS skill) => GetSkill(SkillsManager.GetSkillId(skill));
    public void UpdateSkill(SKILLS skill, long value) => UpdateSkill(SkillsManager.GetSkillId(skill), value);
    public long GetSkill(string id) => _skills.GetValueOrDefault(id);
    public void UpdateSkill(string id, long value) => _skills[id] = value;

    public long Leadership => GetSkill(SKILLS.LEADERSHIP);
    public long QuarterOfLeadership => Leadership / 4;
    public long LeadershipReserve => Leadership * GetSkill(SKILLS.RESERVELEADERSHIP) / 100;
    public long QuarterOfLeadershipReserve => Leadership * GetSkill(SKILLS.RESERVELEADERSHIP) / 400;
}

public delegate void SkillsEvent();

public interface ISkillsController
{
    event SkillsEvent? OnSkillsUpdated;
}

public sealed class SkillsController : ISkillsController
{
    /// <summary>Talents come by a message of their own, whatever the name of this one says.</summary>
    public SkillsController(IEventManager em, IHeroSkills heroSkills) =>
        em.AddPersistentHandler("HeroEvents.SkillsAndTalentsUpdated", m =>
        {
            foreach (var (id, value) in m.Child("properties").Fields("skills")) heroSkills.UpdateSkill(id, value.Long());
            OnSkillsUpdated?.Invoke();
        });

    public event SkillsEvent? OnSkillsUpdated;
}
