using System.Text.Json.Nodes;
using Engine.Boards;
using Engine.Painting;
using QMNet;

namespace StrategicalMap;

/// <summary>A location as its bundle draws it: row after row of letters, each of which stands for a cell.</summary>
/// <param name="Land">Names the climate.</param>
public sealed record DrawnGround(int Width, int Height, string Land, Func<int, int, Terrain> At)
{
    private static readonly Dictionary<string, Terrain> Terrains = new()
    {
        ["flowers"] = Terrain.Flowers, ["field"] = Terrain.Field, ["road"] = Terrain.Road, ["bridge"] = Terrain.Bridge, ["water"] = Terrain.Water,
        ["trees"] = Terrain.Wood, ["mountain"] = Terrain.Mountain, ["rocks"] = Terrain.Rocks, ["menhirs"] = Terrain.Menhirs,
    };

    public Climate Climate => Climate.Named(Land);

    /// <param name="shared">Among them is what the letters mean.</param>
    public static DrawnGround Read(JsonNode data, IEnumerable<JsonNode> shared)
    {
        var legend = shared.SelectMany(bundle => bundle.Fields("cells"))
            .ToDictionary(cell => cell.Key[0], cell => Terrains.GetValueOrDefault(cell.Value.Text()));
        string[] ground = [.. data.Items("ground").Select(row => row.Text())];
        if (ground.Length == 0 || ground.Any(row => row.Length == 0)) throw new FormatException("A location without ground.");
        return new(ground[0].Length, ground.Length, data.Text("land"), (x, y) => legend.GetValueOrDefault(ground[y][Math.Min(x, ground[y].Length - 1)]));
    }
}
