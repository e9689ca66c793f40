using System.Diagnostics;
using Engine;
using Engine.Boards;
using Engine.Widgets;
using StrategicalMap;

namespace Tests.Bench;

/// <summary>The player goes on looking at the window while it is drawn, and then sees it.</summary>
public sealed class ChartFrame() : Measure("the longest frame while a chart of 100 x 100 is drawn", 33, "ms")
{
    private const int Side = 100;

    public override double Take()
    {
        var longest = 0.0;
        var ground = new DrawnGround(Side, Side, "meadow", (x, y) => (Terrain)((x / 7 * 31 + y / 5 * 17) % 10));
        TestScreen.Run(screen =>
        {
            using var project = new Project(_ => { });
            screen.Play(project);
            var view = new ChartView(600, 540);
            screen.Screen.Layer(ScreenLayer.Dialogs).Widgets.Add(view);
            screen.Frames(20);
            var painting = Task.Run(() => new ScaledPicture(new ChartPainter(ground).Paint()));
            while (!painting.IsCompleted) Look();
            view.Show(new(painting.GetAwaiter().GetResult(), Side, Side));
            for (var i = 0; i < 20; i++) Look();

            void Look()
            {
                var before = Stopwatch.GetTimestamp();
                screen.Frames();
                longest = Math.Max(longest, Stopwatch.GetElapsedTime(before).TotalMilliseconds);
            }
        });
        return longest;
    }
}
