/*
 * Lays out a bot's offer as a table of troop cards with the price beneath, leaving out the price
 * row when nothing is asked.
 */
using Engine.Widgets;
using Player;
using QMResources;
using static Engine.Widgets.Ui;

namespace UI.StrategicMap;

internal static class DiplomacyLayout
{
    /// <summary>
    /// An army of seven makes a row of five and a row of two.
    /// </summary>
    private const int CardsInRow = 5;

    /// <summary>Red is what the hero cannot pay.</summary>
    public static Widget Make(UnitSlot[] army, ResourceValueTuple[] price, BattlerUnits units, IHeroResources owned) => Column(14,
        Table(CardsInRow, 4, 8, army.Select(slot => units.Make(slot.Uid, slot.Level, BattlerUnits.CountOf(slot.Count), TextStyle.Count))).At(Spot.Top),
        price.Length == 0 ? null : Row(18, [
            Text(Say("diplomacy.price"), TextStyle.Dim),
            .. price.Select(p => new ResourceHolder().Init(p.resId, p.value, owned.HasEnoughResource))]).At(Spot.Top));
}
