/*
 * Checks how Reconnection spaces its attempts and when it gives up, with callbacks in place of a
 * real line. The first callback makes an attempt and answers it by calling Opened or Lost on the
 * same object, the second hears the cause of giving up. game.Step moves the loop on, and Now reads
 * its clock.
 */
using QMNet;

namespace Tests.Net;

public class ReconnectionTests
{
    /// <param name="holds">Seconds for which the line stays open each time; below 0 it never opens.</param>
    [Theory]
    [InlineData(-1, 7, 9)]
    [InlineData(0, 7, 9)]
    [InlineData(.3, 6, 9)]
    public void A_line_that_never_holds_is_tried_less_and_less_and_given_up_in_time(double holds, int fewest, int most)
    {
        using var game = new SignedInGame("nowhere");
        var attempts = new List<double>();
        var (opened, gaveUp) = (double.NaN, double.NaN);
        Reconnection line = null!;
        line = new(() =>
        {
            attempts.Add(Now());
            if (holds < 0) line.Lost("refused");
            else
            {
                line.Opened();
                opened = Now();
            }
        }, cause =>
        {
            gaveUp = Now();
            Assert.Equal(holds < 0 ? "refused" : "Websocket connection lost", cause);
        });
        line.Lost();
        for (var i = 0; i < 50 * 40; i++)
        {
            game.Step();
            // While no line is open, opened is NaN, the comparison is false and the step is
            // skipped. Turned round into "<" it would let NaN through and report losses that never
            // happened.
            if (!(Now() - opened >= holds)) continue;
            opened = double.NaN;
            line.Lost();
        }
        Assert.InRange(attempts.Count, fewest, most);
        Assert.InRange(attempts[0], 0, .1);
        Assert.InRange(gaveUp, 15, 20);
        var pauses = attempts.Zip(attempts.Skip(1), (a, b) => b - a).ToArray();
        Assert.InRange(pauses[0], .5, 1);
        Assert.InRange(pauses[^1], 3, 4.2);
        Assert.False(line.IsRestoring);
    }

    [Fact]
    public void A_line_that_holds_again_makes_everything_good()
    {
        using var game = new SignedInGame("nowhere");
        var attempts = 0;
        Reconnection line = null!;
        // Attempts 5, 10, 15 and 20 succeed, one for each drop. Had the failures added up across
        // drops, the line would be given up and the test fail.
        line = new(() => { if (++attempts % 5 == 0) line.Opened(); else line.Lost(); }, _ => Assert.Fail("given up"));
        for (var drop = 1; drop <= 4; drop++)
        {
            line.Lost();
            Assert.True(line.IsRestoring);
            game.Step(50 * 13);
            Assert.Equal((drop * 5, false, true), (attempts, line.IsRestoring, line.IsWanted));
        }
        line.Lost();
        line.Stop();
        game.Step(50 * 30);
        Assert.Equal((20, false), (attempts, line.IsWanted));
    }

    private static double Now() => Project.Current.Loop.Now;
}
