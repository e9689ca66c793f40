namespace Skills;

/// <summary>
/// The talents of one unit, spell or skill: a chain of which each learned step is a star, cut into tiers by tier talents.
/// What is learned is the hero's matter and comes in as a question.
/// </summary>
public sealed class TalentGroup(string id, int priority)
{
    private readonly Dictionary<TalentTag, List<Talent>> _talents = new() { [TalentTag.Skill] = [], [TalentTag.Tier] = [] };
    /// <summary>Steps of each tier, and a 0 behind the last; none for a group without tiers.</summary>
    private int[]? _tierCounts;

    public string Id { get; } = id;
    public string Name { get; } = I18N.Instance.GetServerOrClientString($"skilltree.talents.name.{id}");
    public string Info { get; } = I18N.Instance.GetServerOrClientString($"skilltree.talents.info.{id}");
    public int Priority { get; } = priority;

    private List<Talent> Chain => _talents[TalentTag.Skill];
    private List<Talent> Tiers => _talents[TalentTag.Tier];

    public void AddTalent(Talent talent)
    {
        if (talent.tag is TalentTag.Skill or TalentTag.Tier) Chain.Add(talent);
        if (talent.tag == TalentTag.Tier) Tiers.Add(talent);
    }

    /// <summary>Puts the chain and the tiers in order, once all talents are there.</summary>
    public void SortTalents()
    {
        var received = Chain.ToArray();
        if (received.Length < 2) return;
        if (Array.Find(received, t => t.requierments.Length == 0) is { } root)
            _talents[TalentTag.Skill] = [root, .. received.Where(t => t.requierments.Length > 0)];
        if (Tiers.Count < 2) return;
        _talents[TalentTag.Tier] = [.. received.Where(t => t.tag == TalentTag.Tier)];
        _tierCounts = new int[Tiers.Count + 1];
        var (tier, passed) = (0, 0);
        for (var p = 0; p < received.Length; p++)
            if (received[p].tag == TalentTag.Tier)
                (_tierCounts[tier++], passed) = (p + 1 - passed, p + 1);
    }

    public Talent GetFirst(TalentTag tag) => _talents[tag][0];
    public Talent GetLast(TalentTag tag) => _talents[tag][^1];
    public bool IsFirst(Talent talent) => talent.tag == TalentTag.Skill && Chain.FirstOrDefault()?.id == talent.id;
    public bool IsLast(Talent talent) => ReferenceEquals(GetTalentSequence(talent.tag).LastOrDefault(), talent);
    public Talent? GetFirstUnlearned(TalentTag tag, Func<string, bool> isLearned) => _talents[tag].Find(t => !isLearned(t.id));
    public Talent? GetLastLearned(TalentTag tag, Func<string, bool> isLearned) => _talents[tag].FindLast(t => isLearned(t.id));
    public Talent? GetNext(TalentTag tag, Talent talent) => _talents[tag].ElementAtOrDefault(_talents[tag].IndexOf(talent) + 1);
    public Talent? GetPrevious(TalentTag tag, Talent talent) => _talents[tag].ElementAtOrDefault(_talents[tag].IndexOf(talent) - 1);
    public IReadOnlyList<Talent> GetTalentSequence(TalentTag tag) => _talents.TryGetValue(tag, out var list) ? list : [];
    public int GetTalentCount(TalentTag tag) => GetTalentSequence(tag).Count;
    /// <summary>Tier talents count twice: as a step and as a tier.</summary>
    public int GetTalentCount() => Chain.Count + Tiers.Count;
    public IEnumerable<Talent> GetAllTalents() => Chain.Concat(Tiers);

    /// <summary>The first tier whose talent is not learned, counted from 0; -1 for a group without tiers.</summary>
    public int GetCurrentTier(Func<string, bool> isLearned)
    {
        if (_tierCounts == null) return -1;
        var tier = Tiers.FindIndex(t => !isLearned(t.id));
        return tier < 0 ? Tiers.Count : tier;
    }

    /// <summary>Stars within the current tier, and how many steps the tier has.</summary>
    public IntIntTuple GetProgressionIndexes(Func<string, bool> isLearned)
    {
        var last = Chain.FindLastIndex(t => isLearned(t.id));
        if (_tierCounts == null) return new(last + 1, Chain.Count);
        var tier = GetCurrentTier(isLearned);
        // The first talent of the chain brings the thing itself, not a star.
        return new(tier == 0 ? last : last + 1 - _tierCounts.Take(tier).Sum(), _tierCounts[tier]);
    }

    /// <summary>How many tiers lie before a level, and at which step the last of them begins.</summary>
    public IntIntTuple GetTierAndProgressionForLevel(int level)
    {
        var (tiers, start) = (0, 0);
        for (var i = 1; i <= level && i < Chain.Count; i++)
        {
            var passed = Chain[i].requierments.Sum(r => Tiers.Count(t => t.id == r));
            if (passed > 0) (tiers, start) = (tiers + passed, i);
        }
        return new(tiers, start);
    }
}

public readonly record struct IntIntTuple(int Item1, int Item2);
