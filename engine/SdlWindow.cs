using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>What the game framework does not do with its own window. Talks to the same SDL2 library that owns it.</summary>
internal static unsafe class SdlWindow
{
    private const uint KeyDown = 0x300, KeyUp = 0x301, ButtonDown = 0x401, ButtonUp = 0x402, EndOfRest = 0x8000;
    private const int RoomOfEvent = 64, Slice = 2, NoBuffer = 0, BackBuffer = 0x405;

    private static readonly delegate* unmanaged[Cdecl]<byte*, int, int> WaitForEvent =
        (delegate* unmanaged[Cdecl]<byte*, int, int>)Sdl.Find("SDL_WaitEventTimeout");
    private static readonly delegate* unmanaged[Cdecl]<void> GatherEvents =
        (delegate* unmanaged[Cdecl]<void>)Sdl.Find("SDL_PumpEvents");
    private static readonly delegate* unmanaged[Cdecl]<byte*, int> AddEvent =
        (delegate* unmanaged[Cdecl]<byte*, int>)Sdl.Find("SDL_PushEvent");

    private static readonly Lazy<nint> ChooseBuffer = new(() => Sdl.FindDrawing("glDrawBuffer"u8));

    private static volatile bool _stirred, _isUrgent;
    private static bool _wasStill;

    public static void Watch()
    {
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, uint*, int>, nint, void>)Sdl.Find("SDL_AddEventWatch"))(&Notice, 0);
        // The library would look for them a thousand times a second instead of waiting. Nobody plays with one.
        fixed (byte* hint = "SDL_AUTO_UPDATE_JOYSTICKS"u8, no = "0"u8)
            ((delegate* unmanaged[Cdecl]<byte*, byte*, int>)Sdl.Find("SDL_SetHint"))(hint, no);
    }

    public static void SetMinimumSize(nint window, int width, int height) =>
        ((delegate* unmanaged[Cdecl]<nint, int, int, void>)Sdl.Find("SDL_SetWindowMinimumSize"))(window, width, height);

    /// <summary>Dots per inch of the screen that the window is on; 0 when it does not tell.</summary>
    public static float Density(nint window)
    {
        var (display, dots) = (((delegate* unmanaged[Cdecl]<nint, int>)Sdl.Find("SDL_GetWindowDisplayIndex"))(window), 0f);
        return ((delegate* unmanaged[Cdecl]<int, float*, float*, float*, int>)Sdl.Find("SDL_GetDisplayDPI"))(display, &dots, null, null) == 0 ? dots : 0;
    }

    public static void SetIcon(nint window, SKBitmap icon)
    {
        // The library keeps a copy of its own.
        var surface = ((delegate* unmanaged[Cdecl]<nint, int, int, int, int, uint, uint, uint, uint, nint>)Sdl.Find("SDL_CreateRGBSurfaceFrom"))
            (icon.GetPixels(), icon.Width, icon.Height, 32, icon.RowBytes, 0xFF, 0xFF00, 0xFF0000, 0xFF000000);
        ((delegate* unmanaged[Cdecl]<nint, nint, void>)Sdl.Find("SDL_SetWindowIcon"))(window, surface);
        ((delegate* unmanaged[Cdecl]<nint, void>)Sdl.Find("SDL_FreeSurface"))(surface);
    }

    public static void KeepScreenAwake() => ((delegate* unmanaged[Cdecl]<void>)Sdl.Find("SDL_DisableScreenSaver"))();

    /// <summary>Whether what is drawn from now on colours the window.</summary>
    public static void TakeColours(bool on) => ((delegate* unmanaged<int, void>)ChooseBuffer.Value)(on ? BackBuffer : NoBuffer);

    /// <summary>Whether anything came from mouse, keyboard or the system since the last question.</summary>
    public static bool TakeStir()
    {
        var stirred = _stirred;
        (_stirred, _isUrgent, _wasStill) = (false, false, !stirred);
        return stirred;
    }

    /// <summary>
    /// Waits for so long. True when it ended sooner, for something that is to be answered at once: a press, the first move of
    /// a pointer that had rested, or <see cref="EndRest"/>. A moving pointer waits for its frame.
    /// </summary>
    public static bool Rest(TimeSpan time)
    {
        var (begun, somethingWaits) = (Stopwatch.GetTimestamp(), false);
        while (!_isUrgent)
        {
            var left = (int)(time - Stopwatch.GetElapsedTime(begun)).TotalMilliseconds;
            if (left <= 0) return false;
            // What has come stays for the game framework, and the library does not wait while anything is there.
            if (!somethingWaits) somethingWaits = WaitForEvent(null, left) != 0;
            else
            {
                Thread.Sleep(Math.Min(left, Slice));
                GatherEvents();
            }
        }
        return true;
    }

    /// <summary>May be called from any thread.</summary>
    public static void EndRest()
    {
        var happened = stackalloc byte[RoomOfEvent];
        new Span<byte>(happened, RoomOfEvent).Clear();
        *(uint*)happened = EndOfRest;
        _ = AddEvent(happened);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Notice(nint data, uint* happened)
    {
        // Windows, keys, mouse and fingers; the library also has events of its own in every frame.
        if (*happened is >= 0x200 and < 0x800) _stirred = true;
        if (*happened is KeyDown or KeyUp or ButtonDown or ButtonUp or EndOfRest || _stirred && _wasStill) _isUrgent = true;
        return 1;
    }
}
