using QMNet;
using QMNet.Packets.Hero;

namespace Player;

/// <summary>The hero's troops and the spare creatures behind them. Orders change nothing here: what comes of them is pushed.</summary>
public interface IHeroArmy
{
    UnitSlot[] GetArmySlots();
    /// <summary>A free place that belongs to nobody when there is none of this number.</summary>
    UnitSlot GetArmySlot(int slotId);
    int GetUnusedSlotsCount(long armySlots);
    void UpdateUnit(int slotId, string unitId, int delta);
    /// <summary>The leadership that the army takes.</summary>
    int Subordination { get; set; }
    int ReserveSubordination { get; set; }
    /// <summary>Keeps a reserve for exactly those units that the army leads.</summary>
    void RefreshReserveContents();
    int ReserveCount(string? uid);
    IReadOnlyDictionary<string, int> GetReserveContents();
    void UpdateReserve(string uid, int delta);
    void RecountReserveSubordination(Func<string, int> unitSubordination);
    /// <summary>How many troops are of this unit.</summary>
    int GetCoefArmy(string id);
    void HiringArmy(UnitSlot?[] army, Action<string>? onComplete, Action<string> onFail);
    void HiringReserveArmy(UnitSlot?[] army, Action<string>? onComplete, Action<string> onFail);
    void DismissTroop(int numberSlot, Action<string>? onComplete, Action<string> onFail);
    void SplitTroop(int numberSlot, long count, Action<string>? onComplete, Action<string> onFail);
    /// <summary>Dismisses what the reserve holds above this number; nothing is asked of the server when it holds no more.</summary>
    /// <returns>False when there are no more than that, and nothing was ordered.</returns>
    bool DissmisTroopReserve(string uid, int maxCountUnits, Action<string>? onComplete, Action<string> onFail);
}

public sealed class HeroArmy : IHeroArmy
{
    private readonly Army _army = new();
    private readonly Dictionary<string, int> _reserve = [];

    public HeroArmy()
    {
        var hero = HeroAPI.PlayerJSON;
        foreach (var troop in hero.Items("troops")) GetArmySlot(troop.Int("slotId")).UpdateSlot(troop.Text("unitId"), troop.Int("count"));
        foreach (var unit in hero.Items("reserve")) UpdateReserve(unit.Text("unitId"), unit.Int("count"));
        Subordination = hero.Int("subordination");
        RefreshReserveContents();
    }

    public int Subordination { get; set; }
    public int ReserveSubordination { get; set; }

    public UnitSlot[] GetArmySlots() => _army.GetArmySlots();
    public UnitSlot GetArmySlot(int slotId) => GetArmySlots().ElementAtOrDefault(slotId) ?? new();
    public int GetUnusedSlotsCount(long armySlots) => _army.GetFreeSlotCount(armySlots);
    public void UpdateUnit(int slotId, string unitId, int delta) => _army.UpdateUnit(slotId, unitId, delta);
    public int GetCoefArmy(string id) => GetArmySlots().Count(s => s.Uid == id);

    public void RefreshReserveContents()
    {
        var led = GetArmySlots().Where(s => s.HasUnit()).Select(s => s.Uid).ToHashSet();
        foreach (var id in _reserve.Keys.Except(led).ToArray()) _reserve.Remove(id);
        foreach (var id in led) _reserve.TryAdd(id, 0);
    }

    public int ReserveCount(string? uid) => string.IsNullOrEmpty(uid) ? 0 : _reserve.GetValueOrDefault(uid);
    public IReadOnlyDictionary<string, int> GetReserveContents() => _reserve;

    public void UpdateReserve(string uid, int delta)
    {
        if (_reserve.TryGetValue(uid, out var count)) _reserve[uid] = count + delta;
        else if (delta > 0) _reserve.Add(uid, delta);
    }

    public void RecountReserveSubordination(Func<string, int> unitSubordination) =>
        ReserveSubordination = _reserve.Sum(unit => unit.Value * unitSubordination(unit.Key));

    public void HiringArmy(UnitSlot?[] army, Action<string>? onComplete, Action<string> onFail) =>
        HeroAPI.SendHeroData(new HireUnits(army).json, "hire-units", onComplete, onFail);

    public void HiringReserveArmy(UnitSlot?[] army, Action<string>? onComplete, Action<string> onFail) =>
        HeroAPI.SendHeroData(new UpdateReserve(army).json, "update-reserve", onComplete, onFail);

    public void DismissTroop(int numberSlot, Action<string>? onComplete, Action<string> onFail) =>
        HeroAPI.SendHeroData(new RetireTroops(numberSlot).json, "retire-troops", onComplete, onFail);

    public void SplitTroop(int numberSlot, long count, Action<string>? onComplete, Action<string> onFail) =>
        HeroAPI.SendHeroData(new SplitTroop(numberSlot, count).json, "split-troop", onComplete, onFail);

    public bool DissmisTroopReserve(string uid, int maxCountUnits, Action<string>? onComplete, Action<string> onFail)
    {
        var excess = ReserveCount(uid) - maxCountUnits;
        if (excess > 0) HeroAPI.SendHeroData(new UpdateReserve([new(uid, excess)]).json, "remove-reserve", onComplete, onFail);
        return excess > 0;
    }
}
