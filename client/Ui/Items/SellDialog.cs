using Engine.Widgets;
using QMResources;
using static Engine.Widgets.Ui;

namespace UI;

/// <param name="itemId">Of the thing or of the resource.</param>
/// <param name="count">Of a resource; 0 for a thing.</param>
public readonly record struct Offer(string itemId, string currency, long count, long price);

/// <summary>The player sets how much of something is offered on the market, and for what. Who opens it sends the offer and hides it.</summary>
public sealed class SellDialog() : PopupDialog("sell")
{
    private const long MinPrice = 5, GoldApiece = 5;
    private const string Gold = "gold";

    private readonly ItemCard _item = new(84);
    private readonly CurrencyToggler _currencyToggler = new(Gold, "crystal");
    private readonly UltimateCountChooser _countChooser = new("sell.count");
    private readonly PlusMinusCountChooser _priceChooser = new("sell.price");
    private readonly RichLabel _priceName = Text("");
    private Widget _countRow = null!;
    private ItemRenderer _renderer = null!;
    private IResourceManager _resourceManager = null!;
    /// <summary>A thing is not sold for less gold than it is worth.</summary>
    private long _minGoldPrice = MinPrice;
    /// <summary>What the price was set to last for the player. While he leaves it, it goes with the quantity.</summary>
    private long _suggested;
    private Action? _confirm;

    public event Action<Offer>? onResourceOffered, onEquipmentOffered, onBagResourceOffered, onBagEquipmentOffered;

    public void OfferEquipment(Equipment thing) => Open(thing, offer => onEquipmentOffered?.Invoke(offer));
    public void OfferBagEquipment(Equipment thing) => Open(thing, offer => onBagEquipmentOffered?.Invoke(offer));
    public void OfferResource(ResourceValueTuple resource) => Open(resource, offer => onResourceOffered?.Invoke(offer));
    public void OfferBagResource(ResourceValueTuple resource) => Open(resource, offer => onBagResourceOffered?.Invoke(offer));
    public void Hide() => Box.Hide();

    protected override Widget Body => Row(22, _item, Column(12,
        Line(Text(Say("shop.currency")), _currencyToggler),
        Line(Text(Say("shop.quantity")), _countChooser).As(out _countRow),
        Line(_priceName, _priceChooser))).At(Spot.Top);

    protected override void Accept()
    {
        if (_countChooser.Confirm() & _priceChooser.Confirm()) _confirm?.Invoke();
    }

    private void Initialize(ItemRenderer renderer, IResourceManager resourceManager)
    {
        (_renderer, _resourceManager) = (renderer, resourceManager);
        (Box.AcceptText, Box.CancelText) = (Say("shop.sell"), Say("cancel"));
        _countChooser.Changed += () => { if (_priceChooser.Value == _suggested) Suggest(); };
    }

    private static Stack Line(RichLabel name, Widget chooser) => Row(12, name.Wide(96), chooser);

    private void Open(Equipment thing, Action<Offer> offered)
    {
        _renderer.SetItem(_item, thing);
        Open(thing.template.Name.TrimExt(), thing.Id, Math.Max(MinPrice, thing.Price.value), 0, offered);
    }

    private void Open(ResourceValueTuple resource, Action<Offer> offered)
    {
        _renderer.SetResource(_item, resource);
        Open(_resourceManager.GetResource(resource.resId).Name, resource.resId, MinPrice, resource.value, offered);
    }

    private void Open(string name, string id, long minGoldPrice, long count, Action<Offer> offered)
    {
        // The currencies have their names only after the catalogue has come.
        if (_currencyToggler.CurrentCurrency == null) _currencyToggler.Init(OnCurrencyChanged, _resourceManager);
        _minGoldPrice = minGoldPrice;
        Box.Header = Say("shop.screen.sell").Fill(Markup.Escape(name));
        _countRow.Visible = count > 0;
        _priceName.Text = Say(count > 0 ? "shop.price.all" : "shop.price");
        _countChooser.Init(1, count);
        _priceChooser.Init(LeastPrice, CountChooser.Unlimited);
        Suggest();
        _confirm = () => offered(new(id, _currencyToggler.CurrentCurrency!, count > 0 ? _countChooser.Value : 0, _priceChooser.Value));
        Box.Show();
    }

    private long LeastPrice => _currencyToggler.CurrentCurrency == Gold ? _minGoldPrice : MinPrice;

    private void OnCurrencyChanged(string currency)
    {
        _priceChooser.UpdateBounds(LeastPrice, CountChooser.Unlimited);
        Suggest();
    }

    /// <summary>A pile is worth more than one piece of it.</summary>
    private void Suggest()
    {
        var pieces = _countRow.Visible && _currencyToggler.IsGold ? _countChooser.Value : 0;
        _priceChooser.UpdateValue(_suggested = Math.Max(LeastPrice, GoldApiece * pieces));
    }
}
