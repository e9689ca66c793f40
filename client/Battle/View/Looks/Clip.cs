using Engine.Painting;

namespace Quillmere.Battle;

/// <summary>How a card holds itself at one moment of a movement.</summary>
/// <param name="At">The part of the time that has passed.</param>
/// <param name="Ahead">Cells toward the foe.</param>
/// <param name="Lean">The top of the card toward the foe, as a part of its height; stretch likewise.</param>
/// <param name="Tilt">Degrees about its middle, toward the foe.</param>
/// <param name="Turn">Degrees about its upright axis; after 180 its back is to the foe, wherever its picture looks.</param>
/// <param name="Sunk">The part of it that is in the ground.</param>
public readonly record struct Key(float At, float Ahead = 0, float Up = 0, float Lean = 0, float Stretch = 0, float Tilt = 0, float Turn = 0, float Sunk = 0)
{
    public static Key Between(Key a, Key b, float part)
    {
        var way = Noise.Smooth(a.At, b.At, part);
        float Mix(float from, float to) => from + (to - from) * way;
        return new(
            part, Mix(a.Ahead, b.Ahead), Mix(a.Up, b.Up), Mix(a.Lean, b.Lean), Mix(a.Stretch, b.Stretch),
            Mix(a.Tilt, b.Tilt), Mix(a.Turn, b.Turn), Mix(a.Sunk, b.Sunk));
    }
}

/// <summary>A movement that a card makes on the spot.</summary>
/// <param name="Touch">The part of the time at which a blow lands.</param>
/// <param name="Keys">Before the first and after the last of them it stands as always.</param>
/// <param name="Holds">It stays as the last key has it.</param>
/// <param name="Reaches">"Ahead" is a part of the way to the foe instead of cells.</param>
/// <param name="Steady">It takes as long however fast the troop is.</param>
public sealed record Clip(float Seconds, Key[] Keys, float Touch = 1, bool Holds = false, bool Reaches = false, bool Steady = false)
{
    public Key At(float part)
    {
        var next = 0;
        while (next < Keys.Length && Keys[next].At <= part) next++;
        if (next == Keys.Length && Holds) return Keys[^1];
        return part >= 1 ? default : Key.Between(next == 0 ? default : Keys[next - 1], next == Keys.Length ? new(1) : Keys[next], part);
    }
}
