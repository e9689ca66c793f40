using System.Collections;
using Engine.Boards;
using Engine.Loop;
using Engine.Scenes;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>A ring of shields that comes down on a troop, turns around it while it defends itself, and flashes when it is hit.</summary>
public sealed class BattleStanceEffect(Emitters lights, Piece piece) : Component
{
    private const float activateSpeed = 1, Arrived = .1f;
    private static readonly Vector3 initPos = Vector3.Up * 2;

    private Emitter? _ring;
    private Routine? _drop;

    /// <summary>The newest word counts, whatever an older one still does.</summary>
    public void SetActive(bool value)
    {
        _drop?.Stop();
        if (_ring != null) lights.StopLooping(_ring);
        _ring = value ? lights.Play("stance", piece, MovementGrid.ToBoardWay(initPos)) : null;
        if (_ring != null) _drop = Run(Activate(_ring));
    }

    public void OnHit()
    {
        if (_ring != null) lights.Play("parry", piece);
    }

    /// <summary>Ever slower, the nearer it comes.</summary>
    private IEnumerator Activate(Emitter ring)
    {
        for (var height = initPos.Y; height > Arrived;)
        {
            height *= MathF.Exp(-activateSpeed * Object.Scene.Host.Loop.Delta);
            ring.Place = MovementGrid.ToBoardWay(Vector3.Up * height);
            lights.Wake();
            yield return null;
        }
    }
}
