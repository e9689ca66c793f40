/*
 * Builds the talent groups from the catalogue's text and answers questions about them by group id
 * or talent id. ParseTree has to run first; until then lookups find nothing and lists are empty.
 * It fills two indexes that share the same Talent objects, one of groups and one of single
 * talents. What the hero has learned is not kept here: callers pass it in as a function, and the
 * group works out tier and stars from it.
 */
using Containers;
using ContentManagers;
using QMNet;

namespace Skills;

/// <summary>Every talent that the hero's race and class can learn, in groups.</summary>
public interface ITalentManager
{
    /// <summary>Stars and tier of a unit's level: each tier has six levels.</summary>
    int GetStarsCount(int level);
    int GetTier(int level);
    /// <summary>The number of groups.</summary>
    int TalentCount { get; }
    void ParseTree(string data);
    IEnumerable<TalentGroup> GetAllTalentGroups();
    IntIntTuple GetUnitTierAndLevel(string? unitTypeId, Func<string, bool> isLearned);
    IntIntTuple GetUnitTierAndProgression(string? typeId, int level);
    Talent? GetTalent(string id);
    IEnumerable<string> GetUnitsTalents();
    TalentGroup? GetTalentGroup(string? groupId);
    IEnumerable<Talent> GetGroupTalents(string groupId);
}

public sealed class TalentManager(PictureNames pictures) : ITalentManager
{
    private const int StarsPerTier = 6;
    private const int LastPriority = 10000;

    private readonly Dictionary<string, TalentGroup> _talents = [];
    private readonly Dictionary<string, Talent> _byId = [];

    public int TalentCount { get; private set; }

    /// <summary>
    /// Levels count from 1. Level 6 gives 5 stars in tier 0, and level 7 gives (7 - 1) % 6 = 0
    /// stars in tier 1.
    /// </summary>
    public int GetStarsCount(int level) => (level - 1) % StarsPerTier;
    public int GetTier(int level) => (level - 1) / StarsPerTier;

    public void ParseTree(string data)
    {
        var known = _talents.Count;
        foreach (var element in CatalogueText.Parse(data).Items("talents"))
        {
            var groupId = element.Text("groupId");
            // The first talent of a group creates it and settles its priority; a priority on later
            // talents of the group is not read. A missing one becomes LastPriority.
            if (!_talents.TryGetValue(groupId, out var group))
                _talents.Add(groupId, group = new(groupId, element.Text("priority") == "" ? LastPriority : element.Int("priority")));
            group.AddTalent(new(element, pictures));
        }
        TalentCount = _talents.Count - known;
        // Sorting waits until the whole catalogue is read, because a group finds its root and its
        // tier lengths from the complete chain.
        foreach (var group in _talents.Values)
        {
            group.SortTalents();
            // A tier talent is in both the chain and the tiers, so it comes by twice; TryAdd skips
            // the second, where Add would throw.
            foreach (var talent in group.GetAllTalents()) _byId.TryAdd(talent.id, talent);
        }
    }

    public IEnumerable<TalentGroup> GetAllTalentGroups() => _talents.Values;
    public TalentGroup? GetTalentGroup(string? groupId) => groupId == null ? null : _talents.GetValueOrDefault(groupId);
    public Talent? GetTalent(string id) => _byId.GetValueOrDefault(id);
    public IEnumerable<Talent> GetGroupTalents(string groupId) => GetTalentGroup(groupId)?.GetAllTalents() ?? [];
    /// <summary>
    /// Ids of tier talents appear twice, as GetAllTalents yields them once from the chain and once
    /// from the tiers.
    /// </summary>
    public IEnumerable<string> GetUnitsTalents() => _talents.Values.SelectMany(g => g.GetAllTalents()).Where(t => t.Type == TalentType.Unit).Select(t => t.id);

    /// <summary>
    /// An unknown or null type gives (0, 0), while a known group without tiers gives -1 as its
    /// tier.
    /// </summary>
    public IntIntTuple GetUnitTierAndLevel(string? unitTypeId, Func<string, bool> isLearned) =>
        GetTalentGroup(unitTypeId) is { } group ? new(group.GetCurrentTier(isLearned), group.GetProgressionIndexes(isLearned).Item1) : default;

    public IntIntTuple GetUnitTierAndProgression(string? typeId, int level) => GetTalentGroup(typeId)?.GetTierAndProgressionForLevel(level) ?? default;
}
