/*
 * Shows the storage of the city the hero is in, with the workshop as a second page, and sells
 * further storage levels. Opening asks first for the storage's state and then for the settings of
 * its level; only when both have come does the desk get a room and its cards. A change of level
 * repeats the second step alone. While a storage is shown, a routine keeps marking offers that
 * have expired. Purchases go from the price, through a question to the player, to the order.
 */
using System.Collections;
using Crafting;
using Engine.Loop;
using Engine.Settings;
using Engine.Widgets;
using Player;
using QMNet;
using QMNet.Analytics;
using Storage;
using static Engine.Widgets.Ui;

namespace UI.Inventory;

/// <summary>The hero's storage in the city where it is, and the workshop that works with what lies there.</summary>
public sealed class StorageDialog : TabbedDialog
{
    private const float SecondsBetweenLooks = 1;

    private IStorageController _controller = null!;
    private IHeroStateHolder _heroState = null!;
    private IHeroResources _heroResources = null!;
    private HeroStorage _storages = null!;
    private HeroMarket _heroMarket = null!;
    private IWarningMessage _warningMessage = null!;
    private CraftingDialog _crafting = null!;

    public StorageDesk Desk { get; private set; } = null!;

    protected override string Title => Say("castle.workshop");

    /// <summary>
    /// The desk is opened first, so its lists are initialised, with the storage empty, before the
    /// window opens and the answers arrive.
    /// </summary>
    protected internal override void Open()
    {
        Desk.Open();
        base.Open();
        var (location, city) = _heroState.Location;
        Ask<StorageState>((found, failed) => _controller.RequestStorage(location, city, found, failed), AskForSettings);
    }

    /// <summary>
    /// Closing the desk sets Shown to null, which also ends WatchOffers.
    /// </summary>
    protected internal override void Close()
    {
        base.Close();
        Desk.Close();
    }

    /// <summary>For the orders of its pages.</summary>
    internal void Give(Action<Action, Action<string>> call, Action? done = null) => Order(call, done);

    /// <summary>
    /// The page is sought out before the window opens, and the craft is chosen last. It calls
    /// base.Open, not Open, so the desk keeps its storage and nothing is requested again.
    /// </summary>
    internal void ShowCraft(string craftId)
    {
        Seek(_crafting);
        base.Open();
        _crafting.SelectCraft(craftId);
    }

    /// <summary>What a storage holds depends on its level.</summary>
    internal void OnStorageLevelUpdated()
    {
        // With no storage shown there is nothing to renew; the next Open asks for the settings
        // anyway.
        if (Desk.Shown != null) AskForSettings(_storages.GetStorage(Desk.Shown.Id));
    }

    protected override void Refuse(string error) => _warningMessage.Show(SayFailure(error));

    private void OpenBuyStorageDialog()
    {
        // A second answer would tell the price from before the first purchase, and what was free then is not any more.
        if (IsWaiting) return;
        Ask<int>(_controller.GetNewStoragePrice, price =>
        {
            // A price below 1 is bought at once without a question. Otherwise the question names
            // the whole price, or, when crystals are short, only the missing part: at a price of
            // 50 with 30 owned it says 20.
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
                // Told only once the purchase has succeeded, and never for a free one.
                if (price > 0) Purchases.Tell("buy-storage", price);
                taken();
            }, refused));
    }

    private static void GoToBank()
    {
        UIManager.Close();
        UIManager.Push("bank");
    }

    private void Initialize(IHeroStateHolder heroState, IHeroResources heroResources, HeroStorage storages, HeroMarket heroMarket,
        IStorageController storageController, IWarningMessage warningMessage, ItemRenderer renderer, StoredSettings settings)
    {
        (_heroState, _heroResources, _storages, _heroMarket, _controller) = (heroState, heroResources, storages, heroMarket, storageController);
        (_warningMessage, _crafting, Desk) = (warningMessage, Object.Get<CraftingDialog>()!, Object.Get<StorageDesk>()!);
        // The workshop is drawn again whenever the waiting state changes.
        Busy.Changed += _crafting.Refresh;
        AddPage(new("storage", Say("storage.header"), () => StorageLayout.Make(Desk, StorageLayout.Caption("open-chest", Say("storage.header")), renderer, new(settings),
            RoundButton("upgrade", 28, OpenBuyStorageDialog, Say("storage.buy.tip")).Named("storage.buy"))), Desk);
        AddPage(new("craft", Say("crafting.screen.header"), () => CraftingLayout.Make(_crafting, renderer))
        {
            Enter = () =>
            {
                // Load does nothing if the crafts have been asked for already, so entering the
                // page repeatedly is harmless; after a failure it asks again.
                Object.Get<CraftingConnector>()!.Load();
                _crafting.Enter();
            },
            Leave = _crafting.Leave,
        }, _crafting);
    }

    private void AskForSettings(StorageState state) =>
        Ask<StorageSettings>((found, failed) => _controller.GetStorageSettings(_heroState.Stats.Level, state.Level, found, failed), settings =>
        {
            var room = new StorageRoom(state, settings);
            // The room is made from this state and these settings together, so a new level needs a
            // new room. The desk keeps the chosen card if the id is the same as before.
            Desk.Show(state.id, room, cards => cards.Init(
                state.things, state.resources, state.blocks, state.crafting, room.GetFilled, () => room.FreeSlots, _heroMarket.HasLotExpired, 0, true));
            // Must come after Desk.Show, because the routine remembers the Shown it finds when it
            // starts.
            Run(WatchOffers());
        });

    /// <summary>Nobody tells when an offer has stood too long.</summary>
    private IEnumerator WatchOffers()
    {
        // Runs until another storage, a renewed one or none is shown. The comparison follows the
        // update, so one last pass may still happen after the change.
        for (var visited = Desk.Shown; visited == Desk.Shown;)
        {
            yield return new Wait(SecondsBetweenLooks);
            Desk.Storage.UpdateBlocks(_heroMarket.HasLotExpired);
        }
    }
}
