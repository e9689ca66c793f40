using System.Text.Json;
using System.Text.Json.Nodes;
using ContentManagers;
using Engine.Loop;
using Engine.Widgets;
using Player;
using QMNet;

namespace StrategicalMap;

/// <summary>A land on the map of the world.</summary>
/// <param name="X">In hundredths of the map's width; Y in those of its height.</param>
public sealed record WorldLand(string LocationId, string LocationTypeId, string Icon, int X, int Y, LevelDependentRestrictor? Restrictor)
{
    public string Name => I18N.Instance.GetServerOrClientString($"location.{LocationId}");
    public string Type => Say($"location.type.{LocationTypeId}");
}

/// <summary>The map of the world: its lands, and which of them are open to the hero.</summary>
public sealed class GlobalMap
{
    public const string File = "world.json";
    private static readonly JsonDocumentOptions WithComments = new() { CommentHandling = JsonCommentHandling.Skip };

    private readonly IHeroStateHolder _heroState;
    private readonly JsonNode _world = JsonNode.Parse(System.IO.File.ReadAllText(Path.Combine(AppContext.BaseDirectory, File)), documentOptions: WithComments)!;
    private Task<ScaledPicture>? _picture;

    public GlobalMap(LevelGates gates, IHeroStateHolder heroState)
    {
        _heroState = heroState;
        Lands = [.. _world.Items("lands").Select(land =>
            new WorldLand(land.Text("id"), land.Text("type"), land.Text("icon"), land.Int("x"), land.Int("y"), gates.Find(land.Text("id"))))];
    }

    public IReadOnlyList<WorldLand> Lands { get; }
    /// <summary>Drawn on another thread when it is first asked for.</summary>
    public Task<ScaledPicture> Picture => _picture ??= Task.Run(() => new ScaledPicture(new ChartPainter(DrawnGround.Read(_world, [_world])).Paint())).Counted();

    public bool IsOpen(WorldLand land) => land.Restrictor?.IsAvailable(_heroState) != false;
    public bool IsHeroIn(WorldLand land) => land.LocationId == _heroState.Location.LocationId;
}
