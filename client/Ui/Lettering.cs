/*
 * Paints a text as a picture by drawing it four times around the same spot: a blurred shadow, a
 * wide dark edge, a narrower brown one and the gilt face. Each layer covers part of the one
 * before, so their order matters.
 */
using Engine.Painting;
using Engine.Widgets;
using SkiaSharp;

namespace UI;

/// <summary>Large gilt letters with a dark edge.</summary>
internal static class Lettering
{
    /// <summary>The name of the game.</summary>
    public static readonly Painted Title = Make("Quillmere", 84, 900, 120);

    private static Painted Make(string text, float size, int width, int height) => new((canvas, w, h) =>
    {
        using var face = SKTypeface.FromFile(Art.Path("Alegreya_800ExtraBold.ttf"));
        using var font = new SKFont(face, size);
        float x = w / 2, y = h * .72f;
        void Layer(float down, SKPaint paint)
        {
            paint.StrokeJoin = SKStrokeJoin.Round;
            // The paint is disposed after its one use, so each call of Layer needs a new one.
            using (paint) canvas.DrawText(text, x, y + down, SKTextAlign.Center, font, paint);
        }
        var glow = Brushes.Fill(0x1A0A14, 210);
        glow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
        Layer(4, glow);
        Layer(2, Brushes.Line(0x2A1208, size * .13f));
        Layer(0, Brushes.Line(0x9A6424, size * .055f));
        var gold = Brushes.Fill(0xFFFFFF);
        // The gradient is tied to the baseline y: at size 84 it runs from about 57 above it to
        // about 8 below. The close stops at .56 and .62 make a sharp band across the letters.
        gold.Shader = SKShader.CreateLinearGradient(new(0, y - size * .68f), new(0, y + size * .1f),
            [Tone.Sk(0xFFFBE4), Tone.Sk(0xFFDF8E), Tone.Sk(0xD8953A), Tone.Sk(0xF8CF7C), Tone.Sk(0xB87428)], [0, .4f, .56f, .62f, 1], SKShaderTileMode.Clamp);
        Layer(0, gold);
    }, width, height);
}
