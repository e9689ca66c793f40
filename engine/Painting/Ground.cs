using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Engine.Painting;

/// <summary>Paints a part of a land. Parts painted apart fit together without a seam.</summary>
public static class Ground
{
    /// <summary>So many cells around a part still work on its colours, since the edges are soft.</summary>
    private const int Margin = 2, MaskScale = 12;

    /// <summary>The cells of an area, so many pixels for each. Coarse: in a hurry, without what lies on the ground.</summary>
    public static SKBitmap Paint(Land land, SKRectI cells, int cell, bool coarse = false)
    {
        var masks = new Masks(land, cells);
        var bitmap = Bitmaps.New(cells.Width * cell, cells.Height * cell);
        Colour(land, masks, cells, cell, bitmap);
        if (!coarse) Litter.Strew(land, cells, cell, bitmap, masks.KindAt);
        if (land.Over is { } over)
        {
            using var canvas = new SKCanvas(bitmap);
            canvas.Scale(cell);
            canvas.Translate(-cells.Left, -cells.Top);
            over(canvas);
        }
        return bitmap;
    }

    /// <summary>A small tile of strokes that keeps the ground sharp when it is seen from near; 50% grey changes nothing.</summary>
    /// <param name="bright">Makes all of it so much brighter, for light that can only darken.</param>
    public static SKBitmap Grain(float bright = 1)
    {
        const int size = 256;
        var bitmap = Bitmaps.New(size, size);
        var pixels = Bitmaps.Pixels(bitmap);
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
            {
                var grey = bright * (.5f + (Brushes.Seamless((u, v) => Noise.Fbm(u * .22f, v * .13f, 3), x, y, size) - .5f) * .3f);
                pixels[y * size + x] = Bitmaps.Pack(new(grey, grey, grey, 1));
            }
        return bitmap;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Colour(Land land, Masks masks, SKRectI cells, int cell, SKBitmap bitmap)
    {
        int width = bitmap.Width, height = bitmap.Height, wide = width + 2;
        // Heights first, so that the light can fall on their slopes.
        var bumps = new float[wide * (height + 2)];
        for (var y = 0; y < height + 2; y++)
            for (var x = 0; x < wide; x++)
                bumps[y * wide + x] = Noise.Fbm(((float)x / cell + cells.Left + land.Seed * 31) * 1.7f, ((float)y / cell + cells.Top) * 1.7f, 5);

        var (sin, cos) = MathF.SinCos(land.Turn * MathF.PI / 180);
        var pixels = Bitmaps.Pixels(bitmap);
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                float u = (x + .5f) / cell + cells.Left, v = (y + .5f) / cell + cells.Top, bump = bumps[y * wide + x];
                var slope = (bump - bumps[y * wide + x + 2]) * .7f + (bump - bumps[(y + 2) * wide + x]) * .7f;
                var spot = new Spot(u, v, bump - .5f, Noise.At(u * 17, v * 17) - .5f, -slope * cell * .085f);
                pixels[y * width + x] = Bitmaps.Pack(new(Look(land, masks, spot, u * cos - v * sin, u * sin + v * cos), 1));
            }
    }

    private readonly record struct Spot(float U, float V, float Bump, float Fine, float Lit);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static Vector3 Look(Land land, Masks masks, Spot s, float across, float along)
    {
        var climate = land.Climate;
        var colour = climate.Grass[.12f + masks.Read(masks.Meadows, s.U, s.V) * .62f + s.Bump * .35f + s.Fine * .09f + s.Lit];
        float Read(float[]? mask, float rough) => mask == null ? 0 : masks.Read(mask, s.U, s.V) + s.Bump * rough;

        var wood = Noise.Smooth(.3f, .75f, Read(masks.Woods, .5f));
        if (wood > 0) colour = Vector3.Lerp(colour, climate.Moss[.45f + s.Bump * .7f + s.Fine * .2f + s.Lit], wood * .85f);
        var rock = Noise.Smooth(.3f, .62f, Read(masks.Rock, .8f));
        if (rock > 0) colour = Vector3.Lerp(colour, climate.Rock[.42f + s.Bump * .8f + s.Fine * .16f + s.Lit * 1.6f], rock * .92f);
        var road = Noise.Smooth(.36f, .62f, Read(masks.Roads, .75f));
        if (road > 0) colour = Vector3.Lerp(colour, climate.Earth[.52f + s.Bump * .45f + s.Fine * .18f + s.Lit * 1.3f], road * .93f);
        var water = Read(masks.Waters, .28f);
        return water > .2f ? Shore(climate, colour, s, water, across, along) : colour;
    }

    /// <summary>Sand, a line of foam, then shallow and deep water with small waves that lie level on the screen.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static Vector3 Shore(Climate climate, Vector3 land, Spot s, float water, float across, float along)
    {
        var colour = Vector3.Lerp(land, climate.Sand[.55f + s.Bump * .4f + s.Fine * .14f + s.Lit], Noise.Smooth(.26f, .4f, water));
        float wet = Noise.Smooth(.47f, .5f, water), depth = Noise.Smooth(.48f, .98f, water);
        if (wet > 0)
        {
            var sea = climate.Water[depth + s.Fine * .05f + s.Bump * .18f];
            sea += new Vector3(.7f, .95f, 1) * .11f * Noise.Smooth(.55f, .8f, Noise.Fbm(across * 1.5f, along * 5, 3)) * (1 - depth * .5f);
            var foam = Noise.Smooth(.025f, 0, MathF.Abs(water - .515f - s.Fine * .02f)) + .5f * Noise.Smooth(.014f, 0, MathF.Abs(water - .58f - s.Bump * .06f));
            colour = Vector3.Lerp(colour, Vector3.Lerp(sea, new(.93f, .95f, .88f), Math.Min(foam * .75f, .8f)), wet);
        }
        return wet < 1 ? colour * (1 - .22f * Noise.Smooth(.43f, .49f, water)) : colour;
    }

    /// <summary>Where there is what, softly, for one part of the land.</summary>
    private sealed class Masks
    {
        private readonly int _left, _top, _width, _height;

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public Masks(Land land, SKRectI cells)
        {
            (_left, _top) = (cells.Left - Margin, cells.Top - Margin);
            (_width, _height) = ((cells.Width + 2 * Margin) * MaskScale, (cells.Height + 2 * Margin) * MaskScale);
            Waters = Make(land.Water, 7);
            Roads = Make(land.Road, 2);
            Woods = Make(land.Woods, 8);
            Rock = Make(land.Rock, 5);
            Blooms = Make(land.Blooms, 6);
            Meadows = new float[_width * _height];
            for (var i = 0; i < Meadows.Length; i++)
                Meadows[i] = Noise.Fbm((i % _width / (float)MaskScale + _left) * .32f + land.Seed * 7, (i / _width / (float)MaskScale + _top) * .32f + 40, 2);
        }

        /// <summary>Where the grass is fresh and where it is dry.</summary>
        public float[] Meadows { get; }
        public float[]? Waters { get; }
        public float[]? Roads { get; }
        public float[]? Woods { get; }
        public float[]? Rock { get; }
        public float[]? Blooms { get; }

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public float Read(float[] mask, float u, float v) => Field.Sample(mask, _width, _height, (u - _left) * MaskScale, (v - _top) * MaskScale);

        public Soil KindAt(float u, float v)
        {
            float At(float[]? mask) => mask == null ? 0 : Read(mask, u, v);
            return At(Waters) > .33f ? Soil.Wet
                : At(Roads) > .35f ? Soil.Road
                : At(Rock) > .4f ? Soil.Rock
                : At(Woods) > .5f ? Soil.Woods
                : At(Blooms) > .5f ? Soil.Blooms : Soil.Open;
        }

        private float[]? Make(Action<SKCanvas>? paint, int soft)
        {
            if (paint == null) return null;
            var mask = Field.Mask(_width, _height, canvas =>
            {
                canvas.Scale(MaskScale);
                canvas.Translate(-_left, -_top);
                paint(canvas);
            });
            return mask.AsSpan().ContainsAnyExcept(0) ? Field.Blur(mask, _width, _height, soft) : null;
        }
    }
}
