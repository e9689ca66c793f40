/*
 * Slides a widget between two fixed places as a list scrolls. Each Scrolled event runs Follow,
 * which compares the share left with two thresholds and calls Show or Hide. Both go through Slide,
 * which stops the running Move before it starts the next, so that two never set the position in
 * turn. IsHidden tells the goal, not the arrival: it changes before the motion.
 */
using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Microsoft.Xna.Framework;

namespace UI;

/// <summary>Slides a panel away while the player reads further down in a list, and back when he returns to its top.</summary>
public sealed class Scroll
{
    private readonly ScrollView _list;
    private readonly Widget _transformToHide;
    private readonly Point _initPosition;
    private Routine? _sliding;

    public Scroll(ScrollView list, Widget transformToHide)
    {
        (_list, _transformToHide, _initPosition) = (list, transformToHide, new(transformToHide.Left, transformToHide.Top));
        list.Scrolled += Follow;
    }

    /// <summary>Of the way down that is left, from 1 at the top to 0.</summary>
    public float ShowThreshold { get; init; } = .95f;
    /// <summary>
    /// Lies below ShowThreshold, so that small moves between the two change nothing: with Most at
    /// 200, the panel hides past Offset 30 and returns below 10.
    /// </summary>
    public float HideThreshold { get; init; } = .85f;
    public Point MoveToPos { get; init; } = new(0, -13);
    public float MoveTiming { get; init; } = .3f;
    public bool IsHidden { get; private set; }

    public void Show() => Slide(isHidden: false);
    public void Hide() => Slide(isHidden: true);

    private void Follow()
    {
        // A list with nothing to scroll counts as being at its top; 0 / 0 would give NaN.
        var left = _list.Most == 0 ? 1 : 1 - (float)_list.Offset / _list.Most;
        if (left > ShowThreshold && IsHidden) Show();
        else if (left < HideThreshold && !IsHidden) Hide();
    }

    private void Slide(bool isHidden)
    {
        IsHidden = isHidden;
        _sliding?.Stop();
        _sliding = Engine.Project.Current.Loop.Routines.Run(isHidden ? Move(_initPosition, MoveToPos) : Move(MoveToPos, _initPosition));
    }

    private IEnumerator Move(Point from, Point to)
    {
        var loop = Engine.Project.Current.Loop;
        for (var (begin, t) = (loop.Now, 0f); t < 1;)
        {
            // Capped at 1, so that the last step lands on the goal however late its frame comes.
            t = Math.Min(1, (float)(loop.Now - begin) / MoveTiming);
            var place = Vector2.Lerp(from.ToVector2(), to.ToVector2(), t);
            (_transformToHide.Left, _transformToHide.Top) = ((int)place.X, (int)place.Y);
            if (t < 1) yield return null;
        }
    }
}
