using System.Diagnostics;
using Autofac;
using Quillmere.Gallery;

namespace Tests.Bench;

/// <summary>Frames of all widgets at once, each painted although nothing changes.</summary>
public abstract class FrameMeasure(string what, double budget, string unit) : Measure(what, budget, unit)
{
    /// <summary>Half a second: a clock among the widgets ticks once a second, and most rounds are without that.</summary>
    private const int Frames = 25, Rounds = 10;

    protected abstract double Read();

    public override double Take()
    {
        var taken = 0.0;
        TestScreen.Run(screen =>
        {
            using var game = new TestProject(install: b => b.RegisterType<UI.ComponentRegistry>().SingleInstance());
            var project = Project.Current;
            screen.Play(project);
            project.Scenes.LoadOnTop("gallery", () => new GalleryScene());
            screen.Until(() => project.Scenes.IsLoaded("gallery"), "the gallery opens");
            screen.Frames(300); // until all is painted and compiled
            taken = Best.Of(Rounds, () =>
            {
                var before = Read();
                for (var i = 0; i < Frames; i++) screen.Frames();
                return (Read() - before) / Frames;
            });
        });
        return taken;
    }
}

public sealed class FrameGarbage() : FrameMeasure("a settled frame: memory allocated", 0, "bytes")
{
    protected override double Read() => GC.GetAllocatedBytesForCurrentThread();
}

public sealed class FrameTime() : FrameMeasure("a frame with every widget there is", 4, "ms")
{
    protected override double Read() => Stopwatch.GetElapsedTime(0).TotalMilliseconds;
}
