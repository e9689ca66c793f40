/*
 * Checks when things on the screen appear and vanish: a tip under a new window, a widget bound to
 * the hero's level and the side on which a tip stands. The level test plays a whole game, where
 * commands take time to arrive, so it waits for a visible sign before it asserts. The other two
 * need just a screen.
 */
using ContentManagers;
using Engine.Widgets;
using QM.SceneManagement;
using Tests.Hud;
using UI;
using static Engine.Widgets.Ui;

namespace Tests.Ui;

public class GateTests
{
    [Fact]
    public void A_tip_goes_when_a_window_opens_over_what_it_explains() => TestScreen.Run(screen =>
    {
        using var game = new TestProject();
        screen.Play(Project.Current);
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(Button("Portrait").Tip("Who is it?").Named("portrait").At(Spot.TopLeft));
        screen.Frames();
        screen.Point("portrait");
        screen.Until(() => screen.Shows("Who is it?"), "the tip appears");
        // The pointer stays where it is; covering the portrait is enough to end the tip.
        screen.Screen.Layer(ScreenLayer.Dialogs).Widgets.Add(Shade());
        screen.Frames(2);
        Assert.False(screen.Shows("Who is it?"));
    });

    [Fact]
    public async Task What_the_hero_may_not_use_yet_appears_with_the_level()
    {
        await using var game = await PlayedGame.Start("Rowena");
        game.Play(screen =>
        {
            PlayedGame.AwaitWorld(screen);
            var (forge, wall) = (Text("Forge"), Text("Wall"));
            var root = Project.Current.Scenes.Find(SceneNames.UI)!.Root;
            // The forge is shown from level 10 on, and the wall stands in its place until then.
            root.Add("gate").Add(new LevelDependentDisabler(new LevelDependentRestrictor("forge", RestrictorContentType.Other, 10), forge, wall));
            Assert.Equal((false, true), (forge.Visible, wall.Visible));
            game.Command("level 8");
            // Without this wait the next check would pass simply because the new level had not
            // arrived yet.
            screen.Until(() => screen.Shows("Level 9"), "the hero has grown");
            Assert.Equal((false, true), (forge.Visible, wall.Visible));
            game.Command("level");
            screen.Until(() => forge.Visible, "the gate opens");
            // Both change together: once the forge is seen, the wall must be gone.
            Assert.False(wall.Visible);
        });
    }

    /// <summary>Towards the middle of the screen, and clear of what they explain.</summary>
    [Theory]
    [InlineData(100, 100, 1, 1)]
    [InlineData(640, 600, 0, -1)]
    [InlineData(1180, 300, -1, 1)]
    public void Tips_lean_inwards(int x, int y, int right, int down) => TestScreen.Run(screen =>
    {
        var tip = new Tooltip(screen.Screen);
        tip.ShowInfo(new(x, y), "A tip");
        screen.Frames();
        var shown = Assert.Single(screen.Screen.Layer(ScreenLayer.Tooltips).Widgets);
        // Points from the explained spot to the middle of the tip; y grows downwards.
        var aside = TestScreen.Centre(shown) - new Microsoft.Xna.Framework.Point(x, y);
        // Less than two pixels sideways counts as centred, which allows for rounding. At 640, 600
        // the tip stands straight above, so the signs are 0 and -1.
        Assert.Equal((right, down), (Math.Abs(aside.X) < 2 ? 0 : Math.Sign(aside.X), Math.Sign(aside.Y)));
        tip.Hide();
        // Hiding removes the widget at once, without a frame in between.
        Assert.Empty(screen.Screen.Layer(ScreenLayer.Tooltips).Widgets);
    });
}
