using Player;
using QMResources;
using UI.Troops;

namespace UI.Barracks;

/// <summary>What one troop can be given now.</summary>
/// <param name="IsEnoughGold">The hero can pay for all who fit in.</param>
public readonly record struct StateRecruitArmy(long CountArmy, long CountReserve, ResourceValueTuple Price, bool IsEnoughGold);

/// <summary>What the whole army can be given now.</summary>
/// <param name="Army">Slot by slot; null where nobody comes.</param>
/// <param name="Prices">What they cost together, in each resource.</param>
/// <param name="Lacking">The first resource that does not suffice for all who fit in; empty when there is enough.</param>
/// <param name="IsComplete">No troop has room for more, of whatever kind.</param>
public sealed record RecruitAll(UnitSlot?[] Army, UnitSlot[] Reserve, ResourceValueTuple[] Prices, string Lacking = "", bool IsComplete = false);

/// <summary>Counts whom the hero can hire: as many as there is room for, and gold. The reserve costs nothing.</summary>
public sealed class Recruitment(IHeroArmy heroArmy, IHeroResources heroResources, TroopRoom room)
{
    public StateRecruitArmy Count(ArmyItem card)
    {
        var unit = room.GetUnit(card.Uid);
        var count = GetCountUnit(unit, card.UnitCount, heroResources.GetResourceCount(unit.price.resId), out var isEnough);
        // The slot that is about to be filled brings its share of the reserve along.
        var slots = heroArmy.GetCoefArmy(card.Uid) + (card.IsTempUnit ? 1 : 0);
        var reserve = Math.Max(0, room.MostInReserve(unit, slots) - heroArmy.ReserveCount(card.Uid));
        return new(count, reserve, new(unit.price.resId, count * unit.price.value), isEnough);
    }

    /// <param name="isForHire">Whether the place has such creatures, and the hero can lead them.</param>
    public RecruitAll CountAll(Func<string, bool> isForHire)
    {
        var army = new UnitSlot?[room.ArmySize];
        var (spent, lacking, isComplete) = (new OrderedDictionary<string, long>(), "", true);
        foreach (var (i, slot) in heroArmy.GetArmySlots().Take(army.Length).Index())
        {
            if (!slot.HasUnit()) continue;
            var unit = room.GetUnit(slot.Uid);
            if (!room.HasRoom(unit, slot.Count)) continue;
            isComplete = false;
            if (!isForHire(slot.Uid)) continue;
            var already = spent.GetValueOrDefault(unit.price.resId);
            var count = GetCountUnit(unit, slot.Count, heroResources.GetResourceCount(unit.price.resId) - already, out var isEnoughHere);
            army[i] = Slot(slot.Uid, count);
            spent[unit.price.resId] = already + count * unit.price.value;
            if (!isEnoughHere && lacking == "") lacking = unit.price.resId;
        }
        var reserve =
            from held in heroArmy.GetReserveContents()
            where isForHire(held.Key)
            let unit = room.GetUnit(held.Key)
            where room.HasRoomInReserve(unit, held.Value)
            select Slot(held.Key, room.MostInReserve(unit) - held.Value);
        return new(army, [.. reserve], [.. spent.Where(price => price.Value > 0).Select(price => new ResourceValueTuple(price.Key, price.Value))], lacking, isComplete);
    }

    public static UnitSlot Slot(string uid, long count) => new(uid, (int)Math.Min(int.MaxValue, count));

    private long GetCountUnit(UnitParams unit, long count, long money, out bool isEnough)
    {
        var places = Math.Max(0, room.MostInSlot(unit) - count);
        var affordable = unit.price.value > 0 ? Math.Max(0, money) / unit.price.value : long.MaxValue;
        isEnough = affordable >= places;
        return Math.Min(places, affordable);
    }
}
