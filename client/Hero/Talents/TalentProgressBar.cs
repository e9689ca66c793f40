using System.Globalization;
using Engine.Painting;
using Engine.Widgets;
using Skills;

namespace UI.Talents;

/// <summary>The stars that something has earned, and in green the one that the next talent adds.</summary>
public sealed class TalentProgressBar : Pile
{
    /// <summary>Of creatures and spells, in each tier.</summary>
    public const int MostStars = 5;

    private readonly DeltaSlider _slider = new(Tone.Experience, 21);

    public TalentProgressBar() => Widgets.Add(_slider.FillWide());

    public void SetStars(TalentDetailed card, int most)
    {
        _slider.SetValue(card.Stars / (float)most, card.IsNew || card.Learned ? 0 : 1f / most);
        _slider.Text = Say("talents.bars.stars").Fill(card.Stars);
    }

    /// <summary>Skills without tiers go on to their last level. Their talents are numbered; where they are not, each is a step.</summary>
    public static int GetLastLevel(TalentGroup talents, Talent talent)
    {
        if (talents.GetTalentCount(TalentTag.Tier) > 1) return MostStars;
        var (last, from) = (talents.GetTalentSequence(talent.tag)[^1].id, talents.Id.Length + 1);
        return last.Length > from && int.TryParse(last.AsSpan(from), NumberStyles.None, CultureInfo.InvariantCulture, out var level) && level > 0
            ? level : talents.GetTalentCount(TalentTag.Skill);
    }
}
