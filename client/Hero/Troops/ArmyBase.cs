namespace UI.Troops;

/// <summary>Cards of creatures in the order in which they are shown.</summary>
public abstract class ArmyBase
{
    private readonly List<ArmyItem> _cards = [];

    /// <summary>The player has chosen one of them.</summary>
    public event Action<ArmyItem>? OnItemSelected;
    /// <summary>There are more cards or fewer.</summary>
    public event Action? Changed;

    public IReadOnlyList<ArmyItem> Cards => _cards;

    public void Select(ArmyItem card) => OnItemSelected?.Invoke(card);

    protected void SetCards(IEnumerable<ArmyItem> cards)
    {
        ArmyItem[] now = [.. cards];
        _cards.Clear();
        _cards.AddRange(now);
        Changed?.Invoke();
    }
}
