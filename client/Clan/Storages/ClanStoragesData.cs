using System.Text.Json.Nodes;
using Containers;

namespace UI.Clans;

/// <summary>The storages that the hero may look into. Each load makes new ones: who shows one asks for it again.</summary>
public interface IClanStorages
{
    IReadOnlyDictionary<ClanStorageType, ClanStorageData> Storages { get; }
    /// <summary>Why they could not be loaded, for the player; empty when they could.</summary>
    string Error { get; set; }
    void AddStorage(ClanStorageType type);
    void InitStorage(ClanStorageType type, JsonNode? json);
    /// <summary>An empty one when the hero may not look into it.</summary>
    ClanStorageData GetStorage(ClanStorageType type);
    bool IsLoaded();
    void Clear();
}

/// <summary>Those of the clan in the city where the hero is.</summary>
public interface ICityhallStorages : IClanStorages;

public class ClanStoragesData(IStuffFactory stuffFactory) : IClanStorages
{
    private readonly Dictionary<ClanStorageType, ClanStorageData> _storages = [];

    public IReadOnlyDictionary<ClanStorageType, ClanStorageData> Storages => _storages;
    public string Error { get; set; } = "";

    public void AddStorage(ClanStorageType type) => _storages[type] = new(stuffFactory);

    public void InitStorage(ClanStorageType type, JsonNode? json) => _storages[type].Init(json);

    public ClanStorageData GetStorage(ClanStorageType type) => _storages.GetValueOrDefault(type) ?? new(stuffFactory);
    public bool IsLoaded() => _storages.Count > 0 && _storages.Values.All(storage => storage.IsLoaded);

    public void Clear()
    {
        foreach (var storage in _storages.Values) storage.Clear();
        _storages.Clear();
    }
}

public sealed class CityhallStoragesData(IStuffFactory stuffFactory) : ClanStoragesData(stuffFactory), ICityhallStorages;
