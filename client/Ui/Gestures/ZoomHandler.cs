using Engine.Scenes;
using Microsoft.Xna.Framework;

namespace UI;

/// <summary>The middle of the gesture in pixels of the window, and how far it opened in this frame.</summary>
public readonly record struct ZoomEventData(float x, float y, float delta);

/// <summary>Two fingers, or the wheel of the mouse, zoom the world.</summary>
public sealed class ZoomHandler : Component
{
    private ITouches _touches = null!;
    private bool _isZooming;

    public event Action<ZoomEventData>? OnBeginZoom, OnZoom;
    public event Action? OnEndZoom;

    public float MouseScrollStep { get; init; } = 0.1f;
    public float PitchStep { get; init; } = 0.1f;

    private void Initialize(ITouches touches) => _touches = touches;

    protected override void OnFrame(float delta)
    {
        if (_touches.Fingers is [var first, var second, ..])
        {
            var data = Pinch(first, second);
            if (!_isZooming)
            {
                _isZooming = true;
                OnBeginZoom?.Invoke(data);
            }
            OnZoom?.Invoke(data);
        }
        else EndZoom();

        var (notches, at) = _touches.Wheel;
        // Over a list the wheel scrolls the list.
        if (notches == 0 || _touches.IsOverInterface(at)) return;
        var turned = new ZoomEventData(at.X, at.Y, notches * MouseScrollStep);
        OnBeginZoom?.Invoke(turned);
        OnZoom?.Invoke(turned);
        OnEndZoom?.Invoke();
    }

    protected override void OnDisable() => EndZoom();

    private void EndZoom()
    {
        if (!_isZooming) return;
        _isZooming = false;
        OnEndZoom?.Invoke();
    }

    private ZoomEventData Pinch(Finger first, Finger second)
    {
        var middle = (first.Position + second.Position) * 0.5f;
        var before = Vector2.Distance(first.Position - first.Delta, second.Position - second.Delta);
        return new(middle.X, middle.Y, (Vector2.Distance(first.Position, second.Position) - before) * PitchStep);
    }
}
