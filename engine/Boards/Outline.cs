using Engine.Painting;
using Microsoft.Xna.Framework;
using SkiaSharp;

namespace Engine.Boards;

/// <summary>Where a picture is painted, so that a click between two towers goes through.</summary>
internal sealed class Outline
{
    /// <summary>Pixels of the picture for each point that is remembered; and from which opacity on it counts, as shadows do not.</summary>
    private const int Step = 4, Opaque = 160;

    private readonly bool[,] _points;

    public Outline(SKBitmap picture)
    {
        var pixels = Bitmaps.Pixels(picture);
        _points = new bool[(picture.Width + Step - 1) / Step, (picture.Height + Step - 1) / Step];
        for (var y = 0; y < picture.Height; y++)
            for (var x = 0; x < picture.Width; x++)
                _points[x / Step, y / Step] |= pixels[y * picture.Width + x] >> 24 >= Opaque;
    }

    /// <param name="place">0..1 from the left and the top.</param>
    public bool Covers(Vector2 place) => _points[At(place.X, _points.GetLength(0)), At(place.Y, _points.GetLength(1))];

    private static int At(float place, int count) => Math.Clamp((int)(place * count), 0, count - 1);
}
