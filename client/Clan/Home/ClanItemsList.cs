namespace UI.Clans;

/// <summary>The rows of the clan, of which one may be chosen. Whoever comes leaves the choice as it is; when somebody goes nobody is chosen any more.</summary>
public sealed class ClanItemsList
{
    private readonly List<ClanMemberItem> _clanItems = [];

    /// <summary>Other rows are seen.</summary>
    public event Action? Changed;
    public event Action<ClanMemberItem?>? OnSelect;

    public ClanMemberItem? SelectedItem { get; private set; }
    public ClanItemType FilteredType { get; private set; }
    /// <summary>Those that the filter lets through, in the order in which they were added.</summary>
    public IReadOnlyList<ClanMemberItem> Shown { get; private set; } = [];

    /// <summary>All at once, in the place of those before.</summary>
    public void Fill(IEnumerable<ClanMemberItem> items)
    {
        _clanItems.Clear();
        _clanItems.AddRange(items);
        SetSelected(null);
        Arrange();
    }

    /// <summary>In the place of that hero's row, if there is one.</summary>
    public void AddItem(ClanMemberItem item)
    {
        if (_clanItems.FindIndex(other => other.Data.HeroId == item.Data.HeroId) is >= 0 and var place) _clanItems[place] = item;
        else _clanItems.Add(item);
        if (SelectedItem?.Data.HeroId == item.Data.HeroId) SetSelected(null);
        Arrange();
    }

    public ClanMemberItem? GetMember(string heroId) => _clanItems.Find(item => item.Data.HeroId == heroId);

    public void Remove(string heroId)
    {
        _clanItems.RemoveAll(item => item.Data.HeroId == heroId);
        SetSelected(null);
        Arrange();
    }

    public void Filter(ClanItemType type)
    {
        FilteredType = type;
        SetSelected(null);
        Arrange();
    }

    public void SetSelected(ClanMemberItem? item)
    {
        if (item == SelectedItem) return;
        SelectedItem?.SetSelected(false);
        SelectedItem = item;
        item?.SetSelected(true);
        OnSelect?.Invoke(item);
    }

    private void Arrange()
    {
        Shown = [.. _clanItems.Where(item => FilteredType == ClanItemType.None || item.Type == FilteredType)];
        foreach (var (place, item) in Shown.Index()) item.IsDark = place % 2 == 1;
        Changed?.Invoke();
    }
}
