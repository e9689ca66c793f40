/*
 * Draws progress through a talent group as a bar with gems on it. InitWith can be called again for
 * another group: it sets the bar from the learned steps, then places and tints one gem for each
 * tier by means of GetPlace.
 */
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Skills;
using static Engine.Widgets.Ui;

namespace UI.Talents;

/// <summary>The whole way of a talent from its first step to its last, with a gem wherever a new tier begins.</summary>
public sealed class TierSlider : Pile
{
    private const int Thickness = 13, Gem = 22;
    private readonly int _width;
    private readonly Bar _way;
    /// <summary>
    /// Grows to the largest number of tiers shown so far; gems left over are hidden and used again
    /// later.
    /// </summary>
    private readonly List<Drawn> _gems = [];

    public TierSlider(int width)
    {
        _width = width;
        Widgets.Add(new Bar(Tone.Experience, Thickness).Wide(width).At(Spot.Left).As(out _way));
        this.Sized(width, Gem);
    }

    public void InitWith(TalentGroup talents, Func<string, bool> isLearned)
    {
        var (steps, tiers) = (talents.GetTalentSequence(TalentTag.Skill), talents.GetTalentSequence(TalentTag.Tier));
        // A float, so that the divisions below keep their fractions. With 3 of 10 steps learned
        // the bar gets .3, and .4 for the step that comes next.
        float known = steps.Count(step => isLearned(step.id));
        (_way.Share, _way.Beyond, _way.BeyondColour) = (known / steps.Count, (known + 1) / steps.Count, Tone.Good);
        while (_gems.Count < tiers.Count)
        {
            _gems.Add(new(Skin.Knob, Gem, Gem));
            Widgets.Add(_gems[^1]);
        }
        foreach (var (i, gem) in _gems.Index())
        {
            gem.Visible = i < tiers.Count;
            if (!gem.Visible) continue;
            // Half a gem is taken off to centre it on its place: at .5 of a width of 200 it starts
            // at 100 - 11 = 89.
            gem.Left = (int)(_width * GetPlace(talents, tiers[i])) - Gem / 2;
            gem.Tint = Color.White * (isLearned(tiers[i].id) ? 1 : .5f);
        }
    }

    /// <summary>As a share of the way: right behind what the tier requires.</summary>
    public static float GetPlace(TalentGroup talents, Talent tier)
    {
        var steps = talents.GetTalentSequence(TalentTag.Skill);
        // The last required step counts. If that is the fourth of ten, its index is 3 and the
        // place is .4. A tier that requires none of the steps gets index 0, the same as one that
        // requires the first.
        var required = steps.Index().LastOrDefault(step => tier.requierments.Contains(step.Item.id)).Index;
        return (required + 1) / (float)steps.Count;
    }
}
