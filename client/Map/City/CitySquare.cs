/*
 * Makes the board of a city square at evening: paved ground, a dim town behind, and a warm glow
 * with drifting sparks. Make sets up camera and land, plants the distant models and hooks the
 * lights to the board's drawing; the caller then has the board painted and adds the houses. Pave
 * is handed to the land as its painter and works in board units, from -Half to Half each way.
 */
using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;
using SkiaSharp;

namespace StrategicalMap;

/// <summary>The square of a city in the evening, paved, with the town rising behind it. The houses are put up by whoever knows their doors.</summary>
internal static class CitySquare
{
    /// <summary>
    /// Shared by the camera, the town behind and the models of the houses, so that all are seen
    /// from the same slant; change it only for all of them.
    /// </summary>
    public const float Pitch = 24;
    private const float View = 30, Distance = 17.5f;
    private const int Half = 14;
    private static readonly Color Far = new(128, 92, 128);

    public static Board Make()
    {
        var board = new Board(new(new(0, 1.45f, -1.1f), Distance, pitch: Pitch, view: View), new Land
        {
            Seed = 3, Area = SKRectI.Create(-Half, -Half, 2 * Half, 2 * Half), Over = Pave,
        });
        // The town behind, as high as its hill.
        foreach (var (model, x, z, size) in new[]
        {
            ("city", 5.6f, -11.5f, 3.1f), ("village", -9.4f, -10.4f, 2.6f), ("village", -4.6f, -11.2f, 2.4f),
            ("village", 11.4f, -9.6f, 2.6f), ("village", .4f, -11.8f, 2.2f),
        }) board.Plant(board.Atlas.Model(model, Pitch), new(x, 0, z), size).Tint = Far;
        var glow = board.Atlas.Glow();
        board.Drawing += (batch, time) =>
        {
            batch.Lay(glow, new(0, 0, .6f), 9, Tone.Light(0xFFB060, .32f));
            for (var i = 0; i < 40; i++)
            {
                // Each spark rises from .3 to 4.3 while life goes from 0 to 1, in ten units of
                // time, starting at its own point. Its light follows half a sine wave and is
                // nothing at both ends, so the leap back down is not seen.
                var life = (time * .1f + Noise.Hash(i, 8)) % 1;
                var at = new Vector3(16 * Noise.Hash(i, 9) - 8 + .4f * MathF.Sin(time + i), .3f + life * 4, 8 * Noise.Hash(i, 10) - 5);
                batch.Stand(glow, at, .05f + .05f * Noise.Hash(i, 11), Tone.Light(0xFFC878, .8f * MathF.Sin(life * MathF.PI)), nearer: 1);
            }
        };
        return board;
    }

    /// <summary>Stones in rings around the middle, worn by many feet; the evening lies over them, and farther off the mist.</summary>
    private static void Pave(SKCanvas canvas)
    {
        var clip = canvas.LocalClipBounds;
        using (var joint = Brushes.Fill(0x3A2C2E)) canvas.DrawRect(-Half, -Half, 2 * Half, 2 * Half, joint);
        const float step = .46f;
        // The rings run to 60, a radius of 27.6, which reaches past the corners at about 19.8.
        for (var ring = 1; ring < 2 * Half / step; ring++)
        {
            var radius = ring * step;
            // As many stones as fit at .62 apiece: 4 in the first ring, 46 in the tenth.
            var stones = (int)(radius * MathF.Tau / .62f);
            for (var i = 0; i < stones; i++)
            {
                // Each ring is turned by .37 of a stone more than the last, so the joints do not
                // line up.
                var angle = (i + ring * .37f) * MathF.Tau / stones;
                var at = new SKPoint(MathF.Cos(angle) * radius, MathF.Sin(angle) * radius);
                // Stones well outside the clip are skipped; the margin of 1 spares those that
                // reach in from beyond its edge.
                if (at.X < clip.Left - 1 || at.X > clip.Right + 1 || at.Y < clip.Top - 1 || at.Y > clip.Bottom + 1) continue;
                // Depends on ring and place alone, so a stone keeps its colour whichever part of
                // the ground is being painted.
                var luck = Noise.Hash(i + ring * 17, ring);
                using var stone = Brushes.Fill(Tone.Mix(Tone.Mix(0x7A6A66, 0xB49C86, luck), 0x8A5A4A, ring % 9 == 0 ? .5f : 0));
                canvas.Save();
                canvas.Translate(at.X, at.Y);
                canvas.RotateRadians(angle);
                canvas.DrawRoundRect(-.2f, -.27f, .4f, .54f, .09f, .09f, stone);
                using var light = Brushes.Line(0xFFE8C8, .03f, 60);
                canvas.DrawLine(-.17f, -.22f, -.17f, .2f, light);
                canvas.Restore();
            }
        }
        // SrcATop tints only what is already painted and leaves its opacity alone.
        using var dusk = new SKPaint { BlendMode = SKBlendMode.SrcATop, Color = new(52, 24, 66, 96) };
        canvas.DrawRect(-Half, -Half, 2 * Half, 2 * Half, dusk);
        // DstIn keeps the paving only as far as the gradient is opaque: nothing up to y = -13,
        // half at -11, all from -9 on. It comes last, since stones laid afterwards would stand out
        // of the mist.
        using var fade = new SKPaint { BlendMode = SKBlendMode.DstIn };
        fade.Shader = SKShader.CreateLinearGradient(new(0, 1 - Half), new(0, 5 - Half), [SKColor.Empty, SKColors.Black], SKShaderTileMode.Clamp);
        canvas.DrawRect(-Half, -Half, 2 * Half, 2 * Half, fade);
    }
}
