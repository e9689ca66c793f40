using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using static Engine.Widgets.Ui;

namespace Tests.Widgets;

public sealed class DrawingTests
{
    [Fact]
    public void A_panel_fades_as_one_picture() => TestScreen.Run(screen =>
    {
        var panel = Layers(new Drawn(Skin.Plain(0xFFFFFF), 50, 50)).On(Skin.Plain(0xFF0000)).Sized(100, 50);
        panel.Opacity = .5f;
        screen.Screen.Layer(ScreenLayer.Hud).Widgets.Add(panel);
        // Half white on black: the red ground does not shine through the white.
        foreach (var (at, expected) in new[] { (new Point(25, 25), new Color(128, 128, 128)), (new Point(75, 25), new Color(128, 0, 0)) })
        {
            var seen = screen.Pixel(at);
            Assert.True(Math.Abs(seen.R - expected.R) < 3 && Math.Abs(seen.G - expected.G) < 3, $"{seen} at {at}");
        }
    });

    [Fact]
    public void Hundreds_of_cards_are_drawn_in_a_few_calls_and_leave_no_garbage() => TestScreen.Run(screen =>
    {
        // Another size empties the textures, which are full of what earlier tests have shown.
        screen.Resize(1600, 900);
        var dye = Dye.Of(0x8090A0);
        var cards = Enumerable.Range(0, 500).Select(i =>
            new ItemCard { Figure = new("broadsword", dye, 0), Rarity = i % 5, Level = i % 30, Wear = .5f, Count = "12" });
        screen.Screen.Layer(ScreenLayer.Dialogs).Widgets.Add(Window("Belongings", new ScrollView(Table(14, 7, 7, cards)).Sized(1110, 560)));
        screen.Frames();
        screen.Until(() => !screen.Screen.Desktop.HasChanged, "everything is painted");
        screen.Frames(30);
        var device = screen.Window.GraphicsDevice;
        var (draws, bytes) = (0L, long.MaxValue);
        // A collection that other threads cause counts what is left of this one's page, too: the least of some is true.
        for (var tries = 0; tries < 5; tries++)
        {
            var (drawn, taken) = (device.Metrics.DrawCount, GC.GetAllocatedBytesForCurrentThread());
            for (var i = 0; i < 10; i++) screen.Screen.Render();
            (draws, bytes) = (device.Metrics.DrawCount - drawn, Math.Min(bytes, GC.GetAllocatedBytesForCurrentThread() - taken));
        }
        Assert.InRange(draws, 10, 80);
        Assert.InRange(bytes, 0, 1000);
    });
}
