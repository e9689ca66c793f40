/*
 * Holds the hero's pending crafts in memory, keyed by craft id. The workshop dialog reads its
 * count, list and lookups here; nothing is raised when the set changes.
 */
using System.Diagnostics.CodeAnalysis;

namespace Crafting;

/// <summary>All crafts of the hero, whatever city they run in.</summary>
public sealed class CraftingData
{
    private readonly Dictionary<string, CraftingState> _pendingCraft = [];

    public int CraftCount => _pendingCraft.Count;
    public IEnumerable<CraftingState> PendingCraft => _pendingCraft.Values;

    /// <summary>
    /// Adds to what is already held without clearing it; a state with a known id replaces the
    /// earlier one.
    /// </summary>
    public void Init(IEnumerable<CraftingState> states)
    {
        foreach (var state in states) AddCraft(state);
    }

    public void AddCraft(CraftingState state) => _pendingCraft[state.CraftId] = state;
    public bool RemoveCraft(string craftId) => _pendingCraft.Remove(craftId);
    public bool Contains(string craftId) => _pendingCraft.ContainsKey(craftId);
    public bool TryGetCraft(string craftId, [NotNullWhen(true)] out CraftingState? craft) => _pendingCraft.TryGetValue(craftId, out craft);
}
