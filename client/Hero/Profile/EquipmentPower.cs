using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Profile;

/// <summary>How strong the hero is for its level: a bar that fills anew, in another colour, for each grade.</summary>
public sealed class EquipmentPower : Pile
{
    private const int AnimationIterations = 120, PercentWidth = 62;

    private readonly PowerSlider _slider = new();
    private readonly RichLabel _percent, _totalScore;
    private readonly DelayCounter _timer = new(Engine.Project.Current.Loop.Routines);
    private float _previousValue;

    public EquipmentPower()
    {
        Widgets.Add(Row(12,
            Icon("biceps", 22, Tone.TextGold), Text(Say("hero.profile.total-stats"), TextStyle.Caption),
            Text("", TextStyle.Count).Named("power.total").As(out _totalScore),
            _slider.Bar.FillWide(),
            Text("", TextStyle.Count).ToRight().Wide(PercentWidth).Named("power.percent").As(out _percent)).FillWide());
        _timer.OnTick += UpdateSliderValue;
        this.Tip(Say("tooltip.power"));
    }

    /// <summary>The bar moves there from where it is.</summary>
    public void Init(long statsSum, int level)
    {
        var top = (float)_slider.SetLevel(level);
        _totalScore.Text = ResourceHolderFormat.PriceFormat(statsSum);
        UpdateSliderValue(_previousValue); // the same value means something else at another level
        var end = statsSum / top;
        _timer.Init(_previousValue, end, (end - _previousValue) / AnimationIterations);
        _timer.Start();
    }

    private void UpdateSliderValue(float value)
    {
        _slider.Bar.value = value;
        _percent.Text = (_slider.Bar.value * 100).ToString("0.0", QmCultureInfo.CurrentCulture) + "%";
        _previousValue = value;
    }
}
