using System.Text.Json.Nodes;
using Containers;
using QMNet;

namespace QMStore;

/// <summary>Reads storages for the store, which needs neither what is spoken for in them nor their crafts.</summary>
public static class StorageParser
{
    /// <summary>The storage of this scope, or the first when the hero has none there.</summary>
    public static Storage ParseStorages(JsonNode? answer, string scope, IStuffFactory stuffFactory)
    {
        var storages = answer.Items("storages");
        var storage = storages.FirstOrDefault(s => s.Text("id") == scope) ?? storages.FirstOrDefault();
        return storage == null ? Storage.Empty : ParseStorage(storage, stuffFactory);
    }

    public static Storage ParseStorage(JsonNode? json, IStuffFactory stuffFactory) =>
        new(json.Text("id"), (byte)json.Int("storageLevel"), ParseResources(json), ParseThings(json, stuffFactory));

    public static IReadOnlyDictionary<string, long> ParseResources(JsonNode? json)
    {
        var resources = new Dictionary<string, long>();
        foreach (var resource in json.Items("resources"))
        {
            var id = resource.Text("id");
            resources[id] = resources.GetValueOrDefault(id) + resource.Long("count");
        }
        return resources;
    }

    public static IReadOnlyDictionary<string, Equipment> ParseThings(JsonNode? json, IStuffFactory stuffFactory) =>
        json.Items("things").Select(t => Equipment.ParseFromJson(t, stuffFactory)).DistinctBy(t => t.Id).ToDictionary(t => t.Id);
}
