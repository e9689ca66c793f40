using Player;

namespace UI.Troops;

/// <summary>The slots of the hero's army, as many as it has learned to lead: card by card what <see cref="IHeroArmy"/> holds.</summary>
public sealed class BarrackArmyTab(IHeroArmy heroArmy, TroopRoom room) : ArmyBase
{
    /// <summary>An army may have grown, and perhaps shrunk, since the cards were made.</summary>
    public void TroopsArmyInit()
    {
        var size = room.ArmySize;
        if (Cards.Count != size) SetCards(Enumerable.Range(0, size).Select(i => GetArmyItem(i) ?? new ArmyItem()));
        TroopsUpdated(Enumerable.Range(0, size));
    }

    /// <summary>A card that shows what might come into its slot goes on doing so while the slot is free.</summary>
    public void TroopsUpdated(IEnumerable<int> slots)
    {
        foreach (var slot in slots)
        {
            if (GetArmyItem(slot) is not { } card) continue;
            var troop = heroArmy.GetArmySlot(slot);
            var unit = room.GetUnit(troop.Uid);
            if (!card.IsTempUnit || troop.HasUnit()) card.ArmyItemInit(unit, troop.Count, room.IsLow(unit, troop.Count), slot);
        }
    }

    /// <summary>Where creatures of this kind go: to their like while there is room, else into the first free slot. Without a kind: that slot.</summary>
    public ArmyItem? FindArmy(string uid) =>
        (uid == "" ? null : Cards.FirstOrDefault(c => !c.IsEmptyItem && c.Uid == uid && room.HasRoom(c.Unit, c.UnitCount)))
        ?? Cards.FirstOrDefault(c => c.IsEmptyItem);

    /// <summary>The next troop after this slot, around the army's end; that of the slot itself comes last.</summary>
    public ArmyItem? FindNextArmy(int numberSlot) =>
        Enumerable.Range(1, Cards.Count).Select(step => Cards[(numberSlot + step) % Cards.Count]).FirstOrDefault(c => c.IsArmyItem);

    public ArmyItem? GetArmyItem(int numberSlot) => numberSlot >= 0 && numberSlot < Cards.Count ? Cards[numberSlot] : null;
}
