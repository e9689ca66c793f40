public readonly record struct BadgeChangeInfo(int OldValue, int NewValue);

public delegate void BadgeChangeEvent(BadgeChangeInfo change);

/// <summary>When a mark draws attention to itself.</summary>
public enum BadgePulse { Never, WhenItAppears, WhenItGrows }

/// <summary>
/// Counts what is new behind a button or tab. Badges form a tree like the interface itself: each shows its own news and
/// those of its children, so that a mark on the main menu leads the player down to the one thing that is new.
/// </summary>
public class Badge(BadgePulse pulse = BadgePulse.Never)
{
    private readonly List<Badge> _children = [];
    private int _total;

    /// <summary>The total has changed, or may have; whoever draws the mark reads it again.</summary>
    public event BadgeChangeEvent? OnValueUpdated;
    /// <summary>Whether the news are good has changed, or may have.</summary>
    public event Action? OnStateUpdated;
    public event Action? OnPulse;
    /// <summary>Nobody has to be drawn to it any longer.</summary>
    public event Action? OnCalm;

    /// <summary>Its own news. More of them switch it on again.</summary>
    public int Count
    {
        get;
        set
        {
            if (value > field) IsActive = true;
            field = value;
            Refresh();
        }
    }

    /// <summary>Switched off it still shows its news, but its parent does not count them.</summary>
    public bool IsActive { get; private set; } = true;
    /// <summary>Bad news are coloured as a warning, up to the root.</summary>
    public bool IsGoodState { get; private set; } = true;

    /// <param name="isForSelf">What it shows itself; else what its parent sees of it.</param>
    public virtual int GetTotalCount(bool isForSelf) => isForSelf || IsActive ? Count + _children.Sum(c => c.GetTotalCount(false)) : 0;

    public void SetActive(bool isActive)
    {
        IsActive = isActive;
        Refresh();
    }

    public void SetState(bool isGood)
    {
        IsGoodState = isGood;
        OnStateUpdated?.Invoke();
    }

    public virtual void AddChild(Badge child)
    {
        _children.Add(child);
        child.OnValueUpdated += ChildChanged;
        child.OnStateUpdated += ChildStateChanged;
        Refresh();
        ChildStateChanged();
    }

    public void RemoveChild(Badge child)
    {
        if (!_children.Remove(child)) return;
        child.OnValueUpdated -= ChildChanged;
        child.OnStateUpdated -= ChildStateChanged;
        Refresh();
        ChildStateChanged();
    }

    public void Calm() => OnCalm?.Invoke();

    protected void Refresh()
    {
        var change = new BadgeChangeInfo(_total, _total = GetTotalCount(true));
        var hasGrown = change.NewValue > change.OldValue;
        if (hasGrown && (pulse == BadgePulse.WhenItGrows || pulse == BadgePulse.WhenItAppears && change.OldValue == 0)) OnPulse?.Invoke();
        OnValueUpdated?.Invoke(change);
        OnStateUpdated?.Invoke();
    }

    private void ChildChanged(BadgeChangeInfo _) => Refresh();
    private void ChildStateChanged() => SetState(!_children.Exists(c => !c.IsGoodState && c.GetTotalCount(false) > 0));
}

/// <summary>Shows a number that is known before the children are there for which it stands.</summary>
public class LoadableContentBadge(BadgePulse pulse = BadgePulse.Never) : Badge(pulse)
{
    private int _reserve;

    public int PreloadedReserve
    {
        get => _reserve;
        set
        {
            _reserve = value;
            Refresh();
        }
    }

    public override int GetTotalCount(bool isForSelf) => base.GetTotalCount(isForSelf) + _reserve;

    /// <param name="wasReserved">The reserve has counted this child already.</param>
    public virtual void AddChild(Badge child, bool wasReserved)
    {
        if (wasReserved && _reserve > 0) _reserve--; // silently: nothing new has come
        AddChild(child);
    }
}
