using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine.Painting;

/// <summary>
/// A little model, carved as a field of heights. x runs to the right, z away from the viewer; the field spans -1..1.
/// <see cref="Paint"/> shows it under the angle of the game's camera.
/// </summary>
public sealed class Miniature(int width, float pitch = Miniature.BoardPitch)
{
    /// <summary>Degrees by which the cameras of map and battle look down.</summary>
    public const float BoardPitch = 50;

    /// <summary>Toward the light: from the left, above and a little in front; the same for everything on the boards.</summary>
    public static readonly Vector3 Light = Vector3.Normalize(new(-.55f, .8f, -.38f));

    internal readonly record struct Part(float X, float Z, float Turn, float Width, float Length, bool Round, Stuff Wall, Stuff Top, float Eave);

    /// <summary>One column of the field for each column of the picture before it is made half as large.</summary>
    internal int Side { get; } = width * 2;
    internal float[] Height { get; } = new float[width * width * 4];
    internal byte[] PartAt { get; } = new byte[width * width * 4];
    internal List<Part> Parts { get; } = [default];

    /// <summary>A round tower with a cone on top, or with battlements when there is no roof.</summary>
    public Miniature Tower(float x, float z, float radius, float tall, float roof, Stuff wall = Stuff.Stone, Stuff top = Stuff.Tile)
    {
        Add(new(x, z, 0, radius, radius, true, wall, wall, tall), radius, (dx, dz) =>
        {
            var r = MathF.Sqrt(dx * dx + dz * dz) / radius;
            if (r > 1) return 0;
            var crenel = r > .72f && MathF.Sin(MathF.Atan2(dz, dx) * 8) > -.1f ? .07f : 0;
            return tall + (roof > 0 ? 0 : crenel);
        });
        if (roof <= 0) return this;
        return Add(new(x, z, 0, radius, radius, true, wall, top, tall), radius * 1.18f, (dx, dz) =>
        {
            var r = MathF.Sqrt(dx * dx + dz * dz) / (radius * 1.18f);
            return r > 1 ? 0 : tall + roof * MathF.Pow(1 - r, 1.15f) + .01f;
        });
    }

    /// <summary>A wall or a block; with a gable roof when roof is above 0, with battlements when below.</summary>
    public Miniature House(float x, float z, float width, float length, float turn, float tall, float roof, Stuff wall = Stuff.Plaster, Stuff top = Stuff.Tile)
    {
        var reach = MathF.Sqrt(width * width + length * length) * 1.2f;
        return Add(new(x, z, turn, width, length, false, wall, roof > 0 ? top : wall, tall), reach, (dx, dz) =>
        {
            var eave = roof > 0 ? 1.12f : 1;
            if (MathF.Abs(dx) > width * eave || MathF.Abs(dz) > length * (roof > 0 ? 1.05f : 1)) return 0;
            if (roof > 0) return tall + roof * (1 - MathF.Abs(dx) / (width * eave));
            var edge = Math.Max(MathF.Abs(dx) / width, MathF.Abs(dz) / length);
            return tall + (roof < 0 && edge > .8f && MathF.Sin((dx + dz) * 55) > 0 ? .07f : 0);
        });
    }

    public Miniature Rock(float x, float z, float radius, float tall, int seed, Stuff stuff = Stuff.Rock) =>
        Natural(stuff, x, z, radius * 1.3f, (dx, dz) =>
        {
            var wobble = .75f + .5f * Noise.At(dx * 3 / radius + seed * 7, dz * 3 / radius + seed);
            var r = MathF.Sqrt(dx * dx + dz * dz) / (radius * wobble);
            if (r > 1) return 0;
            var facets = Noise.Ridge(dx * 1.6f / radius + seed, dz * 1.6f / radius - seed, 3);
            return tall * MathF.Sqrt(1 - r * r) * (.45f + .75f * facets);
        });

    /// <summary>Anything of nature: the function gives the height at a place beside the middle, 0 for bare ground.</summary>
    public Miniature Natural(Stuff stuff, float x, float z, float reach, Func<float, float, float> shape) =>
        Add(new(x, z, 0, 1, 1, false, stuff, stuff, 0), reach, shape);

    /// <summary>The model with its shadow; tall is the room above the ground, in units of the field.</summary>
    public Picture Paint(float tall) => new MiniaturePainter(this, width, pitch).Paint(tall);

    /// <summary>The highest part wins each place.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private Miniature Add(Part part, float reach, Func<float, float, float> shape)
    {
        Parts.Add(part);
        var id = (byte)(Parts.Count - 1);
        float sin = MathF.Sin(part.Turn), cos = MathF.Cos(part.Turn);
        int Cell(float v) => Math.Clamp((int)((v + 1) / 2 * Side), 0, Side - 1);
        for (var j = Cell(part.Z - reach); j <= Cell(part.Z + reach); j++)
            for (var i = Cell(part.X - reach); i <= Cell(part.X + reach); i++)
            {
                float x = (i + .5f) / Side * 2 - 1 - part.X, z = (j + .5f) / Side * 2 - 1 - part.Z;
                var h = shape(x * cos + z * sin, z * cos - x * sin);
                if (h > Height[j * Side + i]) (Height[j * Side + i], PartAt[j * Side + i]) = (h, id);
            }
        return this;
    }
}
