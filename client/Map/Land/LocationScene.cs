using System.Text.Json.Nodes;
using Engine;
using Engine.Scenes;

namespace StrategicalMap;

/// <summary>The scene that comes from a location's bundle.</summary>
/// <param name="location">Tells what can be made out when the bundle cannot be read.</param>
public sealed class LocationScene(JsonNode data, IReadOnlyList<JsonNode> shared, LocationTemplate? location) : Scene
{
    private LocationLand _land = null!;

    protected override async Task Prepare(CancellationToken cancelled)
    {
        try { _land = LocationLand.Read(data, shared); }
        catch (FormatException error) when (location != null)
        {
            Log.Exception(error);
            _land = LocationLand.Guess(location);
        }
        await _land.Board.Atlas.Painted.WaitAsync(cancelled);
    }

    protected override void Build(SceneObject root) => root.Add("land").Add(new MapLocationHelper(_land));
}
