using System.Runtime.InteropServices;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace Engine;

/// <summary>What the window shows, as a picture.</summary>
public static class Snapshot
{
    /// <summary>Painted for this: what has been shown already may lie in another buffer. Not from within a click, which comes while the window is painted.</summary>
    public static (Point Size, Color[] Pixels) Look(this GameWindow window)
    {
        var size = window.GraphicsDevice.Viewport.Bounds.Size;
        var pixels = new Color[size.X * size.Y];
        window.Paint();
        window.GraphicsDevice.GetBackBufferData(pixels);
        return (size, pixels);
    }

    public static void SavePicture(this GameWindow window, string path)
    {
        var (size, pixels) = window.Look();
        using var picture = Bitmaps.New(size.X, size.Y);
        MemoryMarshal.Cast<Color, uint>(pixels).CopyTo(Bitmaps.Pixels(picture));
        Bitmaps.SavePng(picture, path);
    }
}
