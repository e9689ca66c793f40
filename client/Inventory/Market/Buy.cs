/*
 * Runs the window in which the hero buys on the market of the city he is in. Opening or showing it
 * asks the server for the lots, and pushed events then add or remove single ones. These changes
 * end in FilterItems, which derives Lots from _lots and ShopFilter and passes on to Select, whose
 * Changed event makes the layout redraw. A purchase goes from BuyLot through Objection and the
 * confirm dialog to ProceedPurchase. Initialize must have run first, as it sets the fields and
 * subscribes to the events.
 */
using Containers;
using Engine.Widgets;
using Player;
using QMNet;
using QMNet.Analytics;
using QMResources;
using Order = QMNet.Packets.Hero.Buy;

namespace UI.Inventory;

/// <summary>The market of the city where the hero is: what others offer there, and how it is bought. One sells from the storage.</summary>
public sealed class Buy : UIDialog
{
    /// <summary>
    /// All lots known for this city, unfiltered. Lots is only a view made from it, so whoever
    /// changes this list must call FilterItems afterwards.
    /// </summary>
    private readonly List<LotItem> _lots = [];
    private ConfirmDialog _confirmDialog = null!;
    private IHeroStateHolder _heroState = null!;
    private IHeroResources _heroResources = null!;
    private IResourceManager _resourceManager = null!;
    private IStuffFactory _stuffFactory = null!;
    private IWarningMessage _warningMessage = null!;
    private ItemRenderer _renderer = null!;
    private Room _bag = null!;
    private WindowFrame? _frame;
    /// <summary>
    /// The state of the bag at the last check. Load resets it, so a bag that is still full is
    /// warned of again after the next answer with lots.
    /// </summary>
    private bool _wasFull;

    /// <summary>Other offers are shown, or another one is chosen.</summary>
    public event Action? Changed;

    public ShopFilter ShopFilter { get; } = new();
    /// <summary>Those that pass the filter.</summary>
    public IReadOnlyList<LotItem> Lots { get; private set; } = [];
    public LotItem? Selected { get; private set; }
    /// <summary>Whether it is known what is for sale.</summary>
    public bool IsLoaded { get; private set; }
    public bool CanPay(LotInfo lot) => _heroResources.HasEnoughResource(lot.Currency, lot.Price);

    protected internal override WindowFrame Frame => _frame ??= BuyLayout.Make(this, _renderer);

    public void Select(LotItem? lot)
    {
        // The old card is unmarked before the new one is marked, so choosing the same lot twice
        // leaves it marked.
        Selected?.Card.Selected = false;
        Selected = lot;
        lot?.Card.Selected = true;
        Changed?.Invoke();
    }

    public void BuyLot()
    {
        if (Busy.IsBusy) return; // what is being bought still stands there
        if (Selected is not { Lot: var lot }) _warningMessage.Show(Say("shop.warning.noselection"));
        else if (Objection(lot) is { } objection) _warningMessage.Show(objection);
        else
        {
            var message = Say("shop.confirm.message").Fill(lot.Title, ResourceUtils.GetPriceFormat(lot.Currency, lot.Price));
            // The lambda holds the lot itself. If the selection moves to a neighbour while the
            // question stands, the lot that was asked about is still the one ordered.
            _confirmDialog.Show(Say("shop.confirm.header"), message + Selected.Caution, Say("shop.confirm.ok"), () => ProceedPurchase(lot));
        }
    }

    protected internal override void Open()
    {
        ShopFilter.Clear();
        Load();
    }

    /// <summary>Who comes back from selling finds what is on sale now, narrowed as he left it.</summary>
    protected internal override void Show() => Load();

    private void Load()
    {
        (IsLoaded, _wasFull) = (false, false);
        _lots.Clear();
        // With _lots empty this empties Lots and drops the selection, so no lot of the last visit
        // can be bought while the answer is awaited.
        FilterItems();
        var (location, city) = _heroState.Location;
        Ask<LotInfo[]>((found, failed) => MarketAPI.RequesetShop(_heroState.Identity.RegionId, location, city, _heroState.Stats.Level, found, failed,
            _resourceManager, _stuffFactory), lots =>
        {
            // Set before FilterItems, because the Changed event it raises makes the layout read
            // IsLoaded to decide whether to say that nothing was found.
            IsLoaded = true;
            _lots.AddRange(lots.Select(Make));
            FilterItems();
            if (_lots.Count > 0) UpdateBagSlotWarning();
            else
            {
                Leave(); // alone: the player may have gone on to the storage
                _warningMessage.Show(Say("shop.empty"));
            }
        });
    }

    protected internal override void Close()
    {
        // From here until the next answer LotWasOffered ignores what is pushed.
        IsLoaded = false;
        _confirmDialog.Close();
    }

    private void Initialize(IHeroStateHolder heroState, IHeroSkills heroSkills, IHeroBag heroBag, IHeroResources heroResources,
        IResourceManager resourceManager, IStuffFactory stuffFactory, IWarningMessage warningMessage, ItemRenderer renderer,
        IMarketController market, IBagController bag, ISkillsController skills, IResourcesController resources, IMiscController misc)
    {
        (_heroState, _heroResources, _resourceManager, _stuffFactory) = (heroState, heroResources, resourceManager, stuffFactory);
        (_warningMessage, _renderer, _confirmDialog) = (warningMessage, renderer, Object.Get<ConfirmDialog>()!);
        _bag = new BagRoom(heroSkills, heroResources, heroBag);
        ShopFilter.Changed += FilterItems;
        // The market controller reports the hero's own lots, so these three handlers keep his
        // offers in the list current. Offers of others come only with Load.
        market.OnLotOffered += LotWasOffered;
        market.OnLotSold += lot => TryToRemoveLot(lot.Id);
        market.OnLotCancelled += lot => TryToRemoveLot(lot.Id);
        bag.OnThingsAdded += _ => UpdateBagSlotWarning();
        bag.OnThingDropped += _ => UpdateBagSlotWarning();
        skills.OnSkillsUpdated += UpdateBagSlotWarning;
        // Money changes no lot, only which prices can be paid, so the layout is told to redraw
        // without filtering again.
        resources.OnResourcesUpdated += () => Changed?.Invoke();
        misc.OnCrystalUpdated += () => Changed?.Invoke();
    }

    /// <summary>Why the hero cannot buy it; null when it can.</summary>
    private string? Objection(LotInfo lot)
    {
        // The first objection wins: an own lot, then no free slot, then too little money. With no
        // slot free, equipment is refused here, while a resource goes on to the price check.
        if (_heroState.Identity.IsPlayer(lot.SellerUserId)) return Say("shop.own.lot");
        if (lot.Item is EquipmentItem && _bag.FreeSlots < 1) return Say("shop.bagslotswarning");
        return CanPay(lot) ? null : ResourceHolder.Lacking(lot.Currency);
    }

    private void ProceedPurchase(LotInfo lot)
    {
        var (location, city) = _heroState.Location;
        // The list stays untouched until the request succeeds. A refusal goes straight to Order,
        // and the lot remains where it is.
        Order((taken, refused) => HeroAPI.SendHeroData(new Order(lot.Id, location, city).json, "buy", _ =>
        {
            Tell(lot);
            TryToRemoveLot(lot.Id);
            taken();
        }, refused));
    }

    private static void Tell(LotInfo lot)
    {
        // The amount is capped before the cast to int: 3,000,000,000 is sent as 2,147,483,647
        // instead of wrapping round to a negative number.
        if (lot.Item is ResourceItem)
            AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.CurrencyAccrual, new((int)Math.Min(lot.Item.Value, int.MaxValue),
                new Dictionary<string, object> { ["name"] = lot.Item.Id, ["type"] = "purchased" }));
        if (lot.Currency == "crystal") Purchases.Tell("crystal-market-buy", lot.Price, lot.Item.TemplateId);
    }

    /// <summary>The hero may sell in one city and look at the market of the next.</summary>
    private void LotWasOffered(LotInfo lot)
    {
        var (location, city) = _heroState.Location;
        // The id is checked because the loaded answer may already contain the lot that is now
        // pushed; without the check it would stand there twice.
        if (!IsLoaded || (lot.LocationId, lot.CityId) != (location, city) || _lots.Exists(known => known.Lot.Id == lot.Id)) return;
        _lots.Add(Make(lot));
        FilterItems();
    }

    private void TryToRemoveLot(string id)
    {
        // An unknown id changes nothing, so a lot reported gone a second time neither filters
        // again nor raises Changed.
        if (_lots.RemoveAll(lot => lot.Lot.Id == id) > 0) FilterItems();
    }

    /// <summary>
    /// Value is held against the hero's level only for equipment, since for a resource it is an
    /// amount. A thing of value 12 is too high for a hero of level 10; 500 pieces of a resource are
    /// not.
    /// </summary>
    private LotItem Make(LotInfo lot) =>
        new(lot, _heroState.Identity.IsPlayer(lot.SellerUserId), lot.Item is EquipmentItem && lot.Item.Value > _heroState.Stats.Level);

    /// <summary>Instead of a chosen offer that has gone, its neighbour is chosen.</summary>
    private void FilterItems()
    {
        // Must be read before Lots is replaced. With A, B, C and B chosen, place is 1; once B is
        // gone the list is A, C and C is chosen. If C goes instead, place 2 is cut to 1, which
        // gives B.
        var place = Selected == null ? 0 : Math.Max(0, Lots.ToList().IndexOf(Selected));
        Lots = [.. _lots.Where(lot => ShopFilter.Passes(lot.Lot))];
        // For an empty list the index becomes -1, ElementAtOrDefault returns null, and the
        // selection is cleared.
        Select(Selected != null && Lots.Contains(Selected) ? Selected : Lots.ElementAtOrDefault(Math.Min(place, Lots.Count - 1)));
    }

    /// <summary>Said once each time the bag has become full.</summary>
    private void UpdateBagSlotWarning()
    {
        var isFull = _bag.FreeSlots < 1;
        if (IsShowing() && isFull && !_wasFull) _warningMessage.Show(Say("shop.nobagslots"));
        _wasFull = isFull;
    }
}
