/*
 * Reads the price list once and serves it to clients as it stands, while the properties and Find
 * take single prices from the same object, so both sides see the same numbers.
 */
using System.Text.Json.Nodes;
using Practice.Doors;

namespace Practice.Start;

/// <summary>What crystals buy.</summary>
internal sealed class Prices : IFeature
{
    private readonly JsonObject _list = World.Read<JsonObject>("prices.json");

    public int AddHero => _list["addHero"]!.GetValue<int>();

    public int Clan => _list["clan"]!.GetValue<int>();

    public int ClassChange => _list["classResetting"]!.GetValue<int>();

    public int ArmyRetrieval => _list["lostTroopResetting"]!.GetValue<int>();

    public int Retreat => _list["retreat"]!.GetValue<int>();

    /// <summary>For so many milliseconds an offer stands on the market.</summary>
    public long LotTimeout => _list["lotTimeout"]!.GetValue<long>();

    /// <summary>
    /// An unknown id gives null, but the list itself must exist, or the call throws.
    /// </summary>
    public JsonNode? Find(string list, string id) => _list[list]!.AsArray().FirstOrDefault(o => o!["id"]!.GetValue<string>() == id);

    public void Open(Entrance entrance) => entrance.Open("GET", "/crystals", _ => _list);
}
