/*
 * Shows a count as a fixed row of star icons, which Show repaints in place.
 */
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using static Engine.Widgets.Ui;

namespace UI.Talents;

/// <summary>A row of stars, of which the earned ones shine.</summary>
public sealed class StarDisplay : Pile
{
    private const int Size = 19;
    private readonly Drawn[] _stars = [.. Enumerable.Range(0, TalentProgressBar.MostStars).Select(_ => new Drawn(null, Size, Size))];

    public StarDisplay()
    {
        Widgets.Add(Row(2, _stars));
        // The stars are made without a picture, so this first call gives them one.
        Show(0);
    }

    /// <summary>
    /// Zero or less lights none, and more than MostStars lights them all.
    /// </summary>
    public void Show(int count)
    {
        foreach (var (i, star) in _stars.Index())
        {
            var isEarned = i < count;
            star.Picture = Skin.Icon("round-star", Size, isEarned ? Tone.Experience : Tone.ParchmentInk);
            star.Tint = Color.White * (isEarned ? 1 : .28f);
        }
    }
}
