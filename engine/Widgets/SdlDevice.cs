using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;

namespace Engine.Widgets;

/// <summary>
/// Mouse, keyboard and clipboard, with what the game framework does not tell: clicks and keys shorter than a frame,
/// letter keys under a keyboard without Latin letters, and the pointer while a button is held. It asks the same library
/// that owns the window.
/// </summary>
internal sealed unsafe class SdlDevice : IInputDevice
{
    private const uint KeyDown = 0x300, MouseButtonDown = 0x401;
    private const int ScanCodeOfA = 4, Letters = 26;

    private static readonly delegate* unmanaged[Cdecl]<int*, byte*> GetKeyboardState =
        (delegate* unmanaged[Cdecl]<int*, byte*>)Sdl.Find("SDL_GetKeyboardState");
    private static readonly delegate* unmanaged[Cdecl]<int, int> GetKeyFromScancode =
        (delegate* unmanaged[Cdecl]<int, int>)Sdl.Find("SDL_GetKeyFromScancode");
    private static readonly delegate* unmanaged[Cdecl]<int*, int*, uint> GetMouseState =
        (delegate* unmanaged[Cdecl]<int*, int*, uint>)Sdl.Find("SDL_GetMouseState");
    private static readonly delegate* unmanaged[Cdecl]<nint> GetClipboardText =
        (delegate* unmanaged[Cdecl]<nint>)Sdl.Find("SDL_GetClipboardText");
    private static readonly delegate* unmanaged[Cdecl]<byte*, int> SetClipboardText =
        (delegate* unmanaged[Cdecl]<byte*, int>)Sdl.Find("SDL_SetClipboardText");
    private static readonly delegate* unmanaged[Cdecl]<nint, void> Free =
        (delegate* unmanaged[Cdecl]<nint, void>)Sdl.Find("SDL_free");

    // What the watch saw since the last look.
    private static int _clicked, _clickX, _clickY, _letters;

    private readonly HashSet<Keys> _tapped = [];
    private readonly Game _game;

    public SdlDevice(Game game)
    {
        _game = game;
        game.Window.KeyDown += (_, e) => _tapped.Add(e.Key);
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, byte*, int>, nint, void>)Sdl.Find("SDL_AddEventWatch"))(&Watch, 0);
    }

    public string Clipboard
    {
        get
        {
            var text = GetClipboardText();
            try { return Marshal.PtrToStringUTF8(text) ?? ""; }
            finally { Free(text); }
        }
        set
        {
            var text = Marshal.StringToCoTaskMemUTF8(value);
            _ = SetClipboardText((byte*)text);
            Marshal.FreeCoTaskMem(text);
        }
    }

    public void Read(InputState state)
    {
        var mouse = Mouse.GetState();
        int x, y;
        _ = GetMouseState(&x, &y);
        state.Pointer = new(x, y);
        state.Wheel = mouse.ScrollWheelValue;
        var clicked = Interlocked.Exchange(ref _clicked, 0);
        var active = _game.IsActive;
        for (var i = 0; i < state.Buttons.Length; i++)
        {
            // What the framework tells of it, and its number in the library's events.
            var (told, number) = (PointerButton)i switch
            {
                PointerButton.Left => (mouse.LeftButton, 1),
                PointerButton.Middle => (mouse.MiddleButton, 2),
                _ => (mouse.RightButton, 3),
            };
            var held = active && told == ButtonState.Pressed;
            var tapped = (clicked & 1 << number) != 0;
            if (tapped && !held) state.Pointer = new(_clickX, _clickY); // the pointer may have gone on already
            state.Buttons[i] = held || tapped;
        }
        ReadKeys(state.Keys);
    }

    private void ReadKeys(bool[] keys)
    {
        var keyboard = Keyboard.GetState();
        for (var i = 0; i < keys.Length; i++) keys[i] = keyboard.IsKeyDown((Keys)i);
        foreach (var key in _tapped) keys[(int)key] = true;
        _tapped.Clear();
        var held = GetKeyboardState(null);
        var letters = Interlocked.Exchange(ref _letters, 0);
        for (var i = 0; i < Letters; i++)
        {
            // Another alphabet has no names for these keys; then their place on the keyboard counts.
            const int lastAscii = 127;
            if (GetKeyFromScancode(ScanCodeOfA + i) > lastAscii) keys[(int)Keys.A + i] |= held[ScanCodeOfA + i] != 0 || (letters >> i & 1) != 0;
        }
        keys[(int)Keys.None] = false;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Watch(nint data, byte* e)
    {
        if (*(uint*)e == MouseButtonDown)
        {
            Interlocked.Or(ref _clicked, 1 << e[16]);
            (_clickX, _clickY) = (*(int*)(e + 20), *(int*)(e + 24));
        }
        if (*(uint*)e == KeyDown && *(int*)(e + 16) - ScanCodeOfA is >= 0 and < Letters and var letter) Interlocked.Or(ref _letters, 1 << letter);
        return 1;
    }
}
