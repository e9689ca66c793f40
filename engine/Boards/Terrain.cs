using Engine.Painting;
using Microsoft.Xna.Framework;
using SkiaSharp;

namespace Engine.Boards;

public enum Terrain : byte { Grass, Road, Wood, Water, Mountain }

/// <summary>
/// A map of square cells as a land with trees and mountains. Column x and row y lie at <see cref="At"/>, row 0 farthest
/// away. Beyond its edge the land goes on as it is there.
/// </summary>
public sealed class TerrainMap(int width, int height, Func<int, int, Terrain> terrain)
{
    /// <summary>Cells beyond the edge that can come into view.</summary>
    private const int Around = 16;

    public Terrain this[int x, int y] => terrain(Math.Clamp(x, 0, width - 1), Math.Clamp(y, 0, height - 1));

    /// <summary>The middle of a cell.</summary>
    public static Vector3 At(int x, int y) => new(x + .5f, 0, y + .5f);

    /// <summary>The cell in which a place of the board lies.</summary>
    public static Point CellOf(Vector3 place) => new((int)MathF.Floor(place.X), (int)MathF.Floor(place.Z));

    public Land Land(Climate climate, float turn, int seed = 0) => new()
    {
        Climate = climate, Turn = turn, Seed = seed,
        Water = canvas => Fill(canvas, Terrain.Water, .04f),
        Woods = canvas => Fill(canvas, Terrain.Wood, .1f),
        Rock = canvas => Fill(canvas, Terrain.Mountain, .02f),
        Road = Roads,
    };

    /// <summary>Puts up the trees and mountains.</summary>
    public void Plant(Board board, int seed = 0)
    {
        for (var y = -Around; y < height + Around; y++)
            for (var x = -Around; x < width + Around; x++)
                if (this[x, y] == Terrain.Wood) Trees(board, x, y, seed);
                else if (this[x, y] == Terrain.Grass && Noise.Hash(x * 3 + seed, y * 5) > .965f)
                    Put(board, Noise.Hash(x, y) > .5f ? "rocks1" : "bush1", x + .15f, y + .15f, .3f);
        Peaks(board);
    }

    private static void Trees(Board board, int x, int y, int seed)
    {
        var families = board.Land.Climate.Trees;
        for (var i = 0; i < 3; i++)
        {
            float luck = Noise.Hash(x * 3 + i, y * 7 + seed), other = Noise.Hash(y * 5 + i, x * 11 + seed);
            // Each kind keeps mostly to itself, with stragglers among the others.
            var family = families[(int)(families.Count * Math.Clamp(Noise.At(x * .14f + seed + 50, y * .14f + 50) * 1.8f - .4f + (luck - .5f) * .3f, 0, .99f))];
            Put(board, $"{family}{1 + (int)(other * 2.99f)}", x + (.17f + .39f * i + .9f * luck) % 1, y + (.1f + .31f * i + 1.3f * other) % 1, .46f + .26f * Noise.Hash(x + i, y + 30));
        }
    }

    /// <summary>The farther a place lies inside the mountains, the higher is its peak; lower ones fill the room between.</summary>
    private void Peaks(Board board)
    {
        const int highest = 3;
        var free = new bool[width + 2 * Around, height + 2 * Around];
        for (var y = 0; y < free.GetLength(1); y++)
            for (var x = 0; x < free.GetLength(0); x++) free[x, y] = this[x - Around, y - Around] == Terrain.Mountain;
        for (var size = highest; size > 0; size--)
            for (var y = 0; y <= free.GetLength(1) - size; y++)
                for (var x = 0; x <= free.GetLength(0) - size; x++)
                {
                    if (!IsFree(x, y, size) || size > 1 && Noise.Hash(x * 7, y * 3) < .35f) continue;
                    for (var i = 0; i < size * size; i++) free[x + i % size, y + i / size] = false;
                    float luck = Noise.Hash(x, y + 60), middle = size / 2f - Around;
                    Put(board, $"{board.Land.Climate.Peaks}{1 + (int)(Noise.Hash(x + 5, y) * 2.99f)}", x + middle + (luck - .5f) * .3f, y + middle, size * (.66f + .16f * luck));
                }

        bool IsFree(int x, int y, int size)
        {
            for (var i = 0; i < size * size; i++)
                if (!free[x + i % size, y + i / size]) return false;
            return true;
        }
    }

    private static void Put(Board board, string model, float x, float z, float size) => board.Plant(board.Atlas.Model(model, board.Camera.Pitch), new(x, 0, z), size);

    private void Fill(SKCanvas canvas, Terrain kind, float spread)
    {
        using var white = Brushes.Fill(0xFFFFFF);
        foreach (var (x, y) in Seen(canvas))
            if (this[x, y] == kind) canvas.DrawRect(x - spread, y - spread, 1 + 2 * spread, 1 + 2 * spread, white);
    }

    /// <summary>From the middle of each cell of a road to its neighbours.</summary>
    private void Roads(SKCanvas canvas)
    {
        using var white = Brushes.Line(0xFFFFFF, .72f);
        white.StrokeCap = SKStrokeCap.Round;
        foreach (var (x, y) in Seen(canvas))
        {
            if (this[x, y] != Terrain.Road) continue;
            canvas.DrawLine(x + .5f, y + .5f, x + .51f, y + .5f, white);
            if (this[x + 1, y] == Terrain.Road) canvas.DrawLine(x + .5f, y + .5f, x + 1.5f, y + .5f, white);
            if (this[x, y + 1] == Terrain.Road) canvas.DrawLine(x + .5f, y + .5f, x + .5f, y + 1.5f, white);
        }
    }

    private static IEnumerable<(int X, int Y)> Seen(SKCanvas canvas)
    {
        var clip = canvas.LocalClipBounds;
        for (var y = (int)MathF.Floor(clip.Top) - 1; y <= clip.Bottom; y++)
            for (var x = (int)MathF.Floor(clip.Left) - 1; x <= clip.Right; x++) yield return (x, y);
    }
}
