using System.Collections;
using Engine.Loop;
using Microsoft.Xna.Framework;
using Myra.Graphics2D;

namespace UI;

/// <summary>Something that flies about its place for a moment and is gone. The pointer does not feel it.</summary>
public abstract class Flurry(float duration) : Widget
{
    private Routine? _flying;
    private float _passed = float.MaxValue;

    public void Burst()
    {
        _flying?.Stop();
        _flying = Engine.Project.Current.Loop.Routines.Run(Fly());
    }

    public override bool InputFallsThrough(Point place) => true;

    public override void InternalRender(RenderContext context)
    {
        if (_passed <= duration) Draw(context, _passed);
    }

    /// <param name="passed">Seconds since it began.</param>
    protected abstract void Draw(RenderContext context, float passed);

    private IEnumerator Fly()
    {
        for (_passed = 0; _passed < duration; _passed += Engine.Project.Current.Loop.Delta) yield return null;
        _passed = float.MaxValue;
    }
}
