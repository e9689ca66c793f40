using System.Diagnostics;
using System.Runtime;
using Autofac;
using QM.SceneManagement;
using QMNet;
using Tests.Hud;

namespace Tests.Bench;

/// <summary>The hero, its purse and the menu on the screen, while nothing happens to them.</summary>
public abstract class HudMeasure(string what, double budget, string unit) : Measure(what, budget, unit)
{
    protected const int Frames = 300;
    /// <summary>So long the game has something to tell to who has just come.</summary>
    private const int Welcome = 1800;

    protected static ILifetimeScope Services => Project.Current.Scenes.Find(SceneNames.UI)!.Scope;

    protected virtual bool IsInCity => false;

    protected abstract double Read(TestScreen screen);

    /// <summary>As if the server had sent it.</summary>
    protected static void Push(string message) => Services.Resolve<EventManager>().RecieveData(message);

    /// <summary>Without what compiling takes, often half of it: the game that players get is compiled beforehand.</summary>
    protected static double Time(Action action)
    {
        var (start, compiling) = (Stopwatch.GetTimestamp(), JitInfo.GetCompilationTime(currentThread: true));
        action();
        return (Stopwatch.GetElapsedTime(start) - (JitInfo.GetCompilationTime(currentThread: true) - compiling)).TotalMilliseconds;
    }

    public override double Take()
    {
        var taken = 0.0;
        Task.Run(async () =>
        {
            await using var game = await PlayedGame.Start("Rowena", pace: 1, isInCity: IsInCity);
            game.Play(screen =>
            {
                screen.AwaitScene(IsInCity ? SceneNames.City : SceneNames.StrategicMap);
                // Painted one by one: the first pictures after the hero has come still make ready what later ones use.
                for (var i = 0; i < Welcome; i++) screen.Frames();
                taken = Read(screen);
            });
        }).GetAwaiter().GetResult();
        return taken;
    }
}

/// <summary>The window is painted four times a second in any case, which is every thirteenth of these frames.</summary>
public sealed class HudPaintings() : HudMeasure("the interface at rest: share of frames painted", 8, "%")
{
    protected override double Read(TestScreen screen)
    {
        var painted = 0;
        void Count() => painted++;
        screen.Window.Shown += Count;
        for (var i = 0; i < Frames; i++) screen.Window.RunOneFrame();
        screen.Window.Shown -= Count;
        return painted * 100.0 / Frames;
    }
}

/// <summary>A message of the server may come in between.</summary>
public sealed class HudGarbage() : HudMeasure("the interface painted anew: memory allocated", 50, "bytes")
{
    protected override double Read(TestScreen screen)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++) screen.Frames();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / Frames;
    }
}
