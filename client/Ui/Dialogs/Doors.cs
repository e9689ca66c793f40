namespace UI;

/// <summary>Something that the player can open from the main interface.</summary>
public sealed class Door(string id, Action open, Badge? news)
{
    public string Id => id;
    public Badge? News => news;
    public void Open() => open();

    /// <summary>Without it there is no button, like that of the clan for those who are in none.</summary>
    public bool IsOffered
    {
        get;
        set
        {
            field = value;
            OfferChanged?.Invoke();
        }
    } = true;

    public event Action? OfferChanged;
}

/// <summary>Whoever has something to open says so here; the main menu shows a button for each.</summary>
public sealed class Doors
{
    private readonly List<Door> _all = [];

    public IReadOnlyList<Door> All => _all;
    public event Action<Door>? Added;

    /// <param name="id">As the main menu knows it.</param>
    /// <param name="news">Counted on the button.</param>
    public Door Add(string id, Action open, Badge? news = null)
    {
        var door = new Door(id, open, news);
        _all.Add(door);
        Added?.Invoke(door);
        return door;
    }
}
