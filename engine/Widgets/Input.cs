using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Myra;

namespace Engine.Widgets;

public enum PointerButton { Left, Right, Middle }

/// <summary>What the player's hands hold at one moment.</summary>
public sealed class InputState
{
    public Point Pointer;
    /// <summary>Adds up, 120 for each notch of the wheel.</summary>
    public int Wheel;
    public readonly bool[] Buttons = new bool[3], Keys = new bool[256];
}

/// <summary>Where input comes from: the real devices, or the hands of a test.</summary>
public interface IInputDevice
{
    /// <summary>Fills in everything; presses that came and went since the last call count as held once.</summary>
    void Read(InputState state);
    string Clipboard { get; set; }
}

/// <summary>The one source of input, for the interface and for the world behind it.</summary>
public sealed class Input
{
    private const int Notch = 120;
    private readonly bool[] _tapped = new bool[256], _fresh = new bool[256];
    private InputState _now = new(), _before = new();
    private bool _clicked, _rightClicked, _polled;
    private int _tab;

    internal Input(IInputDevice device)
    {
        Device = device;
        MyraEnvironment.MouseInfoGetter = () =>
        {
            // Only the left button: the library would press buttons with the others too.
            var left = _now.Buttons[(int)PointerButton.Left] || _clicked;
            _clicked = false;
            return new() { Position = _now.Pointer, IsLeftButtonDown = left, Wheel = _now.Wheel };
        };
        MyraEnvironment.DownKeysGetter = keys =>
        {
            for (var i = 0; i < keys.Length; i++) keys[i] = _now.Keys[i] || _tapped[i];
            _tapped.CopyTo(_fresh, 0);
            Array.Clear(_tapped);
            keys[(int)Keys.Tab] = false; // the library would lead the focus behind dialogs
        };
    }

    public IInputDevice Device { get; set; }

    /// <summary>In pixels of the window.</summary>
    public Point Pointer => _now.Pointer;
    /// <summary>How far it has gone since the last look.</summary>
    public Point Moved => _now.Pointer - _before.Pointer;
    /// <summary>How far the wheel was turned since the last look; away from the player is positive.</summary>
    public float Wheel => (_now.Wheel - _before.Wheel) / (float)Notch;

    public bool IsHeld(PointerButton button) => _now.Buttons[(int)button];
    public bool WasPressed(PointerButton button) => _now.Buttons[(int)button] && !_before.Buttons[(int)button];
    public bool WasReleased(PointerButton button) => !_now.Buttons[(int)button] && _before.Buttons[(int)button];
    public bool IsHeld(Keys key) => _now.Keys[(int)key];
    public bool WasPressed(Keys key) => _now.Keys[(int)key] && !_before.Keys[(int)key];

    /// <summary>
    /// Looks at the devices. The window calls it once at the start of each update; if it does not, the interface looks
    /// before it draws.
    /// </summary>
    public void Poll()
    {
        (_now, _before) = (_before, _now);
        Device.Read(_now);
        // Several updates may pass before the interface hears of anything.
        _clicked |= WasPressed(PointerButton.Left);
        _rightClicked |= WasPressed(PointerButton.Right);
        for (var i = 0; i < _tapped.Length; i++) _tapped[i] |= _now.Keys[i] && !_before.Keys[i];
        if (WasPressed(Keys.Tab)) _tab = IsHeld(Keys.LeftShift) || IsHeld(Keys.RightShift) ? -1 : 1;
        _polled = true;
    }

    internal void PollIfStale()
    {
        if (!_polled) Poll();
        _polled = false;
    }

    /// <summary>Pressed anew, not repeated while it is held.</summary>
    internal bool IsFresh(Keys key) => _fresh[(int)key];

    /// <summary>Where Tab leads: 1 on, -1 back, 0 when it was not pressed.</summary>
    internal int TakeTab()
    {
        var way = _tab;
        _tab = 0;
        return way;
    }

    internal bool TakeRightClick()
    {
        var clicked = _rightClicked;
        _rightClicked = false;
        return clicked;
    }
}
