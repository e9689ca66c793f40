using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What the game framework does not do with its own window. Talks to the same SDL2 library that owns it.</summary>
internal static unsafe class SdlWindow
{
    private static volatile bool _stirred;

    public static void Watch() =>
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, uint*, int>, nint, void>)Sdl.Find("SDL_AddEventWatch"))(&Notice, 0);

    public static void SetMinimumSize(nint window, int width, int height) =>
        ((delegate* unmanaged[Cdecl]<nint, int, int, void>)Sdl.Find("SDL_SetWindowMinimumSize"))(window, width, height);

    public static void KeepScreenAwake() => ((delegate* unmanaged[Cdecl]<void>)Sdl.Find("SDL_DisableScreenSaver"))();

    /// <summary>Whether anything came from mouse, keyboard or the system since the last question.</summary>
    public static bool TakeStir()
    {
        if (!_stirred) return false;
        _stirred = false;
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Notice(nint data, uint* happened)
    {
        // Windows, keys, mouse and fingers; the library also has events of its own in every frame.
        if (*happened is >= 0x200 and < 0x800) _stirred = true;
        return 1;
    }
}
