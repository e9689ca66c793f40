/*
 * Puts the market, bank, chests, storage, crafting and property windows into the scene and
 * registers the services behind them. AddTo makes one named scene object for each group and adds
 * the components that work together on it. Load fills the Autofac container; among its entries are
 * HeroMarket and IMarketController, which Buy, MarketConnector and PropertyDialog take in their
 * Initialize methods.
 */
using Autofac;
using Crafting;
using Engine.Scenes;
using Player;
using Property;
using Quillmere;

namespace UI.Inventory;

public sealed class InventoryArea : Area
{
    public override void AddTo(SceneObject root)
    {
        root.Add("own offers").Add<MarketConnector>();
        var market = root.Add("market");
        // Buy and PropertyDialog fetch their ConfirmDialog with Object.Get and call it in Close,
        // so the objects that carry them need one of their own.
        market.Add<ConfirmDialog>();
        market.Add(new Buy { Id = "market" });
        root.Add("bank").Add(new Bank { Id = "bank" });
        root.Add("chests").Add(new GachaHelper { Id = "chests" });
        var storage = root.Add("storage");
        storage.Add<StoreDialog>();
        storage.Add<SellDialog>();
        storage.Add<ConfirmDialog>();
        storage.Add<StoreController>();
        storage.Add<SellController>();
        storage.Add<DropController>();
        storage.Add<CraftController>();
        storage.Add<EnhanceController>();
        storage.Add<DisassembleController>();
        storage.Add(new StorageDesk { Id = "stored goods" });
        storage.Add(new CraftingDialog { Id = "crafting" });
        storage.Add(new StorageDialog { Id = "storage" });
        storage.Add<StorageConnector>();
        storage.Add<CraftingConnector>();
        var property = root.Add("property");
        property.Add<ConfirmDialog>();
        property.Add(new PropertyDialog { Id = "property" });
        root.Add("enhancing").Add(new EnhancementDialog { Id = "enhance" });
        root.Add("breaking down").Add(new DisassembleForesightDialog { Id = "disassemble" });
        root.Add("broken down").Add(new DisassembleResultDialog { Id = "disassembled" });
    }

    protected override void Load(ContainerBuilder builder)
    {
        builder.RegisterType<HeroMarket>().SingleInstance();
        // AutoActivate creates the controller when the container is built, so its push handlers
        // are registered before any window asks for it. Being a single instance, it is the same
        // object behind both interfaces.
        builder.RegisterType<MarketController>().As<IMarketController>().As<ICatchUp>().SingleInstance().AutoActivate();
        builder.RegisterType<HeroGacha>().As<IHeroGacha>().SingleInstance();
        builder.RegisterType<GachaController>().As<IGachaController>().As<ICatchUp>().SingleInstance().AutoActivate();
        builder.RegisterType<NoVideos>().As<IRewardedVideos>();
        builder.RegisterType<AdsController>().SingleInstance();
        builder.RegisterType<CraftingData>().SingleInstance();
        builder.RegisterType<CraftFinishNotifier>().SingleInstance().AutoActivate();
    }
}
