using Skills;

namespace UI.Talents;

/// <summary>The cards of all that the hero can learn, of which one is chosen.</summary>
public sealed class TalentSelector(ITalentManager talentManager, Scholar scholar)
{
    private TalentDetailed[] _all = [];

    /// <summary>Other cards are shown.</summary>
    public event Action? Arranged;
    /// <summary>Another card is chosen, or there is something new to say of it.</summary>
    public event Action? TalentSelected;
    /// <summary>This card was asked for and must be in sight.</summary>
    public event Action<TalentDetailed>? Sought;

    public IReadOnlyList<TalentDetailed> Cards { get; private set; } = [];
    public TalentType Filter { get; private set; }
    public TalentDetailed? Selected { get; private set; }
    public Badge News { get; } = new(BadgePulse.WhenItGrows);

    public void ArrangeTalents()
    {
        foreach (var card in _all) News.RemoveChild(card.Badge);
        _all = [.. from talents in talentManager.GetAllTalentGroups()
            where talents.GetTalentCount(TalentTag.Skill) > 0
            orderby talents.Priority
            select new TalentDetailed(talents, scholar)];
        foreach (var card in _all) News.AddChild(card.Badge);
        FilterTalents(Filter);
    }

    /// <summary>If there is nothing of this type, the card chosen before stays.</summary>
    public void FilterTalents(TalentType type)
    {
        Filter = type;
        Cards = type == TalentType.None ? _all : [.. _all.Where(card => card.currentTalent.Type == type)];
        Arranged?.Invoke();
        SelectFirstTalent();
    }

    public void SelectFirstTalent()
    {
        if (Cards.Count > 0) SelectCard(Cards[0]);
    }

    /// <summary>For a player who comes to look: the badge that called leads to what can be learned, wherever in the list it stands.</summary>
    public void SelectNews()
    {
        if (Cards.FirstOrDefault(card => card.Badge is { IsActive: true, Count: > 0 }) is not { } news)
        {
            SelectFirstTalent();
            return;
        }
        Sought?.Invoke(news);
        SelectCard(news);
    }

    /// <summary>Nothing happens where the hero's class has no such talents.</summary>
    public void SelectTalent(string groupId)
    {
        if (Array.Find(_all, card => card.talentGroup.Id == groupId) is not { } found) return;
        if (!Cards.Contains(found)) FilterTalents(TalentType.None);
        Sought?.Invoke(found);
        SelectCard(found);
    }

    public void SelectCard(TalentDetailed card)
    {
        Selected?.Selected = false;
        Selected = card;
        card.Selected = true;
        TalentSelected?.Invoke();
    }

    /// <summary>The hero has learned something, or has more or less to pay with.</summary>
    public void TalentUpdated()
    {
        foreach (var card in _all) card.UpdateInfo();
        TalentSelected?.Invoke();
    }

    /// <summary>The player has seen them: nobody is called here any more until there is something new.</summary>
    public void MarkBadgesAsInactive()
    {
        foreach (var card in _all)
            if (card.Badge is { IsActive: true, Count: > 0 }) card.Badge.SetActive(false);
    }
}
