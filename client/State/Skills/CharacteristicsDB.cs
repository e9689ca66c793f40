namespace QMSkills;

/// <summary>
/// How strong heroes are at each level: what strength, stamina, intellect and resistance come to together at the end of each
/// of seven grades.
/// </summary>
public static class CharacteristicsDB
{
    /// <summary>Those that are summed up, in the order in which they are shown.</summary>
    public static readonly IReadOnlyList<SKILLS> Characteristics = [SKILLS.STRENGTH, SKILLS.STAMINA, SKILLS.INTELLECT, SKILLS.RESISTANCE];

    private const int LastLevel = 60, GrowthPerLevel = 100;

    /// <summary>Equipment becomes much better at certain levels; in between everything grows evenly.</summary>
    private static readonly (int Level, int[] Thresholds)[] Bands =
    [
        (1, [1800, 2600, 2856, 3144, 3240, 3464, 3912]),
        (10, [2700, 4300, 4812, 5388, 5580, 6028, 6924]),
        (20, [3700, 7060, 8100, 9268, 9652, 10564, 12404]),
        (30, [4700, 9980, 11564, 13340, 13916, 15308, 18140]),
        (40, [5700, 13060, 15204, 17604, 18372, 20260, 24132]),
        (50, [6700, 16300, 19020, 22060, 23020, 25420, 30380]),
        (60, [7700, 19700, 22484, 24980, 25556, 27668, 33044]),
    ];

    private static readonly int[][] Data = [.. Enumerable.Range(1, LastLevel).Select(level =>
    {
        var (first, thresholds) = Bands.Last(band => band.Level <= level);
        return thresholds.Select(value => value + GrowthPerLevel * (level - first)).ToArray();
    })];

    /// <summary>The lowest first. A level beyond the table is measured as the nearest one in it.</summary>
    public static IReadOnlyList<int> GetThresholds(int level) => Data[Math.Clamp(level, 1, LastLevel) - 1];
}
