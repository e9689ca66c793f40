namespace Engine.Painting;

/// <summary>
/// The colours of a painted figure: the hollows between the raised parts, and the raised parts from top to bottom.
/// Filled: the gaps inside the outline belong to the figure (heads, armour); not for thin things (bows, wings).
/// </summary>
public sealed record Dye(uint Hollow, bool Filled, params IReadOnlyList<uint> Tones)
{
    /// <summary>One material of this colour, lit from above.</summary>
    public static Dye Of(uint colour) => new(Tone.Mix(colour, 0x140608, .78f), true,
        Tone.Mix(colour, 0xFFFBEA, .62f), Tone.Mix(colour, 0xFFE8C0, .12f), Tone.Mix(colour, 0x201018, .34f));

    public Ramp Ramp() => new([.. Tones.Select((c, i) => (.16f + .68f * i / Math.Max(1, Tones.Count - 1), c))]);
}

/// <summary>
/// What a thing looks like: its icon, its colours as a painted figure, its one colour as a flat icon, and how large and how
/// high it stands on a card.
/// </summary>
public sealed record Figure(string Icon, Dye Dye, uint Colour, float Size = 1, float Lift = 0);
