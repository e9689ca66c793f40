namespace StrategicalMap;

/// <summary>
/// What of a figure can be touched: the figure itself, and a button over it while the own hero stands near. Switched off
/// and on again it waits until the hero comes anew; told the same again it keeps its button.
/// </summary>
public sealed class HeroCollider
{
    private bool _isEnabled = true;

    public event Action? onClick;
    public event Action? Changed;

    public bool IsChallengeShown { get; private set; }

    public bool Enabled
    {
        get => _isEnabled;
        set
        {
            if (_isEnabled == value) return;
            _isEnabled = value;
            SetChallengeEnabled(false);
        }
    }

    public void SetChallengeEnabled(bool value)
    {
        IsChallengeShown = value && _isEnabled;
        Changed?.Invoke();
    }

    public void Click()
    {
        if (_isEnabled) onClick?.Invoke();
    }
}
