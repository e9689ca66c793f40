using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine.Painting;

/// <summary>
/// Paints a model column by column, from the nearest place to the farthest: whatever rises above what is painted already
/// is seen, as a wall or as a roof.
/// </summary>
internal sealed class MiniaturePainter(Miniature model, int width, float pitch)
{
    private static Vector3 Light => Miniature.Light;
    private readonly int _side = model.Side;
    private readonly float[] _height = model.Height;
    private readonly float _rise = MathF.Cos(pitch * MathF.PI / 180), _depth = MathF.Sin(pitch * MathF.PI / 180);
    private float[] _soft = [], _broad = [], _shade = [];

    public Picture Paint(float tall)
    {
        // Painted at twice the size, then made smaller: that smooths all edges.
        var unit = (float)width;
        var high = (int)((2 * _depth + tall * _rise) * unit) / 2 * 2;
        _soft = Field.Blur(_height, _side, _side, Math.Max(1, _side / 180));
        _broad = Field.Blur(_height, _side, _side, _side / 22);
        _shade = Shadows();
        using var large = Bitmaps.New(_side, high);
        var address = large.GetPixels();
        Parallel.For(0, _side, x => Column(address, x, high, unit));
        return new(Textures.Half(large), new(.5f, 1 - _depth * unit / high), 2);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private unsafe void Column(nint address, int i, int high, float unit)
    {
        var pixels = (uint*)address;
        float before = 0;
        var filled = 0;
        for (var step = 0; step < _side; step++)
        {
            var at = step * _side + i;
            var h = _height[at];
            var z = (step + .5f) / _side * 2 - 1;
            var top = Math.Min((int)((h * _rise + (z + 1) * _depth) * unit), high - 1);
            if (top > filled)
            {
                var spot = Look(i, step, at, h, z);
                // A step up that no slope explains is a wall.
                var isWall = h - before > 14f / _side && spot.Part.Width > 0 && !spot.Part.Wall.IsNatural();
                for (var y = filled; y < top; y++)
                    pixels[(high - 1 - y) * _side + i] = h <= 0 ? Ground(spot) : Model(spot, isWall, ((y + .5f) / unit - (z + 1) * _depth) / _rise);
                filled = top;
            }
            before = h;
        }
    }

    private readonly record struct Spot(Miniature.Part Part, float X, float Z, float Height, float Shadow, float Hollow, Vector3 Slope);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private Spot Look(int i, int step, int at, float h, float z)
    {
        var part = model.Parts[model.PartAt[at]];
        int left = Math.Max(i - 1, 0), right = Math.Min(i + 1, _side - 1), near = Math.Max(step - 1, 0), far = Math.Min(step + 1, _side - 1);
        var relief = part.Top.IsRock() ? _height : _soft;
        var slope = new Vector3(relief[step * _side + left] - relief[step * _side + right], 4f / _side, relief[near * _side + i] - relief[far * _side + i]);
        return new(part, (i + .5f) / _side * 2 - 1, z, h, _shade[at], 1 / (1 + 3.2f * Math.Max(0, _broad[at] - h)), slope);
    }

    /// <summary>Nothing but shadow, which fades before the picture ends.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static uint Ground(Spot spot)
    {
        var edge = Math.Clamp(Math.Min(1 - spot.X, 1 - spot.Z) * 5, 0, 1);
        var dark = Math.Clamp(.6f * spot.Shadow + .9f * (1 - spot.Hollow), 0, .78f) * edge;
        return Bitmaps.Pack(new(.05f * dark, .03f * dark, .06f * dark, dark));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static uint Model(Spot spot, bool isWall, float y)
    {
        var colour = isWall ? MiniatureSurface.Wall(spot.Part, spot.X, spot.Z, y, spot.Shadow)
            : MiniatureSurface.Top(spot.Part, spot.X, spot.Z, y, spot.Slope, spot.Shadow, spot.Hollow);
        // Rock grows out of the ground without a border.
        var cover = spot.Part.Top.IsRock() ? Noise.Smooth(.01f, .09f, spot.Height + .1f * (Noise.At(spot.X * 22, spot.Z * 22) - .5f)) : 1;
        return Bitmaps.Pack(new(colour * cover, cover));
    }

    /// <summary>How far each place lies in the shadow of what stands between it and the light.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private float[] Shadows()
    {
        var roof = new float[_side * _side];
        var result = new float[_side * _side];
        float aside = Light.Z / Light.X, fall = Light.Y / -Light.X * 2 / _side * .95f;
        for (var j = 0; j < _side; j++)
            for (var i = 0; i < _side; i++)
            {
                var at = j * _side + i;
                if (i > 0)
                {
                    var near = Math.Max(_height[at - 1], roof[at - 1]);
                    var far = j > 0 ? Math.Max(_height[at - 1 - _side], roof[at - 1 - _side]) : near;
                    roof[at] = near + (far - near) * aside - fall;
                }
                result[at] = Noise.Smooth(0, .07f, roof[at] - _height[at]);
            }
        return Field.Blur(result, _side, _side, _side / 110);
    }
}
