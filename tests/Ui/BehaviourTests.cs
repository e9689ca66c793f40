/*
 * Checks three timed or size-dependent behaviours on one gallery page: a name that is cut, a
 * highlight that fades and a button that is scaled. Visit opens the gallery, pages to the right
 * place and hands the screen to the test. The tests then count frames, so their numbers depend on
 * the frame length of the test screen.
 */
using Autofac;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Quillmere.Gallery;
using Quillmere.Shell;
using UI;

namespace Tests.Ui;

/// <summary>What changes by itself, on its page of the gallery.</summary>
public class BehaviourTests
{
    [Fact]
    public void A_long_name_is_cut_ten_seconds_after_it_was_first_shown() => Visit(screen =>
    {
        var name = screen.Get<RichLabel>("gallery.cut");
        var whole = name.Text = "<b>Aldric, Warden of the Bridge</b>";
        // 480 frames still fall short of the ten seconds; thirty more pass them.
        screen.Frames(480);
        Assert.Equal(whole, name.Text);
        screen.Frames(30);
        // The tags go with the cut, leaving 19 characters and three dots.
        Assert.Equal("Aldric, Warden of t...", name.Text);
    });

    [Fact]
    public void A_highlight_that_is_left_halfway_fades_from_there() => Visit(screen =>
    {
        var image = screen.Get<Drawn>("gallery.highlight");
        screen.Point("gallery.highlight");
        screen.Frames(12);
        Assert.InRange(image.Tint.A, 110, 145);
        screen.Point(Point.Zero);
        screen.Frames(6);
        // Half lit after twelve frames, the highlight falls to about a quarter in six more. A fade
        // that started from full red would still be near three quarters here.
        Assert.InRange(image.Tint.A, 50, 90);
        screen.Frames(10);
        Assert.Equal(Color.Transparent, image.Tint);
        screen.Point("gallery.highlight");
        screen.Frames(30);
        Assert.Equal(Color.Red, image.Tint);
    });

    [Fact]
    public void Parts_are_smaller_in_a_window_of_many_inches() => Visit(screen =>
    {
        (int Width, int Height, float Density, float Scale)[] screens =
            [(1920, 1080, 400, 1), (1920, 1080, 110, .71f), (3840, 2160, 110, .5f), (1920, 1080, 0, .6f), (1366, 768, 0, .8f), (1600, 900, 0, 1)];
        Assert.All(screens, s => Assert.Equal(s.Scale, PPIScaler.ScaleFor(s.Width, s.Height, s.Density), .01f));

        screen.Resize(1920, 1080);
        // The new size reaches the button with the next frame.
        screen.Frames();
        Assert.Equal(PPIScaler.ScaleFor(1920, 1080, screen.Window.Density), screen.Get<GameButton>("gallery.scaled").Scale.X);
    });

    private static void Visit(Action<TestScreen> test) => TestScreen.Run(screen =>
    {
        using var game = new TestProject(install: builder => builder.RegisterModule<GameInstaller>());
        screen.Play(Project.Current);
        Project.Current.Scenes.LoadOnTop("gallery", () => new GalleryScene());
        screen.AwaitScene("gallery");
        screen.Pass(100); // time on other pages does not count
        for (var page = 0; page < 6; page++) screen.Click("next");
        // The test runs inside the using, so the project lives until it ends.
        test(screen);
    });
}
