using Engine.Painting;
using SkiaSharp;
using UI;

namespace Tutor;

/// <summary>The last scene of the tutorial's game: whoever has won it stands on the hill, and the others lie in the grass.</summary>
internal static class Farewell
{
    /// <summary>The light that lies on all of it: the sun goes down, or has gone behind smoke.</summary>
    private const uint Evening = 0xEAC8BC, Night = 0x606EA6;
    private static readonly string[] Enemies = ["units/spider", "units/troll", "units/dragon_dark"];

    public static SKBitmap Paint(PictureTable pictures, int width, int height, bool isWin) => Bitmaps.New(width, height, canvas =>
    {
        var hero = (Figure: pictures["heroes/super-hero"], Team: Tone.Own);
        var enemies = Enemies.Select(name => (Figure: pictures[name], Team: Tone.Enemy)).ToArray();
        Sky.Dusk(canvas, width, height, .46f);
        canvas.Scale(width / 1600f, height / 900f);
        canvas.Translate(0, -50); // the words lie over the foot of it
        Hillside.Rise(canvas, 590, 110, 0x3E4A2C, 0x1A2014, 3);
        foreach (var (x, y, size, seed) in new[] { (120f, 640f, 250f, 1), (310, 590, 190, 2), (1300, 585, 200, 3), (1490, 650, 270, 4), (1130, 545, 120, 5), (470, 560, 130, 6) })
            Hillside.Put(canvas, Trees.Fir(seed, Miniature.BoardPitch), x, y, size);
        using (var light = Brushes.Glow(new(800, 420), 420, (0, Tone.Sk(0xFFE6A0, 150)), (.5f, Tone.Sk(0xFFB860, 50)), (1, Tone.Sk(0xFFB860, 0))))
            canvas.DrawCircle(800, 420, 420, light);
        if (isWin)
        {
            Hillside.Put(canvas, Card(hero), 800, 600, 190);
            foreach (var (enemy, (x, y, turn)) in enemies.Zip([(500f, 640f, -78f), (1060, 650, 82), (1240, 690, 74)])) Hillside.Put(canvas, Card(enemy), x, y, 130, turn);
        }
        else
        {
            foreach (var (enemy, (x, y, size)) in enemies.Zip([(610f, 580f, 130f), (985, 585, 145), (800, 560, 180)])) Hillside.Put(canvas, Card(enemy), x, y, size);
            Hillside.Put(canvas, Card(hero), 700, 690, 150, 80);
        }
        Hillside.Rise(canvas, 745, 20, 0x1C2214, 0x0A0C08, 11);
        using var air = Brushes.Fill(isWin ? Evening : Night);
        air.BlendMode = SKBlendMode.Multiply;
        canvas.DrawRect(0, 0, Hillside.Width, Hillside.Height, air);
    });

    private static Picture Card((Figure Figure, uint Team) who) => Standee.Paint(who.Figure, who.Team);
}
