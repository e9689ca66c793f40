namespace Quillmere.Battle;

/// <summary>Creatures of one kind that have fallen, and how many of them the reserve replaces.</summary>
internal sealed record StatisticsUnitInfo(string UnitId, int Lost, int Restored);

/// <summary>What a battle has cost, and what the reserve replaces.</summary>
internal sealed class StatisticsInfo
{
    /// <param name="casualities">Of each troop; several may be of the same kind and share its reserve.</param>
    /// <param name="reserve">As it was before the battle: when the outcome is told, the server may have taken from it already.</param>
    public StatisticsInfo(IEnumerable<BattleTroopInfo> casualities, IReadOnlyDictionary<string, int> reserve)
    {
        var rest = new Dictionary<string, int>(reserve);
        var lines = new List<StatisticsUnitInfo>();
        foreach (var troop in casualities.Where(troop => troop.count > 0))
        {
            var left = rest.GetValueOrDefault(troop.uid);
            var restored = Math.Min(left, troop.count);
            rest[troop.uid] = left - restored;
            lines.Add(new(troop.uid, troop.count, restored));
        }
        Lines = lines;
    }

    public IReadOnlyList<StatisticsUnitInfo> Lines { get; }
    public int Lost => Lines.Sum(line => line.Lost);
    public int Restored => Lines.Sum(line => line.Restored);
}
