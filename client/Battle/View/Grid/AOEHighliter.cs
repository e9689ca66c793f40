namespace Quillmere.Battle;

/// <summary>Which cells a spell on a wide area covers.</summary>
public static class AOEHighliter
{
    /// <summary>The centre first, then ring by ring.</summary>
    public static IReadOnlyList<int> Around(int centerIndex, int radius, int width, int rows)
    {
        List<int> highlitedCells = [centerIndex];
        for (var (step, first) = (0, 0); step < radius; step++)
            for (var last = highlitedCells.Count; first < last; first++)
                foreach (var next in Neighbours(highlitedCells[first], width, rows))
                    if (!highlitedCells.Contains(next)) highlitedCells.Add(next);
        return highlitedCells;
    }

    private static IEnumerable<int> Neighbours(int cell, int width, int rows)
    {
        var (row, col) = (cell / width, cell % width);
        var odd = row % 2;
        (int Row, int Col)[] all = [(row - 1, col - odd), (row - 1, col + 1 - odd), (row + 1, col - odd), (row + 1, col + 1 - odd), (row, col - 1), (row, col + 1)];
        return from at in all where at.Row >= 0 && at.Row < rows && at.Col >= 0 && at.Col < width select at.Col + at.Row * width;
    }
}
