/*
 * Renders each theme to samples and measures them, searches the written notes for clashes, and
 * matches the names of sounds with their scores. Listen plays a theme past its end, so that the
 * place where it begins again can be measured too, and Loudness turns samples into decibels. The
 * limits are set so that themes can follow one another without a jump in volume.
 */
using Engine.Sound;
using QMAudio;
using Quillmere.Battle;

namespace Tests.Content;

/// <summary>Listens to what the game plays, as far as numbers can.</summary>
public class TunesTests
{
    [Fact]
    public void All_themes_are_long_enough_equally_loud_and_clean()
    {
        var heard = new AudioManagerInstaller().Themes.AsParallel().Select(t => Listen(t.themeId, t.themeClip.Tune)).ToArray();
        Assert.Equal(6, heard.Select(h => h.Theme).Distinct().Count());
        Assert.All(heard, h =>
        {
            Assert.True(h.Length >= 60, $"{h.Theme} repeats after {h.Length:0} s");
            Assert.True(h.Peak < 0.97, $"{h.Theme} is overdriven: {h.Peak:0.00}");
            Assert.True(Math.Abs(h.Middle) < 0.001, $"{h.Theme} is off its middle by {h.Middle:0.0000}");
            // This allows -20 to -18 dB.
            Assert.True(Math.Abs(h.Loudness + 19) < 1, $"{h.Theme} is at {h.Loudness:0.0} dB, the others at -19");
            Assert.True(h.Seam > h.Loudness - 14, $"{h.Theme} falls to {h.Seam:0.0} dB where it begins again");
        });
    }

    [Fact]
    public void Nobody_holds_a_false_note()
    {
        foreach (var theme in new AudioManagerInstaller().Themes)
        {
            var tune = theme.themeClip.Tune;
            // The drone under the orcs' steps is meant to grate.
            var held = tune.Notes.Where(n => n.Length > 0.6 && tune.Musicians[n.Musician] is { Instrument: not StruckBody, Name: not "drone" }).ToArray();
            // TakeWhile relies on notes ordered by their start. Pitches 60 and 61 give 1, 60 and
            // 71 give 11, and 60 and 73 give 1 again, so a clash is found across octaves too.
            foreach (var (note, other) in held.SelectMany((n, i) => held.Skip(i + 1).TakeWhile(o => o.Start < n.Start + n.Length - 0.6).Select(o => (n, o))))
                Assert.False(Math.Abs(note.Pitch - other.Pitch) % 12 is 1 or 11, $"{theme.themeId} at {other.Start:0.0} s: "
                    + $"{tune.Musicians[note.Musician].Name} and {tune.Musicians[other.Musician].Name} are half a step apart");
        }
    }

    [Fact]
    public void Every_sound_has_its_score()
    {
        var written = Score.Read("effects", File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "tunes", "effects.txt")));
        var named = typeof(Sounds).GetFields().Where(f => f.IsLiteral).Select(f => (string)f.GetRawConstantValue()!);
        var looks = BattleLooks.Load();
        var fought = looks.Troops.SelectMany(troop => troop.Deeds).Select(deed => deed.Sound).Concat(looks.Lights.Select(light => light.Sound));
        // Equality works both ways: a sound without a score fails, and so does a score that
        // nothing names.
        Assert.Equal(written.Sections.Order(), named.Union(fought.OfType<string>()).Order());
    }

    private static (MusicTheme Theme, double Length, double Peak, double Middle, double Loudness, double Seam) Listen(MusicTheme theme, Tune tune)
    {
        // Two seconds more than the tune, so that the repeat lies behind the seam.
        var samples = new short[2 * (int)((tune.Length + 2) * Instrument.Rate)];
        new Performance(tune, repeats: true).Render(samples);
        var seam = 2 * (int)(tune.Length * Instrument.Rate);
        // The last span holds Rate values, half a second in stereo, with a quarter on either side
        // of the seam.
        return (theme, tune.Length, samples.Max(s => Math.Abs(s / 32768.0)), samples.Average(s => s / 32768.0),
            Loudness(samples), Loudness(samples.AsSpan(seam - Instrument.Rate / 2, Instrument.Rate)));
    }

    /// <summary>As the ear weighs it: high tones more, the lowest hardly, pauses not at all (ITU-R BS.1770).</summary>
    private static double Loudness(ReadOnlySpan<short> stereo)
    {
        const int Block = Instrument.Rate * 2 / 5;
        // Half a second holds one block of 0.4 s, and the rest is left out of the sum. Max keeps
        // one block for shorter input.
        var power = new double[Math.Max(1, stereo.Length / 2 / Block)];
        for (var side = 0; side < 2; side++)
        {
            double in1 = 0, in2 = 0, mid1 = 0, mid2 = 0, out1 = 0, out2 = 0;
            for (var i = 0; i < stereo.Length / 2; i++)
            {
                var now = stereo[2 * i + side] / 32768.0;
                // Two filters in a row, the second fed by mid. Their coefficients suit one sample
                // rate, so another Instrument.Rate calls for others.
                var mid = 1.5351 * now - 2.6917 * in1 + 1.1984 * in2 + 1.69066 * mid1 - 0.73248 * mid2;
                var heard = mid - 2 * mid1 + mid2 + 1.990047 * out1 - 0.990072 * out2;
                (in2, in1, mid2, mid1, out2, out1) = (in1, now, mid1, mid, out1, heard);
                if (i / Block < power.Length) power[i / Block] += heard * heard / Block;
            }
        }
        // Blocks more than 10 dB below the mean are left out as pauses. The loudest block is never
        // below the mean, so at least one remains to be averaged.
        var gate = power.Average() / 10;
        return -0.69 + 10 * Math.Log10(power.Where(p => p >= gate).Average());
    }
}
