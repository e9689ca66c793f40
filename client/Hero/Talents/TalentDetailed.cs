using Engine.Painting;
using Engine.Widgets;
using Skills;

namespace UI.Talents;

/// <summary>The card of one unit, spell or skill: which of its talents comes next, and whether the hero can learn that now.</summary>
public sealed class TalentDetailed
{
    private static readonly CardMark Complete = new("check-mark", Tone.Good);

    private readonly Scholar _scholar;

    /// <param name="group">With a chain; one without has nothing to learn.</param>
    public TalentDetailed(TalentGroup group, Scholar scholar)
    {
        (talentGroup, _scholar, currentTalent) = (group, scholar, group.GetFirst(TalentTag.Skill));
        UpdateInfo();
    }

    public TalentGroup talentGroup { get; }
    /// <summary>The next to learn, or the last one when nothing is left.</summary>
    public Talent currentTalent { get; private set; }
    public bool Learned { get; private set; }
    public Badge Badge { get; } = new(BadgePulse.WhenItGrows);

    /// <summary>The hero has nothing of it yet, so the next talent brings the thing itself.</summary>
    public bool IsNew => !Learned && talentGroup.IsFirst(currentTalent);
    /// <summary>Within the tier.</summary>
    public int Stars => Math.Max(0, talentGroup.GetProgressionIndexes(_scholar.HasTalent).Item1);
    /// <summary>How many of its talents the hero has learned, in all tiers.</summary>
    public int Steps => talentGroup.GetTalentSequence(TalentTag.Skill).Count(talent => _scholar.HasTalent(talent.id));
    public int Tier => Math.Max(0, talentGroup.GetCurrentTier(_scholar.HasTalent));

    public bool Selected
    {
        get;
        internal set
        {
            field = value;
            Looks?.Invoke();
        }
    }

    /// <summary>Set by the widget that shows the card now.</summary>
    internal Action? Looks { get; set; }
    /// <inheritdoc cref="Looks"/>
    internal BadgeView? Mark { get; set; }

    public void UpdateInfo()
    {
        var next = talentGroup.GetFirstUnlearned(TalentTag.Skill, _scholar.HasTalent);
        (Learned, currentTalent) = (next == null, next ?? talentGroup.GetLast(TalentTag.Skill));
        var news = IsAvailable ? 1 : 0;
        // Each change goes up to the main menu, and there are many cards.
        if (Badge.Count != news) Badge.Count = news;
        Looks?.Invoke();
    }

    public bool IsAvailable => GetNotAvailableWarning() == "" && _scholar.CanPay(currentTalent);

    /// <summary>Empty when only the price may stand in the way.</summary>
    public string GetNotAvailableWarning()
    {
        if (Learned) return Say("talents.error.learned");
        if (_scholar.IsTooYoung(currentTalent)) return Say("talents.error.lowlvl").Fill(currentTalent.level);
        return _scholar.Missing(currentTalent) is { } missing ? Say("talents.error.required").Fill(Markup.Escape(missing)) : "";
    }

    internal void Show(ItemRenderer renderer, ItemCard card)
    {
        renderer.SetCustom(card, currentTalent.Image, Tier, Stars, Learned ? 0 : currentTalent.level);
        card.IsLevelTooHigh = !Learned && _scholar.IsTooYoung(currentTalent);
        (card.IsGrey, card.IsChosen, card.Mark) = (IsNew, Selected, Learned ? Complete : null);
    }
}
