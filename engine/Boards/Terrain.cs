using Engine.Painting;
using Microsoft.Xna.Framework;
using SkiaSharp;

namespace Engine.Boards;

public enum Terrain : byte { Grass, Flowers, Field, Road, Bridge, Wood, Water, Mountain, Rocks, Menhirs }

/// <summary>
/// A map of square cells as a land with trees and mountains. Column x and row y lie at <see cref="At"/>, row 0 farthest
/// away. Beyond its edge the land goes on as it is there, only that mountains and clearings interrupt its woods.
/// </summary>
public sealed class TerrainMap(int width, int height, Func<int, int, Terrain> terrain)
{
    /// <summary>Cells beyond the edge that can come into view.</summary>
    internal const int Around = 16;

    internal int Width => width;
    internal int Height => height;

    public Terrain this[int x, int y]
    {
        get
        {
            int inX = Math.Clamp(x, 0, width - 1), inY = Math.Clamp(y, 0, height - 1), beyond = Math.Max(Math.Abs(x - inX), Math.Abs(y - inY));
            var kind = terrain(inX, inY);
            if (kind != Terrain.Wood || beyond < 2) return kind;
            return Noise.At(x * .21f + 90, y * .21f + 90) switch { > .6f => Terrain.Mountain, < .3f => Terrain.Grass, _ => kind };
        }
    }

    /// <summary>The middle of a cell.</summary>
    public static Vector3 At(int x, int y) => new(x + .5f, 0, y + .5f);

    /// <summary>The cell in which a place of the board lies.</summary>
    public static Point CellOf(Vector3 place) => new((int)MathF.Floor(place.X), (int)MathF.Floor(place.Z));

    public Land Land(Climate climate, float turn, int seed = 0)
    {
        var works = new Groundworks(this);
        return new()
        {
            Climate = climate, Turn = turn, Seed = seed,
            Water = canvas => Fill(canvas, .04f, Terrain.Water, Terrain.Bridge),
            Woods = canvas => Fill(canvas, .1f, Terrain.Wood),
            Rock = canvas => Fill(canvas, .02f, Terrain.Mountain),
            Blooms = canvas => Fill(canvas, .1f, Terrain.Flowers),
            Road = works.Roads,
            Over = works.Over,
        };
    }

    /// <summary>Puts up the trees and mountains.</summary>
    public void Plant(Board board, int seed = 0) => new Planting(board, this, seed).Plant();

    internal bool IsRoad(int x, int y) => this[x, y] is Terrain.Road or Terrain.Bridge;

    /// <summary>The cells of which something can be seen on a canvas.</summary>
    internal static IEnumerable<(int X, int Y)> Seen(SKCanvas canvas)
    {
        var clip = canvas.LocalClipBounds;
        for (var y = (int)MathF.Floor(clip.Top) - 1; y <= clip.Bottom; y++)
            for (var x = (int)MathF.Floor(clip.Left) - 1; x <= clip.Right; x++) yield return (x, y);
    }

    private void Fill(SKCanvas canvas, float spread, params ReadOnlySpan<Terrain> kinds)
    {
        using var white = Brushes.Fill(0xFFFFFF);
        foreach (var (x, y) in Seen(canvas))
            if (kinds.Contains(this[x, y])) canvas.DrawRect(x - spread, y - spread, 1 + 2 * spread, 1 + 2 * spread, white);
    }
}
