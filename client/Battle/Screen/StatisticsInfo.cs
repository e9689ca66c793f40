using Player;

namespace Quillmere.Battle;

/// <summary>Creatures of one kind that have fallen, and how many of them the reserve replaces.</summary>
internal sealed record StatisticsUnitInfo(string UnitId, int Lost, int Restored);

/// <summary>
/// What a battle has cost. It is reckoned when the outcome is told: a moment later the server takes the losses from army and
/// reserve.
/// </summary>
internal sealed class StatisticsInfo
{
    /// <param name="casualities">Of each troop; several may be of the same kind and share its reserve.</param>
    public StatisticsInfo(IEnumerable<BattleTroopInfo> casualities, IHeroArmy heroArmy)
    {
        var reserve = new Dictionary<string, int>();
        var lines = new List<StatisticsUnitInfo>();
        foreach (var troop in casualities.Where(troop => troop.count > 0))
        {
            var left = reserve.TryGetValue(troop.uid, out var known) ? known : heroArmy.ReserveCount(troop.uid);
            var restored = Math.Min(left, troop.count);
            reserve[troop.uid] = left - restored;
            lines.Add(new(troop.uid, troop.count, restored));
        }
        Lines = lines;
    }

    public IReadOnlyList<StatisticsUnitInfo> Lines { get; }
    public int Lost => Lines.Sum(line => line.Lost);
    public int Restored => Lines.Sum(line => line.Restored);
}
