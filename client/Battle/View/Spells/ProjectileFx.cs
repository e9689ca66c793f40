/*
 * Flies one missile to a fixed goal as a routine. Each frame it steps in battle units, gives arrow
 * and light the same place in board units, and asks for a redraw.
 */
using System.Collections;
using Engine.Loop;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>Something that flies at a foe and grows ever faster.</summary>
public sealed class ProjectileFx(Arena arena, Emitters lights, MissileLook look)
{
    /// <summary>
    /// Arrived is held against a squared distance, so the flight ends within about .45 of the goal.
    /// </summary>
    private const float Arrived = .2f, Height = 1;

    /// <summary>Ends when it arrives, before its trail is gone.</summary>
    public IEnumerator Fire(Vector3 from, Vector3 toPosition, GameLoop loop)
    {
        var (at, goal, speed) = (from + Vector3.Up * Height, toPosition + Vector3.Up * Height, look.Speed);
        var missile = new Missile(arena.Board) { Place = MovementGrid.ToBoard(at), Way = MovementGrid.ToBoardWay(goal - at) };
        var trail = lights.Play(look.Light, missile.Place);
        arena.Board.Drawing += missile.Draw;
        try
        {
            do
            {
                var (way, step) = (goal - at, speed * loop.Delta);
                // The last step lands on the goal instead of passing it, which also keeps a zero
                // way from being normalized.
                at = way.Length() <= step ? goal : at + Vector3.Normalize(way) * step;
                // The factor holds for 1/60 s: a frame of 1/30 s applies it squared.
                speed *= MathF.Pow(look.Acceleration, loop.Delta * 60);
                missile.Place = trail.Place = MovementGrid.ToBoard(at);
                arena.Board.Change();
                yield return null;
            }
            while (Vector3.DistanceSquared(at, goal) > Arrived);
        }
        finally
        {
            arena.Board.Drawing -= missile.Draw;
            lights.StopLooping(trail);
        }
    }
}
