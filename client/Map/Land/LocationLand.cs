using System.Text.Json.Nodes;
using Engine.Boards;
using Engine.Painting;
using Microsoft.Xna.Framework;
using QMAudio;
using QMNet;

namespace StrategicalMap;

/// <summary>How a location looks and sounds: a board painted after the letters of its bundle, each of which stands for a cell.</summary>
public sealed record LocationLand(Board Board, MusicTheme Music)
{
    /// <summary>The map is looked at along its diagonal.</summary>
    private const float Yaw = -45;
    private const float Distance = 27;

    private static readonly Color Underground = new(128, 118, 150);

    /// <param name="shared">Among them is what the letters mean.</param>
    public static LocationLand Read(JsonNode data, IEnumerable<JsonNode> shared)
    {
        var ground = DrawnGround.Read(data, shared);
        var music = Enum.TryParse<MusicTheme>(data.Text("theme"), true, out var theme) ? theme : MusicTheme.NONE;
        return new(Make(new(ground.Width, ground.Height, ground.At), ground.Width, ground.Height, ground.Climate), music);
    }

    /// <summary>For a location that nobody has drawn: where one cannot walk there is wood.</summary>
    public static LocationLand Guess(LocationTemplate location)
    {
        var (width, height) = (location.width, location.height);
        var terrain = new TerrainMap(width, height, (x, y) => location.CanStandAtPos(new(x, y)) ? Terrain.Grass : Terrain.Wood);
        return new(Make(terrain, width, height, Climate.Meadow), MusicTheme.HUMAN);
    }

    private static Board Make(TerrainMap terrain, int width, int height, Climate climate)
    {
        var camera = new Camera(new(width / 2f, 0, height / 2f), Distance, Yaw) { Bounds = new(0, 0, width, height) };
        var board = new Board(camera, terrain.Land(climate, Yaw));
        terrain.Plant(board);
        if (climate == Climate.Cavern)
            foreach (var rock in board.Pieces)
                if (terrain[(int)MathF.Floor(rock.Place.X), (int)MathF.Floor(rock.Place.Z)] is not (Terrain.Menhirs or Terrain.Wood)) rock.Tint = Underground;
        board.Drawing += new LandLight(board, terrain, climate != Climate.Cavern).Draw;
        return board;
    }
}
