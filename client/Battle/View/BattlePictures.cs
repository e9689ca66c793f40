using Engine.Boards;
using Engine.Painting;
using SkiaSharp;

namespace Quillmere.Battle;

/// <summary>Pictures that only the battle needs.</summary>
internal static class BattlePictures
{
    /// <summary>An icon on a gilt coin, over somebody's head or on a cell.</summary>
    public static Sprite Sign(this Atlas atlas, string icon) => atlas.Get("sign " + icon, () => new(Bitmaps.New(96, 96, canvas =>
    {
        Brushes.Shadow(canvas, new(8, 8, 88, 88), 40, 4, 3, 200);
        using var gold = Brushes.Gilt(96, 96);
        canvas.DrawCircle(48, 48, 42, gold);
        using var leather = Brushes.Glow(new(42, 34), 52, (0, Tone.Sk(0x8E5A32)), (.5f, Tone.Sk(0x5E3D26)), (1, Tone.Sk(0x180E08)));
        canvas.DrawCircle(48, 48, 36, leather);
        canvas.Translate(23, 23);
        canvas.Scale(50 / Icons.Size);
        using var path = Icons.Get(icon);
        using var face = Brushes.Down(0, Icons.Size, 0xFFF6E0, 0xFFD9A0, 0xC88A50);
        canvas.DrawPath(path, face);
    }), new(.5f, .5f), 1));

    /// <summary>Flies to the right.</summary>
    public static Sprite Arrow(this Atlas atlas) => atlas.Get("arrow", () => new(Bitmaps.New(128, 40, canvas =>
    {
        using var dark = Brushes.Line(0x1A0E08, 8);
        canvas.DrawLine(10, 20, 104, 20, dark);
        using var shaft = Brushes.Line(0xE8C890, 4);
        canvas.DrawLine(10, 20, 104, 20, shaft);
        using var builder = new SKPathBuilder();
        builder.AddPoly([new(96, 8), new(125, 20), new(96, 32)]);
        using var tip = builder.Detach();
        using var steel = Brushes.Down(8, 32, 0xFFFFFF, 0xB0BCD0, 0x6A7488);
        canvas.DrawPath(tip, steel);
        using var feather = Brushes.Line(0xD8604A, 5);
        for (var x = 8; x < 32; x += 8)
        {
            canvas.DrawLine(x, 20, x - 6, 8, feather);
            canvas.DrawLine(x, 20, x - 6, 32, feather);
        }
    }), new(.5f, .5f), 1), crops: false);
}
