using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Steps through a list of texts, one of which is shown between two arrows.</summary>
public sealed class ListSelector : Pile
{
    private readonly GameButton _backButton, _nextButton;
    private readonly RichLabel _text;
    private IReadOnlyList<string> _values = [];
    private int _currentValue;

    public ListSelector(int width = 180) => Widgets.Add(Row(8,
        RoundButton("previous-button", 32, () => Move(-1)).Named("selector.back").As(out _backButton),
        Text("").Centred().Wide(width).As(out _text),
        RoundButton("next-button", 32, () => Move(+1)).Named("selector.next").As(out _nextButton)));

    /// <summary>The player, or code, has moved to this place in the list.</summary>
    public event Action<int>? OnSwitch;

    public void Init(IEnumerable<string> values)
    {
        (_values, _currentValue) = ([.. values], 0);
        UpdateGraphic();
    }

    public void Move(int delta)
    {
        _currentValue += delta;
        UpdateGraphic();
        OnSwitch?.Invoke(_currentValue);
    }

    public void UpdateGraphic()
    {
        (_backButton.Enabled, _nextButton.Enabled) = (_currentValue > 0, _currentValue < _values.Count - 1);
        if (_currentValue >= 0 && _currentValue < _values.Count) _text.Text = _values[_currentValue];
    }
}
