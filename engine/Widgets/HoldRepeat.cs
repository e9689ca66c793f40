/*
 * Each press starts a routine that looks at the button at every step and ends by itself once it is
 * released, disabled or out of sight.
 */
using System.Collections;

namespace Engine.Widgets;

/// <summary>Repeats what a button does while it is held: at once, after 0.3 seconds, then ever faster.</summary>
public static class HoldRepeat
{
    private const double FirstPause = .3;

    public static T Repeats<T>(this T button, Action action) where T : Pressable
    {
        button.PressedChanged += held =>
        {
            if (held) Project.Current.Loop.Routines.Run(Repeat(button, action));
        };
        return button;
    }

    private static IEnumerator Repeat(Pressable button, Action action)
    {
        var loop = Project.Current.Loop;
        for (double start = loop.Now, next = 0; button is { IsPressed: true, Enabled: true } && button.IsSeen();)
        {
            if (loop.Now > next)
            {
                action();
                // The pause shrinks with the time held: 0.3 seconds at first, about 0.11 after one
                // second, 0.04 after two.
                next = loop.Now + FirstPause * Math.Exp(start - loop.Now);
            }
            yield return null;
        }
    }
}
