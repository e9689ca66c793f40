/*
 * Measures two things about the map's charts: how much drawing a new one holds up the frames, and
 * how quickly a known one opens again. ChartFrame paints on another thread while it keeps timing
 * frames on its own. ChartReturn plays a whole game on a server and opens the current map
 * repeatedly.
 */
using System.Diagnostics;
using Engine.Boards;
using Engine.Widgets;
using StrategicalMap;
using UI;

namespace Tests.Bench;

/// <summary>The player goes on looking at the window while it is drawn, and then sees it.</summary>
public sealed class ChartFrame() : Measure("the longest frame while a chart of 100 x 100 is drawn", 33, "ms")
{
    private const int Side = 100;

    public override double Take()
    {
        var longest = 0.0;
        TestScreen.Run(screen =>
        {
            using var project = new Project(_ => { });
            screen.Play(project);
            // Players run code that was compiled before.
            Draw(screen, 20);
            // Only this second drawing counts; the small one before it gets the code compiled.
            longest = Draw(screen, Side);
        });
        return longest;
    }

    private static double Draw(TestScreen screen, int side)
    {
        var longest = 0.0;
        var view = new ChartView(600, 540);
        screen.Screen.Layer(ScreenLayer.Dialogs).Widgets.Add(view);
        screen.Frames(20);
        // Patches of 7 by 5 cells with one of ten terrains: cell (14, 5) gives (2 * 31 + 1 * 17) %
        // 10 = 9.
        var ground = new DrawnGround(side, side, "meadow", (x, y) => (Terrain)((x / 7 * 31 + y / 5 * 17) % 10));
        var painting = Task.Run(() => new ScaledPicture(new ChartPainter(ground).Paint()));
        while (!painting.IsCompleted) Look();
        // GetResult throws here if the painting failed. The 20 frames that follow are timed too,
        // since showing the finished picture for the first time may be the longest of them.
        view.Show(new(painting.GetAwaiter().GetResult(), side, side));
        for (var i = 0; i < 20; i++) Look();
        screen.Screen.Layer(ScreenLayer.Dialogs).Widgets.Remove(view);
        return longest;

        void Look()
        {
            var before = Stopwatch.GetTimestamp();
            screen.Frames();
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(before).TotalMilliseconds);
        }
    }
}

/// <summary>From the click on the name of the land until its chart is seen.</summary>
public sealed class ChartReturn() : Measure("a chart opened again", 50, "ms")
{
    /// <summary>
    /// Take has to return a plain number, so it blocks until the game is over; Task.Run keeps the
    /// awaits inside from needing the blocked thread.
    /// </summary>
    public override double Take() => Task.Run(async () =>
    {
        var best = 0.0;
        await using var game = await Hud.PlayedGame.Start("Rowan");
        game.Play(screen =>
        {
            Hud.PlayedGame.AwaitWorld(screen);
            // The first opening is not counted, as the measure is of a chart that was opened
            // before.
            Open();
            best = Best.Of(5, Open);

            double Open()
            {
                var start = Stopwatch.GetTimestamp();
                UIManager.GetComponent<MiniMap>()!.OpenCurrentMap();
                screen.Until(() => UIManager.GetComponent<MiniMap>()!.Shown != null, "the chart is there");
                screen.Frames();
                var taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                UIManager.Close();
                screen.Frames();
                return taken;
            }
        });
        return best;
    }).GetAwaiter().GetResult();
}
