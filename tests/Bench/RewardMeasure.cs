/*
 * Starts a played game, waits for its world and times a single opening of the reward screen with
 * 100 resources.
 */
using System.Diagnostics;
using QMStore;
using Tests.Hud;
using UI;

namespace Tests.Bench;

/// <summary>More than any quest pays, for the first time, up to its first frame.</summary>
public sealed class RewardMeasure() : Measure("a reward of 100 cards opens", 100, "ms")
{
    public override double Take()
    {
        var taken = 0.0;
        // Take is synchronous, but the game starts and ends asynchronously. Blocking on the task
        // ensures that taken is set before it is returned, and a failure inside comes out as
        // itself, not wrapped in an AggregateException.
        Task.Run(async () =>
        {
            await using var game = await PlayedGame.Start("Rowena");
            game.Play(screen =>
            {
                PlayedGame.AwaitWorld(screen);
                var rewards = new Rewards([], [.. Enumerable.Range(1, 100).Select(count => new QMResources.ResourceValueTuple("wood", count))], 0, 0, 0);
                var watch = Stopwatch.StartNew();
                UIManager.GetComponent<RewardScreen>()!.Render(rewards, () => { });
                screen.Frames();
                taken = watch.Elapsed.TotalMilliseconds;
            });
        }).GetAwaiter().GetResult();
        return taken;
    }
}
