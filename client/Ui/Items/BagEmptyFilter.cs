/*
 * A button that flips one flag, stores it as 1 or 0, and tells listeners through OnSwitch to read
 * IsEnabled again.
 */
using Engine.Settings;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Shows or hides the empty places of a bag. The device remembers it.</summary>
public sealed class BagEmptyFilter : Pile
{
    private const string Key = "bagEmptyFilter";
    private readonly StoredSettings _settings;
    private readonly GameButton _toggler;

    public BagEmptyFilter(StoredSettings settings)
    {
        _settings = settings;
        Widgets.Add(Button("", () =>
        {
            SetState(!IsEnabled);
            // Only a press is stored; a call of SetState from elsewhere lasts as long as this
            // widget.
            _settings.Set(Key, IsEnabled ? 1 : 0);
        }, size: 15).Inside(12, 4, 12, 4).Named("bag.empty").As(out _toggler));
        // Without a stored value the places are shown. Nobody can listen to OnSwitch yet, so
        // whoever creates this reads IsEnabled for the start.
        SetState(settings.GetInt(Key, 1) != 0);
    }

    public event Action? OnSwitch;

    /// <summary>Empty places are shown.</summary>
    public bool IsEnabled { get; private set; }

    public void SetState(bool isEnabled)
    {
        IsEnabled = isEnabled;
        // The label names what the next press does, not the present state.
        _toggler.Label!.Text = Say(isEnabled ? "bag.empty-disable" : "bag.empty-enable");
        OnSwitch?.Invoke();
    }
}
