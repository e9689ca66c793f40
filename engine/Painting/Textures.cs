using System.Buffers;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Engine.Painting;

/// <summary>Hands painted bitmaps to the graphics device; only on the window's thread.</summary>
public static class Textures
{
    public static Texture2D From(GraphicsDevice device, SKBitmap bitmap)
    {
        var texture = new Texture2D(device, bitmap.Width, bitmap.Height);
        Put(texture, 0, Point.Zero, bitmap);
        return texture;
    }

    /// <summary>The device makes no smaller copies by itself; without them distant parts of a board flicker.</summary>
    public static Texture2D WithMips(GraphicsDevice device, SKBitmap bitmap)
    {
        var texture = new Texture2D(device, bitmap.Width, bitmap.Height, true, SurfaceFormat.Color);
        PutWithMips(texture, Point.Zero, bitmap, texture.LevelCount);
        return texture;
    }

    /// <summary>The same for a part of a texture, whose place should be even in so many levels.</summary>
    public static void PutWithMips(Texture2D texture, Point at, SKBitmap bitmap, int levels)
    {
        Put(texture, 0, at, bitmap);
        var last = bitmap;
        for (var level = 1; level < levels; level++)
        {
            var half = Half(last);
            if (last != bitmap) last.Dispose();
            Put(texture, level, new(at.X >> level, at.Y >> level), last = half);
        }
        if (last != bitmap) last.Dispose();
    }

    /// <summary>Copies a bitmap into a texture, a few rows at a time: no second copy of the whole is made.</summary>
    public static void Put(Texture2D texture, int level, Point at, SKBitmap bitmap) => Put(texture, level, at, bitmap, 0, bitmap.Height);

    /// <summary>The same for some of its rows only: a large picture can come over several frames.</summary>
    public static void Put(Texture2D texture, int level, Point at, SKBitmap bitmap, int from, int to)
    {
        var pixels = Bitmaps.Pixels(bitmap);
        var rows = Math.Clamp(262144 / bitmap.Width, 1, bitmap.Height);
        var buffer = ArrayPool<uint>.Shared.Rent(rows * bitmap.Width);
        for (var y = from; y < to; y += rows)
        {
            var area = new Rectangle(at.X, at.Y + y, bitmap.Width, Math.Min(rows, to - y));
            var count = area.Width * area.Height;
            pixels.Slice(y * bitmap.Width, count).CopyTo(buffer);
            texture.SetData(level, area, buffer, 0, count);
        }
        ArrayPool<uint>.Shared.Return(buffer);
        Unbind(texture.GraphicsDevice);
    }

    /// <summary>
    /// To be called after uploads, which can take the place of the texture that the device believes to draw with. Without
    /// this the whole interface stayed black after some scenes had been drawn.
    /// </summary>
    public static void Unbind(GraphicsDevice device) => (device.Textures[0], device.Textures[1]) = (null, null);

    /// <summary>Half the size, four pixels made one.</summary>
    public static SKBitmap Half(SKBitmap bitmap)
    {
        int width = bitmap.Width, height = bitmap.Height, w = Math.Max(1, width / 2), h = Math.Max(1, height / 2);
        int right = width > 1 ? 1 : 0, down = height > 1 ? width : 0;
        var half = Bitmaps.New(w, h);
        Parallel.For(0, h, y =>
        {
            var from = Bitmaps.Pixels(bitmap);
            var to = Bitmaps.Pixels(half);
            for (var x = 0; x < w; x++)
            {
                var at = y * (height > 1 ? 2 : 1) * width + x * (width > 1 ? 2 : 1);
                uint a = from[at], b = from[at + right], c = from[at + down], d = from[at + down + right];
                // Two channels at a time.
                const uint even = 0x00FF00FF;
                var low = ((a & even) + (b & even) + (c & even) + (d & even) + 0x00020002) >> 2 & even;
                var high = ((a >> 8 & even) + (b >> 8 & even) + (c >> 8 & even) + (d >> 8 & even) + 0x00020002) >> 2 & even;
                to[y * w + x] = low | high << 8;
            }
        });
        return half;
    }
}
