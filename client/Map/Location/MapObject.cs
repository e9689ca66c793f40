using System.Text.Json.Nodes;
using QMNet;

namespace StrategicalMap;

/// <summary>Something that stands in a location for good. It blocks its cell.</summary>
/// <param name="Id">The word for its kind.</param>
/// <param name="DbId">By this the server knows it.</param>
public readonly record struct MapObject(string Id, string DbId, string ModelId, int Row, int Col, MapObject.Type MapObjectType, string PortraitId = "")
{
    public enum Type { None, Teleport, City, Village, Dungeon, PersonalDungeon, NPC, Checkpoint }

    public GridPosition Position => new(Col, Row);

    /// <summary>What is of no known kind reads as <see cref="Type.None"/>.</summary>
    public static MapObject Parse(JsonNode? json)
    {
        var (type, id, hasModel) = json.Text("$type") switch
        {
            "World.Teleport" => (Type.Teleport, "teleport", false),
            "World.Dungeon" => (Type.Dungeon, "dungeon", false),
            "World.PersonalDungeon" => (Type.PersonalDungeon, "personal-dungeon", false),
            "World.Hire" => (Type.Village, "hire", true),
            "World.City" => (Type.City, "city", true),
            "World.Checkpoint" => (Type.Checkpoint, "checkpoint", true),
            "World.Npc" or "World.SettingNpc" => (Type.NPC, "npc", true),
            _ => (Type.None, "", false),
        };
        return new(
            id, json.Text("id"), hasModel ? json.Text("modelId") : "", json.Int("y"), json.Int("x"),
            type, type == Type.NPC ? json.Text("portraitId") : "");
    }
}
