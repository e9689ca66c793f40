using Containers;
using ContentManagers;
using Engine.Scenes;
using Player;
using QMNet;
using QMResources;

namespace UI.Inventory;

/// <summary>
/// Loads what the hero has on offer, once it can be read; what happens to it afterwards is pushed. A sale is told wherever the hero is.
/// </summary>
public sealed class MarketConnector : Component
{
    private void Initialize(HeroMarket heroMarket, IStuffFactory stuffFactory, IResourceManager resourceManager, INotifier notifier,
        IContentAwaiter contentAwaiter, IMarketController market)
    {
        market.OnLotSold += lot => notifier.Notify(Say("shop.sold").Fill(lot.Title, ResourceUtils.GetPriceFormat(lot.Currency, lot.Price)));
        contentAwaiter.Ready(() => MarketAPI.RequestAllHeroLots(heroMarket.Init, error => notifier.Notify(SayFailure(error)),
            resourceManager, stuffFactory));
    }
}
