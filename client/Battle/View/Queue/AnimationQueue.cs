using System.Collections;
using Engine.Loop;

namespace Quillmere.Battle;

/// <summary>Deeds come faster than they can be seen: here they wait and are shown one after the other.</summary>
/// <param name="run">Starts a routine that reports by itself when it fails; the next deed then takes its turn.</param>
public sealed class AnimationQueue(Func<IEnumerator, Routine> run)
{
    private readonly Queue<BattleAnimation> _waiting = [];

    /// <summary>Something is shown or about to be.</summary>
    public bool IsLooping { get; private set; }

    public void Add(BattleAnimation animation)
    {
        _waiting.Enqueue(animation);
        if (!IsLooping) run(Loop());
    }

    private IEnumerator Loop()
    {
        IsLooping = true;
        while (_waiting.TryDequeue(out var animation))
        {
            yield return run(animation.Execute());
            animation.Finish();
        }
        IsLooping = false;
    }
}
