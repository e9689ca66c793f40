using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Shows the cards of an <see cref="ItemStorage"/>. Only those in sight have widgets.</summary>
public sealed class ItemGrid : Pile
{
    private const int Card = 70, Gap = 7, Edge = 8, Bar = 16, Frame = 5;
    private readonly ItemStorage _items;
    private readonly ItemRenderer _renderer;
    private readonly Tiles<SellableItem> _tiles;

    public ItemGrid(ItemStorage items, ItemRenderer renderer, int columns, int rows)
    {
        (_items, _renderer) = (items, renderer);
        _tiles = new(columns, Card, Card, Gap, Make);
        // The room around the cards is for their glow, which the view cuts off.
        Widgets.Add(new ScrollView(_tiles.Inside(Edge, Edge, Edge, Edge))
            .Sized(columns * (Card + Gap) - Gap + 2 * Edge + Bar, rows * (Card + Gap) - Gap + 2 * Edge));
        this.On(Skin.Page, Frame, Frame);
        items.Changed += Update;
        Update();
    }

    private void Update() => _tiles.Update(_items.Cards);

    private ItemCard Make(SellableItem item) => MakeCard(item, _renderer, () => _items.Select(item));

    /// <summary>The widget of a card, for lists of other shapes too. It follows what the card shows.</summary>
    public static ItemCard MakeCard(SellableItem item, ItemRenderer renderer, Action click)
    {
        var card = new ItemCard(Card).Named($"card.{item.Id}").Tip(() => Describe(item));
        card.Click += click;
        item.Looks = () => item.Show(renderer, card);
        item.Looks();
        return card;
    }

    /// <summary>The same for all cards of things and resources.</summary>
    public static Widget? Describe(SellableItem item) => item switch
    {
        { Thing: { } thing } => Tooltip(Equipment.GetInfo(thing).TrimExt()),
        { Content: ResourceItem resource } => Tooltip(ResourceHolder.Describe(resource.Id) + $"<br>×{ResourceHolderFormat.PriceFormat(resource.Value)}"),
        _ => null,
    };
}
