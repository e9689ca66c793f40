/*
 * Shows a hanging banner in the colour of a side, with an emblem over it. Weave makes one cloth
 * for each of the three sides, and all banners share them through a static table. The constructor
 * lays an empty cloth under the emblem, and setting Team puts the woven picture in; a colour that
 * is not in the table throws.
 */
using Engine.Painting;
using Engine.Widgets;
using SkiaSharp;
using static Engine.Widgets.Ui;

namespace UI.Clans;

/// <summary>The colours of a clan, hung from a pole: heavy cloth with a gilt hem, a forked end and an emblem.</summary>
internal sealed class SiegeBanner : Pile
{
    private const int Across = 126, Down = 196, EmblemSize = 74;
    private const float Pole = 9, Fork = 30;

    private static readonly Dictionary<uint, Painted> Cloths = new uint[] { Tone.Own, Tone.Enemy, Tone.Neutral }.ToDictionary(team => team, Weave);

    /// <summary>
    /// Has no picture until Team is set, so until then only the emblem is there.
    /// </summary>
    private readonly Drawn _cloth;

    public SiegeBanner(string emblem)
    {
        this.Sized(Across, Down);
        Widgets.Add(new Drawn(null, Across, Down).As(out _cloth));
        Widgets.Add(Picture(new Figure(emblem, Dye.Of(Tone.Gilt), Tone.Gilt), EmblemSize).At(Spot.Top).With(picture => picture.Top = 52));
    }

    /// <summary>That of a side: own, enemy or neutral.</summary>
    public uint Team { set => _cloth.Picture = Cloths[value]; }

    /// <summary>
    /// Layers go from back to front, all cut from one shape with a growing inset: shadow and gilt
    /// at 0, cloth at 4, seam at 9.
    /// </summary>
    private static Painted Weave(uint team) => new((canvas, w, h) =>
    {
        using (var shadow = Cut(w, h, 0))
        using (var dark = Brushes.Fill(0x050203, 170))
        {
            dark.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6);
            canvas.Translate(5, 6);
            canvas.DrawPath(shadow, dark);
            // Undoes the shift of the shadow; otherwise all that follows would be drawn 5 to the
            // right and 6 too low.
            canvas.Translate(-5, -6);
        }
        using (var hem = Cut(w, h, 0))
        using (var gilt = Brushes.Gilt(w, h)) canvas.DrawPath(hem, gilt);
        // Being 4 smaller, the cloth leaves a rim of the gilt below it uncovered, and that is the
        // hem.
        using (var inner = Cut(w, h, 4))
        {
            using (var cloth = Brushes.Down(Pole, h, Tone.Mix(team, 0xFFE8C0, .16f), team, Tone.Mix(team, 0x120B08, .45f))) canvas.DrawPath(inner, cloth);
            using (var grain = Brushes.Leather(80)) canvas.DrawPath(inner, grain);
            using (var folds = Folds(w)) canvas.DrawPath(inner, folds);
        }
        using (var seam = Cut(w, h, 9))
        using (var thread = Brushes.Line(Tone.GiltLight, 1, 110)) canvas.DrawPath(seam, thread);

        // The pole comes after the cloth because it spans 2 to 14 from the top and so hides the
        // straight upper edge at 9.
        using (var edge = Brushes.Fill(Tone.Night)) canvas.DrawRoundRect(0, 2, w, 12, 6, 6, edge);
        using (var wood = Brushes.Down(3, 13, 0x9A6A3C, 0x5E3A1C, 0x38210F)) canvas.DrawRoundRect(1.5f, 3.5f, w - 3, 9, 4.5f, 4.5f, wood);
        foreach (var x in new[] { 6, w - 6 }) Brushes.Stud(canvas, x, 8, 7);
    }) { Spill = 14 };

    /// <summary>
    /// At 126 by 196 without inset the tips reach down to 196 and the fork is cut up to 166 at x =
    /// 63. With inset 4 the tips end at 188 and the fork at 162, while the upper edge stays at
    /// Pole.
    /// </summary>
    private static SKPath Cut(float w, float h, float inset) => Brushes.Polygon(
        new(12 + inset, Pole), new(w - 12 - inset, Pole), new(w - 12 - inset, h - inset * 2), new(w / 2, h - Fork - inset), new(12 + inset, h - inset * 2));

    /// <summary>Light falls on it from the left.</summary>
    private static SKPaint Folds(float w) => new()
    {
        IsAntialias = true,
        Shader = SKShader.CreateLinearGradient(new(12, 0), new(w - 12, 0),
            [new(0, 0, 0, 70), new(255, 240, 210, 54), new(0, 0, 0, 40), new(255, 240, 210, 30), new(0, 0, 0, 60), new(255, 240, 210, 18), new(0, 0, 0, 96)],
            [0, .14f, .32f, .5f, .68f, .82f, 1], SKShaderTileMode.Clamp),
    };
}
