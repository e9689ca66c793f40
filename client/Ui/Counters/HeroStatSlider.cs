/*
 * Shows a skill's old value and its gain in one row: UpdateStat stores the figures and sets the
 * starting picture, then Animate passes them to a HeroStatAnimator, which drives the gain text and
 * the bar.
 */
using Engine.Painting;
using Engine.Widgets;
using QMSkills;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>One skill with what the hero has gained of it.</summary>
public sealed class HeroStatSlider : Pile, IAnimatableElement
{
    private const int IconSize = 22, NameWidth = 124, BarWidth = 200, NumberWidth = 60;

    private readonly RichLabel _valueText, _newValueText;
    private readonly Bar _slider;
    private readonly HeroStatAnimator _animator;
    private long _oldValue, _newValue, _max;

    public HeroStatSlider(string skillId)
    {
        SkillId = skillId;
        Widgets.Add(Row(8,
            Picture(Engine.Project.Get<PictureTable>()["values/" + skillId], IconSize),
            Text(SkillsManager.GetSkillName(skillId)).Wide(NameWidth),
            new Bar(Tone.Experience).Wide(BarWidth).As(out _slider),
            Text("", TextStyle.Count).ToRight().Wide(NumberWidth).As(out _valueText),
            Text("", TextStyle.Count with { Size = 17 }, Tone.Good).Wide(NumberWidth).As(out _newValueText)));
        // The animator reports plain values, so each tick divides by the _max of that moment;
        // value is a float, which keeps the fraction.
        _animator = new(_newValueText, value => _slider.Share = _max > 0 ? value / _max : 0, Engine.Project.Current.Loop.Routines);
    }

    public string SkillId { get; }
    public Widget LayoutRect => this;

    public void UpdateStat(long max, long oldValue, long newValue)
    {
        (_max, _oldValue, _newValue) = (max, oldValue, newValue);
        _slider.Share = max > 0 ? oldValue / (float)max : 0;
        (_valueText.Text, _newValueText.Text) = (ResourceHolderFormat.PriceFormat(oldValue), "+0");
    }

    /// <summary>
    /// Needs UpdateStat first. With old 40, new 60 and max 100, the text counts to "+20" and the
    /// bar ends at 0.6; without a gain the text counter never ticks and "+0" stays.
    /// </summary>
    public void Animate() => _animator.Animate("+", _oldValue, _newValue);
}
