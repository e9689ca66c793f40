using Engine.Scenes;
using Player;

namespace UI.Inventory;

/// <summary>Carries what is pushed about the hero's storages into the window. It lives as long as those who tell of it.</summary>
public sealed class StorageConnector : Component
{
    private void Initialize(IStorageController storage, HeroStorage storages, IMarketController market)
    {
        var (dialog, desk) = (Object.Get<StorageDialog>()!, Object.Get<StorageDesk>()!);
        storage.OnThingAdded += (scope, thing) => Follow(scope, list => list.ThingAdded(thing));
        storage.OnThingRemoved += (scope, thing) => Follow(scope, list => list.ThingDropped(thing));
        storage.OnThingUpgraded += (scope, thing, _) => Follow(scope, list => list.ThingUpgraded(thing));
        storage.OnResourcesUpdated += (scope, amounts) => Follow(scope, list => list.ResourcesUpdated(amounts));
        storage.OnBlockAdded += (scope, block) => Follow(scope, list =>
        {
            list.AddBlock(block, hasExpired: false);
            Weigh(list, scope);
        });
        storage.OnBlockRemoved += (scope, block) => Follow(scope, list =>
        {
            list.RemoveBlock(block.Id);
            Weigh(list, scope);
        });
        storage.OnCraftAdded += (scope, craft) => Follow(scope, list => list.AddCraft(craft));
        storage.OnCraftRemoved += (scope, craft) => Follow(scope, list => list.RemoveCraft(craft.CraftId));
        market.OnLotOffered += lot => desk.Storage.UpdateBlock(lot.Id, lot.IsExpired);
        storage.OnLvlUpdated += _ => dialog.OnStorageLevelUpdated();

        // The hero has storages in other cities too.
        void Follow(string scope, Action<ItemStorageWithBlock> change)
        {
            if (desk.Shown?.Id == scope) change(desk.Storage);
        }

        // What is put aside takes the same room as the rest of the pile.
        void Weigh(ItemStorageWithBlock list, string scope) => list.ResourcesUpdated(storages.GetStorage(scope).resources);
    }
}
