using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Inventory;

/// <summary>An offer on the market, with the card that stands for it.</summary>
/// <param name="isOwn">The hero's, or that of another hero of the same player.</param>
/// <param name="isTooHigh">The hero cannot wear it yet.</param>
public sealed class LotItem(LotInfo lot, bool isOwn, bool isTooHigh)
{
    public const int Width = 96, Height = 92;
    private static readonly CardMark Own = new("price-tag");

    public LotInfo Lot => lot;
    /// <summary>A line more for whoever is about to buy what he cannot use yet.</summary>
    public string Caution => isTooHigh ? $"<br><color=red>{Say("skilltree.lowlvl").Fill(lot.Item.Value)}</color>" : "";
    public SellableItem Card { get; } = new(lot.Item is ResourceItem ? CardKind.Resource : CardKind.Thing, lot.Id, lot.Item)
    {
        Mark = isOwn ? Own : null, IsTooHigh = isTooHigh,
    };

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
        var price = $"<sprite name={lot.Currency}> {ResourceHolderFormat.PriceFormat(lot.Price)}";
        _price = Text(price, TextStyle.Count with { Size = 15 }, CanPay ? null : Tone.Bad);
        return Column(2, ItemGrid.MakeCard(Card, renderer, choose).At(Spot.Top), _price.At(Spot.Top)).FillWide();
    }
}
