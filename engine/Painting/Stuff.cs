/*
 * Turns a material and an amount of light into a colour. The number of the enum value is the index
 * into one table of ramps, built when the class is first used and only read afterwards; Lit picks
 * the ramp and reads it at the light, whose stops run from 0, dark, to 1, bright. IsNatural builds
 * on IsRock, so a material added to the rocks also counts as natural.
 */
using System.Numerics;

namespace Engine.Painting;

/// <summary>What the parts of a model are made of. Snow lies on rock, not on crags.</summary>
public enum Stuff { None, Rock, Crag, Grass, Stone, Plaster, Timber, Tile, Slate, Thatch, Gold, Cloth, Void }

internal static class StuffColours
{
    private static readonly Ramp[] Ramps = MakeRamps();

    public static Vector3 Lit(this Stuff stuff, float light) => Ramps[(int)stuff][light];

    /// <summary>Stuff that has no walls: it is lit by its slope alone.</summary>
    public static bool IsNatural(this Stuff stuff) => stuff.IsRock() || stuff == Stuff.Grass;

    /// <summary>Rough stone that grows out of the ground.</summary>
    public static bool IsRock(this Stuff stuff) => stuff is Stuff.Rock or Stuff.Crag;

    private static Ramp[] MakeRamps()
    {
        // The length fits as a range of indices only while the enum counts from 0 without gaps. A
        // new material needs its own entry below, or its slot keeps the default value.
        var ramps = new Ramp[Enum.GetValues<Stuff>().Length];
        ramps[(int)Stuff.None] = new((0, 0));
        ramps[(int)Stuff.Rock] = new((0, 0x3A3431), (.45f, 0x776A5E), (.75f, 0xA89A86), (1, 0xD9CDB4));
        ramps[(int)Stuff.Crag] = new((0, 0x33291F), (.45f, 0x7C6850), (.75f, 0xB29A78), (1, 0xE8D4AC));
        ramps[(int)Stuff.Grass] = new((0, 0x2E3A1B), (.5f, 0x66772F), (1, 0xA9A650));
        ramps[(int)Stuff.Stone] = new((0, 0x4D423A), (.5f, 0xA08F78), (1, 0xE6D8B8));
        ramps[(int)Stuff.Plaster] = new((0, 0x6D543A), (.5f, 0xD3B98C), (1, 0xF7E7C0));
        ramps[(int)Stuff.Timber] = new((0, 0x2B1A10), (.5f, 0x6E4828), (1, 0xA97843));
        ramps[(int)Stuff.Tile] = new((0, 0x4A140F), (.5f, 0xA83A24), (1, 0xE57B45));
        ramps[(int)Stuff.Slate] = new((0, 0x16263F), (.5f, 0x3B6396), (1, 0x86B2D8));
        ramps[(int)Stuff.Thatch] = new((0, 0x4A3216), (.5f, 0xA97B36), (1, 0xE4BE6C));
        ramps[(int)Stuff.Gold] = new((0, 0x6A3E12), (.5f, 0xD9A03E), (1, 0xFFF0B4));
        ramps[(int)Stuff.Cloth] = new((0, 0x3A0C10), (.5f, 0xB03A30), (1, 0xF09A78));
        ramps[(int)Stuff.Void] = new((0, 0x050306), (1, 0x140D12));
        return ramps;
    }
}
