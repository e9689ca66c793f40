/*
 * Keeps the hero's storages in step with the server and tells listeners what has changed. Storages
 * come in by request, all at once or singly, and are held in the shared HeroStorage; after that,
 * pushed messages alter them. Orders such as storing or taking only send a request and leave the
 * local state alone, so the change shows when its message arrives. Each message handler updates
 * the storage before it raises its event, so that listeners see the new state.
 */
using System.Text.Json.Nodes;
using Containers;
using ContentManagers;
using Crafting;
using QMNet;
using QMNet.Packets.Clan;
using Storage;

namespace Player;

public sealed class StorageController : IStorageController
{
    private readonly IStuffFactory _stuffFactory;
    private readonly HeroStorage _storages;
    private readonly IRecipesManager _recipesManager;
    private readonly LastingAnswers _lasting;

    public StorageController(IEventManager em, IStuffFactory stuffFactory, HeroStorage storages, IRecipesManager recipesManager,
        IContentAwaiter awaiter, LastingAnswers lasting)
    {
        (_stuffFactory, _storages, _recipesManager, _lasting) = (stuffFactory, storages, recipesManager, lasting);
        // The storages are asked for through the content awaiter and not directly, since building
        // their things needs the stuff factory and crafts need recipes.
        awaiter.Ready(RequestAllStorages);
        On("HeroEvents.StorageLevelUpdated", LevelUpdated);
        On("HeroEvents.StorageThingsAdded", ThingsAdded);
        On("HeroEvents.StorageThingRemoved", ThingRemoved);
        On("HeroEvents.StorageResourcesUpdated", ResourcesUpdated);
        // Both message names lead to the same handler, so their contents must have the same shape.
        On("HeroEvents.StorageBlockAdded.v1", BlockAdded);
        On("HeroEvents.StorageBlockAddedEx", BlockAdded);
        On("HeroEvents.StorageBlockRemoved", BlockRemoved);
        On("HeroEvents.StorageCraftStarted", CraftStarted);
        On("HeroEvents.StorageCraftFinished", CraftFinished);
        // Registered without On, because the storage is found by searching for the thing and not
        // by a scope in the message.
        em.AddPersistentHandler("HeroEvents.ThingUpgradedEx", ThingUpgraded);

        // Finds the storage named by the message before the handler runs. For a scope that is not
        // held, GetStorage makes an empty one that is not kept, so changes made to it are gone
        // afterwards.
        void On(string name, Action<StorageState, JsonNode> handler) =>
            em.AddPersistentHandler(name, m => handler(_storages.GetStorage(m.Text("scope")), m));
    }

    public event StorageThingEvent? OnThingAdded;
    public event StorageThingEvent? OnThingRemoved;
    public event StorageThingUpgradeEvent? OnThingUpgraded;
    public event StorageResourcesEvent? OnResourcesUpdated;
    public event StorageEvent? OnLvlUpdated;
    public event StorageBlockEvent? OnBlockAdded;
    public event StorageBlockEvent? OnBlockRemoved;
    public event StorageCraftEvent? OnCraftAdded;
    public event StorageCraftEvent? OnCraftRemoved;

    /// <summary>
    /// Passes no failure callback, so a failed request is not reported from here. Storages that are
    /// held already stay as they are, because Keep does not replace them.
    /// </summary>
    public void RequestAllStorages() => StorageAPI.RequestStates(states =>
    {
        foreach (var state in states) Keep(state);
    }, null, _stuffFactory);

    public void RequestStorage(string locationId, string cityId, Action<StorageState> onSuccess, Action<string> onFail)
    {
        var scope = $"{locationId}/{cityId}";
        // A known storage calls onSuccess before this method returns; otherwise the call comes
        // later. Callers must have everything their callback uses ready beforehand.
        if (_storages.HasStorage(scope)) onSuccess(_storages.GetStorage(scope));
        else
            StorageAPI.RequestState(locationId, cityId, state => onSuccess(Keep(state)), onFail, _stuffFactory);
    }

    /// <summary>
    /// Success changes nothing in the held storage; its level rises through the StorageLevelUpdated
    /// message.
    /// </summary>
    public void BuyStorage(Action onSuccess, Action<string> onFail) => StorageAPI.BuyStorage(_ => onSuccess(), onFail);

    public void StoreThing(string storageId, string thingId, Action<string> onFail) => StorageAPI.PutRequest(storageId, new StoreThing(thingId), null, onFail);
    public void TakeThing(string storageId, string thingId, Action<string> onFail) => StorageAPI.PutRequest(storageId, new TakeThing(thingId), null, onFail);
    public void StoreResource(string storageId, string resId, long count, Action<string> onFail) =>
        StorageAPI.PutRequest(storageId, new UpdateResource(resId, count), null, onFail);
    /// <summary>
    /// Expects a positive count and turns its sign, since the same packet serves both ways: taking
    /// 50 sends -50, storing 50 sends 50.
    /// </summary>
    public void TakeResource(string storageId, string resId, long count, Action<string> onFail) =>
        StorageAPI.PutRequest(storageId, new UpdateResource(resId, -count), null, onFail);
    public void GetNewStoragePrice(Action<int> onSuccess, Action<string> onFail) => StorageAPI.RequestPrice(onSuccess, onFail);

    /// <summary>
    /// Settings are remembered for each pair of hero level and storage level, so (10, 2) and (10,
    /// 3) are asked for separately. Only a successful answer is remembered; after a failure the
    /// next call asks again.
    /// </summary>
    public void GetStorageSettings(int heroLevel, int storageLevel, Action<StorageSettings> onSuccess, Action<string> onFail)
    {
        var levels = (heroLevel, storageLevel);
        if (_lasting.StorageSettings.TryGetValue(levels, out var known)) onSuccess(known);
        else StorageAPI.RequestSettings(heroLevel, storageLevel, settings => onSuccess(_lasting.StorageSettings[levels] = settings), onFail);
    }

    /// <summary>One that has come by another answer meanwhile is already held by others, and followed.</summary>
    private StorageState Keep(StorageState state)
    {
        // The first object kept for a scope stays. If a full list and a single request overlap,
        // the later answer is dropped and its caller gets the held object, the one that messages
        // update. Replacing it would leave earlier holders with a storage that no longer changes.
        if (!_storages.HasStorage(state.id)) _storages.AddStorage(state);
        return _storages.GetStorage(state.id);
    }

    private void LevelUpdated(StorageState storage, JsonNode message)
    {
        // The message carries a difference in levels, not the new level. The cast keeps only
        // values from 0 to 255 as they are.
        storage.UpdateLevel((byte)message.Int("levelDelta"));
        OnLvlUpdated?.Invoke(storage.id);
    }

    private void ThingsAdded(StorageState storage, JsonNode message)
    {
        foreach (var json in message.Items("things"))
        {
            var thing = Equipment.ParseFromJson(json, _stuffFactory);
            storage.AddThing(thing);
            // Raised once for each thing, right after it is added, so a listener called for the
            // first of three things does not yet find the other two.
            OnThingAdded?.Invoke(storage.id, thing);
        }
    }

    private void ThingRemoved(StorageState storage, JsonNode message)
    {
        // A thing that the storage does not hold raises no event.
        if (storage.TryDropThing(message.Text("thingId"), out var thing)) OnThingRemoved?.Invoke(storage.id, thing);
    }

    private void ResourcesUpdated(StorageState storage, JsonNode message)
    {
        foreach (var resource in message.Items("resources")) storage.UpdateResource(resource.Text("id"), resource.Long("count"));
        // Raised once after all resources are updated, and with everything the storage holds, not
        // just what changed. An empty list still raises it.
        OnResourcesUpdated?.Invoke(storage.id, storage.resources);
    }

    private void BlockAdded(StorageState storage, JsonNode message)
    {
        var block = new StorageBlock(message, _stuffFactory);
        storage.AddBlock(block);
        OnBlockAdded?.Invoke(storage.id, block);
    }

    private void BlockRemoved(StorageState storage, JsonNode message)
    {
        // The message gives only the id, so the block for the event has to come from the storage
        // as it is removed.
        var block = storage.RemoveBlock(message.Text("blockId"));
        OnBlockRemoved?.Invoke(storage.id, block);
    }

    private void CraftFinished(StorageState storage, JsonNode message)
    {
        var craft = storage.RemoveCraft(message.Text("craftId"));
        OnCraftRemoved?.Invoke(storage.id, craft);
    }

    private void CraftStarted(StorageState storage, JsonNode message)
    {
        var craft = message.Child("craft");
        // Without its recipe a craft is neither stored nor announced, because tag, slot, level and
        // crystal price come from there; the message supplies only the ids and the times.
        if (!_recipesManager.TryGetRecipe(craft.Text("recipeId"), out var recipe)) return;
        var state = new CraftingState(
            craft.Text("craftId"), recipe.TagId, storage.id, recipe.Slot, recipe.Level,
            craft.Long("startTime"), craft.Long("finishTime"), recipe.CrystalPrice);
        storage.AddCraft(state);
        OnCraftAdded?.Invoke(storage.id, state);
    }

    private void ThingUpgraded(JsonNode message)
    {
        // Looks through all held storages for the thing named by parentId. The thing is upgraded
        // in place, so the storage needs no update of its own, and the delta that Upgrade returns
        // goes to the listeners. A thing that is in no held storage is passed over.
        var scope = _storages.TryGetThing(message.Text("parentId"), out var thing);
        if (thing == null) return;
        var delta = thing.Upgrade(message.Child("thing"));
        OnThingUpgraded?.Invoke(scope, thing, delta);
    }
}
