using QMResources;

namespace QMStore;

/// <summary>What the store holds. It never changes: each action makes a new state, of which untouched parts are the same objects.</summary>
/// <param name="QuestRewards">Waiting to be shown, the oldest first.</param>
public sealed record State(IReadOnlyList<Rewards> QuestRewards, StorageState StorageState)
{
    public State() : this([], new(Storage.Empty)) { }

    public static State Reduce(State state, IAction action) => new(Reduce(state.QuestRewards, action), state.StorageState.Reduce(action));

    private static IReadOnlyList<Rewards> Reduce(IReadOnlyList<Rewards> rewards, IAction action) => action switch
    {
        AddQuestRewards add => [.. rewards, add.Rewards],
        RemoveQuestRewards remove => [.. rewards.Where((_, i) => i != remove.Index)],
        _ => rewards,
    };
}

/// <param name="questId">Empty when no quest gave it.</param>
/// <param name="cost">What doubling it costs.</param>
public sealed record Rewards(IReadOnlyList<Equipment> things, IReadOnlyList<ResourceValueTuple> resources, int crystals, long experience, long dominance,
    string questId = "", bool canDouble = false, int cost = 0)
{
    public bool IsEmpty => things.Count == 0 && resources.Count == 0 && crystals <= 0 && experience <= 0 && dominance <= 0;
}

/// <summary>One city storage as it was loaded, and how the loading went.</summary>
public sealed record StorageState(Storage Storage, string Error = "", bool IsLoading = false)
{
    /// <summary>Whatever arrives about storages ends the loading and clears the error, also when it concerns another one.</summary>
    public StorageState Reduce(IAction action) => action switch
    {
        SetStorageError error => new(Storage, error.Message),
        SetStorage set => new(set.Storage),
        SetIsLoading set => new(Storage, IsLoading: set.IsLoading),
        RemoveThingFromStorage remove => new(remove.StorageId == Storage.Id ? Storage.Without(remove.ThingId) : Storage),
        UpsertThingsIntoStorage upsert => new(upsert.StorageId == Storage.Id ? Storage.With(upsert.Things) : Storage),
        UpdateResourcesInStorage update => new(update.StorageId == Storage.Id ? Storage.With(update.Resources) : Storage),
        _ => this,
    };
}

public sealed record Storage(string Id, byte Level, IReadOnlyDictionary<string, long> Resources, IReadOnlyDictionary<string, Equipment> Things)
{
    public static readonly Storage Empty = new("", 0, new Dictionary<string, long>(), new Dictionary<string, Equipment>());

    public bool IsEmpty => Level == 0;
    public bool IsThingsEmpty => Things.Count == 0;

    public Storage Without(string thingId) => this with { Things = Things.Where(t => t.Key != thingId).ToDictionary() };

    public Storage With(IReadOnlyDictionary<string, Equipment> things)
    {
        var all = Things.ToDictionary();
        foreach (var (id, thing) in things) all[id] = thing;
        return this with { Things = all };
    }

    public Storage With(IReadOnlyDictionary<string, long> changes)
    {
        var all = Resources.ToDictionary();
        foreach (var (id, change) in changes)
            if (Resources.TryGetValue(id, out var count) && count + change == 0) all.Remove(id);
            else all[id] = count + change;
        return this with { Resources = all };
    }
}
