namespace UI.Clans;

/// <summary>
/// Fetching what pushed events go on to change. Only the newest load counts. Whether its answer holds what was pushed while it
/// was on the way nobody knows: then it is to be fetched once more.
/// </summary>
internal sealed class Loading
{
    private int _newest;
    private bool _isOutdated;

    public bool IsUnderWay { get; private set; }

    /// <summary>A new load takes the place of an earlier one, whose answers come too late.</summary>
    /// <returns>Whether it is still the newest.</returns>
    public Func<bool> Begin()
    {
        var number = ++_newest;
        (IsUnderWay, _isOutdated) = (true, false);
        return () => number == _newest;
    }

    /// <summary>Something was pushed.</summary>
    public void Hear() => _isOutdated |= IsUnderWay;

    /// <summary>What is still on the way is of no use any more.</summary>
    public void Abandon()
    {
        _newest++;
        IsUnderWay = false;
    }

    /// <returns>False when it is to be fetched once more.</returns>
    public bool End()
    {
        IsUnderWay = false;
        return !_isOutdated;
    }
}
