/*
 * Runs one flight as a coroutine: each frame it steps along the straight line from start to goal,
 * lifts the shown missile onto an arc, and drags a trail of light along.
 */
using System.Collections;
using Engine.Loop;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>Something that flies at a foe.</summary>
public sealed class ProjectileFx(Arena arena, Emitters lights, MissileLook look)
{
    /// <summary>
    /// Arrived is compared with a squared distance, so the flight ends within about .45 units of
    /// the goal.
    /// </summary>
    private const float Arrived = .2f, Height = 1;

    /// <summary>Ends when it arrives, before its trail is gone. From and to are places on the ground, in the units of the battle.</summary>
    public IEnumerator Fire(Vector3 from, Vector3 toPosition, GameLoop loop)
    {
        var (start, goal, speed) = (from + Vector3.Up * Height, toPosition + Vector3.Up * Height, look.Speed);
        var (at, whole) = (start, Vector3.Distance(start, goal));
        var missile = new Missile(arena.Board, look, MovementGrid.ToBoard(start), MovementGrid.ToBoardWay(goal - start));
        var trail = lights.Play(look.Light, missile.Place);
        arena.Board.Drawing += missile.Draw;
        try
        {
            do
            {
                var (way, step) = (goal - at, speed * loop.Delta);
                // The last step lands on the goal instead of overshooting it.
                at = way.Length() <= step ? goal : at + Vector3.Normalize(way) * step;
                // Acceleration is a factor per sixtieth of a second; a frame of 1/30 s applies it
                // twice.
                speed *= MathF.Pow(look.Acceleration, loop.Delta * 60);
                var part = whole > 0 ? Vector3.Distance(start, at) / whole : 1;
                // The lift 4p(1-p) is 0 at both ends and 1 halfway: whole 10 and Arc .2 give 2
                // units there.
                missile.MoveTo(MovementGrid.ToBoard(at + Vector3.Up * (look.Arc * whole * 4 * part * (1 - part))));
                trail.Place = missile.Place;
                arena.Board.Change();
                yield return null;
            }
            while (Vector3.DistanceSquared(at, goal) > Arrived);
        }
        finally
        {
            // Runs also when the coroutine is disposed early, so the board does not go on drawing
            // a dead missile.
            arena.Board.Drawing -= missile.Draw;
            lights.StopLooping(trail);
        }
    }
}
