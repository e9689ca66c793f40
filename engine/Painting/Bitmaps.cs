using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Painting;

/// <summary>Bitmaps in the one format that both the painter and the graphics device read: RGBA, multiplied by alpha.</summary>
public static class Bitmaps
{
    public static SKBitmap New(int width, int height)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColor.Empty);
        return bitmap;
    }

    public static SKBitmap New(int width, int height, Action<SKCanvas> paint)
    {
        var bitmap = New(width, height);
        using var canvas = new SKCanvas(bitmap);
        paint(canvas);
        return bitmap;
    }

    /// <summary>Row after row; only for bitmaps that are no part of another.</summary>
    public static Span<uint> Pixels(SKBitmap bitmap) => MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());

    /// <summary>Red, green, blue already multiplied by alpha, each 0..1.</summary>
    public static uint Pack(Vector4 c)
    {
        c = Vector4.Clamp(c, Vector4.Zero, Vector4.One) * 255 + new Vector4(.5f);
        return (uint)c.X | (uint)c.Y << 8 | (uint)c.Z << 16 | (uint)c.W << 24;
    }

    public static void SavePng(SKBitmap bitmap, string path)
    {
        using var file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 90);
    }
}
