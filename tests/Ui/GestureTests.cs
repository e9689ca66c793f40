using Engine.Scenes;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using UI;

namespace Tests.Ui;

using Ui = global::Engine.Widgets.Ui;

public class GestureTests
{
    [Fact]
    public void The_world_hears_taps_and_swipes_that_begin_on_it() => TestScreen.Run(screen =>
    {
        using var project = new Project(_ => { });
        screen.Play(project);
        project.Scenes.Lasting.Add(new View(ScreenLayer.Hud, Ui.Button("Press").Named("press").At(Spot.TopLeft)));
        var gestures = project.Scenes.Lasting.Add(new TouchEventsGenerator());
        var heard = new List<string>();
        gestures.OnTap += at => heard.Add($"tap {at.X} {at.Y}");
        gestures.OnSwipe += way => heard.Add($"swipe {way.X} {way.Y}");
        gestures.OnUp += () => heard.Add("up");
        screen.Frames(2);

        screen.Click(new Point(600, 400));
        Assert.Equal(["tap 600 400"], heard);

        heard.Clear();
        screen.Hold(new(600, 400), () =>
        {
            screen.Point(new Point(700, 410));
            screen.Point(new Point(690, 410));
            screen.Frames(5);
        });
        Assert.Equal(["swipe 100 10", "swipe -10 0", "up"], heard);

        // A trembling hand taps; one that begins on a button means the button.
        heard.Clear();
        screen.Drag(new(600, 400), new(602, 400));
        screen.Drag(TestScreen.Centre(screen.Get<GameButton>("press")), new(800, 400));
        Assert.Equal(["tap 602 400"], heard);
    });
}
