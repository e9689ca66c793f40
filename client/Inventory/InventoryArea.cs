using Engine.Scenes;
using Quillmere;

namespace UI.Inventory;

public sealed class InventoryArea : Area
{
    public override void AddTo(SceneObject root)
    {
        root.Add("own offers").Add<MarketConnector>();
        var market = root.Add("market");
        market.Add<ConfirmDialog>();
        market.Add(new Buy { Id = "market" });
        var storage = root.Add("storage");
        storage.Add<StoreDialog>();
        storage.Add<SellDialog>();
        storage.Add<ConfirmDialog>();
        // Their buttons stand in this order.
        storage.Add<StoreController>();
        storage.Add<SellController>();
        storage.Add<DropController>();
        storage.Add(new StorageDialog { Id = "storage" });
        storage.Add<StorageConnector>();
    }
}
