/*
 * Builds a finished scene. Make plants the castle and the firs once, then hooks a handler to
 * Drawing that lays the stage and its glow and places the fireflies anew from the time it is
 * given. Evening and Floor are handed on as painters: Evening works in cells of the land, Floor on
 * a square of 100 units. The class itself holds only fixed values; what changes lives in the
 * board.
 */
using Engine.Painting;
using Microsoft.Xna.Framework;
using SkiaSharp;

namespace Engine.Boards;

/// <summary>
/// A round stage on a meadow before a castle, in the evening, for figures that are to be looked at closely. Show it by a
/// <see cref="BoardView"/>, with <see cref="Sky"/> as a <see cref="Backdrop"/> behind it.
/// </summary>
public static class DuskStage
{
    /// <summary>
    /// The camera and the models of castle and firs share this Pitch; changed for only one of them,
    /// they would no longer agree.
    /// </summary>
    private const float Pitch = 22, View = 30;
    private const int Half = 12;
    private static readonly Color Castle = new(196, 150, 186), Woods = new(140, 108, 128);

    public static Board Make()
    {
        var board = new Board(new(new(0, .95f, 0), 16.5f, pitch: Pitch, view: View), new Land
        {
            Seed = 8, Area = SKRectI.Create(-Half, -Half, 2 * Half, 2 * Half), Over = Evening,
            Woods = canvas =>
            {
                using var white = Brushes.Fill(0xFFFFFF);
                canvas.DrawRect(-Half, -Half, 2 * Half, 7, white);
            },
        });
        board.Plant(board.Atlas.Model("city", Pitch), new(7, 0, -6.6f), 2.35f).Tint = Castle;
        for (var i = 0; i < 90; i++)
        {
            // With hashes from 0 to 1, x runs from -13 to 13 and z from -7 to 3. A fir at (8, -5)
            // is dropped for the castle's sake, one at (8, 0) is kept.
            float x = -13 + 26 * Noise.Hash(i, 1), z = -7 + 10 * Noise.Hash(i, 2);
            // The stage and the castle stay free.
            if (MathF.Abs(x) < 6 || x is > 3.4f and < 10.2f && z < -2.4f) continue;
            board.Plant(board.Atlas.Model($"fir{1 + i % 3}", Pitch), new(x, 0, z), 1.5f + .9f * Noise.Hash(i, 3)).Tint = Woods;
        }
        var (stage, glow) = (board.Atlas.Flat("stage", 900, Floor), board.Atlas.Glow());
        board.Drawing += (batch, time) =>
        {
            batch.Lay(stage, Vector3.Zero, 8.4f, new Color(255, 228, 214));
            batch.Lay(glow, new(0, 0, 2.4f), 6, Tone.Light(0xFFC070, .5f));
            Fireflies(batch, glow, time);
        };
        return board;
    }

    /// <summary>Grass that ends in mist, in the colours of the evening.</summary>
    private static void Evening(SKCanvas canvas)
    {
        // DstIn keeps the grass only as far as the gradient is opaque: nothing up to z = -11, half
        // at -9, all from -7 on.
        using var fade = new SKPaint { BlendMode = SKBlendMode.DstIn };
        fade.Shader = SKShader.CreateLinearGradient(new(0, 1 - Half), new(0, 5 - Half), [SKColor.Empty, SKColors.Black], SKShaderTileMode.Clamp);
        canvas.DrawRect(-Half, -Half, 2 * Half, 2 * Half, fade);
        // SrcATop tints what is there and leaves its alpha alone, so the mist stays clear.
        using var dusk = new SKPaint { BlendMode = SKBlendMode.SrcATop, Color = new(52, 22, 58, 110) };
        canvas.DrawRect(-Half, -Half, 2 * Half, 2 * Half, dusk);
    }

    /// <summary>Rings of stone with a gilt star.</summary>
    private static void Floor(SKCanvas canvas)
    {
        using var shadow = Brushes.Fill(0x0A0508, 200);
        shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2);
        canvas.DrawCircle(50, 50.6f, 47.5f, shadow);
        using var stone = Brushes.Glow(new(46, 44), 52, (0, Tone.Sk(0xBFA888)), (.5f, Tone.Sk(0x8E7862)), (1, Tone.Sk(0x5A4A42)));
        canvas.DrawCircle(50, 50, 47, stone);
        using var joint = Brushes.Line(0x3A2C28, .45f, 170);
        (float Outer, float Inner, int Stones)[] rings = [(47, 39, 36), (39, 30, 28), (30, 20, 20), (20, 9, 12)];
        foreach (var (outer, inner, stones) in rings)
        {
            canvas.DrawCircle(50, 50, outer, joint);
            for (var i = 0; i < stones; i++)
            {
                // The outer radius shifts each ring, so that joints do not line up: the first lies
                // at 174 degrees in the outermost ring and at 186 in the next.
                var (sin, cos) = MathF.SinCos((i + outer * .37f) * MathF.Tau / stones);
                canvas.DrawLine(50 + cos * inner, 50 + sin * inner, 50 + cos * outer, 50 + sin * outer, joint);
            }
        }
        using var line = Brushes.Gilt(100, 100, 1.5f);
        canvas.DrawCircle(50, 50, 45.2f, line);
        canvas.DrawCircle(50, 50, 20, line);
        var tips = new SKPoint[16];
        for (var i = 0; i < tips.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / tips.Length);
            // Odd corners are notches; the even ones alternate between long tips, just inside the
            // circle of 20, and short ones.
            var radius = i % 2 == 1 ? 6 : i % 4 == 0 ? 19 : 12;
            tips[i] = new(50 + sin * radius, 50 - cos * radius);
        }
        using var star = Brushes.Polygon(tips);
        using var gold = Brushes.Gilt(100, 100);
        canvas.DrawPath(star, gold);
    }

    /// <summary>
    /// Keeps no state: all follows from i and time. At time 5 a hash of .6 gives 1.2, so life is .2
    /// and the height .88. The light is dark at both ends of life, which hides the leap from top to
    /// bottom.
    /// </summary>
    private static void Fireflies(BoardBatch batch, Sprite glow, float time)
    {
        for (var i = 0; i < 70; i++)
        {
            var life = time * .12f + Noise.Hash(i, 8);
            life -= MathF.Floor(life);
            var at = new Vector3(12 * Noise.Hash(i, 9) - 6 + .4f * MathF.Sin(time + i), .2f + life * 3.4f, 6 * Noise.Hash(i, 10) - 2);
            batch.Stand(glow, at, .05f + .06f * Noise.Hash(i, 11), Tone.Light(0xFFD070, MathF.Sin(life * MathF.PI)), nearer: 1);
        }
    }
}
