using Engine.Scenes;
using Microsoft.Xna.Framework;

namespace UI;

/// <summary>
/// What one finger does to the world: it taps or it swipes. A touch belongs to where it began, so one that began on a
/// widget is not heard here, and a swipe may go on over widgets.
/// </summary>
public sealed class TouchEventsGenerator : Component
{
    /// <summary>The longer a finger has been down, the less it must move to swipe.</summary>
    private const float SwipeFactor = 50;

    private ITouches _touches = null!;
    private Vector2? _prevSwipePos;
    private bool _handleTouch, _swipe;
    private double _swipeTime;

    public event Action<Vector2>? OnTap;
    /// <summary>The way since the last frame.</summary>
    public event Action<Vector2>? OnSwipe;
    /// <summary>A touch that was no tap has ended.</summary>
    public event Action? OnUp;

    private double Now => Object.Scene.Host.Loop.Now;

    private void Initialize(ITouches touches) => _touches = touches;

    protected override void OnFrame(float delta)
    {
        var fingers = _touches.Fingers;
        if (fingers.Length == 1) Follow(fingers[0]);
        // Two fingers zoom. The one that stays afterwards may swipe on from where it is, but it does not tap.
        else if (fingers.Length > 1) (_prevSwipePos, _swipe) = (null, _handleTouch);
    }

    /// <summary>Whoever follows a swipe must not wait for its end for ever.</summary>
    protected override void OnDisable()
    {
        if (_handleTouch && _swipe) End(null);
        _handleTouch = false;
    }

    private void Follow(Finger finger)
    {
        if (finger.Phase == TouchPhase.Began)
        {
            _handleTouch = !_touches.IsOverInterface(finger.Position);
            (_prevSwipePos, _swipeTime, _swipe) = (finger.Position, Now, false);
        }
        else if (!_handleTouch) return;
        else if (finger.Phase == TouchPhase.Moved) Move(finger.Position);
        else if (finger.Phase == TouchPhase.Ended) End(finger.TapCount == 1 && !_swipe ? finger.Position : null);
        else if (finger.Phase == TouchPhase.Canceled) End(null);
    }

    private void Move(Vector2 to)
    {
        var way = to - (_prevSwipePos ?? to);
        if (!_swipe && (Now - _swipeTime) * way.LengthSquared() < SwipeFactor) return;
        (_swipe, _prevSwipePos) = (true, to);
        if (way != Vector2.Zero) OnSwipe?.Invoke(way);
    }

    private void End(Vector2? tap)
    {
        (_handleTouch, _swipe, _prevSwipePos) = (false, false, null);
        if (tap is { } place) OnTap?.Invoke(place);
        else OnUp?.Invoke();
    }
}
