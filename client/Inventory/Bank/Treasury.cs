using Engine.Painting;
using Engine.Widgets;
using SkiaSharp;

namespace UI.Inventory;

/// <summary>What the bank is painted with: niches in warm light, and gold in heaps.</summary>
internal static class Treasury
{
    /// <summary>The colour of a price that the player cannot pay, on the enamel of a button.</summary>
    public const uint Lacking = 0xFF9A88;
    private const int Heaps = 4;
    private const float Coin = 15;
    private static readonly Dictionary<(uint, Touch), Painted> Niches = [];

    /// <summary>Coins that lie as they fell, from a handful to a hill; as large as the widget.</summary>
    public static readonly IReadOnlyList<Painted> Heap = [.. Enumerable.Range(1, Heaps).Select(size => new Painted((canvas, w, h) =>
    {
        var (rows, share) = (4 + 3 * size, .45f + .55f * size / Heaps);
        using (var shadow = Brushes.Glow(new(w / 2, h - 6), w * share * .55f, (0, new(0, 0, 0, 170)), (1, SKColor.Empty)))
        {
            canvas.Save();
            canvas.Scale(1, .22f, 0, h - 6);
            canvas.DrawCircle(w / 2, h - 6, w * share * .55f, shadow);
            canvas.Restore();
        }
        for (var row = 0; row < rows; row++)
        {
            var down = (row + 1f) / rows;
            var (y, wide) = (h - Coin - (1 - down) * h * share * .55f, w * share * .46f * MathF.Sqrt(down));
            var count = Math.Max(1, (int)(wide * 2 / (Coin * .8f)));
            for (var i = 0; i < count; i++)
            {
                var (luck, turn) = (Noise.Hash(i * 7 + size, row * 13) - .5f, Noise.Hash(row * 5, i * 11 + size) - .5f);
                var x = w / 2 + (count == 1 ? 0 : wide * (2f * i / (count - 1) - 1)) + luck * 9;
                PaintCoin(canvas, x, y + luck * 5 + MathF.Abs(x - w / 2) * .03f, turn * 46, .55f + .3f * MathF.Abs(turn));
            }
        }
    }) { TakesTime = true })];

    /// <summary>An arched recess in the wall with a light in it. It sinks back under the finger.</summary>
    public static Painted Niche(uint colour, Touch touch = Touch.Rest)
    {
        if (Niches.TryGetValue((colour, touch), out var known)) return known;
        return Niches[(colour, touch)] = new((canvas, w, h) =>
        {
            var light = touch switch { Touch.Over => 1.25f, Touch.Pressed => .8f, _ => 1 };
            if (touch != Touch.Pressed) Brushes.Shadow(canvas, new(1, 1, w - 1, h - 1), 11, 6, 4, 170);
            Layer(0, 11, Brushes.Fill(Tone.Night));
            Layer(1.2f, 10, Brushes.Gilt(w, h));
            Layer(3.4f, 8.5f, Brushes.Fill(0x140A06));
            Layer(4.4f, 8, Brushes.Down(0, h, Tone.Mix(colour, 0x140A0A, .62f), Tone.Mix(colour, 0x140A0A, .8f)));
            Layer(4.4f, 8, Brushes.Glow(new(w / 2, h * .42f), Math.Max(w, h) * .6f,
                (0, Tone.Sk(Tone.Mix(colour, 0xFFD890, .55f), (int)Math.Min(255, 190 * light))), (.5f, Tone.Sk(colour, (int)(90 * light))), (1, SKColor.Empty)));
            Layer(4.4f, 8, Brushes.Leather(70));
            Layer(5.2f, 7.5f, Brushes.Line(0xFFE0A0, .9f, 60));

            void Layer(float inset, float radius, SKPaint paint)
            {
                using (paint) canvas.DrawRoundRect(new SKRect(inset, inset, w - inset, h - inset), radius, radius, paint);
            }
        }) { Spill = 16 };
    }

    /// <summary>What an offer is praised with; what is new to us stands on dark glass.</summary>
    public static Painted Ribbon(string label) => label switch { "popular" => Popular, "best" => Best, _ => Skin.Veil };

    private static readonly Painted Popular = Skin.Banner(0x2F6FC0), Best = Skin.Banner(0xC03A28);

    private static void PaintCoin(SKCanvas canvas, float x, float y, float turn, float flat)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        canvas.Scale(1, flat);
        const float r = Coin / 2;
        using (var edge = Brushes.Fill(0x4A280A)) canvas.DrawCircle(0, 2.6f, r + .8f, edge);
        using (var side = Brushes.Fill(0xA86A1C)) canvas.DrawCircle(0, 1.8f, r, side);
        using (var face = Brushes.Glow(new(-r * .4f, -r * .5f), r * 1.9f, (0, Tone.Sk(0xFFF6C8)), (.4f, Tone.Sk(0xF4C452)), (1, Tone.Sk(0xA66618))))
            canvas.DrawCircle(0, 0, r, face);
        using (var rim = Brushes.Line(0x8A5414, .9f, 190)) canvas.DrawCircle(0, 0, r * .66f, rim);
        canvas.Restore();
    }
}
