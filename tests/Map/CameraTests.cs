/*
 * Swipes the camera over an open field and measures how far it strays from the hero, who stands
 * still, and when it returns.
 */
using Microsoft.Xna.Framework;

namespace Tests.Map;

public class CameraTests
{
    private static readonly string Row = new('.', 60);
    /// <summary>
    /// Sixty rows of sixty cells with the hero at column 30 of row 30, far from every edge.
    /// </summary>
    private static readonly string[] Plain = [.. Enumerable.Repeat(Row, 30), Row[..30] + "h" + Row[31..], .. Enumerable.Repeat(Row, 29)];

    [Fact]
    public void The_view_is_pulled_along_rests_far_away_and_comes_home() => PlayedMap.Play(Plain, map =>
    {
        var camera = map.Camera;
        var home = map.Controller.hero!.ScenePosition;
        float Away() => Vector3.Distance(home, camera.Position);
        Assert.Equal(0, Away(), .01f);

        // To the right: what lay there comes to the middle from the other side, along the diagonal of the cells.
        camera.OnSwipe(new(40, 0));
        var way = camera.Position - home;
        Assert.True(way is { X: < 0, Z: > 0 } && MathF.Abs(way.X + way.Z) < .01f, $"{way}");
        camera.OnUp();
        map.Pass(150);
        Assert.InRange(Away(), 0, .4f);

        // The farther away, the harder it goes.
        var (steps, before) = (new List<float>(), Away());
        for (var i = 0; i < 60; i++)
        {
            camera.OnSwipe(new(0, -30));
            steps.Add(Away() - before);
            before = Away();
        }
        // Equal swipes must move the view less and less: the last by under a third of the
        // eleventh.
        Assert.True(steps[10] < steps[1] && steps[59] < steps[10] / 3);
        Assert.InRange(before, 6, 10);
        camera.OnUp();
        map.Pass(100);
        // Far away the view first rests where it was left, and only later goes home.
        Assert.Equal(before, Away(), .01f);
        map.Pass(400);
        Assert.InRange(Away(), 0, .4f);

        while (Away() < 5) camera.OnSwipe(new(0, 30));
        camera.OnUp();
        // The tap ends that rest early.
        camera.OnTap();
        map.Pass(150);
        Assert.InRange(Away(), 0, .4f);
    });
}
