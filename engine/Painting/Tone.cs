using System.Numerics;
using SkiaSharp;
using XnaColor = Microsoft.Xna.Framework.Color;

namespace Engine.Painting;

/// <summary>The palette, as 0xRRGGBB. Every colour of the interface comes from here.</summary>
public static class Tone
{
    // Leather, wood and gold of the interface.
    public const uint Night = 0x120C09, Ink = 0x1E1410, Leather = 0x33231A, LeatherLight = 0x4C3525, Wood = 0x6B4526;
    public const uint GiltLight = 0xFFEDB8, Gilt = 0xDBA848, GiltDeep = 0x7E4F1C;
    public const uint Parchment = 0xF1E2BF, ParchmentShade = 0xD4B983, ParchmentInk = 0x3A2618, ParchmentTitle = 0x6E2A16;
    // Texts on leather.
    public const uint Text = 0xF4E8CE, TextDim = 0xBDA785, TextGold = 0xFFD98A, TextOff = 0x8A7C68;
    // Meanings.
    public const uint Good = 0x8CC04A, Bad = 0xE0533D, Health = 0xC5352B, Mana = 0x3A86D0, Experience = 0xC8862A;
    public const uint Own = 0x2F5FA6, Enemy = 0xA5352A, Neutral = 0x5A4632;
    public const uint Primary = 0x9A2C20, Agree = 0x4E7A2C;
    // On the field: blue is possible, red is an attack, gold is chosen.
    public const uint Reach = 0x86E4F4, Target = 0xFF4A2A, Active = 0xFFC040, CellLine = 0xFFF3CC;

    /// <summary>Common, uncommon, rare, epic, legendary.</summary>
    public static readonly IReadOnlyList<uint> Rarity = [0x9A8D78, 0x64A544, 0x3F87D6, 0xA34FCB, 0xF0932B];

    public static Vector3 Rgb(uint c) => new((c >> 16 & 255) / 255f, (c >> 8 & 255) / 255f, (c & 255) / 255f);
    public static SKColor Sk(uint c, int alpha = 255) => new((byte)(c >> 16), (byte)(c >> 8), (byte)c, (byte)alpha);

    /// <summary>Multiplied by alpha, as all drawing expects it.</summary>
    public static XnaColor Xna(uint c, float alpha = 1) => new XnaColor((int)(c >> 16 & 255), (int)(c >> 8 & 255), (int)(c & 255)) * alpha;

    /// <summary>Added to what is there instead of covering it.</summary>
    public static XnaColor Light(uint c, float strength = 1) => Xna(c, strength) with { A = 0 };

    public static uint Mix(uint a, uint b, float t) => Pack(Vector3.Lerp(Rgb(a), Rgb(b), t));

    public static uint Pack(Vector3 v)
    {
        v = Vector3.Clamp(v, Vector3.Zero, Vector3.One) * 255;
        return (uint)v.X << 16 | (uint)v.Y << 8 | (uint)v.Z;
    }
}
