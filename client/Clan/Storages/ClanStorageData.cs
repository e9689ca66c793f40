using System.Text.Json.Nodes;
using Containers;
using QMNet;
using QMStore;

namespace UI.Clans;

/// <summary>The server knows them by these very names.</summary>
public enum ClanStorageType { storage, eliteStorage }

/// <summary>How much one storage holds.</summary>
public sealed class ClanStorageSettingsInfo(JsonNode? json)
{
    private readonly Dictionary<string, long> _maxResources = json.Fields("maxResources").ToDictionary(r => r.Key, r => r.Value.Long());

    public int maxSlots { get; } = json.Int("maxSlots");
    /// <summary>0 or less means no limit, too.</summary>
    public long GetResourceCap(string id) => _maxResources.GetValueOrDefault(id, long.MaxValue);
}

/// <summary>What a clan keeps in one of its storages.</summary>
public sealed class ClanStorageData(IStuffFactory stuffFactory)
{
    private readonly List<Equipment> _items = [];
    private readonly Dictionary<string, long> _resources = [];

    public bool IsLoaded { get; private set; }
    public ClanStorageSettingsInfo Settings { get; private set; } = new(null);
    /// <summary>Below 0 when the storage holds more than it should. Resources take no slot.</summary>
    public int FreeSlots => Settings.maxSlots - _items.Count;

    /// <summary>Nothing of what it held before stays.</summary>
    public void Init(JsonNode? json)
    {
        if (json == null) return;
        Clear();
        AddThings(StorageParser.ParseThings(json.Child("storage"), stuffFactory).Values);
        foreach (var (id, count) in StorageParser.ParseResources(json.Child("storage"))) _resources[id] = count;
        (Settings, IsLoaded) = (new(json.Child("settings")), true);
    }

    public void Clear()
    {
        _items.Clear();
        _resources.Clear();
        IsLoaded = false;
    }

    public void AddThings(IEnumerable<Equipment> things)
    {
        foreach (var thing in things) AddThing(thing);
    }

    /// <summary>The server may tell twice of one thing.</summary>
    public void AddThing(Equipment thing)
    {
        if (_items.FindIndex(item => item.Id == thing.Id) is >= 0 and var place) _items[place] = thing;
        else _items.Add(thing);
    }

    public void RemoveThing(string thingId) => _items.RemoveAll(thing => thing.Id == thingId);

    public IReadOnlyList<Equipment> GetItems() => _items;
    public IReadOnlyDictionary<string, long> GetResourceList() => _resources;
    public long GetResourceCount(string id) => _resources.GetValueOrDefault(id);
    public bool HasEnoughResource(string id, long count) => GetResourceCount(id) >= count;
    public int GetNonEmptySlotsCount() => _items.Count + _resources.Count;

    /// <param name="updatedResources">The changes, not the new amounts.</param>
    public void UpdateResources(IReadOnlyDictionary<string, long> updatedResources)
    {
        foreach (var (id, change) in updatedResources)
            if (GetResourceCount(id) + change is not 0 and var count) _resources[id] = count;
            else _resources.Remove(id);
    }
}
