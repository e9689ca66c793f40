/*
 * Holds the palettes and plant choices of five kinds of land as shared, ready-made records. Each
 * gives six ramps, whose stops pair a place from 0 to 1 with a colour, and sets only those extras
 * that differ from the defaults. Callers come in through Named, which matches the exact lower-case
 * name; null, a misspelt name or "Meadow" with a capital all give the meadow without an error.
 */
namespace Engine.Painting;

/// <summary>The colours of a land, each from its hollows to its crests; water from the shore to the deep.</summary>
public sealed record Climate(Ramp Grass, Ramp Moss, Ramp Earth, Ramp Rock, Ramp Sand, Ramp Water)
{
    /// <summary>Dark and light of the tufts in the open and in the woods; none where nothing grows.</summary>
    public (uint Dark, uint Light)? Tufts { get; init; }
    public (uint Dark, uint Light)? Ferns { get; init; }
    /// <summary>
    /// False unless a climate sets it; of those below only Meadow does.
    /// </summary>
    public bool Flowers { get; init; }
    /// <summary>What grows in the woods, as families of <see cref="Scenery.Models"/>.</summary>
    public IReadOnlyList<string> Trees { get; init; } = ["fir", "oak"];
    /// <summary>The family of its mountains.</summary>
    public string Peaks { get; init; } = "mountain";

    /// <summary>
    /// Shared by several climates. Static fields are initialised in the order of the text, so these
    /// must stay above the climates that take them, or those would be built from ramps not yet set.
    /// </summary>
    private static readonly Ramp
        Moor = new((0, 0x1F2A16), (.5f, 0x3C4A22), (1, 0x6C7036)),
        Path = new((0, 0x4F3820), (.35f, 0x86643C), (.65f, 0xB08D5A), (1, 0xDCC08A)),
        Cliff = new((0, 0x3E3831), (.5f, 0x7C7060), (1, 0xC4B698)),
        Beach = new((0, 0x8C7448), (.5f, 0xCDB27A), (1, 0xF0DCA6)),
        Lake = new((0, 0x7CC2AC), (.2f, 0x469C9E), (.55f, 0x2B7390), (1, 0x20587A));

    /// <summary>
    /// The ramps without a name go by position: Moor is the moss, Path the earth, Cliff the rock,
    /// Beach the sand and Lake the water. Reordering the record's parameters would break this.
    /// </summary>
    public static readonly Climate Meadow = new(
        Grass: new((0, 0x33451D), (.3f, 0x546C28), (.55f, 0x778C36), (.78f, 0x9EA148), (1, 0xC8B862)), Moor, Path, Cliff, Beach, Lake)
    {
        Tufts = (0x4A5A24, 0xC4BC62), Ferns = (0x1E2A14, 0x6F7C38), Flowers = true,
    };

    public static readonly Climate Marsh = new(
        Grass: new((0, 0x26351F), (.3f, 0x40522E), (.55f, 0x627040), (.78f, 0x868454), (1, 0xB0A878)),
        Moss: new((0, 0x182218), (.5f, 0x34442A), (1, 0x606640)),
        Earth: Path,
        Rock: Cliff,
        Sand: new((0, 0x4A4630), (.5f, 0x7E7650), (1, 0xB4AA7C)),
        Water: new((0, 0x6E9A78), (.2f, 0x45705C), (.55f, 0x2C5050), (1, 0x1C383E)))
    {
        // Trees and Peaks are left out, so the marsh keeps fir, oak and "mountain".
        Tufts = (0x3C4A28, 0xA8A468), Ferns = (0x18241A, 0x5E6E40),
    };

    public static readonly Climate Winter = new(
        Grass: new((0, 0x7488A4), (.3f, 0xA4B6CC), (.6f, 0xD2DCE8), (1, 0xFFFAF0)),
        Moss: new((0, 0x4A5A68), (.5f, 0x8496A4), (1, 0xC8D2DA)),
        Earth: new((0, 0x4A4440), (.4f, 0x837A74), (.7f, 0xB4AEAA), (1, 0xE6E4E0)),
        Rock: Cliff,
        Sand: new((0, 0x8092AA), (.5f, 0xBCCAD8), (1, 0xF0F4F8)),
        Water: new((0, 0xB4DCE4), (.2f, 0x78B4CC), (.55f, 0x44809E), (1, 0x2A5878)))
    {
        // Trees replaces the default list instead of adding to it, so neither fir nor oak grows
        // here. Tufts stays null.
        Ferns = (0x3A4A4E, 0xA4B0AC), Trees = ["snowfir"],
    };

    /// <summary>
    /// Beach and Lake come last by position, as sand and water; the named ramps before them must
    /// therefore stand in the record's order.
    /// </summary>
    public static readonly Climate Desert = new(
        Grass: new((0, 0x8A6234), (.3f, 0xB98A4C), (.6f, 0xDDB26C), (1, 0xF8DEA0)),
        Moss: new((0, 0x4E4A22), (.5f, 0x86803C), (1, 0xBCB060)),
        Earth: new((0, 0x6E4626), (.4f, 0x9A6C3E), (.7f, 0xC49A64), (1, 0xECCB98)),
        Rock: new((0, 0x5A3A28), (.5f, 0xA06E48), (1, 0xE0B080)), Beach, Lake)
    {
        Ferns = (0x5A5626, 0xB4A852), Trees = ["palm"], Peaks = "crag",
    };

    /// <summary>The floor of caves and dungeons.</summary>
    public static readonly Climate Cavern = new(
        Grass: new((0, 0x1C1A22), (.35f, 0x3A363E), (.65f, 0x5C5658), (1, 0x8E8680)),
        Moss: new((0, 0x14201C), (.5f, 0x2C443A), (1, 0x5A7A5C)),
        Earth: new((0, 0x2E2622), (.4f, 0x5A4C42), (.7f, 0x84725E), (1, 0xB8A284)),
        Rock: new((0, 0x18161C), (.5f, 0x403C42), (1, 0x7A7474)),
        Sand: new((0, 0x2A2830), (.5f, 0x4E4A50), (1, 0x807A78)),
        Water: new((0, 0x3C8478), (.2f, 0x226058), (.55f, 0x143C44), (1, 0x0C222E)))
    {
        Ferns = (0x1C3430, 0x5AA08A), Trees = ["mushroom"], Peaks = "crag",
    };

    /// <summary>By the names that places give; a meadow for all others.</summary>
    public static Climate Named(string name) => name switch { "cave" => Cavern, "winter" => Winter, "desert" => Desert, "marsh" => Marsh, _ => Meadow };
}
