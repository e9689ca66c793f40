/*
 * Reads short scores from text and checks the notes, the timing and the error messages that come
 * out. The cases append their lines to Head, which sets 60 beats a minute, so that beats and
 * seconds are the same number.
 */
using System.Globalization;
using Engine.Sound;

namespace Tests.Engine;

public class ScoreTests
{
    private const string Head = "tempo 60\nbeats 4\nplay a\nmusician harp harp from c4\nsection a\n";

    /// <summary>
    /// Expected notes read pitch@start+length. In the third case e4 is held across the bar line for
    /// five beats, and two bars are repeated to fill four bars of chords. In the second, r over C/E
    /// is the e4 of the bass.
    /// </summary>
    [Theory]
    [InlineData("chords | D | G", "harp | 1 r - q | 2 . r' -", "d4@0+1 d4@1+2 a4@3+1 g4@4+1 g5@6+2")]
    [InlineData("chords | C/E - Am - ", "harp | 3 r 1 r", "g4@0+1 e4@1+1 c4@2+1 a4@3+1")]
    [InlineData("chords | C | F | C | F", "harp | (c4 d4) e4 - - | - - . x", "c4@0+0.5 d4@0.5+0.5 e4@1+5 c4@7+1 c4@8+0.5 d4@8.5+0.5 e4@9+5 c4@15+1")]
    [InlineData("", "harp | f#4+bb4 . eb5 . | %", "f#4@0+1 bb4@0+1 eb5@2+1 f#4@4+1 bb4@4+1 eb5@6+1")]
    public void Bars_become_notes(string chords, string line, string expected)
    {
        var notes = Score.Read("test", $"{Head}{chords}\n{line}").Tune().Notes;
        // A hand is up to an eightieth of a second late.
        var read = notes.Select(n => (n.Pitch, Math.Round(n.Start - 0.006, 1), Math.Round(n.Length, 1))).OrderBy(n => n.Item2).ThenBy(n => n.Pitch);
        // Notes that start together are sorted by pitch, so a case has to list the lower one
        // first.
        Assert.Equal(expected.Split(' ').Select(e => e.Split('@', '+')).Select(e => ((float)Pitch.Read(e[0])!, Number(e[1]), Number(e[2]))), read);
    }

    [Fact]
    public void A_section_may_grow_and_hurry()
    {
        var tune = Score.Read("test", Head.Replace("section a", "section a loud 0.5>1.5 tempo 60>120") + "harp | c4 c4 c4 c4 | %").Tune();
        // Eight beats at a speed that doubles evenly.
        Assert.Equal(8 * Math.Log(2), tune.Length, 3);
        // The fifth note starts after 8 * ln 1.5 = 3.24 s of 5.55 s, and the last lasts about 0.52
        // s.
        Assert.True(tune.Notes[4].Start > tune.Length / 2 && tune.Notes[7].Length < 0.6);
        // Halfway the loudness has grown from 0.5 to 1, a ratio of 2; the range leaves room around
        // it.
        Assert.InRange(tune.Notes[4].Volume / tune.Notes[0].Volume, 1.7, 2.6);
    }

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    [Theory]
    [InlineData("harp | c4 d4 h4 e4", 6, "\"h4\" is no note")]
    [InlineData("harp | c4 d4 e4 f4 g4", 6, "5 notes do not fill a bar of 4 beats")]
    [InlineData("\nharp | (c4 d4 e4", 7, "not closed")]
    [InlineData("harp | 1 . . .", 6, "needs a line of chords")]
    [InlineData("harp | - . . .", 6, "no note to hold")]
    [InlineData("chords | Hm", 6, "\"Hm\" is no chord")]
    [InlineData("lute | c4", 6, "no musician \"lute\"")]
    [InlineData("musician lute kazoo", 6, "no instrument \"kazoo\"")]
    [InlineData("tempo quick", 6, "wants a number")]
    [InlineData("chords | C | D | E\nharp | 1 | 1\nsection b", 8, "do not fill its 3")]
    [InlineData("play a b", 6, "no section \"b\"")]
    public void A_fault_is_told_with_its_line(string lines, int line, string message)
    {
        var error = Assert.Throws<ScoreException>(() => Score.Read("test", Head + lines));
        Assert.Equal(line, error.Line);
        Assert.Contains(message, error.Message);
    }
}
