/*
 * Paints heroes before a gate at dusk, from back to front: sky, hillside, firs, gate and then the
 * heroes. Make looks the figures up at once, while the drawing waits in the Painted until it is
 * given a canvas and a size.
 */
using Engine.Painting;
using Engine.Widgets;

namespace UI.Clans;

/// <summary>Heroes of all peoples before their stronghold, in the evening.</summary>
internal static class ClanCamp
{
    private static readonly (string Hero, float X, float Y, float Size)[] Members =
    [
        ("elfranger", 410, 560, 150), ("orc", 1190, 560, 150), ("dwarfknight", 600, 600, 165), ("humanmage", 1000, 600, 165), ("humanknight", 800, 635, 190),
    ];

    public static Painted Make(PictureTable pictures)
    {
        var members = Members.Select(member => pictures[$"heroes/{member.Hero}"]).ToArray();
        return new((canvas, width, height) =>
        {
            Sky.Dusk(canvas, width, height, .5f);
            // From here on places count in units of Hillside.Width, so height no longer matters;
            // the sky comes before, since it takes the real width and height.
            canvas.Scale(width / Hillside.Width);
            Hillside.Rise(canvas, 480, 110, 0x3E4A2C, 0x1A2014, 3);
            foreach (var (x, y, size, seed) in new[] { (90f, 500f, 230f, 1), (290, 450, 170, 2), (1330, 450, 180, 3), (1510, 510, 240, 4) })
                Hillside.Put(canvas, Trees.Fir(seed, Miniature.BoardPitch), x, y, size);
            Hillside.Put(canvas, Scenery.Paint("gate"), 800, 430, 620);
            // Figures and places are paired by position, so both must keep the order of Members,
            // in which later heroes cover earlier ones.
            foreach (var (figure, member) in members.Zip(Members)) Hillside.Put(canvas, Standee.Paint(figure, Tone.Own), member.X, member.Y, member.Size);
        }) { TakesTime = true };
    }
}
