using System.Text.Json.Nodes;
using Engine.Boards;
using Engine.Scenes;

namespace Quillmere.Battle;

/// <summary>The scene that comes from an arena's bundle, or without one.</summary>
/// <param name="turns">Quarters by which its land lies turned.</param>
public sealed class ArenaScene(JsonNode? data, ArenaField field, int turns) : Scene
{
    private Board _board = null!;

    /// <summary>The pictures are waited for later: those of the troops are painted at the same time.</summary>
    protected override Task Prepare(CancellationToken cancelled)
    {
        _board = ArenaLand.Make(data, field, turns);
        return Task.CompletedTask;
    }

    protected override void Build(SceneObject root) => root.Add("arena").Add(new Arena(_board, field));
}
