/*
 * Measures how long a window with 500 item cards takes to open, from building the cards until the
 * screen rests. Take clears away the last window before each round, and Open builds and times the
 * next one.
 */
using System.Diagnostics;
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Tests.Bench;

public sealed class CardWindow() : Measure("a window of 500 item cards opens", 100, "ms")
{
    private static readonly string[] Icons = ["broadsword", "visored-helm", "breastplate", "dragon-shield", "gem-pendant", "boots", "high-shot", "gauntlet", "diamond-ring", "wing-cloak"];

    public override double Take()
    {
        var taken = 0.0;
        TestScreen.Run(screen =>
        {
            // Declared outside the repeated part, so it goes on counting and each round gets its
            // own width and colours.
            var round = 0;
            // Each time a little smaller and in other colours: the program is warm, but none of these pictures was ever painted.
            taken = Best.Of(6, () =>
            {
                screen.Screen.Layer(ScreenLayer.Dialogs).Widgets.Clear();
                screen.Frames(30);
                return Open(screen, round++);
            });
        });
        return taken;
    }

    private static double Open(TestScreen screen, int round)
    {
        var start = Stopwatch.GetTimestamp();
        var cards = new Tiles<int>(14, 70, 70, 7, i => Card(i, round)) { Items = [.. Enumerable.Range(0, 500)] };
        screen.Screen.Layer(ScreenLayer.Dialogs).Widgets.Add(Window("Belongings", new ScrollView(cards).Sized(1110 - round, 560)));
        screen.Rest();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>
    /// Ten figures take turns, and the dye shifts after each ten. In round 0 card 23 is a
    /// dragon-shield dyed 0x4A406E, with rarity 3 and level 24.
    /// </summary>
    private static ItemCard Card(int i, int round) => new()
    {
        Figure = new(Icons[i % Icons.Length], Dye.Of((uint)(0x402060 + round * 0x110305 + i / Icons.Length * 0x051007)), Tone.Gilt), Rarity = i % 5, Level = i % 30 + 1, Wear = .5f,
    };
}
