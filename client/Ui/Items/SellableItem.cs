using Engine.Widgets;

namespace UI;

public enum CardKind { Thing, Resource, Block, Craft, EmptySlot }

/// <summary>
/// A card of an item grid as the grid's owner sees it. It may be far outside of what is scrolled to; the widget that shows
/// it, if there is one, follows it.
/// </summary>
public sealed class SellableItem(CardKind kind, string id, IItem? content)
{
    public CardKind Kind => kind;
    /// <summary>Of the thing, the resource, the craft or the block; several cards may belong to one block.</summary>
    public string Id { get; internal set; } = id;
    /// <summary>Null for an empty place.</summary>
    public IItem? Content => content;
    public Equipment? Thing => (content as EquipmentItem)?.item;
    public bool IsResource => content is ResourceItem;

    /// <summary>Its order is under way: clicks on it do nothing.</summary>
    public bool IsWaiting { get; internal set => Change(ref field, value); }
    public bool Selected { get; set => Change(ref field, value); }
    /// <summary>How much of the room for it is taken; below 0 there is no limit.</summary>
    public float Progress { get; internal set => Change(ref field, value); } = -1;
    public CardMark? Mark { get; internal set => Change(ref field, value); }
    /// <summary>The hero has not the level for it.</summary>
    public bool IsTooHigh { get; internal set => Change(ref field, value); }

    /// <summary>Set by the widget that shows the card now.</summary>
    internal Action? Looks { get; set; }

    internal void Show(ItemRenderer renderer, ItemCard card)
    {
        renderer.Set(card, content);
        (card.IsChosen, card.IsWaiting, card.IsLevelTooHigh) = (Selected, IsWaiting, IsTooHigh);
        card.Mark = Mark ?? card.Mark;
        card.Filled = Progress > 0 ? Math.Max(Progress, ItemInfo.LeastSeen) : null;
    }

    private void Change<T>(ref T field, T value)
    {
        if (Equals(field, value)) return;
        field = value;
        Looks?.Invoke();
    }
}
