using Engine.Painting;

namespace Engine.Widgets;

public static partial class Skin
{
    private static readonly Dictionary<(string, int, uint), Painted> Icons = [];

    /// <summary>A flat icon with a soft shadow, for buttons and lines of text.</summary>
    public static Painted Icon(string name, int size, uint colour = Tone.Gilt) => Once(Icons, (name, size, colour), static key => new((canvas, w, h) =>
    {
        var (name, _, colour) = key;
        using var path = Painting.Icons.Get(name);
        canvas.Scale(w / Painting.Icons.Size, h / Painting.Icons.Size);
        using var shadow = Brushes.Fill(0x000000, 170);
        canvas.Translate(0, 26);
        canvas.DrawPath(path, shadow);
        canvas.Translate(0, -26);
        using var face = Brushes.Down(0, Painting.Icons.Size, Tone.Mix(colour, 0xFFFFFF, .45f), colour, Tone.Mix(colour, 0x301404, .25f));
        canvas.DrawPath(path, face);
    }, key.Item2, key.Item2) { Spill = 1 });

    /// <summary>The red seal on which a count of news stands, and the amber one for what needs the player.</summary>
    public static readonly Painted Badge = MakeBadge(0xF0654A, 0xB02A20, 0x701410), WarningBadge = MakeBadge(0xFFC45A, 0xD07A18, 0x86440C);

    private static Painted MakeBadge(params uint[] tones) => new((canvas, w, h) =>
    {
        var r = h / 2;
        Brushes.Shadow(canvas, Box(w, h, 1), r, 2, 2, 160);
        Round(canvas, w, h, 0, r, Brushes.Gilt(w, h));
        Round(canvas, w, h, 1.8f, r - 1.8f, Brushes.Down(0, h, tones));
    }) { Spill = 4 };

    /// <summary>The dark plate behind a number on a picture.</summary>
    public static readonly Painted Plate = new((canvas, w, h) => Round(canvas, w, h, 0, 4, Brushes.Fill(0x0C0605, 215)));
}
