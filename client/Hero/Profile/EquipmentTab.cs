using Player;
using QMSkills;
using Slot = Equipment.Slot;

namespace UI.Profile;

/// <summary>What the hero wears, and what it is worth. Things that cannot be worn come by here too; they have no slot.</summary>
public sealed class EquipmentTab
{
    private readonly IHeroStateHolder _heroState;
    private readonly IHeroEquipment _heroEquipment;
    /// <summary>Where heroes wear things, as it is shown: one half on each side.</summary>
    internal static readonly Slot[] Places = [Slot.Head, Slot.Neck, Slot.Torso, Slot.Back, Slot.RightHand, Slot.LeftHand, Slot.Accessory, Slot.Legs];

    private readonly IHeroSkills _heroSkills;
    private readonly IHeroBag _heroBag;
    private readonly Dictionary<Slot, EquipmentSlot> _slots;

    public EquipmentTab(IHeroStateHolder heroState, IHeroEquipment heroEquipment, IHeroSkills heroSkills, IHeroBag heroBag)
    {
        (_heroState, _heroEquipment, _heroSkills, _heroBag) = (heroState, heroEquipment, heroSkills, heroBag);
        _slots = Places.ToDictionary(slot => slot, slot => new EquipmentSlot(slot));
        foreach (var slot in _slots.Values) News.AddChild(slot.Badge);
        foreach (var slot in _slots.Values) Refresh(slot);
    }

    /// <summary>The hero is stronger or weaker now, or what is strong is another matter.</summary>
    public event Action? SkillsUpdated;

    public Badge News { get; } = new(BadgePulse.WhenItGrows);
    public IReadOnlyCollection<EquipmentSlot> Slots => _slots.Values;
    public int Level => _heroState.Stats.Level;
    public long StatsSum => CharacteristicsDB.Characteristics.Sum(_heroSkills.GetSkill);

    public long GetValue(SKILLS skill) => _heroSkills.GetSkill(skill);

    public void OwnSkillsUpdated() => SkillsUpdated?.Invoke();

    /// <summary>It was put on or taken off, has left the bag or is more worn.</summary>
    public void UpdateThing(Equipment thing)
    {
        if (_slots.TryGetValue(thing.slot, out var slot)) Refresh(slot);
    }

    /// <summary>A better thing is news even where the player has seen that there are others.</summary>
    public void ThingAdded(Equipment thing)
    {
        if (!_slots.TryGetValue(thing.slot, out var slot)) return;
        if (IsItemBetterAndAvailable(thing, slot)) slot.Badge.Count = 0;
        RefreshBadge(slot);
    }

    /// <summary>With another level other things can be worn, and the hero is measured by others.</summary>
    public void LevelUpped()
    {
        foreach (var slot in _slots.Values) RefreshBadge(slot);
        SkillsUpdated?.Invoke();
    }

    /// <summary>The player has seen them: the slots keep their marks, but nobody is called here any more.</summary>
    public void MarkBadgesAsSeen()
    {
        foreach (var slot in _slots.Values) slot.Badge.SetActive(false);
    }

    private void Refresh(EquipmentSlot slot)
    {
        slot.Equipment = _heroEquipment.GetSlotStuff(slot.Slot);
        RefreshBadge(slot);
    }

    private void RefreshBadge(EquipmentSlot slot) => slot.Badge.Count = _heroBag.BagContents.Any(thing => IsItemBetterAndAvailable(thing, slot)) ? 1 : 0;

    private bool IsItemBetterAndAvailable(Equipment item, EquipmentSlot slot) =>
        item.slot == slot.Slot && Level >= item.Level
        && (item.Level, item.quality).CompareTo((slot.Equipment?.Level ?? 0, slot.Equipment?.quality ?? 0)) > 0;
}
