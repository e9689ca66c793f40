using Engine.Painting;

namespace Quillmere.Battle;

/// <summary>Sparks, dust, leaves: whatever rises, bursts or falls around a place, and what is heard and felt with it.</summary>
/// <param name="Seconds">How long each mote lives.</param>
public sealed record LightLook(string Colour, int Count, float Seconds, float Size)
{
    /// <summary>Pictures that are no icons.</summary>
    public static readonly IReadOnlyList<string> Painted = ["glow", "puff", "slash", "arrow", .. SpellPictures.All.Keys];

    /// <summary>One of <see cref="Painted"/> or the name of an icon.</summary>
    public string Picture { get; init; } = "glow";
    /// <summary>It covers what is behind it instead of lighting it up.</summary>
    public bool Solid { get; init; }
    /// <summary>How much of it is seen at its brightest.</summary>
    public float Alpha { get; init; } = 1;
    /// <summary>It lies on the ground.</summary>
    public bool Lies { get; init; }
    /// <summary>How large a mote is at its end, as a part of <see cref="Size"/>.</summary>
    public float Grow { get; init; } = .5f;

    /// <summary>The farthest from the middle, in cells.</summary>
    public float Spread { get; init; }
    /// <summary>Toward the viewer and away it is so much of that.</summary>
    public float Deep { get; init; } = 1;
    /// <summary>All are equally far out, in a ring.</summary>
    public bool Even { get; init; }
    /// <summary>Where on the way out they begin: 0 bursts, 1 stays in place, more than 1 gathers.</summary>
    public float From { get; init; } = 1;
    /// <summary>At which height they begin, how far they rise, and how far they have fallen at the end.</summary>
    public float High { get; init; }
    public float Rise { get; init; }
    public float Fall { get; init; }
    /// <summary>How far the wind carries them to the right.</summary>
    public float Drift { get; init; }
    /// <summary>Radians a second around the middle.</summary>
    public float Spin { get; init; }
    /// <summary>Degrees by which each picture is turned, and in its life turns on.</summary>
    public float Angle { get; init; }
    public float Turn { get; init; }

    /// <summary>Goes on until it is ended.</summary>
    public bool Loops { get; init; }
    /// <summary>Each mote is there from the first to the last moment, instead of coming and going.</summary>
    public bool Steady { get; init; }
    /// <summary>Motes stay where they were born while their source moves on: a trail.</summary>
    public bool Stays { get; init; }

    /// <summary>The size of the light on the ground.</summary>
    public float Glow { get; init; }
    public string? Sound { get; init; }
    /// <summary>How far the ground is thrown off, in the units of the battle.</summary>
    public float Shake { get; init; }
    /// <summary>Another one that always comes with it.</summary>
    public string? With { get; init; }

    public uint Tone { get; } = PictureTable.ReadColour(Colour);
}

/// <summary>Something that flies at a foe.</summary>
/// <param name="Speed">Units of the battle a second.</param>
/// <param name="Acceleration">By this factor it grows faster, 60 times a second.</param>
/// <param name="Light">What it draws behind it, or is made of.</param>
/// <param name="Picture">"arrow", or the name of an icon; none for pure light.</param>
/// <param name="Arc">How high it flies, as a part of the way.</param>
/// <param name="Turn">Radians a second; without it the picture points ahead.</param>
public sealed record MissileLook(
    float Speed, string Light, float Acceleration = 1, string? Picture = null, float Size = .6f, float Arc = 0, float Turn = 0, string Colour = "FFFFFF")
{
    public uint Tone { get; } = PictureTable.ReadColour(Colour);
}
