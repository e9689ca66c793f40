/*
 * Runs the window that shows what the hero owns: the bag, things being made, lots on the market
 * and the storages of the cities. SelectStorage picks a place, asks for its settings if it is a
 * city's, and ShowProperty fills Items from it; a search takes its cards from several places
 * instead. Both views share Selected and SelectedStorageId, which change only in SelectCard.
 * Pushed events pass through Follow and RenewSoon to Renew, which rebuilds the cards a step later.
 * Open starts with the bag and a clock, and Close stops the clock.
 */
using System.Collections;
using Containers;
using Engine.Loop;
using Engine.Widgets;
using Player;
using QMNet;
using QMNet.Packets.Hero;
using QMResources;
using Storage;
using UI;
using UI.Inventory;
using UI.Profile;

namespace Property;

/// <summary>All that the hero owns: one place at a time, or what a search has found in all of them.</summary>
public sealed class PropertyDialog : UIDialog
{
    /// <summary>
    /// Shared by Clear and by the places without resources, so it must stay empty.
    /// </summary>
    private static readonly Dictionary<string, long> NoResources = [];

    private IHeroStateHolder _heroState = null!;
    private IHeroResources _heroResources = null!;
    private IHeroBag _heroBag = null!;
    private IHeroEquipment _heroEquipment = null!;
    private IStorageController _storageController = null!;
    private ConfirmDialog _confirmDialog = null!;
    private ItemRenderer _renderer = null!;
    private WindowFrame? _frame;
    /// <summary>
    /// True from the moment a renewal is asked for until Renew goes on after its wait.
    /// </summary>
    private bool _isStale;
    private Routine? _clock;

    /// <summary>Another place, or other things in it.</summary>
    public event Action? Changed;
    public event Action? SelectionChanged;

    public HeroStorage Storages { get; private set; } = null!;
    public HeroMarket Market { get; private set; } = null!;
    public PropertyQueryController Search { get; private set; } = null!;
    public ItemStorageWithBlock Items { get; private set; } = null!;
    public Room Bag { get; private set; } = null!;
    /// <summary>Of the storage that is shown; null until it is known, and for all other places.</summary>
    public Room? Room { get; private set; }
    /// <summary>
    /// Either one of the special places of PropertyId or the id of a city's storage; only the
    /// latter gets a Room.
    /// </summary>
    public string StorageId { get; private set; } = "";
    public bool IsSearching { get; private set; }
    public SellableItem? Selected { get; private set; }
    /// <summary>Where the chosen card lies.</summary>
    public string SelectedStorageId { get; private set; } = "";

    /// <summary>Something that can be worn, lying in the bag.</summary>
    public Equipment? Wearable => SelectedStorageId == PropertyId.BAG && Selected is { Kind: CardKind.Thing, Thing: { slot: not Equipment.Slot.Bag } thing } ? thing : null;
    /// <summary>
    /// Unlike Wearable, this also lets through a thing whose slot is Bag: it can be dropped, but
    /// not put on from here.
    /// </summary>
    public bool CanDrop => SelectedStorageId == PropertyId.BAG && Selected?.Kind == CardKind.Thing;
    public int WornSlots => _heroBag.WornSlots;

    protected internal override WindowFrame Frame => _frame ??= PropertyLayout.Make(this, _renderer);

    public bool CanPutOn(Equipment thing, out string reason)
    {
        var hero = _heroState.Identity;
        return _heroEquipment.IsEquipmentAvailable(thing, _heroState.Stats.Level, hero.Race, hero.ClassId, out reason);
    }

    /// <summary>Choosing the place that is shown only leads back from the search.</summary>
    public void SelectStorage(string storageId)
    {
        IsSearching = false;
        // A city whose settings could not be had is asked for again.
        if (StorageId == storageId && (PropertyId.IsSpecial(storageId) || Room != null))
        {
            Changed?.Invoke();
            // SelectFirstItem tells whether there was a card to choose. In an empty place the
            // selection must be cleared here, or a card from the search would stay chosen.
            if (!Items.SelectFirstItem()) SelectCard(null, storageId);
            return;
        }
        (StorageId, Room) = (storageId, null);
        // Must follow at once. Items may still hold the function that reads Room.FreeSlots, and
        // Room is null from now on; the old cards would also stand under the new StorageId while
        // the settings are awaited.
        Clear();
        if (PropertyId.IsSpecial(storageId)) ShowProperty();
        else
            Ask<StorageSettings>((found, failed) => _storageController.GetStorageSettings(_heroState.Stats.Level, Storages.GetStorage(storageId).Level, found, failed),
                settings =>
                {
                    if (StorageId != storageId) return; // the player has gone on
                    Room = new StorageRoom(Storages.GetStorage(storageId), settings);
                    ShowProperty();
                });
    }

    public void StartSearch()
    {
        IsSearching = true;
        Search.Search();
        Changed?.Invoke();
    }

    /// <summary>
    /// The place is passed along with the card, because a card found by the search may lie
    /// elsewhere than in StorageId.
    /// </summary>
    public void SelectCard(SellableItem? card, string storageId)
    {
        Selected?.Selected = false;
        (Selected, SelectedStorageId) = (card, storageId);
        card?.Selected = true;
        SelectionChanged?.Invoke();
    }

    public void DropItem()
    {
        if (!CanDrop || Selected?.Thing is not { } thing) return;
        // The thing is held by the lambda, so what the player confirms is what he was asked about,
        // even if the cards are renewed and the selection moves meanwhile.
        DropController.Ask(_confirmDialog, thing, () =>
            Order((taken, refused) => HeroAPI.SendHeroData(new Drop(thing.Id).json, "drop-thing", _ => taken(), refused)));
    }

    public void PutOn()
    {
        // Nothing happens when the choice is not wearable or does not suit the hero; the reason is
        // dropped here, and CanPutOn gives it to callers who want to show it.
        if (Wearable is { } thing && CanPutOn(thing, out _)) Order((taken, refused) => new Wardrobe(_heroEquipment).Put(thing, taken, refused));
    }

    protected internal override void Open()
    {
        // Emptied so that the bag does not pass for the place already shown. Otherwise a second
        // visit would only choose the first of the old cards instead of filling Items anew.
        StorageId = "";
        SelectStorage(PropertyId.BAG);
        _clock = Run(FollowTime());
    }

    protected internal override void Close()
    {
        _clock?.Stop();
        _confirmDialog.Close();
    }

    /// <summary>What is being made comes nearer its end while the player looks.</summary>
    private IEnumerator FollowTime()
    {
        // The loop has no end of its own; Close stops it through _clock.
        while (true)
        {
            yield return new Wait(1);
            if (Selected?.Kind == CardKind.Craft) SelectionChanged?.Invoke();
        }
    }

    private void Initialize(HeroStorage storages, HeroMarket market, IHeroStateHolder heroState, IHeroResources heroResources,
        IHeroBag heroBag, IHeroSkills heroSkills, IHeroEquipment heroEquipment, IStorageController storage, IResourceManager resourceManager,
        IStuffFactory stuffFactory, ItemRenderer renderer, IWarningMessage warningMessage, Doors doors, IBagController bag, IEquipmentController equipment,
        IResourcesController resources, IMiscController misc, IMarketController marketController)
    {
        (Storages, Market, _heroState, _heroResources, _heroBag) = (storages, market, heroState, heroResources, heroBag);
        (_heroEquipment, _storageController, _renderer, _confirmDialog) = (heroEquipment, storage, renderer, Object.Get<ConfirmDialog>()!);
        Items = new(resourceManager, stuffFactory);
        // StorageId is read when a card is chosen, not when this is subscribed, so it names the
        // place shown at that time.
        Items.OnItemSelected += card => SelectCard(card, StorageId);
        Bag = new BagRoom(heroSkills, heroResources, heroBag);
        Search = new(storages, heroBag, market, heroResources, stuffFactory, resourceManager, warningMessage);
        Search.Changed += () =>
        {
            // The rows are flattened into pairs of card and place, since the choice needs both. No
            // results give an empty array.
            var found = Search.Results?.SelectMany(row => row.Cards.Select(card => (Card: card, row.StorageId))).ToArray() ?? [];
            // The earlier choice is looked for by place, mark and IsSame, not by reference.
            // Without a match Array.Find returns an empty pair, whose Card is null, and the first
            // find is taken instead.
            var again = Array.Find(found, next => next.StorageId == SelectedStorageId && next.Card.Mark == Selected?.Mark && IsSame(next.Card, Selected));
            if (again.Card == null) again = found.FirstOrDefault();
            // If nothing was found at all, the pair is still empty: the selection is cleared, and
            // its null StorageId becomes an empty text.
            SelectCard(again.Card, again.StorageId ?? "");
        };
        Busy.Changed += () => SelectionChanged?.Invoke();
        doors.Add("property", PushWindow);

        bag.OnThingDropped += _ => Follow();
        bag.OnThingsAdded += _ => Follow();
        bag.OnBagThingUpgraded += (_, _) => Follow();
        equipment.OnThingPutOn += _ => Follow();
        equipment.OnThingTakenOff += _ => Follow();
        resources.OnResourcesUpdated += Follow;
        // ShowProperty hands the number of quillcoins to the bag's cards, so a change in it must
        // renew them as well.
        misc.OnQuillcoinsUpdated += Follow;
        storage.OnThingAdded += (_, _) => Follow();
        storage.OnThingRemoved += (_, _) => Follow();
        storage.OnThingUpgraded += (_, _, _) => Follow();
        storage.OnResourcesUpdated += (_, _) => Follow();
        storage.OnBlockAdded += (_, _) => Follow();
        storage.OnBlockRemoved += (_, _) => Follow();
        storage.OnCraftAdded += (_, _) => Follow();
        storage.OnCraftRemoved += (_, _) => Follow();
        marketController.OnLotOffered += _ => Follow();
        marketController.OnLotSold += _ => Follow();
        marketController.OnLotCancelled += _ => Follow();
    }

    /// <summary>Much may be pushed at once; the cards are laid out anew after the last of it.</summary>
    private void Follow()
    {
        if (IsShowing()) RenewSoon();
    }

    /// <summary>What has changed beneath another window was not followed.</summary>
    protected internal override void Show() => RenewSoon();

    private void RenewSoon()
    {
        // Of five pushes that come together the first starts Renew and the other four end here, so
        // the cards are laid out once.
        if (_isStale) return;
        _isStale = true;
        Run(Renew());
    }

    private IEnumerator Renew()
    {
        yield return null;
        // Reset before the cards are rebuilt, so a change reported during the rebuilding starts
        // another renewal instead of being lost.
        _isStale = false;
        // While a city's settings are awaited Room is null, and ShowProperty cannot do without it.
        // The answer calls ShowProperty itself.
        if (PropertyId.IsSpecial(StorageId) || Room != null) ShowProperty();
        // What was found may have been thrown away, put on or sold.
        if (IsSearching && Search.Results != null) Search.Search();
    }

    private void Clear()
    {
        Items.Init([], NoResources, [], [], _ => -1, () => 0, _ => false, 0, true);
        SelectCard(null, StorageId);
        Changed?.Invoke();
    }

    private void ShowProperty()
    {
        // Remembered before Items is filled again, so that the same item can be looked for among
        // the cards afterwards.
        var chosen = Selected;
        switch (StorageId)
        {
            case PropertyId.BAG:
                // Free slots are passed as a function, so they are counted when Items asks and not
                // fixed at this moment.
                Items.Init(_heroBag.BagContents, _heroResources.Resources, [], [], Bag.GetFilled, () => Bag.FreeSlots, _ => false,
                    _heroResources.GetResourceCount("quillcoins"), false);
                break;
            case PropertyId.CRAFT:
                Items.Init([], NoResources, [], Storages.GetCraftingStates(), _ => 0, () => 0, _ => false, 0, true);
                break;
            case PropertyId.MARKET:
                Items.Init([], NoResources, Storages.GetMarketLots(), [], _ => 0, () => 0, Market.HasLotExpired, 0, true);
                break;
            default:
                // Any other id is a city's storage. Both callers make sure that Room is known
                // before they come here.
                var state = Storages.GetStorage(StorageId);
                Items.Init(state.things, state.resources, state.blocks, state.crafting, Room!.GetFilled, () => Room!.FreeSlots, Market.HasLotExpired, 0, true);
                break;
        }
        Changed?.Invoke();
        // During a search the choice belongs to what was found; the handler of Search.Changed
        // restores it after the next search.
        if (IsSearching) return;
        var again = Items.Cards.FirstOrDefault(card => IsSame(card, chosen));
        // If the chosen item is gone the first card takes its place, and in an empty place the
        // selection is cleared.
        if (!(again != null ? Items.Select(again) : Items.SelectFirstItem())) SelectCard(null, StorageId);
    }

    /// <summary>An enhanced thing has another id, and is the same all the same.</summary>
    private static bool IsSame(SellableItem card, SellableItem? chosen) =>
        chosen != null && card.Kind == chosen.Kind && (card.Id == chosen.Id || card.Thing != null && card.Thing == chosen.Thing);
}
