/*
 * Works out what the hire and dismiss buttons offer for the chosen card and for the whole army.
 * Update asks Recruitment for both counts, turns them into captions and open or closed buttons,
 * and keeps the numbers; GetOrders later builds the orders from the kept count. GetOrders
 * therefore has to be given the card that Update saw last, after anything that changes gold, room
 * or the choice has led to another Update.
 */
using QMResources;
using UI.Troops;

namespace UI.Barracks;

/// <summary>What a button says, and whether it can be pressed.</summary>
internal readonly record struct Offer(string Caption, bool IsOpen);

/// <summary>Says what can be done about the chosen creatures, and about the whole army.</summary>
public sealed class ControlPanelController(Recruitment recruitment, BarrackContainer barrack, DismissController dismiss)
{
    /// <summary>
    /// Belongs to the card of the last Update. It stays at its default, with zero counts, when that
    /// card cannot be hired, and GetOrders then yields two nulls.
    /// </summary>
    private StateRecruitArmy _stateArmy;

    internal RecruitAll Everybody { get; private set; } = new([], [], []);
    internal Offer Hiring { get; private set; }
    internal Offer HiringAll { get; private set; }
    /// <summary>Before these creatures can be hired the hero has to learn how to lead them.</summary>
    internal bool IsLearningNeeded { get; private set; }
    internal bool CanDismiss { get; private set; }

    /// <param name="card">The chosen one: a slot of the army, or creatures for which it has none.</param>
    internal void Update(ArmyItem? card)
    {
        Everybody = recruitment.CountAll(barrack.IsLearned);
        HiringAll = DefineAll(Everybody);
        // Cleared first, as only the last branch below counts anew; otherwise the orders of an
        // earlier card would linger.
        _stateArmy = default;
        CanDismiss = card != null && dismiss.CanDismiss(card);
        IsLearningNeeded = card != null && barrack.HasUnit(card.Uid) && !barrack.IsLearned(card.Uid);
        if (card == null || card.IsEmptyItem) Hiring = new(Say("recruiting.button.hiring.single.none"), false);
        else if (card.IsBarrackUnit) Hiring = new(Say("recruiting.button.hiring.single.full-army"), false);
        else if (!barrack.HasUnit(card.Uid)) Hiring = new(Say("recruiting.nounit"), false);
        else
        {
            _stateArmy = recruitment.Count(card);
            Hiring = Define(_stateArmy);
        }
        // An unlearned creature is still counted and priced above, but none are shown as coming.
        card?.Coming = IsLearningNeeded ? 0 : _stateArmy.CountArmy;
    }

    /// <summary>The orders for the chosen slot; null where there is nothing to order.</summary>
    internal (UnitSlot?[]? Army, UnitSlot[]? Reserve) GetOrders(ArmyItem card)
    {
        // The array ends at the chosen slot and the slots before it stay null: five creatures for
        // slot 2 give null, null, five.
        var army = _stateArmy.CountArmy < 1 ? null : new UnitSlot?[card.NumberSlot + 1];
        army?[card.NumberSlot] = Recruitment.Slot(card.Uid, _stateArmy.CountArmy);
        return (army, _stateArmy.CountReserve < 1 ? null : [Recruitment.Slot(card.Uid, _stateArmy.CountReserve)]);
    }

    /// <summary>
    /// The order of the cases matters. With room for 10, a price of 30 and 100 gold, 3 are counted
    /// for 90: gold does not suffice for all, yet the button is open because the first case wins.
    /// The reserve is looked at only when gold is no hindrance.
    /// </summary>
    private static Offer Define(StateRecruitArmy state) => state switch
    {
        { CountArmy: > 0 } => new(Say("recruiting.button.hiring.single").Fill(
            ResourceHolderFormat.PriceFormat(state.CountArmy), state.Price.resId, ResourceHolderFormat.PriceFormat(state.Price.value)), true),
        { IsEnoughGold: false } => new(Lacking(state.Price.resId), false),
        { CountReserve: <= 0 } => new(Say("recruiting.button.hiring.single.complete"), false),
        _ => new(Say("recruiting.button.hiring.single.reserve"), true),
    };

    private static string Lacking(string resource) => Say("recruiting.nomoney").Fill(I18N.Instance.GetCase(0, $"value.{resource}"));

    private static string Describe(IEnumerable<ResourceValueTuple> prices) =>
        string.Concat(prices.Select(price => $" <sprite name={price.resId}>{ResourceHolderFormat.PriceFormat(price.value)}"));

    /// <summary>
    /// A slot may hold an order for zero creatures when gold has run out, so the first case looks
    /// at counts and not merely for null. The last case is reached when some troop has room and no
    /// resource is lacking, but nobody was counted, as when its creatures are not for hire here.
    /// </summary>
    private static Offer DefineAll(RecruitAll plan) => plan switch
    {
        _ when plan.Army.Any(slot => slot is { Count: > 0 }) =>
            new(Say(plan.Lacking == "" ? "recruiting.button.hiring.all" : "recruiting.button.hiring.part").Fill(Describe(plan.Prices)), true),
        { Reserve.Length: > 0 } => new(Say("recruiting.button.hiring.all.reserve"), true),
        { IsComplete: true } => new(Say("recruiting.button.hiring.all.title"), false),
        { Lacking: not "" } => new(Lacking(plan.Lacking), false),
        _ => new(Say("recruiting.button.hiring.all.elsewhere"), false),
    };
}
