/*
 * Times the ratings table from ShowRace with 500 members until the screen rests. Each round first
 * shows a race without members and lets that settle, so the clock covers filling an empty table.
 */
using QMNet;
using UI;
using UI.Ratings;

namespace Tests.Bench;

/// <summary>From the answer of the server to the last part that is painted.</summary>
public sealed class RatingMeasure() : HudMeasure("people of 500 ranked heroes is shown", 100, "ms")
{
    private const int Heroes = 500;

    protected override double Read(TestScreen screen)
    {
        var table = UIManager.Push<RaceRatingsTable>()!;
        screen.Until(() => table.Members != null, "the first people is there");
        screen.Rest();
        var taken = Best.Of(5, () =>
        {
            table.ShowRace(new(0, []));
            screen.Rest();
            var members = Enumerable.Range(1, Heroes).Select(i => new FactionRating(i, "user", $"hero{i}", $"Hero {i}", "elf", "squire", $"rank{i / 50}", Heroes - i));
            // Select is lazy; spreading it into the list here makes the 500 members before Time
            // starts.
            var race = new RaceDominanceInfo(1, [.. members]);
            return Time(() =>
            {
                table.ShowRace(race);
                screen.Rest();
            });
        });
        Assert.True(screen.Shows("Hero 12"));
        return taken;
    }
}
