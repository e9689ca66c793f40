/*
 * Drives the proving scene on a simulated screen and checks its wheel, its view button and how its
 * board camera moves and comes back. Try builds a project with the game's own installer, loads the
 * scene, clicks "next" as often as the tool number says and hands the settled screen and the
 * board's camera to the test. The tests then act by pixel, with PixelOf turning a cell into its
 * place on the screen.
 */
using Autofac;
using Engine.Boards;
using Microsoft.Xna.Framework;
using Quillmere.Battle;
using Quillmere.Shell;

namespace Tests.Battle;

public class ProvingTests
{
    [Fact]
    public void The_wheel_takes_one_cell_through_the_colours() => Try(0, (screen, camera) =>
    {
        var (cell, other) = (PixelOf(camera, 56), PixelOf(camera, 57));
        var (yellow, untouched) = (screen.Pixel(cell), screen.Pixel(other));
        screen.Point(cell);
        Color Next(int notches)
        {
            screen.Wheel(notches);
            screen.Rest();
            Assert.True(IsLike(untouched, screen.Pixel(other)));
            return screen.Pixel(cell);
        }
        // Each turn goes one colour onward, whichever way the wheel goes: yellow, gray, green,
        // red, blue and yellow again. So five turns close the ring although their notches add up
        // to 3.
        var (gray, green, red, blue) = (Next(1), Next(-1), Next(1), Next(1));
        Assert.False(IsLike(yellow, gray));
        Assert.True(green.G > gray.G && red.R > gray.R && red.G < gray.G && blue.B > gray.B && blue.R < gray.R, $"{gray} {green} {red} {blue}");
        Assert.True(IsLike(yellow, Next(1)));
    });

    [Fact]
    public void Four_bare_views_of_the_troop_lead_back_to_the_usual_one() => Try(0, (screen, camera) =>
    {
        var (usual, seen) = (camera.Viewpoint, new HashSet<Viewpoint>());
        for (var view = 1; view <= 4; view++)
        {
            screen.Click("view");
            // Add gives false for a view already seen, so the four must differ from one another;
            // being nearer, none of them can be the usual one.
            Assert.True(seen.Add(camera.Viewpoint) && camera.Viewpoint.Distance < usual.Distance);
            Assert.True(new Rectangle(0, 0, TestScreen.Width, TestScreen.Height).Contains(PixelOf(camera, 44)), $"view {view}");
            Assert.False(screen.Has("next"));
        }
        screen.Click("view");
        Assert.Equal(usual, camera.Viewpoint);
        Assert.True(screen.Has("next"));
    });

    [Fact]
    public void The_camera_on_its_path_comes_back_from_afar_and_from_aside_but_stays_near() => Try(1, (screen, camera) =>
    {
        var rest = camera.Viewpoint;
        screen.Point(new Point(600, 400));
        screen.Wheel(-2);
        Assert.True(camera.Viewpoint.Distance > rest.Distance);
        Wait(screen, 60);
        Assert.Equal(rest, camera.Viewpoint);

        Vector3 Pull()
        {
            var way = Vector3.Zero;
            screen.Hold(new(600, 400), () =>
            {
                screen.Point(new Point(700, 450));
                Wait(screen, 60);
                // Measured while the hold lasts, because after the release the camera goes back to
                // its rest.
                way = camera.Target - rest.Target;
            });
            Wait(screen, 200);
            return way;
        }
        Assert.True(Pull() is { X: < -1, Z: < -1 });
        Assert.Equal(rest, camera.Viewpoint);

        // From so near the same pull must not move the target, and the distance stays short
        // instead of going back as it did after the two notches outward.
        screen.Wheel(20);
        Assert.Equal(0, Pull().Length(), .001f);
        Assert.InRange(camera.Viewpoint.Distance, 1, rest.Distance / 2);
    });

    [Fact]
    public void A_pinch_goes_toward_its_place_no_nearer_than_twice_and_does_not_last() => Try(2, (screen, camera) =>
    {
        var (usual, pixel) = (camera.Viewpoint, PixelOf(camera, 27));
        // Taken before the wheel turns, since the same pixel shows other ground once the camera
        // has moved.
        var place = camera.ToGround(pixel.ToVector2());
        screen.Point(pixel);
        screen.Wheel(3);
        Assert.Equal(0, Vector3.Distance((usual.Target + place) / 2, camera.Target), .01f);
        screen.Wheel(20);
        Wait(screen, 20);
        Assert.Equal(2, camera.Zoom);
        Assert.Equal(0, Vector3.Distance(place, camera.Target), .01f);
        Wait(screen, 80);
        Assert.Equal((usual, 1f), (camera.Viewpoint, camera.Zoom));
    });

    private static void Try(int tool, Action<TestScreen, Camera> test) => TestScreen.Run(screen =>
    {
        using var game = new TestProject(install: builder => builder.RegisterModule<GameInstaller>());
        screen.Play(Project.Current);
        GameScenes.AddTo(Project.Current.Scenes);
        Project.Current.Scenes.Load(ProvingScene.Id);
        screen.AwaitScene(ProvingScene.Id);
        for (var i = 0; i < tool; i++) screen.Click("next");
        screen.Rest();
        test(screen, Project.Current.Scenes.Find(ProvingScene.Id)!.Root.FindDown<BoardView>().Single().Board.Camera);
    });

    /// <summary>Only a frame reads the mouse anew; without it the last notch would count in every step.</summary>
    private static void Wait(TestScreen screen, int steps)
    {
        screen.Frames();
        screen.Pass(steps);
    }

    /// <summary>
    /// Ten cells make a row, so cell 56 becomes Hex.At(6, 5).
    /// </summary>
    private static Point PixelOf(Camera camera, int cell) => camera.ToScreen(Hex.At(cell % 10, cell / 10)).ToPoint();
    /// <summary>
    /// The channels run from 0 to 1 and alpha is left out; a single channel may differ by 12 of 255
    /// (.047) but not by 13 (.051).
    /// </summary>
    private static bool IsLike(Color one, Color other) => Vector3.Distance(one.ToVector3(), other.ToVector3()) < .05f;
}
