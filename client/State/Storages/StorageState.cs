using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Nodes;
using Containers;
using Crafting;
using QMNet;
using QMResources;

namespace Storage;

/// <summary>What the hero keeps in one city. There is one object for each storage, so that all who hold it see every change.</summary>
/// <param name="id">The scope: "location/city".</param>
public sealed class StorageState(string id, byte lvl)
{
    public StorageState(JsonNode? json, IStuffFactory stuffFactory) : this(json.Text("id"), (byte)json.Int("storageLevel"))
    {
        foreach (var resource in json.Items("resources")) resources[resource.Text("id")] = resource.Long("count");
        things.AddRange(json.Items("things").Select(t => Equipment.ParseFromJson(t, stuffFactory)));
        blocks.AddRange(json.Items("blocked").Select(b => new StorageBlock(b, stuffFactory)));
        crafting.AddRange(json.Items("craft").Select(c => new CraftingState(c)));
    }

    public string id { get; } = id;
    public byte Level { get; private set; } = lvl;
    public Dictionary<string, long> resources { get; } = [];
    public List<Equipment> things { get; } = [];
    public List<StorageBlock> blocks { get; } = [];
    public List<CraftingState> crafting { get; } = [];

    public void UpdateResource(string resId, long delta)
    {
        var count = GetResourceCount(resId) + delta;
        if (count > 0) resources[resId] = count;
        else resources.Remove(resId);
    }

    public long GetResourceCount(string resId) => resources.GetValueOrDefault(resId);
    public long GetBlockedResourceCount(string resId) => blocks.SelectMany(b => b.Resources).Where(r => r.resId == resId).Sum(r => r.value);

    public void AddThing(Equipment thing) => things.Add(thing);
    public bool TryGetThing(string thingId, [NotNullWhen(true)] out Equipment? thing) => (thing = things.Find(t => t.Id == thingId)) != null;
    public bool TryDropThing(string thingId, [NotNullWhen(true)] out Equipment? thing) => TryGetThing(thingId, out thing) && things.Remove(thing);

    public string GetBlockReason(string thingId) => TryGetThingBlock(thingId, out var block) ? block.Reason : "";
    public bool TryGetThingBlock(string thingId, [NotNullWhen(true)] out StorageBlock? block) => (block = blocks.Find(b => b.Thing?.Id == thingId)) != null;

    public void UpdateLevel(byte delta) => Level += delta;
    public void AddBlock(StorageBlock block) => blocks.Add(block);
    /// <summary>The block, or one that bears only the id when there is none.</summary>
    public StorageBlock RemoveBlock(string blockId) => Take(blocks, b => b.Id == blockId) ?? new(blockId);
    public void AddCraft(CraftingState craft) => crafting.Add(craft);
    /// <summary>The craft, or one that bears only the id when there is none.</summary>
    public CraftingState RemoveCraft(string craftId) => Take(crafting, c => c.CraftId == craftId) ?? new(craftId, id);

    /// <summary>Slots in use. What is offered or used for a craft keeps its slot; resources take none.</summary>
    public int GetThingCount() => things.Count + blocks.Count(b => b.Thing != null) + crafting.Count;
    public int GetAvailableThingSlotsCount(int capacity) => Math.Max(0, capacity - GetThingCount());
    public int GetLotCount() => blocks.Count(b => b.IsInMarket);
    public int GetItemCount() => things.Count + blocks.Count + crafting.Count + resources.Count;

    private static T? Take<T>(List<T> from, Predicate<T> isWanted) where T : class
    {
        var found = from.Find(isWanted);
        if (found != null) from.Remove(found);
        return found;
    }
}

/// <summary>Things and resources that lie in a storage but are spoken for.</summary>
/// <param name="Id">Of a market offer, the lot's id too.</param>
public sealed record StorageBlock(string Id, string Reason, ResourceValueTuple[] Resources, Equipment? Thing)
{
    public StorageBlock(string blockId) : this(blockId, "", [], null) { }

    public StorageBlock(JsonNode? json, IStuffFactory stuffFactory) : this(
        json.Text("blockId"), json.Text("blockReason"),
        [.. json.Items("resources").Select(r => new ResourceValueTuple(r.Text("id"), r.Long("count")))],
        json.Items("things") is [var thing, ..] ? Equipment.ParseFromJson(thing, stuffFactory) : null) { }

    public bool IsInMarket => Reason == "market";
    public bool IsForCrafting => Reason == "craft";
}

/// <summary>What a storage of one level holds for a hero of one level.</summary>
public sealed class StorageSettings(JsonNode? json)
{
    private readonly Dictionary<string, long> _resources = json.Fields("resources").ToDictionary(r => r.Key, r => r.Value.Long());

    public int ThingSlots { get; } = json.Int("thingSlots");
    public int GetThingSlots() => ThingSlots;
    /// <summary>0 for no limit.</summary>
    public long GetResourceCap(string resId) => _resources.GetValueOrDefault(resId);
}
