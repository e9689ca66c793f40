using System.Text.Json;
using System.Text.Json.Nodes;

namespace ContentManagers;

/// <summary>From which level on a hero may go where and use what: the one table for all screens.</summary>
public sealed class LevelGates(IEnumerable<LevelDependentRestrictor> gates, int maxLevel = LevelGates.UsualMaxLevel)
{
    public const string File = "gates.json";
    private const int UsualMaxLevel = 60;

    public IReadOnlyList<LevelDependentRestrictor> All { get; } = [.. gates];

    /// <summary>The highest level of heroes.</summary>
    public int MaxLevel => maxLevel;

    public static LevelGates Load() => Parse(System.IO.File.ReadAllText(Path.Combine(AppContext.BaseDirectory, File)));

    public static LevelGates Parse(string json)
    {
        var table = JsonNode.Parse(json, documentOptions: new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true })!.AsObject();
        return new(
            from kind in Enum.GetValues<RestrictorContentType>()
            from gate in table[$"{kind}"]?.AsObject() ?? []
            select new LevelDependentRestrictor(gate.Key, kind, (int)gate.Value!),
            (int?)table[nameof(MaxLevel)] ?? UsualMaxLevel);
    }

    /// <summary>What opens with exactly this level.</summary>
    public IEnumerable<LevelDependentRestrictor> GetData(int level) => All.Where(gate => gate.Level == level);

    /// <summary>Null for what is open to everybody.</summary>
    public LevelDependentRestrictor? Find(string id) => All.FirstOrDefault(gate => gate.Id == id);

    /// <summary>1 for what is open to everybody.</summary>
    public int LevelOf(string id) => Find(id)?.Level ?? 1;
}
