using System.Text.Json.Nodes;

namespace ContentManagers;

/// <summary>
/// The one strict reading of the state: a catalogue that is not what it should be must end on the error screen, not as an
/// empty game.
/// </summary>
internal static class CatalogueText
{
    public static JsonObject Parse(string data) =>
        JsonNode.Parse(data) as JsonObject ?? throw new FormatException("A catalogue is a JSON object.");
}
