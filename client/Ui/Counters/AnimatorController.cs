using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Microsoft.Xna.Framework;

namespace UI;

/// <summary>A part of a list that comes to life when the player sees it.</summary>
public interface IAnimatableElement
{
    Widget LayoutRect { get; }
    void Animate();
}

/// <summary>Starts each element of a list once, as soon as its upper edge has been scrolled into view, while the list is on the screen.</summary>
public sealed class AnimatorController(ScrollView viewbox, Routines routines)
{
    private Routine? _watch;

    /// <summary>Other elements than before; those still waiting are forgotten.</summary>
    public void Init(IEnumerable<IAnimatableElement> elements)
    {
        Stop();
        _watch = routines.Run(Watch([.. elements]));
    }

    /// <summary>The list is hidden.</summary>
    public void Stop() => _watch?.Stop();

    private IEnumerator Watch(List<IAnimatableElement> waiting)
    {
        // Before the first frame nothing has its place yet.
        do yield return null; while (viewbox.Bounds.Height == 0 && viewbox.Desktop != null);
        while (waiting.Count > 0 && viewbox.Desktop != null)
        {
            var bottom = viewbox.ToGlobal(new Point(0, viewbox.Bounds.Height)).Y;
            foreach (var element in waiting.FindAll(e => e.LayoutRect.ToGlobal(Point.Zero).Y < bottom))
            {
                waiting.Remove(element);
                element.Animate();
            }
            yield return null;
        }
    }
}
