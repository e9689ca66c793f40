using Containers;
using ContentManagers;
using Engine.Scenes;
using Engine.Widgets;
using Player;
using QMNet;
using QMResources;

namespace UI.Inventory;

/// <summary>Loads what the hero has on offer, once it can be read; what happens to it afterwards is pushed.</summary>
public sealed class MarketConnector : Component
{
    private void Initialize(HeroMarket heroMarket, IStuffFactory stuffFactory, IResourceManager resourceManager, INotifier notifier,
        IContentAwaiter contentAwaiter) =>
        contentAwaiter.Ready(() => MarketAPI.RequestAllHeroLots(heroMarket.Init, error => notifier.Notify(SayFailure(error)),
            resourceManager, stuffFactory));
}
