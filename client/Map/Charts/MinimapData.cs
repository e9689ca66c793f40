using System.Text.Json.Nodes;
using QMNet;

namespace StrategicalMap;

/// <summary>What a location's chart has marks for.</summary>
/// <param name="SceneId">Names the drawing.</param>
public sealed record MinimapData(
    string LocationId, string SceneId, int Width, int Height, IReadOnlyList<MinimapNotable> Objects, IReadOnlyList<MinimapResource> Resources)
{
    public static MinimapData Read(JsonNode answer) => new(answer.Text("locationId"), answer.Text("sceneId"), answer.Int("width"), answer.Int("height"),
        [.. answer.Items("objects").Select(MinimapNotableFactory.Create)],
        [.. answer.Items("resources").Select(json => new MinimapResource(json.Int("x"), json.Int("y"), json.Text("id")))]);
}

/// <summary>A deposit; the id is that of the resource.</summary>
public readonly record struct MinimapResource(int X, int Y, string Id);

/// <summary>A place worth a mark.</summary>
/// <param name="HasName">It is written beneath the mark.</param>
public readonly record struct MinimapNotable(int X, int Y, string SpriteId, string TooltipText, bool HasName, string Id);

/// <summary>The marks and the drawing beneath them.</summary>
public sealed record MinimapFullData(MinimapData MinimapData, Chart Texture);

public static class MinimapNotableFactory
{
    public static MinimapNotable Create(JsonNode? json)
    {
        var type = json.Text("$type");
        return new(json.Int("x"), json.Int("y"), NotableConverter.GetSpriteId(type, json), NotableConverter.GetTooltipText(type, json),
            type == NotableConverter.City, json.Text("id"));
    }
}

/// <summary>A kind of place as the server calls it, in pictures and in words. An unknown kind stands for itself.</summary>
public static class NotableConverter
{
    internal const string City = "MiniMap$City";
    private const string Hire = "MiniMap$Hire", Dungeon = "MiniMap$Dungeon", PersonalDungeon = "MiniMap$PersonalDungeon", Portal = "MiniMap$Portal";

    public static string GetSpriteId(string typeId, JsonNode? json) => typeId switch
    {
        City => "city" + json.Text("modelId"),
        Hire => "hire" + json.Text("modelId"),
        Dungeon => "dungeon",
        PersonalDungeon => "personal-dungeon",
        Portal => "teleport",
        _ => typeId,
    };

    public static string GetTooltipText(string typeId, JsonNode? json) => typeId switch
    {
        City => Say($"tooltip.city{json.Text("modelId")}"),
        Hire => Say($"tooltip.hire{json.Text("modelId")}"),
        Dungeon => Say("tooltip.dungeon"),
        PersonalDungeon => Say("tooltip.personal-dungeon"),
        Portal => Say("tooltip.teleport").Fill(string.Concat(json.Items("destinations").Select(land => NameOf(land.Text()) + "\n"))),
        _ => typeId,
    };

    private static string NameOf(string land) => I18N.Instance.GetServerOrClientString($"location.{land}");
}
