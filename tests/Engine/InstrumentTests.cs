/*
 * Renders one held note per instrument and pitch, then searches the samples for the frequency that
 * sounds strongest. Strength measures a single frequency, and the test compares 61 of them around
 * the wanted one, a cent apart.
 */
using Engine.Sound;

namespace Tests.Engine;

public class InstrumentTests
{
    [Theory]
    [InlineData("lute"), InlineData("harp"), InlineData("bass"), InlineData("flute"), InlineData("horn"), InlineData("glass")]
    public void Instruments_are_in_tune(string instrument)
    {
        foreach (var pitch in (string[])["d3", "a4", "e5"])
        {
            var score = Score.Read("test", $"tempo 60\nbeats 4\nplay a\nmusician m {instrument} room 0\nsection a\nm | {pitch} - - -");
            // The samples are stereo pairs, so 4 * Rate of them are 2 s of the note's 4 s.
            var samples = new short[4 * Instrument.Rate];
            new Performance(score.Tune(), repeats: false).Render(samples);
            var wanted = new Note(0, 0, (float)Pitch.Read(pitch)!, 0, 0).Frequency;
            var cents = Enumerable.Range(-30, 61).MaxBy(c => Strength(samples, wanted * Math.Pow(2, c / 1200.0)));
            Assert.True(Math.Abs(cents) <= 4, $"{instrument} plays {pitch} {cents} cents off");
        }
    }

    /// <summary>Of one tone, in the half second after the attack.</summary>
    private static double Strength(short[] stereo, double frequency)
    {
        double x = 0, y = 0;
        const int Count = Instrument.Rate / 2;
        for (var i = 0; i < Count; i++)
        {
            // The window fades both ends to zero, so that cutting the tone off does not blur its
            // peak.
            var window = 1 - Math.Cos(Math.Tau * i / Count);
            var (sin, cos) = Math.SinCos(Math.Tau * frequency * i / Instrument.Rate);
            (x, y) = (x + window * cos * stereo[2 * (i + 4000)], y + window * sin * stereo[2 * (i + 4000)]);
        }
        // Adding both squares makes the result independent of the phase of the tone.
        return x * x + y * y;
    }
}
