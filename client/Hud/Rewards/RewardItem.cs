/*
 * Pairs an item card with a tooltip for either a piece of equipment or an amount of a resource.
 * The Init overloads fill both together and return the item itself, so that it can be created and
 * filled in one expression.
 */
using Engine.Widgets;
using QMResources;
using Tasks;

namespace UI;

/// <summary>The card of a reward, promised or won, which explains itself.</summary>
public sealed class RewardItem : Pile
{
    public const int Size = 62;

    private readonly ItemRenderer _renderer;
    private readonly ItemCard _card;
    private readonly TooltipHelper _tip;

    public RewardItem(ItemRenderer renderer, int size = Size)
    {
        _renderer = renderer;
        Widgets.Add(_card = new(size));
        _tip = new(_card);
    }

    public RewardItem Init(Equipment thing)
    {
        _renderer.SetItem(_card, thing);
        _tip.text = Equipment.GetInfo(thing).TrimExt();
        return this;
    }

    /// <summary>Experience counts as a resource.</summary>
    public RewardItem Init(string resourceId, long amount)
    {
        _renderer.SetResource(_card, new ResourceValueTuple(resourceId, amount));
        _tip.text = ResourceHolder.Describe(resourceId);
        return this;
    }

    /// <summary>
    /// A badge that carries a thing is shown as that thing; its resource is read only when there is
    /// none.
    /// </summary>
    public RewardItem Init(RewardBadge badge) => badge.Thing is { } thing ? Init(thing) : Init(badge.Resource.resId, badge.Resource.value);
}
