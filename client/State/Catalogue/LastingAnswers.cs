using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>Answers that stay true for the whole run.</summary>
public sealed class LastingAnswers
{
    public IReadOnlyList<JsonNode?> Races { get; set; } = [];
}
