using Engine.Widgets;

namespace UI.Troops;

/// <summary>
/// A card of one kind of creature. What it stands for is what it was last filled with: a troop in a slot of the army, a slot
/// that is free, creatures for hire, or a troop that might come into a free slot.
/// </summary>
public sealed class ArmyItem
{
    private enum Role { Empty, Army, Offer, Preview }

    private Role _role;

    public UnitParams Unit { get; private set; } = UnitParams.Empty;
    public string Uid => Unit.typeId;
    public long UnitCount { get; private set; }
    /// <summary>Of the army; -1 for a card that stands in none.</summary>
    public int NumberSlot { get; private set; } = -1;

    public bool IsEmptyItem => _role == Role.Empty;
    public bool IsArmyItem => _role == Role.Army;
    public bool IsBarrackUnit => _role == Role.Offer;
    public bool IsTempUnit => _role == Role.Preview;
    /// <summary>The hero knows how to lead these creatures.</summary>
    public bool IsLearn { get; private set; }
    /// <summary>The troop is small for the leadership that its slot has.</summary>
    public bool IsLow { get; private set; }

    public bool Selected { get; set => Change(ref field, value); }
    /// <summary>How many would be added by the hiring that is offered now.</summary>
    public long Coming { get; set => Change(ref field, value); }

    /// <summary>Set by the widget that shows the card now.</summary>
    internal Action? Looks { get; set; }

    /// <summary>A slot without creatures becomes a free one.</summary>
    public void ArmyItemInit(UnitParams unit, long count, bool isLow, int numberSlot)
    {
        NumberSlot = numberSlot;
        IsLow = isLow;
        Fill(unit.typeId == "" ? Role.Empty : Role.Army, unit, count);
    }

    public void EmptyItemInit() => Fill(Role.Empty, UnitParams.Empty, 0);

    public void BarrackUnitInit(UnitParams unit, bool isLearn)
    {
        IsLearn = isLearn;
        Fill(Role.Offer, unit, 0);
    }

    /// <summary>It stays the card of its slot.</summary>
    public void TempItemInit(UnitParams unit, long count) => Fill(Role.Preview, unit, count);

    internal void Show(ItemRenderer renderer, ItemCard card)
    {
        if (IsEmptyItem) renderer.SetEmpty(card);
        else renderer.SetUnit(card, Unit);
        card.SlotIcon = "swords-emblem";
        (card.IsChosen, card.IsFaint, card.IsGrey) = (Selected, IsTempUnit, IsBarrackUnit && !IsLearn);
        card.IsCountLow = IsArmyItem && IsLow;
        if (IsArmyItem) card.Count = $"×{UnitCount}";
        else if (IsTempUnit && Coming > 0) card.Count = $"+{Coming}";
    }

    private void Fill(Role role, UnitParams unit, long count)
    {
        (_role, Unit, UnitCount, Coming) = (role, role == Role.Empty ? UnitParams.Empty : unit, role == Role.Empty ? 0 : count, 0);
        Looks?.Invoke();
    }

    private void Change<T>(ref T field, T value)
    {
        if (Equals(field, value)) return;
        field = value;
        Looks?.Invoke();
    }
}
