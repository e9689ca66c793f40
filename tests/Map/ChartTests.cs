/*
 * Paints charts of one all-water ground under several scene names and samples two pixels of each,
 * to check that water colour and cloud depend on the land.
 */
using Engine.Boards;
using SkiaSharp;
using StrategicalMap;

namespace Tests.Map;

public class ChartTests
{
    [Fact]
    public void Each_land_has_its_own_waters_and_only_some_have_clouds()
    {
        var sea = new DrawnGround(20, 20, "meadow", (_, _) => Terrain.Water);
        var (wood, fen, cave, unknown) = (Look("elderwood"), Look("greyfen"), Look("barrow"), Look("nowhere"));
        Assert.True(wood.Water.Blue > wood.Water.Red && fen.Water.Blue < fen.Water.Red);
        Assert.Equal(4, new[] { wood.Water, fen.Water, cave.Water, unknown.Water }.Distinct().Count());
        Assert.Equal((true, true, false, false), (wood.HasCloud, fen.HasCloud, cave.HasCloud, unknown.HasCloud));
        Assert.False(Look("elderwood", sea with { At = (x, _) => x == 9 ? Terrain.Bridge : Terrain.Water }).HasCloud); // it would hide the way

        (SKColor Water, bool HasCloud) Look(string scene, DrawnGround? ground = null)
        {
            // Both samples scale with the painted cell. The second lies 8 pixels left of column
            // 10, so it falls in column 9, where the bridge case lays its bridge.
            using var chart = new ChartPainter(ground ?? sea, scene).Paint();
            var cell = chart.Width / 20;
            return (chart.GetPixel(8 * cell, 8 * cell), chart.GetPixel(10 * cell - 8, cell).Red > 180);
        }
    }
}
