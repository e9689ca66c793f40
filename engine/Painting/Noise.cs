using System.Runtime.CompilerServices;

namespace Engine.Painting;

/// <summary>One-channel noise, the same in every run. Colour always comes from a <see cref="Ramp"/>, never from the noise itself.</summary>
/// <remarks>Most painting happens once, at the start, before the runtime finds out by itself which methods are worth optimising: those are marked.</remarks>
public static class Noise
{
    private static readonly float[] Table = MakeTable();

    private static float[] MakeTable()
    {
        var random = new Random(7);
        var table = new float[65536];
        for (var i = 0; i < table.Length; i++) table[i] = random.NextSingle();
        return table;
    }

    /// <summary>A number 0..1 that belongs to this pair; repeats after 256.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Hash(int x, int y) => Table[(x & 255) | ((y & 255) << 8)];

    /// <summary>Smooth value noise, 0..1, one feature per unit.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float At(float x, float y)
    {
        int ix = (int)MathF.Floor(x), iy = (int)MathF.Floor(y);
        float fx = x - ix, fy = y - iy;
        fx = fx * fx * (3 - 2 * fx);
        fy = fy * fy * (3 - 2 * fy);
        float top = Hash(ix, iy) + (Hash(ix + 1, iy) - Hash(ix, iy)) * fx;
        float low = Hash(ix, iy + 1) + (Hash(ix + 1, iy + 1) - Hash(ix, iy + 1)) * fx;
        return top + (low - top) * fy;
    }

    /// <summary>Clouds: noise of several sizes together.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float Fbm(float x, float y, int octaves)
    {
        float sum = 0, weight = .5f, total = 0;
        for (var i = 0; i < octaves; i++)
        {
            sum += At(x, y) * weight;
            total += weight;
            weight *= .5f;
            // Turned a little each time, so that the grid of the noise does not show.
            (x, y) = (x * 1.7f - y * 1.1f + 17.3f, x * 1.1f + y * 1.7f + 5.1f);
        }
        return sum / total;
    }

    /// <summary>Sharp crests, for mountains and rocks.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float Ridge(float x, float y, int octaves)
    {
        float sum = 0, weight = .5f, total = 0;
        for (var i = 0; i < octaves; i++)
        {
            var r = 1 - MathF.Abs(At(x, y) * 2 - 1);
            sum += r * r * weight;
            total += weight;
            weight *= .5f;
            (x, y) = (x * 1.6f - y * 1.2f + 3.7f, x * 1.2f + y * 1.6f + 9.2f);
        }
        return sum / total;
    }

    public static float Smooth(float from, float to, float x)
    {
        var t = Math.Clamp((x - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}
