using Engine.Boards;
using Engine.Scenes;
using Microsoft.Xna.Framework;
using UI;

namespace QMCamera;

/// <summary>
/// A closer look that does not last: the view narrows to a half and goes toward the pinched place, and eases back when the
/// fingers are lifted. Its object carries a <see cref="ZoomHandler"/>, whose steps count as degrees.
/// </summary>
public sealed class PinchToZoom(Camera camera) : Component
{
    /// <summary>Reckoned for a view of 60 degrees; the camera's own narrows in proportion.</summary>
    private const float normalFOV = 60, minFOV = normalFOV * .5f, zoomBackSpeed = 100;
    /// <summary>A wheel is never lifted: it holds the view for so long after a notch.</summary>
    private const float WheelHolds = 1;

    private readonly Vector3 normalPos = camera.Target;
    private ITouches _touches = null!;
    private Vector3? targetPos;
    private float _fov = normalFOV;
    private double _heldUntil;

    private double Now => Object.Scene.Host.Loop.Now;

    private void Initialize(ITouches touches) => _touches = touches;

    protected override void OnStart() => Object.Get<ZoomHandler>()!.OnZoom += data =>
    {
        if (_touches.Fingers.Length < 2) _heldUntil = Now + WheelHolds;
        targetPos ??= normalPos + camera.ToGround(new(data.x, data.y)) - camera.Target;
        Widen(-data.delta);
    };

    protected override void OnFrame(float delta)
    {
        if (_touches.Fingers.Length >= 2 || Now < _heldUntil) return;
        targetPos = null;
        Widen(zoomBackSpeed * delta);
    }

    /// <summary>The camera goes on from where it is, so that it does not leap when it is pinched on its way back.</summary>
    private void Widen(float degrees)
    {
        var fov = Math.Clamp(_fov + degrees, minFOV, normalFOV);
        if (fov == _fov) return;
        var (place, end) = fov < _fov ? (targetPos ?? normalPos, minFOV) : (normalPos, normalFOV);
        camera.Target = Vector3.Lerp(place, camera.Target, (end - fov) / (end - _fov));
        camera.Zoom = normalFOV / (_fov = fov);
    }
}
