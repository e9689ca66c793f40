using System.Text.Json.Nodes;
using QMNet;

/// <summary>A place for one troop: creatures of one type.</summary>
public sealed class UnitSlot(string uid = "", int count = 0, int level = 0)
{
    /// <summary>The unit's type; empty while the place is free.</summary>
    public string Uid { get; set; } = uid;
    public int Count { get; set; } = count;
    /// <summary>Only where somebody needs it; a troop's level follows from the hero's skills.</summary>
    public int Level { get; set; } = level;

    public bool HasUnit() => !string.IsNullOrEmpty(Uid);
    public void ClearSlot() => UpdateSlot("", 0);
    public void ChangeCount(int delta) => Count += delta;
    public void UpdateSlot(string id, int count) => (Uid, Count) = (id, count);
}

/// <summary>The ten places of a hero's army.</summary>
public sealed class Army
{
    public const int Size = 10;
    /// <summary>The places that take part when creatures of a type are counted.</summary>
    private const int CountedSlots = 5;

    private UnitSlot[] _army = [.. Enumerable.Range(0, Size).Select(_ => new UnitSlot())];

    public UnitSlot[] GetArmySlots() => _army;
    public void SetArmy(UnitSlot[] army) => _army = army;

    public void UpdateUnit(int slotId, string id, int delta)
    {
        if (slotId < 0 || slotId >= _army.Length) return;
        var count = _army[slotId].Count + delta;
        if (count < 1) _army[slotId].ClearSlot();
        else _army[slotId].UpdateSlot(id, count);
    }

    public long GetUnitNumber(string id) => _army.Take(CountedSlots).Where(s => s.Uid == id).Sum(s => (long)s.Count);
    public int GetInstancesCount(string unitId) => _army.Take(CountedSlots).Count(s => s.Uid == unitId);
    public int GetFreeSlotCount(long maxArmySlot) => _army.Take((int)Math.Clamp(maxArmySlot, 0, Size)).Count(s => s.Count < 1);
}

/// <summary>A troop as a battle's result tells of it.</summary>
public readonly record struct BattleTroopInfo(int slotId, string uid, int count)
{
    public static BattleTroopInfo[] ParseToTroopInfos(JsonNode? array) =>
        [.. array.Items().Select(t => new BattleTroopInfo(t.Int("slotId"), t.Text("unitId"), t.Int("count")))];
}
