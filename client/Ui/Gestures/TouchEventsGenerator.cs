using Engine.Scenes;
using Engine.Widgets;
using Microsoft.Xna.Framework;

namespace UI;

/// <summary>
/// What the player does with the world behind the interface: taps it or drags it. A press that begins on a widget is
/// never the world's, wherever it leads. Places are pixels of the window.
/// </summary>
public sealed class TouchEventsGenerator : Component
{
    /// <summary>A quick press must go farther than a slow one to be more than a tap.</summary>
    private const float SwipeFactor = 50;

    private Screen _screen = null!;
    private Vector2 _prevSwipePos;
    private double _swipeTime;
    private bool _handleTouch, _swipe;

    public event Action<Vector2>? OnTap;
    /// <summary>The way since the last call.</summary>
    public event Action<Vector2>? OnSwipe;
    /// <summary>A swipe has ended.</summary>
    public event Action? OnUp;

    private void Initialize(Screen screen) => _screen = screen;

    protected override void OnFrame(float delta)
    {
        var (input, now) = (_screen.Input, Object.Scene.Host.Loop.Now);
        var at = input.Pointer.ToVector2();
        if (input.WasPressed(PointerButton.Left))
            (_handleTouch, _swipe, _prevSwipePos, _swipeTime) = (!_screen.Takes(input.Pointer), false, at, now);
        if (!_handleTouch) return;

        var way = at - _prevSwipePos;
        if (_swipe || way != Vector2.Zero && (now - _swipeTime) * way.LengthSquared() >= SwipeFactor)
        {
            _swipe = true;
            _prevSwipePos = at;
            if (way != Vector2.Zero) OnSwipe?.Invoke(way);
        }
        if (input.IsHeld(PointerButton.Left)) return;
        _handleTouch = false;
        if (_swipe) OnUp?.Invoke();
        else OnTap?.Invoke(at);
    }

    /// <summary>Whoever was told of a swipe is told of its end.</summary>
    protected override void OnDisable()
    {
        if (_handleTouch && _swipe) OnUp?.Invoke();
        _handleTouch = false;
    }
}
