/*
 * Lets a number be chosen by a knob or by held buttons, with the inner slider as the sole holder
 * of the value and its bounds. Knob moves, button steps and assignments from code lead to Tell
 * when the number changes, which refreshes the label and buttons and then raises Changed. New
 * bounds or a new format lead to Refresh, which only redraws.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Chooses a number by a knob, or by two buttons that go on while they are held.</summary>
public sealed class UsefullSlider : Pile
{
    private readonly Slider _slider;
    private readonly GameButton _minusButton, _plusButton;
    private readonly RichLabel _valueLabel;
    private string _valueFormat = "({0}/{1})";

    public UsefullSlider(int width = 200)
    {
        Widgets.Add(Row(8,
            Step("−").Repeats(() => ChangeValueBy(-1)).Named("slider.minus").As(out _minusButton),
            new Slider(0, 1) { Step = 1 }.Wide(width).Named("slider").As(out _slider),
            Step("+").Repeats(() => ChangeValueBy(+1)).Named("slider.plus").As(out _plusButton),
            Text("", TextStyle.Count).As(out _valueLabel)));
        _slider.Changed += _ => Tell();
        Refresh();
    }

    /// <summary>By the player or by code.</summary>
    public event Action<float>? Changed;

    public float MinValue
    {
        get => _slider.Least;
        set
        {
            _slider.Least = value;
            Refresh();
        }
    }

    public float MaxValue
    {
        get => _slider.Most;
        set
        {
            _slider.Most = value;
            Refresh();
        }
    }

    public float value
    {
        get => _slider.Value;
        set
        {
            var before = _slider.Value;
            _slider.Value = value;
            // Compares with what the slider kept, not with what was asked for; if the number is
            // the same, only the display is redrawn here.
            if (_slider.Value != before) Tell(); else Refresh();
        }
    }

    public void ChangeValueBy(float delta) => value += delta;

    /// <summary>{0} is the value, {1} the most.</summary>
    public void SetValueFormat(string format)
    {
        _valueFormat = format;
        Refresh();
    }

    private static GameButton Step(string sign) => Button(sign).Inside(11, 3, 11, 3);

    private void Tell()
    {
        // Comes first, so that listeners find the label and buttons already matching the value.
        Refresh();
        Changed?.Invoke(value);
    }

    private void Refresh()
    {
        // Value 3 with a most of 10 gives "(3/10)" in the default format; a format that cannot be
        // applied shows ERROR.
        _valueLabel.Text = _valueFormat.TryFormat(out var label, value, MaxValue) ? label : "ERROR";
        (_minusButton.Enabled, _plusButton.Enabled) = (value > _slider.Least, value < MaxValue);
    }
}
