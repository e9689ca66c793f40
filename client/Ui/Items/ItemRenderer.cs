using Containers;
using Engine.Painting;
using Engine.Widgets;
using QMResources;
using Skills;

namespace UI;

/// <summary>
/// Puts what belongs to the hero's world on a card: things, resources, troops. Whatever the card showed before is gone.
/// </summary>
public sealed class ItemRenderer(PictureTable pictures, IStuffFactory stuff, IResourceManager resources, ITroopFactory troops, ITalentManager talents)
{
    /// <summary>Kits for troops and substances for spells look alike from tier to tier; a sign tells what they are for.</summary>
    private static readonly CardMark SpellSign = new("spell-book", Tone.Mana), UnitSign = new("swords-emblem", Tone.TextGold);

    public ItemCard SetItem(ItemCard card, Equipment thing)
    {
        // The server counts qualities from 1.
        Set(card, thing.template.Image, stuff.GetRarity(thing.quality - 1), thing.CraftCount, thing.Level);
        card.Wear = thing.Durability > 0 ? thing.Endurance / (float)thing.Durability : null;
        return card;
    }

    /// <summary>One that is still to be made: only its kind and level are known.</summary>
    public ItemCard SetThing(ItemCard card, string tagId, int level) =>
        Set(card, stuff.GetThingSprite(Equipment.GetSpriteId(tagId, level)), 0, 0, level);

    /// <summary>Experience and dominance come among rewards as if they were resources, and no catalogue lists them.</summary>
    public ItemCard SetResource(ItemCard card, ResourceValueTuple amount) =>
        SetResource(card, amount.resId is "experience" or "dominance"
            ? new(amount.resId, false, stuff.GetSprite(amount.resId))
            : resources.GetResource(amount.resId), amount.value);

    /// <summary>In the frame of its tier.</summary>
    public ItemCard SetUnit(ItemCard card, UnitParams unit) =>
        Set(card, troops.GetArmyImage(unit.typeId), stuff.GetRarity(talents.GetTier(unit.level)), talents.GetStarsCount(unit.level), 0);

    /// <summary>Whatever else has a picture.</summary>
    public ItemCard SetCustom(ItemCard card, PictureKey picture, int quality, int stars, int level) =>
        Set(card, picture, stuff.GetRarity(quality), stars, level);

    public ItemCard SetEmpty(ItemCard card)
    {
        Set(card, PictureKey.None, 0, 0, 0);
        card.Figure = null;
        return card;
    }

    public ItemCard Set(ItemCard card, IItem? content) => content switch
    {
        EquipmentItem thing => SetItem(card, thing.item),
        ResourceItem resource => SetResource(card, resource.Item, resource.Value),
        _ => SetEmpty(card),
    };

    private ItemCard SetResource(ItemCard card, Resource resource, long amount)
    {
        Set(card, resource.Image, 0, 0, 0);
        card.Count = Shorten(amount);
        if (resource.SpriteId == "kit") card.Mark = UnitSign;
        else if (resource.SpriteId == "substance") card.Mark = SpellSign;
        return card;
    }

    /// <summary>As many digits as a card has room for.</summary>
    private static string Shorten(long amount)
    {
        var thousands = 0;
        for (; amount >= 1_000_000; amount /= 1000) thousands++;
        return ResourceHolderFormat.PriceFormat(amount) + new string('k', thousands);
    }

    private ItemCard Set(ItemCard card, PictureKey picture, int rarity, int stars, long level)
    {
        (card.Figure, card.Rarity, card.Stars, card.Level) = (pictures[picture.ToString()], rarity, stars, (int)Math.Min(level, int.MaxValue));
        (card.Count, card.Wear, card.Filled, card.Mark, card.IsChosen, card.IsWaiting, card.IsLevelTooHigh) = ("", null, null, null, false, false, false);
        (card.IsCountLow, card.IsGrey, card.IsFaint) = (false, false, false);
        return card;
    }
}
