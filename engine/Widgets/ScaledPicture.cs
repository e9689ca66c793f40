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
        var copy = _copies[0];
        foreach (var smaller in _copies)
            if (smaller.Size.X >= pixels) copy = smaller;
        context.Draw(copy.Get(), new Vector2(place.X, place.Y), null, colour, 0, new Vector2(place.Width / (float)copy.Size.X, place.Height / (float)copy.Size.Y));
    }

    private sealed class Copy(SKBitmap bitmap)
    {
        private SKBitmap? _bitmap = bitmap;
        private Texture2D? _texture;

        public Point Size { get; } = new(bitmap.Width, bitmap.Height);

        public Texture2D Get()
        {
            if (_bitmap == null) return _texture!;
            _texture = Textures.From(Sheets.Device, _bitmap);
            _bitmap.Dispose();
            _bitmap = null;
            return _texture;
        }
    }
}
