namespace UI.LevelUp;

/// <summary>The levels that a hero has climbed at once; mostly it is one.</summary>
/// <param name="From">Where it stood before.</param>
public readonly record struct LevelSpan(int From, int To)
{
    public IEnumerable<int> Gained => Enumerable.Range(From + 1, Math.Max(0, To - From));

    public bool Gains(int level) => level > From && level <= To;
}
