using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The library that owns the window, for what the game framework above it does not do or tell.</summary>
internal static class Sdl
{
    private static readonly nint Library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0", typeof(Sdl).Assembly, null);

    public static nint Find(string function) => NativeLibrary.GetExport(Library, function);

    /// <summary>A function of the system's drawing library, which must be at work already.</summary>
    public static unsafe nint FindDrawing(ReadOnlySpan<byte> function)
    {
        fixed (byte* name = function) return ((delegate* unmanaged[Cdecl]<byte*, nint>)Find("SDL_GL_GetProcAddress"))(name);
    }
}
