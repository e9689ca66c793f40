/*
 * Checks the camera's conversion between pixels and ground, and the hexagon grid's between places
 * and cells. The camera must be given a viewport with Fit first; the tests then drag, zoom or
 * refit it and compare places through Near, which allows one pixel unless told otherwise.
 */
using Engine.Boards;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Tests.Boards;

public sealed class CameraTests
{
    [Theory]
    [InlineData(27, 45, 50)]
    [InlineData(16.4f, 0, 50)]
    [InlineData(16.5f, 0, 22)]
    public void What_is_under_the_pointer_stays_there(float distance, float yaw, float pitch)
    {
        var camera = new Camera(new(20, 0, 20), distance, yaw, pitch);
        camera.Fit(new Viewport(0, 0, 1600, 900));
        foreach (var pixel in new Vector2[] { new(800, 450), new(30, 890), new(1500, 300) })
        {
            Near(pixel, camera.ToScreen(camera.ToGround(pixel)));
            var under = camera.ToGround(pixel);
            camera.Drag(pixel, pixel + new Vector2(60, 40));
            Near(pixel + new Vector2(60, 40), camera.ToScreen(under), 4);
            // The drag has put another place under this pixel, so it is read again before the
            // zoom.
            under = camera.ToGround(pixel);
            camera.ZoomAt(pixel, 1.2f);
            Near(pixel, camera.ToScreen(under), 4);
        }
        Assert.Equal(camera.ToScreen(camera.Target), new(800, 450), (a, b) => Vector2.Distance(a, b) < .5f);
        camera.Bounds = new(0, 0, 40, 40);
        camera.Target = new(-5, 0, 90);
        // The target is held within the bounds on each axis: -5 becomes 0 and 90 becomes 40.
        Assert.Equal(new(0, 0, 40), camera.Target);
    }

    [Fact]
    public void What_a_wide_window_shows_is_seen_in_a_narrow_one()
    {
        var camera = new Camera(new(5, 0, 4.55f), 16.4f);
        camera.Fit(new Viewport(0, 0, 1280, 720));
        var corner = camera.ToGround(new(0, 720));
        camera.Fit(new Viewport(0, 0, 960, 1080));
        // The width decides the scale: 960 / 1280 = 0.75, so the corner, once 360 pixels below the
        // middle, is now 270 below the new middle at 540.
        Near(new(0, 540 + 270), camera.ToScreen(corner));
        Assert.True(camera.Sees(corner, .1f));
        Near(new(40, 900), camera.ToScreen(camera.ToGround(new(40, 900))));
    }

    [Fact]
    public void A_place_lies_in_the_hexagon_around_it()
    {
        for (var row = 0; row < 10; row++)
            for (var column = 0; column < 10; column++)
                for (var corner = 0; corner < 6; corner++)
                    Assert.Equal(new Point(column, row), Hex.CellOf(Hex.At(column, row) + Hex.Corner(corner) * .95f));
    }

    private static void Near(Vector2 expected, Vector2 actual, float by = 1) =>
        Assert.True(Vector2.Distance(expected, actual) < by, $"{actual} instead of {expected}");
}
