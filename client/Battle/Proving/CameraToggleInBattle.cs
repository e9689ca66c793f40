using Engine.Boards;
using Engine.Scenes;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>Goes round four close views of a place, with nothing in the picture but land and figures, and back to the usual one.</summary>
/// <param name="subject">In the units of the battle.</param>
public sealed class CameraToggleInBattle(Camera camera, Vector3 subject, SceneObject hud, MovementGrid grid) : Component
{
    /// <summary>The camera's view is narrow: it has to stand back, and to aim higher, to take in a whole card.</summary>
    private const float Back = 2.5f, Room = 1.6f, Higher = .3f;
    /// <summary>A board has no sky, so the horizon must stay out of the picture.</summary>
    private const float LeastPitch = 24;

    /// <summary>From the subject, in the units of the battle.</summary>
    private static readonly (Vector3 Eye, float Pitch, float Yaw)[] Placements =
        [(new(3.65f, 3, 4), 30, 225), (new(-2, 4, -4), 30, 20), (new(.5f, .5f, 1.5f), 0, 200), (new(-.75f, .4f, 1), 0, 145)];

    private readonly Viewpoint _init = camera.Viewpoint;
    private int state;

    public void Toggle()
    {
        state = (state + 1) % (Placements.Length + 1);
        hud.SetActive(grid.IsShown = state == 0);
        camera.Viewpoint = state == 0 ? _init : OnBoard(Placements[state - 1]);
    }

    private Viewpoint OnBoard((Vector3 Eye, float Pitch, float Yaw) placement)
    {
        var (eye, pitch, yaw) = placement;
        var turn = Matrix.CreateFromYawPitchRoll(MathHelper.ToRadians(yaw), MathHelper.ToRadians(pitch), 0);
        var way = Vector3.Transform(Vector3.UnitZ, turn) * eye.Length();
        var target = MovementGrid.ToBoard(subject + eye + way) + Vector3.Up * Higher;
        return new(target, MovementGrid.ToBoardWay(way).Length() * Back + Room, -yaw, Math.Max(pitch, LeastPitch));
    }
}
