using Engine.Widgets;
using Player;
using QMNet;
using QMNet.Analytics;

namespace UI.Inventory;

/// <summary>Where crystals become gold, premium time and shields. One list of offers may lie over the main page.</summary>
public sealed class Bank : UIDialog
{
    private readonly Dictionary<BankNames, BuyForm> _forms = new() { [BankNames.gold] = new BuyGold(), [BankNames.premium] = new BuyPremium() };
    private CrystalShop _shop = null!;
    private IHeroResources _heroResources = null!;
    private IWarningMessage _warningMessage = null!;
    private ExternalLinks _links = null!;
    private WindowFrame? _frame;
    private Action<bool>? _awaited;

    /// <summary>Another page is shown, or the player can pay more or less than before.</summary>
    public event Action? Changed;
    /// <summary>The price list has come.</summary>
    public event Action? Filled;

    public Protection Protection { get; } = new();
    public AdsController Ads { get; private set; } = null!;
    /// <summary>The list that is open; null on the main page.</summary>
    public BuyForm? Form { get; private set; }

    internal long Crystals => UserAPI.crystals;
    internal long Gold => _heroResources.GetResourceCount("gold");
    internal bool HasSupport => _links.Support != "";

    protected internal override WindowFrame Frame => _frame ??= BankLayout.Make(this);

    /// <summary>Opens the bank where this is offered. No crystals are for sale, so who lacks them sees the main page.</summary>
    public void OpenBuyForms(BankNames bankForm)
    {
        PushWindow();
        OpenForm(GetForm(bankForm));
    }

    internal BuyForm? GetForm(BankNames name) => _forms.GetValueOrDefault(name);
    internal void OpenForm(BankNames name) => OpenForm(GetForm(name));
    internal void HideForm() => OpenForm(null);
    internal void GoToSupport() => _links.OpenVKSupportConversation();

    internal void BuyItem(BuyForm form, BankItem item)
    {
        if (UserAPI.crystals < item.Price)
        {
            _warningMessage.Show(Say("warning.notenoughcrystal"));
            return;
        }
        Order((taken, refused) => form.Order(item, () =>
        {
            Purchases.Tell(form.PurchaseType, item.Price, item.Id);
            if (form is BuyGold) AnalyticsEventManager.Instance?.SendEvent(AnalyticEvent.CurrencyAccrual, new((int)Math.Min(int.MaxValue, item.Count),
                new Dictionary<string, object> { ["name"] = "gold", ["type"] = "purchased" }));
            taken();
        }, refused));
    }

    protected internal override void Open()
    {
        AskForPrices();
        Ads.Show();
    }

    protected internal override void Close()
    {
        Form = null;
        Changed?.Invoke();
    }

    private void OpenForm(BuyForm? form)
    {
        Form = form;
        AskForPrices();
        Changed?.Invoke();
    }

    /// <summary>The player waits for them, and hears when they do not come; what comes later is shown all the same.</summary>
    private void AskForPrices()
    {
        if (_shop.IsLoaded) return;
        Ask<bool>((found, failed) =>
        {
            _awaited += found;
            _shop.RequestAll(failed);
        }, _ => { });
    }

    private void Initialize(CrystalShop shop, IHeroResources heroResources, IWarningMessage warningMessage, ExternalLinks links, AdsController ads, Doors doors,
        IMiscController misc, IResourcesController resources)
    {
        (_shop, _heroResources, _warningMessage, _links, Ads) = (shop, heroResources, warningMessage, links, ads);
        doors.Add("bank", PushWindow, News);
        misc.OnCrystalUpdated += Refresh;
        resources.OnResourcesUpdated += Refresh;
        While(() => shop.Loaded += Fill, () => shop.Loaded -= Fill);
        shop.RequestAll(null);
    }

    private void Refresh() => Changed?.Invoke();

    private void Fill()
    {
        _awaited?.Invoke(true);
        _awaited = null;
        Filled?.Invoke();
    }
}
