/*
 * Checks the countdown timer and the wording of durations. The countdown is driven by advancing
 * the project's loop in small steps, so it needs no real waiting.
 */
namespace Tests.Ui;

public class TimeTests
{
    [Fact]
    public void A_countdown_ticks_and_ends_once()
    {
        using var project = new TestProject();
        var ticks = new List<float>();
        void Pass(double seconds)
        {
            // Fifty steps of 0.02 make a second, so 1.5 seconds take 75.
            for (var i = 0; i < seconds * 50; i++) Project.Current.Loop.Advance(TimeSpan.FromSeconds(0.02));
        }

        using var timer = new Utils.Timer();
        timer.StartTimer(2500L, _ => ticks.Add(-1));
        // Starting again replaces the first countdown, so its -1 must not turn up.
        timer.StartTimer(2500L, ticks.Add);
        Pass(1.5);
        Assert.Equal([2, 1], ticks.Select(t => MathF.Round(t)));
        // This runs a second beyond the 2.5, yet 0 is told once.
        Pass(2);
        Assert.Equal([2, 1, 0], ticks.Select(t => MathF.Round(t)));

        timer.StartTimer(5f, ticks.Add);
        timer.PauseTimer();
        Pass(1);
        // Pausing silences the ticks, but the time left still falls from 5 to 4.
        Assert.Equal((3, 4f), (ticks.Count, MathF.Round(timer.GetTimeLeft())));

        timer.StartTimer(DateTime.UtcNow.AddDays(-1), ticks.Add);
        Pass(1);
        // One 0 is the first countdown's end; a moment already past adds just one more.
        Assert.Equal([0, 0], ticks[2..]);
    }

    [Theory]
    [InlineData("en-US", "01:02:05|100:00:00|less than a minute|59 minutes|2 hours|1 d. 0 h. 5 min. 0 s.||1 d|1 h. 0 min.|5 min.")]
    [InlineData("ru-RU", "01:02:05|100:00:00|меньше минуты|59 минут|2 часа|1 д. 0 ч. 5 мин. 0 с.||1 д|1 ч. 0 мин.|5 мин.")]
    public void Durations_read_well(string culture, string expected)
    {
        using var project = new TestProject(culture);
        // Parts of a unit are cut off: 3599 seconds give 59 minutes, 7300 give 2 hours, and 999
        // milliseconds give an empty text; 360,000 seconds stay 100 hours instead of turning into
        // days.
        Assert.Equal(expected, string.Join('|',
            TimeUtils.PrettyPrintSeconds(3725.9f), TimeUtils.PrettyPrintSeconds(360_000),
            TimeUtils.PrettyPrintApproximate(59), TimeUtils.PrettyPrintApproximate(3599), TimeUtils.PrettyPrintApproximate(7300),
            TimeUtils.HumanFormatTimeLeft(86_700_000), TimeUtils.HumanFormatTimeLeft(999),
            TimeUtils.PrettyPrintSecondsAsDays(90_000), TimeUtils.PrettyPrintSecondsAsDays(3600), TimeUtils.PrettyPrintSecondsAsDays(300)));
    }
}
