using Engine.Scenes;
using Player;

namespace UI.Inventory;

/// <summary>Carries what is pushed into the lists of the storage window. They live as long as those who tell of it.</summary>
public sealed class StorageConnector : Component
{
    private void Initialize(IBagController bag, IEquipmentController equipment, IResourcesController resources, IHeroResources heroResources,
        IStorageController storage, IMarketController market)
    {
        var dialog = Object.Get<StorageDialog>()!;
        var playerBag = dialog.PlayerBag;
        equipment.OnThingPutOn += playerBag.ThingDropped;
        equipment.OnThingTakenOff += playerBag.ThingAdded;
        bag.OnThingsAdded += playerBag.ThingAdded;
        bag.OnThingDropped += playerBag.ThingDropped;
        bag.OnBagThingUpgraded += (thing, _) => playerBag.ThingUpgraded(thing);
        resources.OnResourcesUpdated += () => playerBag.ResourcesUpdated(heroResources.Resources);

        storage.OnThingAdded += (scope, thing) => Follow(scope, list => list.ThingAdded(thing));
        storage.OnThingRemoved += (scope, thing) => Follow(scope, list => list.ThingDropped(thing));
        storage.OnThingUpgraded += (scope, thing, _) => Follow(scope, list => list.ThingUpgraded(thing));
        storage.OnResourcesUpdated += (scope, amounts) => Follow(scope, list => list.ResourcesUpdated(amounts));
        storage.OnBlockAdded += (scope, block) => Follow(scope, list => list.AddBlock(block, hasExpired: false));
        storage.OnBlockRemoved += (scope, block) => Follow(scope, list => list.RemoveBlock(block.Id));
        storage.OnCraftAdded += (scope, craft) => Follow(scope, list => list.AddCraft(craft));
        storage.OnCraftRemoved += (scope, craft) => Follow(scope, list => list.RemoveCraft(craft.CraftId));
        market.OnLotOffered += lot => dialog.Storage.UpdateBlock(lot.Id, lot.IsExpired);
        storage.OnLvlUpdated += _ => dialog.OnStorageLevelUpdated();

        // The hero has storages in other cities too.
        void Follow(string scope, Action<ItemStorageWithBlock> change)
        {
            if (dialog.Shown?.State.id == scope) change(dialog.Storage);
        }
    }
}
