/*
 * Lays out a name, a ready-made value text, a bar and a percentage, which the two Init overloads
 * fill: the shorter takes the percentage from the bar, the longer replaces it with the caller's.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>A characteristic of some hero: its name, its value, and a bar that compares it.</summary>
public sealed class UserInfoProgressBar : Pile
{
    private const int PercentWidth = 62;

    private readonly RichLabel _barName, _currentValue, _percentValue;
    private readonly Bar _slider;

    /// <param name="slider">A graded one for what is measured by grades.</param>
    public UserInfoProgressBar(int width = 300, Bar? slider = null) => Widgets.Add(Column(3,
        Row(8, Text("").As(out _barName), Space(), Text("", TextStyle.Count).As(out _currentValue)).FillWide(),
        Row(8,
            (slider ?? new Bar(Tone.Experience)).FillWide().As(out _slider),
            Text("", TextStyle.Count).ToRight().Wide(PercentWidth).As(out _percentValue)).FillWide()).Wide(width));

    public void Init(string barName, long maxValue, long currentValue, string valueText)
    {
        (_barName.Text, _currentValue.Text) = (barName, valueText);
        // A maximum of 0 or less gives a share of 0 instead of a division by it; the cast keeps
        // the fraction.
        var share = maxValue > 0 ? currentValue / (float)maxValue : 0;
        if (_slider is KoreanSlider graded) graded.value = share;
        else _slider.Share = share;
        // Read back from the bar, because a graded one holds the share of its current grade:
        // between thresholds 0.2 and 0.5, a share of 0.35 gives 50 percent.
        SetPercent(_slider.Share * 100);
    }

    public void Init(string barName, long maxValue, long currentValue, string valueText, float percent)
    {
        Init(barName, maxValue, currentValue, valueText);
        // Must follow the call above, which writes a percentage of its own.
        SetPercent(percent);
    }

    private void SetPercent(float percent) => _percentValue.Text = percent.ToString("0.0", QmCultureInfo.CurrentCulture) + "%";
}
