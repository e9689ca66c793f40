using Storage;

namespace Player;

/// <summary>The hero's storages by scope, "location/city".</summary>
public sealed class HeroStorage
{
    private readonly OrderedDictionary<string, StorageState> _storages = [];

    /// <summary>In the order in which they became known.</summary>
    public IEnumerable<StorageState> All => _storages.Values;

    /// <summary>Those that hold something, the fullest first.</summary>
    public IEnumerable<string> StorageList => _storages.Values.Where(s => s.GetItemCount() > 0).OrderByDescending(s => s.GetItemCount()).Select(s => s.id);

    public void AddStorage(StorageState s) => _storages[s.id] = s;
    public bool HasStorage(string scope) => _storages.ContainsKey(scope);
    /// <summary>An empty one that is not kept when there is none.</summary>
    public StorageState GetStorage(string scope) => _storages.GetValueOrDefault(scope) ?? new(scope, 0);

    /// <returns>The scope of the storage that holds the thing, or empty.</returns>
    public string TryGetThing(string thingId, out Equipment? thing)
    {
        thing = null;
        foreach (var storage in _storages.Values)
            if (storage.TryGetThing(thingId, out thing)) return storage.id;
        return "";
    }
}
