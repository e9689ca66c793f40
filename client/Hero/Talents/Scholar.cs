using Engine.Painting;
using Player;
using Skills;

namespace UI.Talents;

/// <summary>The hero as one who learns: what is known already, and what is still missing for a talent.</summary>
public sealed class Scholar(IHeroStateHolder heroState, IHeroResources heroResources, IHeroTalents heroTalents)
{
    public bool HasTalent(string id) => heroTalents.HasTalent(id);
    public long Has(string resource) => heroResources.GetResourceCount(resource);
    public bool CanPay(Talent talent) => heroResources.HasEnoughResource(talent.price);

    public bool IsTooYoung(Talent talent) => heroState.Stats.Level < talent.level;

    /// <summary>The name of the first thing to be learned before, if any.</summary>
    public string? Missing(Talent talent) => heroTalents.IsTalentAvailable(talent) ? null : heroTalents.GetTalentRequiermentName(talent);

    /// <summary>What the hero has of it, and what the talent takes.</summary>
    public string DescribePrice(Talent talent)
    {
        var (price, colour) = (talent.price, CanPay(talent) ? Tone.Good : Tone.Bad);
        var has = $"<color=#{colour:X6}>{ResourceHolderFormat.PriceFormat(Has(price.resId))}</color>";
        return $"<sprite name={price.resId}> {has} / {ResourceHolderFormat.PriceFormat(price.value)}";
    }
}
