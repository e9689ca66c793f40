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
            // After any other dialog: the program is warm, but none of these pictures was ever painted.
            screen.Screen.Layer(ScreenLayer.Dialogs).Widgets.Add(Window("Settings", Row(5, new ItemCard(), Button("Sell"))));
            screen.Frames(30);
            var start = Stopwatch.GetTimestamp();
            var cards = new Tiles<int>(14, 70, 70, 7, Card) { Items = [.. Enumerable.Range(0, 500)] };
            screen.Screen.Layer(ScreenLayer.Dialogs).Widgets.Add(Window("Belongings", new ScrollView(cards).Sized(1110, 560)));
            do screen.Frames(); while (screen.Screen.Desktop.HasChanged);
            taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        });
        return taken;
    }

    private static ItemCard Card(int i) => new()
    {
        Figure = new(Icons[i % Icons.Length], Dye.Of((uint)(0x402060 + i / Icons.Length * 0x051007)), Tone.Gilt), Rarity = i % 5, Level = i % 30 + 1, Wear = .5f,
    };
}
