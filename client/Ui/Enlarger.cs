using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Microsoft.Xna.Framework;

namespace UI;

/// <summary>A picture that slowly lights up in red under the pointer, and fades again from as far as it has come.</summary>
public sealed class Enlarger : Pile
{
    private readonly Drawn _image;
    private readonly float _time;
    private Routine? _changing;
    private float _level;

    /// <param name="time">Seconds from nothing to full red.</param>
    public Enlarger(Drawn image, float time = .5f)
    {
        (_image, _time, image.Tint) = (image, time, Color.Transparent);
        Widgets.Add(image);
        MouseEntered += (_, _) => Turn(1);
        MouseLeft += (_, _) => Turn(0);
    }

    public override bool InputFallsThrough(Point place) => false;

    private void Turn(float goal)
    {
        _changing?.Stop();
        _changing = Engine.Project.Current.Loop.Routines.Run(Approach(goal));
    }

    private IEnumerator Approach(float goal)
    {
        while (_level != goal)
        {
            yield return null;
            var step = Engine.Project.Current.Loop.Delta / _time;
            _level = goal > _level ? MathF.Min(goal, _level + step) : MathF.Max(goal, _level - step);
            _image.Tint = Color.Red * _level;
        }
    }
}
