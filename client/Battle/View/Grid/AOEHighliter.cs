namespace Quillmere.Battle;

/// <summary>Which cells a spell on a wide area covers.</summary>
public static class AOEHighliter
{
    /// <summary>All up to this distance, the border of the field included.</summary>
    public static IReadOnlyCollection<int> Around(int centerIndex, int radius, int width, int rows)
    {
        var centre = CellPosition.Of(centerIndex, width);
        return [.. Enumerable.Range(0, width * rows).Where(cell => CellPosition.Of(cell, width).DistanceEstimationTo(centre) <= radius)];
    }
}
