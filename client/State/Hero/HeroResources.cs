/*
 * Keeps the hero's resource counts by id, filled from the hero's JSON and then changed by
 * differences only. Crystals and quillcoins are read from UserAPI when the dictionary holds no
 * entry for them.
 */
using QMNet;
using QMResources;

namespace Player;

/// <summary>What the hero owns of each resource; the account's two currencies answer here too.</summary>
public interface IHeroResources
{
    IReadOnlyDictionary<string, long> Resources { get; }
    long Money { get; }
    void UpdateResource(string resId, long delta);
    long GetResourceCount(string resId);
    bool HasEnoughResource(string resId, long count);
    bool HasEnoughResource(ResourceValueTuple res);
}

public sealed class HeroResources : IHeroResources
{
    private readonly Dictionary<string, long> _resources = [];

    public HeroResources()
    {
        // Goes through the same addition as later changes, so an id listed twice is summed.
        foreach (var resource in HeroAPI.PlayerJSON.Items("resources")) UpdateResource(resource.Text("id"), resource.Long("count"));
    }

    public IReadOnlyDictionary<string, long> Resources => _resources;
    public long Money => _resources.GetValueOrDefault("gold");

    public void UpdateResource(string resId, long delta)
    {
        var isHeld = _resources.TryGetValue(resId, out var count);
        // An entry that comes down to 0 is removed: 5 held and a delta of -5 leaves none, so
        // Resources no longer lists it.
        if (isHeld && count + delta == 0) _resources.Remove(resId);
        else _resources[resId] = count + delta;
    }

    public long GetResourceCount(string resId) => _resources.TryGetValue(resId, out var count) ? count : resId switch
    {
        "crystal" => UserAPI.crystals,
        "quillcoins" => (long)UserAPI.quillcoins,
        _ => 0,
    };

    /// <summary>
    /// Quillcoins are compared with the unrounded balance of the account, past the dictionary.
    /// </summary>
    public bool HasEnoughResource(string resId, long count) => resId == "quillcoins" ? UserAPI.quillcoins >= count : GetResourceCount(resId) >= count;
    public bool HasEnoughResource(ResourceValueTuple res) => HasEnoughResource(res.resId, res.value);
}
