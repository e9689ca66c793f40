/*
 * Builds one ready instrument for each name, out of four kinds: plucked strings, held tones,
 * struck bodies and gusts. The table is filled once and its entries are shared by the notes that
 * name them, so what changes while a note sounds must belong to the voice that Play returns. Held
 * tones take their overtones from a written row or from Saw, and some are coloured by Wood or Ah.
 */
namespace Engine.Sound;

/// <summary>The instruments a score may name.</summary>
public static class Orchestra
{
    public static IReadOnlyDictionary<string, Instrument> Instruments { get; } = new Dictionary<string, Instrument>
    {
        ["lute"] = new PluckedString(0.45f, 3.2f),
        ["harp"] = new PluckedString(0.22f, 5f),
        ["bass"] = new PluckedString(0.1f, 3.5f, Damped: true),
        ["flute"] = new HeldTone([1, 0.32f, 0.12f, 0.05f, 0.02f], 0.09f, 0.16f) { Vibrato = 0.22f, Breath = 0.06f },
        ["whistle"] = new HeldTone([1, 0.1f, 0.22f, 0.03f, 0.05f], 0.05f, 0.1f) { Vibrato = 0.15f, Breath = 0.04f },
        ["strings"] = new HeldTone(Saw(24, 1.15f), 0.5f, 0.7f) { Players = 4, Spread = 0.2f, Vibrato = 0.08f, Body = Wood },
        ["bows"] = new HeldTone(Saw(24, 1.05f), 0.035f, 0.13f) { Players = 4, Spread = 0.16f, Bite = 0.5f, Body = Wood },
        ["fiddle"] = new HeldTone(Saw(20, 1.1f), 0.09f, 0.18f) { Players = 2, Spread = 0.07f, Vibrato = 0.22f, Body = Wood },
        ["horn"] = new HeldTone([1, 0.8f, 0.55f, 0.36f, 0.22f, 0.12f, 0.07f, 0.04f], 0.1f, 0.22f) { Players = 2, Spread = 0.1f, Bite = 0.9f },
        ["drone"] = new HeldTone([1, 0.6f, 0.8f, 0.35f, 0.5f, 0.6f, 0.25f, 0.1f, 0.2f, 0.15f, 0.05f, 0.04f], 0.8f, 0.9f) { Players = 3, Spread = 0.18f },
        ["choir"] = new HeldTone(Saw(20, 1.5f), 0.45f, 0.6f) { Players = 5, Spread = 0.28f, Vibrato = 0.18f, Breath = 0.02f, Body = Ah },
        ["bell"] = new StruckBody([new(0.5f, 0.2f, 4), new(1, 0.6f, 3), new(2, 0.3f, 2), new(2.76f, 0.25f, 1.2f), new(5.4f, 0.12f, 0.5f)]),
        ["glass"] = new StruckBody([new(1, 0.7f, 1.8f), new(2.01f, 0.15f, 1), new(3.9f, 0.12f, 0.35f)]),
        ["drum"] = new StruckBody([new(1, 1, 0.7f), new(1.6f, 0.3f, 0.3f), new(2.2f, 0.15f, 0.2f)])
        {
            Drop = 9, Blow = 0.5f, BlowDecay = 0.05f, BlowColour = 0.15f,
        },
        ["tambour"] = new StruckBody([new(1, 0.5f, 0.22f), new(1.5f, 0.25f, 0.15f)]) { Drop = 3, Blow = 0.8f, BlowDecay = 0.12f, BlowColour = 0.5f },
        ["shaker"] = new StruckBody([]) { Blow = 0.6f, BlowDecay = 0.07f, BlowColour = 1 },
        ["wood"] = new StruckBody([new(1, 0.8f, 0.06f), new(2.7f, 0.4f, 0.03f)]) { Blow = 0.5f, BlowDecay = 0.008f },
        ["blade"] = new StruckBody([new(1, 0.4f, 0.5f), new(1.51f, 0.35f, 0.7f), new(2.3f, 0.3f, 0.35f), new(3.17f, 0.25f, 0.5f), new(4.43f, 0.15f, 0.25f)])
        {
            Blow = 1, BlowDecay = 0.06f, BlowColour = 0.9f,
        },
        ["swing"] = new Gust(14, 0.5f),
        ["gust"] = new Gust(-10, 0.8f, 0.15f),
        ["spark"] = new Gust(24, 0.08f, 0.6f),
    };

    /// <summary>
    /// Made anew at each call: a static field written here would still be null while the table
    /// above is filled. An overtone at 500 Hz comes out about 2.8 times as loud: 1, plus 1.5 from
    /// its own peak, plus a little from the others.
    /// </summary>
    private static Resonance[] Wood => [new(290, 50, 1), new(500, 90, 1.5f), new(1100, 250, 0.7f), new(2600, 700, 1.8f)];
    /// <summary>
    /// At 720 Hz the first peak adds 5, and 110 Hz to either side half of that.
    /// </summary>
    private static Resonance[] Ah => [new(720, 110, 5), new(1150, 140, 4), new(2700, 250, 3), new(3400, 350, 2)];

    /// <summary>
    /// Only the ratios count, since HeldTone brings its waves to equal strength. With a softness of
    /// 1.15 the second value is 0.45 of the first, with 1.5 it is 0.35.
    /// </summary>
    private static float[] Saw(int overtones, float softness) =>
        [.. Enumerable.Range(1, overtones).Select(n => 0.9f / MathF.Pow(n, softness))];
}
