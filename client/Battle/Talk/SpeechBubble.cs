/*
 * Holds a hidden bubble with a leader's picture and mood icon, which Show, a routine stepped once
 * a frame, fills, reveals, moves and fades by its age, and hides again at the end.
 */
using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>What one of the two leaders says with a face.</summary>
internal sealed class SpeechBubble
{
    private const float ShowTime = 1.5f, HideTime = .6f, Growth = .15f;
    private const int Size = 112, Picture = 66, Mood = 32;

    private readonly Drawn _picture, _mood;
    private readonly Widget _face;

    public SpeechBubble(bool isLeft, string name) => Widget = new Ghost(Layers(
        new Drawn(isLeft ? Skin.Bubble : Skin.BubbleRight, Size, Size),
        Layers(
            new Drawn(null, Picture, Picture).At(Spot.Middle).As(out _picture),
            new Drawn(null, Mood, Mood).At(Spot.TopRight).As(out _mood))
            .Sized(Picture + 14, Picture + 8).At(Spot.Bottom, bottom: 8).As(out _face)))
        .Named(name).Hidden();

    public Widget Widget { get; }

    public IEnumerator Show(BattleFace face, Figure figure, GameLoop loop)
    {
        (_picture.Picture, _mood.Picture) = (Skin.Figure(figure, Picture), face.Mood == "" ? null : Skin.Icon(face.Mood, Mood, face.Colour));
        Widget.Visible = true;
        for (var (began, age) = (loop.Now, 0f); age < ShowTime + HideTime; age = (float)(loop.Now - began))
        {
            // The smaller of two ramps wins: up over Growth, and down over HideTime once ShowTime
            // has passed. At age .075 that gives .5, at 1 it is cut to 1, and at 1.8 it is 1 - .3
            // / .6 = .5.
            Widget.Opacity = Math.Clamp(Math.Min(age / Growth, 1 - (age - ShowTime) / HideTime), 0, 1);
            var (x, y) = face.Move(age);
            (_face.Left, _face.Top) = ((int)MathF.Round(x), (int)MathF.Round(y));
            yield return null;
        }
        Widget.Visible = false;
    }
}
