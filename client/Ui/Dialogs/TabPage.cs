namespace UI;

/// <summary>One page of a window, behind a tab of its own.</summary>
/// <param name="make">Its widget, when the window is first shown.</param>
public sealed class TabPage(string name, string caption, Func<Widget> make)
{
    public string Name => name;
    public string Caption => caption;
    /// <summary>What is new on it; the tab shows the count.</summary>
    public Badge? News { get; init; }

    /// <summary>The player comes to look at it, by its tab or with the window.</summary>
    public Action? Enter { get; init; }
    /// <summary>The player goes, to another page or with the window.</summary>
    public Action? Leave { get; init; }

    /// <summary>Without it the tab is hidden, like that of a clan for those who are in none.</summary>
    public bool IsOffered
    {
        get;
        set
        {
            field = value;
            OfferChanged?.Invoke();
        }
    } = true;

    internal event Action? OfferChanged;
    internal Widget Make() => make();
}
