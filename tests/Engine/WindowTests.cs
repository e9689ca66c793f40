/*
 * Runs the real window through TestScreen and checks what reaches the screen: drawing order,
 * scaling, repainting only on change, and the pause after a long sleep. Each test plays a Project
 * in the window, moves it on by frames, then reads pixels, counts paints or asks a component what
 * it heard. Painter and Sleeper are the components made for this.
 */
using Engine.Scenes;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Tests.Engine;

using Ui = global::Engine.Widgets.Ui;

public sealed class WindowTests
{
    [Fact]
    public void Scenes_lie_under_the_interface_and_one_that_cannot_be_drawn_spoils_nothing() => TestScreen.Run(screen =>
    {
        using var project = new Project(_ => { });
        screen.Play(project);
        // Each Clear covers the whole picture, so the highest order that succeeds is what is seen:
        // lime over red, though red is added last. The broken one throws and ends up disabled.
        Painter green = new(1, Color.Lime), red = new(0, Color.Red), broken = new(2, null);
        foreach (var painter in new[] { green, broken, red }) project.Scenes.Lasting.Add(painter);
        var clicks = 0;
        project.Scenes.Lasting.Add(new View(ScreenLayer.Hud, Ui.Button("Press", () => clicks++).Named("press").At(Spot.TopRight)));
        screen.Frames(3);
        Assert.Equal((Color.Lime, false), (screen.Pixel(new(10, 700)), broken.Enabled));
        Assert.NotEqual(Color.Lime, screen.Pixel(TestScreen.Centre(screen.Get<GameButton>("press"))));
        screen.Click("press");
        Assert.Equal(1, clicks);

        screen.Resize(1920, 1080);
        screen.Frames(2);
        // 1080 / 720 gives the scale of 1.5, and the pixel near the new corner shows that the
        // scene fills the larger window.
        Assert.Equal((1.5f, Color.Lime), (screen.Screen.Scale, screen.Pixel(new(1900, 1070))));
        screen.Click("press");
        Assert.Equal(2, clicks);
    });

    [Fact]
    public void Only_what_has_changed_is_painted() => TestScreen.Run(screen =>
    {
        using var project = new Project(_ => { });
        screen.Play(project);
        var shown = 0;
        void Count() => shown++;
        screen.Window.Shown += Count;
        var label = Ui.Text("one");
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(label);
        // Lets the paints caused by the new project and label pass before counting starts.
        screen.Frames(5);
        shown = 0;
        for (var i = 0; i < 10; i++) screen.Window.RunOneFrame();
        Assert.InRange(shown, 0, 1);
        (string, Action)[] changes = [("text", () => label.Text = "two"), ("size", () => label.Width = 50), ("sight", () => label.Visible = false)];
        foreach (var (what, change) in changes)
        {
            shown = 0;
            change();
            screen.Window.RunOneFrame();
            // The name stands in the compared pair so that a failure tells which change went
            // wrong.
            Assert.Equal((what, 1), (what, shown));
        }
        screen.Window.Shown -= Count;
    });

    [Fact]
    public void Scenes_hear_that_the_machine_was_asleep() => TestScreen.Run(screen =>
    {
        using var project = new Project(_ => { });
        screen.Play(project);
        var sleeper = project.Scenes.Lasting.Add(new Sleeper());
        var step = screen.Window.Step;
        try
        {
            // Two long frames, yet just one pause and one resume are heard. RealNow takes in all
            // 3603 s, while game time stays within a second.
            foreach (var seconds in new[] { 3, 3600 })
            {
                screen.Window.Step = TimeSpan.FromSeconds(seconds);
                screen.Frames();
            }
        }
        finally { screen.Window.Step = step; }
        Assert.Equal([true, false], sleeper.Heard);
        Assert.InRange(project.Loop.Now, 0, 1);
        Assert.InRange(project.Loop.RealNow, 3603, 3604);
    });

    private sealed class Sleeper : Component
    {
        public readonly List<bool> Heard = [];
        protected override void OnPause(bool paused) => Heard.Add(paused);
    }

    private sealed class Painter(int order, Color? colour) : Component, IDrawn
    {
        public int DrawOrder => order;
        /// <summary>
        /// Without a colour it throws, which stands for a component that cannot be drawn.
        /// </summary>
        public void Draw(GraphicsDevice device) => device.Clear(colour ?? throw new InvalidOperationException("It cannot be drawn."));
    }
}
