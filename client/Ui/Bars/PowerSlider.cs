using QMSkills;

namespace UI;

/// <summary>The graded bar for the sum of a hero's characteristics. What is poor and what is splendid depends on the level.</summary>
public sealed class PowerSlider
{
    /// <summary>In the order of the rarity of things.</summary>
    private static readonly uint[] Colours = [0x9A8D78, 0xB89A50, 0x64A544, 0x3FA09A, 0x3F87D6, 0xA34FCB, 0xF0932B];

    public PowerSlider() => SetLevel(1);

    public KoreanSlider Bar { get; } = new(Colours, 20);

    /// <returns>The sum that fills the last grade: values are shares of it.</returns>
    public int SetLevel(int level)
    {
        var thresholds = CharacteristicsDB.GetThresholds(level);
        Bar.Init([.. thresholds.Select((threshold, i) => new ColorThreshold(threshold / (float)thresholds[^1], Colours[i]))]);
        return thresholds[^1];
    }
}
