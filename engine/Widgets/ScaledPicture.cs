using Engine.Painting;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Myra.Graphics2D;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>
/// A picture painted once and shown at any size, also while it grows under the player's hand. Make it on another thread:
/// the smaller copies, which keep it calm when it is shown small, take time. Each is handed to the device when it is first
/// needed, and its bitmap let go.
/// </summary>
public sealed class ScaledPicture : IImage
{
    private const int Smallest = 96;
    private readonly Copy[] _copies;

    /// <param name="whole">Belongs to the picture from now on.</param>
    public ScaledPicture(SKBitmap whole)
    {
        var copies = new List<Copy> { new(whole) };
        for (var last = whole; Math.Min(last.Width, last.Height) / 2 >= Smallest;) copies.Add(new(last = Textures.Half(last)));
        _copies = [.. copies];
    }

    /// <summary>In pixels, as it was painted.</summary>
    public Point Size => _copies[0].Size;

    public void Draw(RenderContext context, Rectangle place, Color colour)
    {
        var pixels = place.Width * context.Transform.Scale.X;
        Copy? best = null;
        // From the smallest on, and only a part of one in each frame: a large one takes several.
        for (var i = _copies.Length - 1; i >= 0; i--)
        {
            if (!_copies[i].IsThere)
            {
                _copies[i].Come();
                Sheets.Awaits = true;
                break;
            }
            best = _copies[i];
            if (best.Size.X >= pixels) break;
        }
        if (best == null) return;
        var scale = new Vector2(place.Width / (float)best.Size.X, place.Height / (float)best.Size.Y);
        context.Draw(best.Texture, new Vector2(place.X, place.Y), null, colour, 0, scale);
    }

    private sealed class Copy(SKBitmap bitmap)
    {
        private const int PixelsAtOnce = 384 * 1024;
        private SKBitmap? _bitmap = bitmap;
        private int _rows;

        public Point Size { get; } = new(bitmap.Width, bitmap.Height);
        public Texture2D? Texture { get; private set; }

        public bool IsThere => _bitmap == null;

        /// <summary>Hands on the next part of it.</summary>
        public void Come()
        {
            if (_bitmap == null) return;
            Texture ??= new(Sheets.Device, Size.X, Size.Y);
            var to = Math.Min(Size.Y, _rows + Math.Max(1, PixelsAtOnce / Size.X));
            Textures.Put(Texture, 0, Point.Zero, _bitmap, _rows, to);
            if ((_rows = to) < Size.Y) return;
            _bitmap.Dispose();
            _bitmap = null;
        }
    }
}
