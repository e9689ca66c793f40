using Player;
using UI.Troops;

namespace UI.Profile;

/// <summary>The hero's troops, one of them chosen, and what can be done about it.</summary>
public sealed class HeroArmy
{
    private readonly IHeroArmy _heroArmy;
    private readonly IHeroSkills _heroSkills;
    private readonly TroopRoom _room;
    private readonly DismissController _dismiss;

    public HeroArmy(IHeroArmy heroArmy, IHeroSkills heroSkills, TroopRoom room, DismissController dismiss)
    {
        (_heroArmy, _heroSkills, _room, _dismiss) = (heroArmy, heroSkills, room, dismiss);
        Slots = new(heroArmy, room);
        Slots.OnItemSelected += SelectedArmyItem;
        UpdateHint();
    }

    /// <summary>Another troop is chosen, or there is something new to say of it or of the whole army.</summary>
    public event Action? Changed;

    public Badge News { get; } = new(BadgePulse.WhenItAppears);
    public BarrackArmyTab Slots { get; }
    /// <summary>Perhaps a free slot.</summary>
    public ArmyItem? Selected { get; private set; }

    /// <summary>The army takes part of it.</summary>
    public long Leadership => _heroSkills.Leadership;
    public long Subordination => _heroArmy.Subordination;
    /// <summary>The hero could lead many more. One who cannot lead at all needs no such advice.</summary>
    public bool IsLowArmy => Leadership > 0 && Subordination / (float)Leadership <= TroopRoom.LowArmyLimit;

    /// <summary>Half of it has to go somewhere.</summary>
    public bool CanSplit => Selected is { IsArmyItem: true, UnitCount: > 1 } && _heroArmy.GetUnusedSlotsCount(_room.ArmySize) > 0;
    public bool CanDismiss => Selected is { } card && _dismiss.CanDismiss(card);

    /// <summary>Whoever was chosen may have gone, or be stronger: it begins with the first troop again.</summary>
    public void TroopsUpdate()
    {
        Slots.TroopsArmyInit();
        SelectedArmyItem(Slots.Cards.FirstOrDefault(card => card.IsArmyItem));
        UpdateHint();
    }

    public void UpdateHint()
    {
        News.Count = IsLowArmy ? 1 : 0;
        News.SetState(!IsLowArmy);
        Changed?.Invoke();
    }

    private void SelectedArmyItem(ArmyItem? card)
    {
        Selected?.Selected = false;
        Selected = card;
        card?.Selected = true;
        Changed?.Invoke();
    }
}
