using System.Text.Json.Nodes;
using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;
using QMNet;
using SkiaSharp;

namespace Quillmere.Battle;

/// <summary>Paints the land of an arena: a clearing with a road across it, and trees all around.</summary>
internal static class ArenaLand
{
    private static readonly Vector3 Middle = new(5, 0, 4.55f);
    /// <summary>So that the troops of the farthest row stand below the queue, and the nearest cells above the buttons.</summary>
    private static readonly Viewpoint View = new(Middle with { Z = 4.47f }, 17.9f, 0, Miniature.BoardPitch);
    private const float RoadFrom = 4.5f, RoadTo = 6.6f, Free = .25f;
    private const int Motes = 50;

    /// <param name="data">What the arena's bundle tells; with nothing it is a meadow.</param>
    /// <param name="turns">Quarters by which the land lies turned around the field.</param>
    public static Board Make(JsonNode? data, int turns)
    {
        var climate = Climate.Named(data.Text("land"));
        var seed = Seed(data.Text("id"));
        var board = new Board(new(View.Target, View.Distance), new Land { Climate = climate, Seed = seed, Detail = .62f, Road = canvas => Road(canvas, turns), Woods = Woods });
        Plant(board, climate, seed, turns);
        board.Drawing += (batch, time) => Dust(batch, board.Atlas.Glow(), time);
        return board;
    }

    /// <summary>The same chance for everybody who sees it, and whenever he comes back.</summary>
    public static int Seed(string id) => id.Aggregate(3, (sum, letter) => (sum * 31 + letter) & 255);

    private static void Road(SKCanvas canvas, int turns)
    {
        canvas.RotateDegrees(turns * 90, Middle.X, Middle.Z);
        using var builder = new SKPathBuilder();
        builder.MoveTo(-12, 6.5f);
        builder.CubicTo(0, 2, 6, 8, 22, 2);
        using var track = builder.Detach();
        using var white = Brushes.Line(0xFFFFFF, 1.5f);
        canvas.DrawPath(track, white);
    }

    private static void Woods(SKCanvas canvas)
    {
        using var white = Brushes.Line(0xFFFFFF, 7);
        canvas.DrawRoundRect(-4, -3.5f, 18, 17, 5, 5, white);
    }

    /// <summary>Thicker farther away from the field; the road stays free.</summary>
    private static void Plant(Board board, Climate climate, int seed, int turns)
    {
        for (var row = -6; row < 12; row++)
            for (var column = -7; column < 18; column++)
            {
                float x = column + .8f * Noise.Hash(column + 20, row + seed), z = row + .8f * Noise.Hash(row + 40, column + seed);
                var outside = Math.Max(Math.Max(.1f - x, x - 9.9f), .1f - z);
                if (outside < Free || IsBeforeCaptain(x, z) || Noise.Hash(column + 60, row + seed) < .3f || IsRoad(x, z, turns)) continue;
                var family = climate.Trees[(int)(climate.Trees.Count * Math.Min(.99f, 1.3f * Noise.Hash(column + 9, row + 80)))];
                board.Plant(board.Atlas.Model($"{family}{1 + (column * 5 + row * 3 + 99) % 3}", board.Camera.Pitch), new(x, 0, z), .8f + .4f * Noise.Hash(column + 70, row + 3));
            }
    }

    private static bool IsRoad(float x, float z, int turns) =>
        turns switch { 0 => z, 1 => Middle.Z + Middle.X - x, _ => 2 * Middle.Z - z } is > RoadFrom and < RoadTo;

    /// <summary>There a tree would hide who watches from beside the field.</summary>
    private static bool IsBeforeCaptain(float x, float z) => MathF.Abs(x - Middle.X) is > 4.6f and < 6.7f && z is > 3.2f and < 5.8f;

    /// <summary>Floats in the sunlight.</summary>
    private static void Dust(BoardBatch batch, Sprite glow, float time)
    {
        for (var i = 0; i < Motes; i++)
        {
            var life = (time * .07f + Noise.Hash(i, 8)) % 1;
            var at = new Vector3(14 * Noise.Hash(i, 9) - 2 + MathF.Sin(life * 5 + i) * .18f, .3f + life * 1.2f, 10 * Noise.Hash(i, 10));
            batch.Stand(glow, at, .07f, Tone.Light(0xFFE8B0, .5f * MathF.Sin(life * MathF.PI)), nearer: 1);
        }
    }
}
