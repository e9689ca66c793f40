using Engine.Widgets;

namespace UI;

/// <summary>From this value on things have this colour.</summary>
public readonly record struct ColorThreshold(float Threshold, uint Color);

/// <summary>A bar that fills anew, in another colour, for each grade that a value has passed.</summary>
/// <param name="backgroundColors">Behind the filling, one for each grade.</param>
public sealed class KoreanSlider(IReadOnlyList<uint> backgroundColors, int height = 18) : Bar(backgroundColors[0], height)
{
    private IReadOnlyList<ColorThreshold> _gradeThresholds = [];

    /// <param name="thresholds">The lowest first.</param>
    public void Init(IReadOnlyList<ColorThreshold> thresholds) => _gradeThresholds = thresholds;

    /// <summary>Is given a value and tells how much of its grade is full.</summary>
    public float value
    {
        get => Share;
        set
        {
            if (_gradeThresholds.Count == 0)
            {
                Share = 0;
                return;
            }
            var grade = 0;
            while (grade < _gradeThresholds.Count - 1 && _gradeThresholds[grade].Threshold <= value) grade++;
            var before = Math.Max(grade - 1, 0);
            var (from, to) = (_gradeThresholds[before].Threshold, _gradeThresholds[grade].Threshold);
            (Colour, BeyondColour, Beyond) = (_gradeThresholds[grade].Color, backgroundColors[Math.Min(before, backgroundColors.Count - 1)], 1);
            Share = to > from ? (value - from) / (to - from) : value < to ? 0 : 1;
        }
    }
}
