using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Inventory;

/// <summary>An offer on the market, with the card that stands for it.</summary>
public sealed class LotItem(LotInfo lot)
{
    public const int Width = 84, Height = 92;

    public LotInfo Lot => lot;
    public SellableItem Card { get; } = new(lot.Item is ResourceItem ? CardKind.Resource : CardKind.Thing, lot.Id, lot.Item);

    private RichLabel? _price;

    /// <summary>Otherwise the price is red.</summary>
    public bool CanPay
    {
        get;
        set
        {
            field = value;
            _price?.Colour = value ? null : Tone.Bad;
        }
    }

    /// <summary>The card, and the price beneath it.</summary>
    public Widget Make(ItemRenderer renderer, Action choose)
    {
        var price = $"<sprite name={lot.Currency}> {ResourceHolderFormat.ShortenedPrice(lot.Price)}";
        _price = Text(price, TextStyle.Count with { Size = 15 }, CanPay ? null : Tone.Bad);
        return Column(2, ItemGrid.MakeCard(Card, renderer, choose).At(Spot.Top), _price.At(Spot.Top)).FillWide();
    }
}
