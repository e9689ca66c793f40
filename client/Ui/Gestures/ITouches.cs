using Engine.Widgets;
using Microsoft.Xna.Framework;

namespace UI;

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <summary>A finger on the screen, in pixels of the window.</summary>
/// <param name="Delta">How far it has gone since the last frame.</param>
public readonly record struct Finger(Vector2 Position, Vector2 Delta, TouchPhase Phase, int TapCount = 1);

/// <summary>What the player's fingers do in this frame.</summary>
public interface ITouches
{
    ReadOnlySpan<Finger> Fingers { get; }
    /// <summary>The place belongs to a widget and not to the world behind it.</summary>
    bool IsOverInterface(Vector2 position);
    /// <summary>Where a pointer rests that touches nothing; fingers leave none.</summary>
    Vector2? Pointer => null;
    /// <summary>Notches of the wheel, and where it was turned.</summary>
    (float Notches, Vector2 At) Wheel { get; }
}

/// <summary>On the desktop the left button is the one finger, and the wheel takes the place of two.</summary>
public sealed class MouseTouches(Screen screen) : ITouches
{
    private readonly Finger[] _finger = new Finger[1];

    public ReadOnlySpan<Finger> Fingers
    {
        get
        {
            var input = screen.Input;
            TouchPhase phase;
            if (input.WasPressed(PointerButton.Left)) phase = TouchPhase.Began;
            else if (input.WasReleased(PointerButton.Left)) phase = TouchPhase.Ended;
            else if (!input.IsHeld(PointerButton.Left)) return [];
            else phase = input.Moved == Point.Zero ? TouchPhase.Stationary : TouchPhase.Moved;
            _finger[0] = new(input.Pointer.ToVector2(), input.Moved.ToVector2(), phase);
            return _finger;
        }
    }

    public bool IsOverInterface(Vector2 position) => screen.Takes(position.ToPoint()) || Pressable.IsDoubled(position.ToPoint());

    public Vector2? Pointer => Fingers is [] ? screen.Input.Pointer.ToVector2() : null;

    public (float Notches, Vector2 At) Wheel => (screen.Input.Wheel, screen.Input.Pointer.ToVector2());
}
