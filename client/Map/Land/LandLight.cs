/*
 * Lays drifting shadows and water glints over the board at each Draw, working out places and
 * strengths from hashes and the given time, so no cloud or glint is stored between calls.
 */
using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;

namespace StrategicalMap;

/// <summary>What moves over a land by itself: shadows of clouds, and glints where there is water.</summary>
internal sealed class LandLight(Board board, TerrainMap terrain, bool isOutside)
{
    /// <summary>Clouds come again after so many cells; there are always some in sight.</summary>
    private const int Sky = 24;
    private const int Clouds = 5;

    private readonly Sprite _glow = board.Atlas.Glow();

    public void Draw(BoardBatch batch, float time)
    {
        if (isOutside)
            for (var i = 0; i < Clouds; i++) Cloud(batch, i, time);
        var seen = board.Camera.Footprint();
        for (var y = seen.Top; y < seen.Bottom; y++)
            for (var x = seen.Left; x < seen.Right; x++)
                if (terrain[x, y] == Terrain.Water && Noise.Hash(x * 3, y * 5) > .7f) Glint(batch, x, y, time);
    }

    /// <summary>
    /// Near shifts a coordinate by whole multiples of Sky to within 12 cells of the camera's
    /// target: with the target at 30, a cloud at 5 gives -25, the remainder is -1, and it lands at
    /// 29.
    /// </summary>
    private void Cloud(BoardBatch batch, int i, float time)
    {
        var size = 7 + 5 * Noise.Hash(i, 3);
        var middle = board.Camera.Target;
        float Near(float at, float to) => to + MathF.IEEERemainder(at - to, Sky);
        var at = new Vector3(Near(Sky * Noise.Hash(i, 1) + time * .3f, middle.X), 0, Near(Sky * Noise.Hash(i, 2) + time * .12f, middle.Z));
        if (board.Camera.Sees(at, size / 2)) batch.Lay(_glow, at, size, new Color(6, 10, 30) * .3f);
    }

    private void Glint(BoardBatch batch, int x, int y, float time)
    {
        // The hash shifts the phase from cell to cell; cubing narrows the flash, to .8 at full
        // light but .1 at half.
        float luck = Noise.Hash(x, y), light = MathF.Sin(time * 1.4f + luck * 40);
        if (light > .2f) batch.Lay(_glow, new(x + Noise.Hash(x + 7, y), 0, y + Noise.Hash(x, y + 7)), .16f, Tone.Light(0xFFF4D0, light * light * light * .8f));
    }
}
