using Player;
using UI.Troops;

namespace UI.Barracks;

/// <summary>Hires creatures into the army and then into its reserve.</summary>
public sealed class HiringController(IHeroArmy heroArmy) : ArmyOrder
{
    /// <param name="army">Slot by slot; null when the army gets none.</param>
    /// <param name="reserve">Null when the reserve gets none. An empty one is ordered all the same.</param>
    public void Hiring(UnitSlot?[]? army, UnitSlot[]? reserve, Action done, Action<string> failed) => Run(
        army == null ? null : (onComplete, onFail) => heroArmy.HiringArmy(army, onComplete, onFail),
        reserve == null ? null : (onComplete, onFail) =>
        {
            heroArmy.HiringReserveArmy(reserve, onComplete, onFail);
            return true;
        }, done, failed);
}
