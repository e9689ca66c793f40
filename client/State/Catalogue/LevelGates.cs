using System.Text.Json;
using System.Text.Json.Nodes;

namespace ContentManagers;

/// <summary>From which level on a hero may go where and use what: the one table for all screens.</summary>
public sealed class LevelGates(IEnumerable<LevelDependentRestrictor> gates)
{
    public const string File = "gates.json";

    public IReadOnlyList<LevelDependentRestrictor> All { get; } = [.. gates];

    public static LevelGates Load() => Parse(System.IO.File.ReadAllText(Path.Combine(AppContext.BaseDirectory, File)));

    public static LevelGates Parse(string json) => new(
        from kind in JsonNode.Parse(json, documentOptions: new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true })!.AsObject()
        from gate in kind.Value!.AsObject()
        select new LevelDependentRestrictor(gate.Key, Enum.Parse<RestrictorContentType>(kind.Key), (int)gate.Value!));

    /// <summary>Null for what is open to everybody.</summary>
    public LevelDependentRestrictor? Find(string id) => All.FirstOrDefault(gate => gate.Id == id);

    /// <summary>1 for what is open to everybody.</summary>
    public int LevelOf(string id) => Find(id)?.Level ?? 1;
}
