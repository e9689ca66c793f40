using Engine.Widgets;
using Player;

namespace UI.Troops;

/// <summary>Sends troops home, and with them what the reserve can no longer hold.</summary>
public sealed class DismissController(IHeroArmy heroArmy, TroopRoom room) : ArmyOrder
{
    /// <summary>Somebody has to stay with the hero.</summary>
    public bool CanDismiss(ArmyItem card) => card.IsArmyItem && room.ArmySize - heroArmy.GetUnusedSlotsCount(room.ArmySize) > 1;

    /// <summary>One click must not cost a troop that was paid for.</summary>
    public static void Ask(ConfirmDialog question, ArmyItem troop, string accept, Action accepted) => question.Show(
        Say("profile.army.dismiss.caption"),
        Say("profile.army.dismiss.info").Fill(Markup.Escape(troop.Unit.unitName), troop.UnitCount), accept, accepted);

    public void Dismiss(string uid, int numberSlot, Action done, Action<string> failed)
    {
        // Counted now, since the change may be pushed before the answer. The reserve may shrink until then, too.
        var slots = heroArmy.GetCoefArmy(uid) - 1;
        // With the last troop of its kind the reserve goes by itself.
        Run((onComplete, onFail) => heroArmy.DismissTroop(numberSlot, onComplete, onFail),
            slots > 0 && room.GetUnit(uid).subordination > 0 ? ThinReserve : null, done, failed);

        bool ThinReserve(Action<string> onComplete, Action<string> onFail) =>
            heroArmy.DissmisTroopReserve(uid, (int)Math.Min(int.MaxValue, room.MostInReserve(room.GetUnit(uid), slots)), onComplete, onFail);
    }
}
