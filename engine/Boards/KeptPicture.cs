using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Boards;

/// <summary>
/// A picture as large as the window, to be shown again and again. Its pixels begin with blue, as those of the window do: so a
/// processor that has to draw copies them, instead of taking each apart, and is done in a third of the time.
/// </summary>
internal static unsafe class KeptPicture
{
    private const int Picture = 0x0DE1, PictureInUse = 0x8069, Rgba = 0x1908, Bgra = 0x80E1, Bytes = 0x1401;

    private static readonly delegate* unmanaged<int, int*, void> Ask = (delegate* unmanaged<int, int*, void>)Sdl.FindDrawing("glGetIntegerv"u8);
    private static readonly delegate* unmanaged<int, int, void> Use = (delegate* unmanaged<int, int, void>)Sdl.FindDrawing("glBindTexture"u8);
    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> Lay =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Sdl.FindDrawing("glTexImage2D"u8);

    public static RenderTarget2D Make(GraphicsDevice device)
    {
        var (width, height) = (device.Viewport.Width, device.Viewport.Height);
        var made = new RenderTarget2D(device, width, height, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);
        // The game framework knows only one order, and must find in use what it left there.
        int used;
        Ask(PictureInUse, &used);
        Use(Picture, NameOf(made));
        Lay(Picture, 0, Rgba, width, height, 0, Bgra, Bytes, null);
        Use(Picture, used);
        return made;
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "glTexture")]
    private static extern ref int NameOf(Texture texture);
}
