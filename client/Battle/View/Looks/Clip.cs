using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>A movement that a card makes on the spot.</summary>
/// <param name="Touch">The part of the time at which a blow lands.</param>
/// <param name="Keys">Each: part of the time, cells ahead, cells up, lean, stretch.</param>
public sealed record Clip(float Seconds, float[][] Keys, float Touch = 1)
{
    /// <param name="part">How much of the time has passed, 0 to 1.</param>
    /// <param name="ahead">Where the card looks to, on the board.</param>
    /// <param name="side">1 when that is to the right on the screen, -1 to the left.</param>
    public Pose At(float part, Vector3 ahead, float side)
    {
        if (part >= 1) return default;
        var next = Array.FindIndex(Keys, key => key[0] > part);
        var to = next < 0 ? 1 : Keys[next][0];
        var from = next == 0 ? 0 : Keys[next < 0 ? ^1 : next - 1][0];
        var way = Noise.Smooth(from, to, part);
        float Value(int i) => float.Lerp(next == 0 ? 0 : Keys[next < 0 ? ^1 : next - 1][i], next < 0 ? 0 : Keys[next][i], way);
        // Who lunges is seen before whom he strikes.
        return new(ahead * Value(1) + Vector3.Up * Value(2), Value(3) * side, Value(4), Math.Max(0, Value(1) / 2));
    }
}
