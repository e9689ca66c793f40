using UI.Troops;

namespace UI.Barracks;

/// <summary>
/// Whom the player has chosen. Creatures for hire are shown at once in the slot that they would go to, and that slot is what
/// is chosen then.
/// </summary>
public sealed class ArmySelection
{
    private readonly BarrackContainer _barracks;
    private readonly BarrackArmyTab _heroArmy;

    public ArmySelection(BarrackContainer barracks, BarrackArmyTab heroArmy)
    {
        (_barracks, _heroArmy) = (barracks, heroArmy);
        barracks.OnItemSelected += BarrackArmySelect;
        // Whoever touches those who are to come once more does not mean others.
        heroArmy.OnItemSelected += item => { if (item != SelectedItem || !item.IsTempUnit) HeroArmySelect(item); };
    }

    public event Action? Changed;

    /// <summary>A slot of the army, or creatures for hire for which it has none.</summary>
    public ArmyItem? SelectedItem { get; private set; }

    /// <summary>Creatures for hire go to the chosen slot while it is free, or else where they fit in.</summary>
    public void BarrackArmySelect(ArmyItem item)
    {
        // Found before the selection moves on, as that empties the slot of whoever was to come.
        var target = SelectedItem is { IsEmptyItem: true } or { IsTempUnit: true } ? SelectedItem : _heroArmy.FindArmy(item.Uid);
        SelectCard(item);
        if (target == null) Changed?.Invoke();
        else Preview(target, item.Unit);
    }

    public void HeroArmySelect(ArmyItem item)
    {
        SelectCard(item);
        Changed?.Invoke();
        if (item.IsEmptyItem) _barracks.SelectedFirstUnit();
    }

    /// <summary>The troop of this slot has gone.</summary>
    public void DismissArmy(int numberSlot)
    {
        if (_heroArmy.FindNextArmy(numberSlot) is { } next) HeroArmySelect(next);
        else Clear();
    }

    public void Clear()
    {
        SelectCard(null);
        Changed?.Invoke();
    }

    /// <summary>Creatures for hire are lit while they are held down, and the chosen card is not.</summary>
    public void Press(ArmyItem card, bool isDown)
    {
        if (card == SelectedItem) return;
        card.Selected = isDown;
        SelectedItem?.Selected = !isDown;
    }

    private void Preview(ArmyItem target, UnitParams unit)
    {
        if (target.IsEmptyItem) target.TempItemInit(unit, 0);
        HeroArmySelect(target);
    }

    private void SelectCard(ArmyItem? item)
    {
        if (SelectedItem is { } before)
        {
            (before.Selected, before.Coming) = (false, 0);
            if (before.IsTempUnit) before.EmptyItemInit();
        }
        SelectedItem = item;
        item?.Selected = true;
    }
}
