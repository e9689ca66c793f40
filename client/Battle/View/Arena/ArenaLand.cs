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
    private const float RoadFrom = 4.5f, RoadTo = 6.6f, Free = .25f;
    private const int Motes = 50;
    /// <summary>Pixels painted for a cell of the ground; half of them from so far away.</summary>
    private const int Detail = 64;
    private const float FarAway = 1.6f;

    /// <param name="data">What the arena's bundle tells; with nothing it is a meadow.</param>
    /// <param name="turns">Quarters by which the land lies turned around the field.</param>
    public static Board Make(JsonNode? data, ArenaField field, int turns)
    {
        var climate = Climate.Named(data.Text("land"));
        var seed = Seed(data.Text("id"));
        // So that the troops of the farthest row stand below the queue, and the nearest cells above the buttons.
        var view = field.See(4.47f, 17.9f);
        var land = new Land
        {
            Climate = climate, Seed = seed, Detail = .62f,
            Road = canvas => Road(canvas, field, turns), Woods = canvas => Woods(canvas, field),
        };
        var board = new Board(new(view.Target, view.Distance), land, field.Distance > FarAway ? Detail / 2 : Detail);
        Plant(board, field, climate, seed, turns);
        board.Drawing += (batch, time) => Dust(batch, board.Atlas.Glow(), field, time);
        return board;
    }

    /// <summary>The same chance for everybody who sees it, and whenever he comes back.</summary>
    public static int Seed(string id) => id.Aggregate(3, (sum, letter) => (sum * 31 + letter) & 255);

    private static void Stretch(SKCanvas canvas, ArenaField field)
    {
        var one = field.Place(1, 1);
        canvas.Scale(one.X, one.Z);
    }

    private static void Road(SKCanvas canvas, ArenaField field, int turns)
    {
        Stretch(canvas, field);
        canvas.RotateDegrees(turns * 90, Middle.X, Middle.Z);
        using var builder = new SKPathBuilder();
        builder.MoveTo(-12, 6.5f);
        builder.CubicTo(0, 2, 6, 8, 22, 2);
        using var track = builder.Detach();
        using var white = Brushes.Line(0xFFFFFF, 1.5f);
        canvas.DrawPath(track, white);
    }

    private static void Woods(SKCanvas canvas, ArenaField field)
    {
        Stretch(canvas, field);
        using var white = Brushes.Line(0xFFFFFF, 7);
        canvas.DrawRoundRect(-4, -3.5f, 18, 17, 5, 5, white);
    }

    /// <summary>Thicker farther away from the field; the road stays free.</summary>
    private static void Plant(Board board, ArenaField field, Climate climate, int seed, int turns)
    {
        var (middle, far) = (field.Place(5, 5), field.Distance);
        for (var row = (int)(middle.Z - 11 * far); row < middle.Z + 7 * far; row++)
            for (var column = (int)(middle.X - 12 * far); column < middle.X + 13 * far; column++)
            {
                float x = column + .8f * Noise.Hash(column + 20, row + seed), z = row + .8f * Noise.Hash(row + 40, column + seed);
                var outside = Math.Max(Math.Max(.1f - x, x - field.Columns + .1f), .1f - z);
                if (outside < Free || IsBeforeCaptain(x, z, field) || Noise.Hash(column + 60, row + seed) < .3f || IsRoad(field.Usually(x, z), turns)) continue;
                var family = climate.Trees[(int)(climate.Trees.Count * Math.Min(.99f, 1.3f * Noise.Hash(column + 9, row + 80)))];
                var tree = board.Atlas.Model($"{family}{1 + (column * 5 + row * 3 + 99) % 3}", board.Camera.Pitch);
                board.Plant(tree, new(x, 0, z), .8f + .4f * Noise.Hash(column + 70, row + 3));
            }
    }

    private static bool IsRoad(Vector3 at, int turns) =>
        turns switch { 0 => at.Z, 1 => Middle.Z + Middle.X - at.X, _ => 2 * Middle.Z - at.Z } is > RoadFrom and < RoadTo;

    /// <summary>There a tree would hide who watches from beside the field.</summary>
    private static bool IsBeforeCaptain(float x, float z, ArenaField field) =>
        MathF.Abs(x - field.Columns / 2f) - field.Columns / 2f is > -.4f and < 1.7f && z - field.Place(0, 4.1f).Z is > -.9f and < 1.7f;

    /// <summary>Floats in the sunlight.</summary>
    private static void Dust(BoardBatch batch, Sprite glow, ArenaField field, float time)
    {
        for (var i = 0; i < Motes; i++)
        {
            var life = (time * .07f + Noise.Hash(i, 8)) % 1;
            var at = field.Place(14 * Noise.Hash(i, 9) - 2, 10 * Noise.Hash(i, 10)) + new Vector3(MathF.Sin(life * 5 + i) * .18f, .3f + life * 1.2f, 0);
            batch.Stand(glow, at, .07f, Tone.Light(0xFFE8B0, .5f * MathF.Sin(life * MathF.PI)), nearer: 1);
        }
    }
}
