using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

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
        using var picture = new Texture2D(window.GraphicsDevice, size.X, size.Y);
        picture.SetData(pixels);
        using var file = File.Create(path);
        picture.SaveAsPng(file, size.X, size.Y);
    }
}
