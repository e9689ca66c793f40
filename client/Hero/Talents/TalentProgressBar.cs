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

    public void SetStars(TalentDetailed card)
    {
        // A skill grows from its first talent to its last, whatever tiers lie between.
        var (stars, most) = card.currentTalent.Type == TalentType.Skill ? (card.Steps, GetLastLevel(card.talentGroup)) : (card.Stars, MostStars);
        _slider.SetValue(stars / (float)most, card.IsNew || card.Learned ? 0 : 1f / most);
        _slider.Text = Say("talents.bars.stars").Fill(stars);
    }

    /// <summary>The talents of a skill are numbered; where they are not, each is a step.</summary>
    public static int GetLastLevel(TalentGroup talents)
    {
        var (last, from) = (talents.GetLast(TalentTag.Skill).id, talents.Id.Length + 1);
        return last.Length > from && int.TryParse(last.AsSpan(from), NumberStyles.None, CultureInfo.InvariantCulture, out var level) && level > 0
            ? level : talents.GetTalentCount(TalentTag.Skill);
    }
}
