using System.Collections;
using Containers;
using Engine.Loop;
using Engine.Settings;
using Engine.Widgets;
using Player;
using QMNet;
using QMNet.Analytics;
using QMResources;
using Storage;

namespace UI.Inventory;

/// <summary>The hero's storage in the city where it is, beside the bag, with whatever can be done with the things in both.</summary>
public sealed class StorageDialog : UIDialog
{
    private const float SecondsBetweenLooks = 1;

    private AbstractStorageController[] _controllers = [];
    private IStorageController _controller = null!;
    private IHeroStateHolder _heroState = null!;
    private IHeroResources _heroResources = null!;
    private IHeroBag _heroBag = null!;
    private HeroMarket _heroMarket = null!;
    private IWarningMessage _warningMessage = null!;
    private ItemRenderer _renderer = null!;
    private StoredSettings _settings = null!;
    private WindowFrame? _frame;

    /// <summary>Another storage, or other numbers in it.</summary>
    internal event Action? Changed;

    public ItemStorageWithBlock Storage { get; private set; } = null!;
    public ItemStorage PlayerBag { get; private set; } = null!;
    public SelectionUpdater Selection { get; private set; } = null!;
    public Room Bag { get; private set; } = null!;
    internal BagLoadState BagLoad { get; private set; } = null!;
    /// <summary>Null until it has been loaded, and after the player has left.</summary>
    public ShownStorage? Shown { get; private set; }

    protected internal override WindowFrame Frame => _frame ??= StorageLayout.Make(this, _renderer, new BagEmptyFilter(_settings));

    /// <summary>What can be done with the chosen card.</summary>
    internal IEnumerable<Deed> Deeds =>
        Shown == null || Selection.Selected is not { } card ? [] : _controllers.SelectMany(c => c.GetDeeds(card, Selection.IsInBag));

    /// <summary>The hero's own offer behind a card.</summary>
    public LotInfo? GetLot(string id) => _heroMarket.TryGetLot(id, out var lot) ? lot : null;

    protected internal override void Open()
    {
        BagLoad.UpdateBagLoadState();
        PlayerBag.Init(_heroBag.BagContents, _heroResources.Resources, Bag.GetFilled, () => Bag.FreeSlots, showOnlyTradeable: true);
        Storage.Init([], new Dictionary<string, long>(), [], [], _ => -1, () => 0, _ => false, 0, true);
        var (location, city) = _heroState.Location;
        Ask<StorageState>((found, failed) => _controller.RequestStorage(location, city, found, failed), AskForSettings);
    }

    protected internal override void Close()
    {
        Selection.ClearSelection();
        Show(null);
        foreach (var controller in _controllers) controller.Close();
    }

    /// <summary>What a storage holds depends on its level.</summary>
    internal void OnStorageLevelUpdated()
    {
        if (Shown != null) AskForSettings(Shown.State);
    }

    protected override void Refuse(string error) => _warningMessage.Show(SayFailure(error));

    internal void OpenBuyStorageDialog()
    {
        // A second answer would tell the price from before the first purchase, and what was free then is not any more.
        if (IsWaiting) return;
        Ask<int>(_controller.GetNewStoragePrice, price =>
        {
            if (price < 1) BuyStorage(0);
            else if (_heroResources.HasEnoughResource("crystal", price))
                _warningMessage.Show(Say("storage.buy.request").Fill($"{price}<sprite index=8>"), () => BuyStorage(price));
            else _warningMessage.Show(Say("storage.buy.bank").Fill($"{price - UserAPI.crystals}<sprite index=8>"), () => BuyStorage(price));
        });
    }

    /// <summary>Crystals may have been spent, or bought, since the price was told.</summary>
    private void BuyStorage(int price)
    {
        if (price > 0 && !_heroResources.HasEnoughResource("crystal", price)) GoToBank();
        else
            Order((taken, refused) => _controller.BuyStorage(() =>
            {
                if (price > 0) Purchases.Tell("buy-storage", price);
                taken();
            }, refused));
    }

    private static void GoToBank()
    {
        UIManager.Close();
        if (!UIManager.TryToPush(UIManager.GetComponent("bank"))) Project.Get<INotifier>().Notify(ResourceHolder.Lacking("crystal"));
    }

    private void Initialize(IHeroStateHolder heroState, IHeroResources heroResources, IHeroBag heroBag, IHeroSkills heroSkills, HeroMarket heroMarket,
        IStorageController storageController, IResourceManager resourceManager, IStuffFactory stuffFactory, IWarningMessage warningMessage,
        ItemRenderer renderer, StoredSettings settings, IResourcesController resources, IBagController bag)
    {
        (_heroState, _heroResources, _heroBag, _heroMarket, _controller) = (heroState, heroResources, heroBag, heroMarket, storageController);
        (_warningMessage, _renderer, _settings, _controllers) = (warningMessage, renderer, settings, [.. Object.GetAll<AbstractStorageController>()]);
        (Storage, PlayerBag, Bag) = (new(resourceManager, stuffFactory), new(resourceManager), new BagRoom(heroSkills, heroResources, heroBag));
        Selection = new(Storage, PlayerBag);
        BagLoad = new BagLoadState(heroResources, heroBag, heroSkills).Follow(resources, bag, Life);
    }

    private void AskForSettings(StorageState state) =>
        Ask<StorageSettings>((found, failed) => _controller.GetStorageSettings(_heroState.Stats.Level, state.Level, found, failed), settings =>
        {
            var room = new StorageRoom(state, settings);
            Show(new(state, room, Bag, Selection));
            Storage.Init(state.things, state.resources, state.blocks, state.crafting, room.GetFilled, () => room.FreeSlots, _heroMarket.HasLotExpired, 0, true);
            Selection.SelectFirst();
            Run(WatchOffers());
        });

    /// <summary>Nobody tells when an offer has stood too long.</summary>
    private IEnumerator WatchOffers()
    {
        for (var visited = Shown; visited == Shown;)
        {
            yield return new Wait(SecondsBetweenLooks);
            Storage.UpdateBlocks(_heroMarket.HasLotExpired);
        }
    }

    private void Show(ShownStorage? shown)
    {
        Shown = shown;
        foreach (var controller in _controllers) controller.Shown = shown;
        Changed?.Invoke();
    }
}
