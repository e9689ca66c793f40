using System.Text.Json.Nodes;
using Storage;

namespace QMNet;

/// <summary>Answers that stay true for the whole run.</summary>
public sealed class LastingAnswers
{
    public IReadOnlyList<JsonNode?> Races { get; set; } = [];
    /// <summary>What a storage holds at most.</summary>
    public Dictionary<(int HeroLevel, int StorageLevel), StorageSettings> StorageSettings { get; } = [];
}
