using Engine.Loop;
using Engine.Painting;
using Microsoft.Xna.Framework;
using Myra.Graphics2D;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>Paints a surface of this width and height, in units of the interface.</summary>
public delegate void Painter(SKCanvas canvas, float width, float height);

/// <summary>
/// A picture for widgets that is painted for exactly the size at which it is shown, the first time it is shown.
/// So there are no stretched corners, and every screen is sharp.
/// </summary>
public sealed class Painted(Painter paint, int width = 0, int height = 0) : IImage
{
    private const int Even = 32, LargeArea = 200_000;
    private readonly Dictionary<Point, Piece> _pieces = [];
    private readonly Dictionary<Point, Task<SKBitmap>> _coming = [];
    private int _edition;

    public Point Size => new(width, height);

    /// <summary>Units by which it reaches over its own edges, for shadows.</summary>
    public int Spill { get; init; }
    /// <summary>For even pictures whose width changes all the time, like the filling of a bar: one is pulled to all widths.</summary>
    public bool Stretches { get; init; }
    /// <summary>The same for the height.</summary>
    public bool StretchesDown { get; init; }
    /// <summary>For what takes long: it is painted on another thread and appears when it is ready.</summary>
    public bool TakesTime { get; init; }

    public void Draw(RenderContext context, Rectangle place, Color colour)
    {
        if (place.Width <= 0 || place.Height <= 0) return;
        if (_edition != Sheets.Edition)
        {
            _pieces.Clear();
            _coming.Clear();
            _edition = Sheets.Edition;
        }
        var size = new Point(Stretches ? Even : place.Width, StretchesDown ? Even : place.Height);
        if ((_pieces.GetValueOrDefault(size) is { Texture.IsDisposed: false } piece ? piece : Make(size)) is { } ready)
            context.Put(ready, place, SpillPixels, Stretches, StretchesDown, colour);
    }

    /// <summary>Paints it for nothing, so that the first time it is needed goes quickly.</summary>
    internal void Rehearse() => Paint(new(48, 48), 1).Dispose();

    private int SpillPixels => (int)MathF.Ceiling(Spill * Sheets.Scale);

    private Piece? Make(Point size)
    {
        SKBitmap bitmap;
        if (TakesTime)
        {
            var scale = Sheets.Scale;
            if (!_coming.TryGetValue(size, out var coming)) _coming[size] = coming = Task.Run(() => Paint(size, scale)).Counted();
            if (!coming.IsCompleted)
            {
                Sheets.Awaits = true;
                return null;
            }
            _coming.Remove(size);
            bitmap = coming.GetAwaiter().GetResult();
        }
        else bitmap = Paint(size, Sheets.Scale);
        using (bitmap) return _pieces[size] = Sheets.Add(bitmap);
    }

    /// <summary>A picture that cannot be painted stays empty: the library never recovers from an error while it draws.</summary>
    private SKBitmap Paint(Point size, float scale)
    {
        // The edges fall between two pixels, not into one, whatever the scale.
        int wide = Math.Max(1, (int)MathF.Round(size.X * scale)), high = Math.Max(1, (int)MathF.Round(size.Y * scale));
        var spill = (int)MathF.Ceiling(Spill * scale);
        var bitmap = Bitmaps.New(wide + 2 * spill, high + 2 * spill);
        // Large surfaces are painted in strips, on all cores; the others would only be slowed down by that.
        var strips = bitmap.Width * bitmap.Height > LargeArea && !TakesTime ? Math.Min(Environment.ProcessorCount, 8) : 1;
        if (strips == 1) PaintStrip(0, bitmap.Height);
        else Parallel.For(0, strips, i => PaintStrip(bitmap.Height * i / strips, bitmap.Height * (i + 1) / strips));
        return bitmap;

        void PaintStrip(int from, int to)
        {
            using var strip = new SKBitmap();
            bitmap.ExtractSubset(strip, new(0, from, bitmap.Width, to));
            using var canvas = new SKCanvas(strip);
            canvas.Translate(spill, spill - from);
            canvas.Scale(wide / (float)size.X, high / (float)size.Y);
            try { paint(canvas, size.X, size.Y); }
            catch (Exception error) { Log.Exception(error); }
        }
    }
}
