/*
 * Fills the map and a margin of Around cells on each side with scenery. One pass over the cells
 * puts up trees, rocks, menhirs and strays; Peaks then runs by itself, because one mountain may
 * cover several cells. Choices, offsets and sizes come from noise over the coordinates. The seed
 * only affects strays and trees.
 */
using Engine.Painting;

namespace Engine.Boards;

/// <summary>Puts up what stands in a land by nature.</summary>
internal sealed class Planting(Board board, TerrainMap map, int seed)
{
    private const int Around = TerrainMap.Around, HighestPeak = 3;
    private static readonly string[] Strays = ["rocks1", "bush1", "bush2", "stump"];

    public void Plant()
    {
        for (var y = -Around; y < map.Height + Around; y++)
            for (var x = -Around; x < map.Width + Around; x++)
                switch (map[x, y])
                {
                    case Terrain.Wood: Trees(x, y); break;
                    // The factor just under 3 keeps the number within 1 to 3: a hash of .5 gives
                    // 1.495, hence rocks2.
                    case Terrain.Rocks: Put($"rocks{1 + (int)(Noise.Hash(x, y) * 2.99f)}", x + .5f, y + .5f, .62f + .2f * Noise.Hash(y, x)); break;
                    case Terrain.Menhirs: Put("menhirs", x + .5f, y + .5f, .62f + .18f * Noise.Hash(y, x)); break;
                    case Terrain.Grass or Terrain.Flowers when Noise.Hash(x * 3 + seed, y * 5) > .955f:
                        Put(Strays[(int)(Noise.Hash(x, y) * 3.99f)], x + .15f, y + .15f, .3f);
                        break;
                }
        Peaks();
    }

    private void Trees(int x, int y)
    {
        // Must hold at least one family, as index 0 is read even from an empty list.
        var families = board.Land.Climate.Trees;
        for (var i = 0; i < 3; i++)
        {
            float luck = Noise.Hash(x * 3 + i, y * 7 + seed), other = Noise.Hash(y * 5 + i, x * 11 + seed);
            // Each kind keeps mostly to itself, with stragglers among the others.
            var family = families[(int)(families.Count * Math.Clamp(Noise.At(x * .14f + seed + 50, y * .14f + 50) * 1.8f - .4f + (luck - .5f) * .3f, 0, .99f))];
            // The remainder keeps each tree inside its cell: for i = 2 and luck .5, 1.4 becomes
            // .4.
            float aside = (.17f + .39f * i + .9f * luck) % 1, down = (.1f + .31f * i + 1.3f * other) % 1;
            Put($"{family}{1 + (int)(other * 2.99f)}", x + aside, y + down, .46f + .26f * Noise.Hash(x + i, y + 30));
        }
    }

    /// <summary>The farther a place lies inside the mountains, the higher is its peak; lower ones fill the room between.</summary>
    private void Peaks()
    {
        // Index 0 stands for cell -Around, so the margin fits.
        var free = new bool[map.Width + 2 * Around, map.Height + 2 * Around];
        for (var y = 0; y < free.GetLength(1); y++)
            for (var x = 0; x < free.GetLength(0); x++) free[x, y] = map[x - Around, y - Around] == Terrain.Mountain;
        // Largest first, while whole squares are still free; size 1 skips the draw below and so
        // fills every cell left over.
        for (var size = HighestPeak; size > 0; size--)
            for (var y = 0; y <= free.GetLength(1) - size; y++)
                for (var x = 0; x <= free.GetLength(0) - size; x++)
                {
                    if (!IsFree(x, y, size) || size > 1 && Noise.Hash(x * 7, y * 3) < .35f) continue;
                    // Claims the square row by row: with size 3, i = 5 is column 2, row 1.
                    for (var i = 0; i < size * size; i++) free[x + i % size, y + i / size] = false;
                    // Leads from grid index to the square's middle on the map: x = 16, size 3
                    // gives 1.5.
                    float luck = Noise.Hash(x, y + 60), middle = size / 2f - Around;
                    var peak = $"{board.Land.Climate.Peaks}{1 + (int)(Noise.Hash(x + 5, y) * 2.99f)}";
                    Put(peak, x + middle + (luck - .5f) * .3f, y + middle, size * (.66f + .16f * luck));
                }

        bool IsFree(int x, int y, int size)
        {
            for (var i = 0; i < size * size; i++)
                if (!free[x + i % size, y + i / size]) return false;
            return true;
        }
    }

    private void Put(string model, float x, float z, float size) => board.Plant(board.Atlas.Model(model, board.Camera.Pitch), new(x, 0, z), size);
}
