using Engine;
using Engine.Boards;
using Engine.Scenes;
using Microsoft.Xna.Framework;
using UI;

namespace QMCamera;

/// <summary>
/// A camera that zooms by going along a path. It rests at a quarter of the way: from farther out it comes back, nearer it
/// stays. A finger pulls it aside, the less the nearer it is, and it springs back. Its object carries the gestures.
/// </summary>
public sealed class CameraManipulator(Camera camera, Viewpoint far, Viewpoint near) : Component
{
    /// <summary>Times are parts of the path: 0 is its far end, 1 the near one.</summary>
    private const float minPrefferedTiming = .25f, zoomSpeed = 1, zoomBackSpeed = .4f;
    private const float swipeBackSpeed = 2, Leash = 15;
    /// <summary>The finger's way grows with the time of a frame already.</summary>
    private const float FrameTime = 1f / 60;

    private ITouches _touches = null!;
    private float _time;
    private Vector3 _pulled;

    private float swipeFactor => Math.Max(_time - minPrefferedTiming, 0) / (1 - minPrefferedTiming);

    public void OnPinch(float delta) => SetAnimationTime(zoomSpeed * delta);

    /// <param name="delta">In pixels of the window.</param>
    public void OnSwipe(Vector2 delta)
    {
        Log.Info("CameraManipulator.OnSwipe");
        if (_pulled.Length() >= (1 - swipeFactor) * Leash) return;
        var way = new Vector3(delta.X, 0, delta.Y) * FrameTime * swipeBackSpeed;
        Log.Info(FormattableString.Invariant($"CameraManipulator.OnSwipe move camera by {way.Length()}"));
        _pulled -= way;
    }

    private void Initialize(ITouches touches) => _touches = touches;

    protected override void OnStart()
    {
        Object.Get<ZoomHandler>()!.OnZoom += data => OnPinch(data.delta);
        Object.Get<TouchEventsGenerator>()!.OnSwipe += OnSwipe;
        SetAnimationTime(minPrefferedTiming);
    }

    protected override void OnFrame(float delta)
    {
        if (_touches.Fingers.Length < 2) CheckForPrefferedTiming(delta);
        if (_touches.Fingers.IsEmpty) BackToTargetPos(delta);
        var onPath = Viewpoint.Lerp(far, near, _time);
        camera.Viewpoint = onPath with { Target = onPath.Target + _pulled };
    }

    private void SetAnimationTime(float deltaTime) => _time = Math.Clamp(_time + deltaTime, 0, 1);

    private void CheckForPrefferedTiming(float delta)
    {
        if (_time < minPrefferedTiming) _time = Math.Min(minPrefferedTiming, _time + zoomBackSpeed * delta);
    }

    private void BackToTargetPos(float delta)
    {
        var step = Math.Min(1, delta * swipeBackSpeed);
        _pulled = _pulled.Length() < step ? Vector3.Zero : _pulled * (1 - step);
    }
}
