/*
 * Paints every figure of a table and every scenery model, the latter at two pitches, and saves
 * them with their names as one PNG. Save paints all pictures first, because Arrange needs their
 * sizes to find the places and the height of the sheet; only then is the sheet made and filled.
 */
using SkiaSharp;

namespace Engine.Painting;

/// <summary>Everything that is painted on one large sheet, to judge it apart from the scenes. Needs no window.</summary>
public static class ContactSheet
{
    private const int Width = 2000, Gap = 14, Line = 18, ThingSize = 72;
    private static readonly string[] OnCards = ["units/", "heroes/"];

    public static void Save(string path, PictureTable table)
    {
        var figures = table.All.Select(entry => (Name: entry.Key, Paint: (Func<SKBitmap>)(() => Paint(entry.Key, entry.Value))));
        var models = new[] { Miniature.BoardPitch, 22 }.SelectMany(pitch => Scenery.Models.Select(model =>
            (Name: $"{model.Key} {pitch}°", Paint: (Func<SKBitmap>)(() => model.Value(pitch).Cropped().Bitmap))));
        // ToList does the painting here, on several threads, so whatever the painters share must
        // bear that. AsOrdered keeps the order of the names, by which pictures and places are
        // paired below.
        var pictures = figures.Concat(models).AsParallel().AsOrdered().Select(p => (p.Name, Bitmap: p.Paint())).ToList();

        using var face = SKTypeface.FromFile(Art.Path("AlegreyaSans_500Medium.ttf"));
        using var font = new SKFont(face, 13);
        // A cell is as wide as the wider of picture and name, so that long names do not run into
        // their neighbours.
        var (places, height) = Arrange([.. pictures.Select(p => new SKSizeI(Math.Max(p.Bitmap.Width, (int)font.MeasureText(p.Name)), p.Bitmap.Height + Line))]);
        using var sheet = Bitmaps.New(Width, height, canvas =>
        {
            canvas.Clear(Tone.Sk(0x77803F));
            using var ink = Brushes.Fill(Tone.Night);
            foreach (var ((name, bitmap), at) in pictures.Zip(places))
            {
                canvas.DrawBitmap(bitmap, at.X, at.Y, SKSamplingOptions.Default);
                canvas.DrawText(name, at.X, at.Y + bitmap.Height + Line - 5, SKTextAlign.Left, font, ink);
                bitmap.Dispose();
            }
        });
        Bitmaps.SavePng(sheet, path);
    }

    /// <summary>
    /// The length of the name picks the side, so a figure keeps its colour from run to run:
    /// "units/" plus four letters makes ten, which is even and gives Tone.Own.
    /// </summary>
    private static SKBitmap Paint(string name, Figure figure) => OnCards.Any(name.StartsWith)
        ? Standee.Paint(figure, name.Length % 2 == 0 ? Tone.Own : Tone.Enemy, 1.4f).Bitmap : Relief.Paint(figure, ThingSize, 1.3f);

    /// <summary>In rows, each as high as its highest picture.</summary>
    private static (List<SKPointI> Places, int Height) Arrange(SKSizeI[] sizes)
    {
        var places = new List<SKPointI>();
        int x = Gap, y = Gap, row = 0;
        foreach (var size in sizes)
        {
            // At x 1900 a width of 90 would end at 2004 with its gap, so it starts a new row at x
            // 14. A picture wider than 1972 is still placed, and runs into the margin or past it.
            if (x + size.Width + Gap > Width) (x, y, row) = (Gap, y + row + Gap, 0);
            places.Add(new(x, y));
            x += size.Width + Gap;
            row = Math.Max(row, size.Height);
        }
        return (places, y + row + Gap);
    }
}
