using System.Collections;
using Engine.Boards;
using Engine.Scenes;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>Lets the ground tremble, wherever the camera stands or goes meanwhile.</summary>
public sealed class CameraShaker(Camera camera) : Component
{
    private const float Turns = 12;

    private bool isShaking;

    /// <summary>A second shake during the first is not felt.</summary>
    /// <param name="ampl">In the units of the battle.</param>
    /// <param name="time">Seconds, however fast anybody moves.</param>
    public void ShakeMainCamera(float ampl, float time)
    {
        if (!isShaking) Run(Shake(MovementGrid.ToBoardWay(new(ampl, 0, 0)).X, time));
    }

    private IEnumerator Shake(float maxAmpl, float time)
    {
        var loop = Object.Scene.Host.Loop;
        isShaking = true;
        for (var end = loop.Now + time; loop.Now < end;)
        {
            var left = (float)(end - loop.Now) / time;
            var (sin, cos) = MathF.SinCos(left * Turns * MathF.Tau);
            camera.Jolt = new Vector3(sin, cos, cos) * (maxAmpl * left);
            yield return null;
        }
        (camera.Jolt, isShaking) = (default, false);
    }
}
