using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>One of the faces that opponents make at each other.</summary>
/// <param name="Trigger">Names its picture.</param>
/// <param name="Mood">An icon beside the picture; empty where the picture says it all.</param>
/// <param name="Move">Where the picture is after so many seconds, in units of the interface.</param>
internal sealed record BattleFace(string Trigger, string Mood, uint Colour, Func<float, Vector2> Move)
{
    /// <summary>In the order of the numbers by which they are sent.</summary>
    public static readonly IReadOnlyList<BattleFace> All =
    [
        new("ThumbDown", "", 0, t => new(0, 5 * Beat(t, 2))),
        new("AngryPaladin", "flame", 0xFF7A3A, t => new(4 * MathF.Sin(t * 40), 0)),
        new("MaliciousPeasant", "imp-laugh", 0xB0F05A, t => new(5 * MathF.Sin(t * 7), 2 * Beat(t, 3))),
        new("FearsomeTroll", "sharp-smile", 0xFF5A4A, t => new(2 * MathF.Sin(t * 50), -9 * Beat(t, 1.5f))),
        new("SadUnicorn", "droplets", 0x6CB8FF, t => new(0, 6 * MathF.Min(t, 1))),
        new("ThumbUp", "", 0, t => new(0, -7 * Beat(t, 2))),
    ];

    /// <summary>So often a second up and down again.</summary>
    private static float Beat(float time, float frequency) => MathF.Abs(MathF.Sin(time * frequency * MathF.PI));
}
