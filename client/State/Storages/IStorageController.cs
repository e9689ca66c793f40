using Crafting;
using Storage;

namespace Player;

public delegate void StorageEvent(string scope);
public delegate void StorageThingEvent(string scope, Equipment thing);
public delegate void StorageThingUpgradeEvent(string scope, Equipment thing, int delta);
/// <param name="resources">All that the storage holds now.</param>
public delegate void StorageResourcesEvent(string scope, IReadOnlyDictionary<string, long> resources);
public delegate void StorageBlockEvent(string scope, StorageBlock block);
public delegate void StorageCraftEvent(string scope, CraftingState craft);

/// <summary>Keeps the hero's storages up to date and carries out orders about them, whose effects come as events.</summary>
public interface IStorageController
{
    event StorageThingEvent? OnThingAdded;
    event StorageThingEvent? OnThingRemoved;
    event StorageThingUpgradeEvent? OnThingUpgraded;
    event StorageResourcesEvent? OnResourcesUpdated;
    event StorageEvent? OnLvlUpdated;
    event StorageBlockEvent? OnBlockAdded;
    event StorageBlockEvent? OnBlockRemoved;
    event StorageCraftEvent? OnCraftAdded;
    event StorageCraftEvent? OnCraftRemoved;

    /// <summary>Answers at once with a storage that is known already.</summary>
    void RequestStorage(string locationId, string cityId, Action<StorageState> onSuccess, Action<string> onFail);
    /// <summary>Makes the storage larger in the city where the hero is.</summary>
    void BuyStorage(Action onSuccess, Action<string> onFail);
    void StoreThing(string storageId, string thingId, Action<string> onFail);
    void TakeThing(string storageId, string thingId, Action<string> onFail);
    void StoreResource(string storageId, string resId, long count, Action<string> onFail);
    void TakeResource(string storageId, string resId, long count, Action<string> onFail);
    /// <summary>In crystals.</summary>
    void GetNewStoragePrice(Action<int> onSuccess, Action<string> onFail);
    void GetStorageSettings(int heroLevel, int storageLevel, Action<StorageSettings> onSuccess, Action<string> onFail);
}
