/*
 * Fetches lots from the server and turns their JSON into LotInfo records. The two public requests
 * differ in their address and share Request, which hands over an array or an error text.
 * HeroLotParser reads a single pushed lot, Parser a requested one; both meet in Read, which takes
 * the key names and the seller that differ. The class keeps no state.
 */
using System.Text.Json.Nodes;
using Containers;
using QMResources;
using Utils.WebRequest;

namespace QMNet;

/// <summary>Reads the market; orders go through the hero.</summary>
public static class MarketAPI
{
    /// <summary>What the city offers a hero of this level.</summary>
    public static void RequesetShop(
        string rId, string lId, string cId, int lvl,
        Action<LotInfo[]> onSuccess, Action<string> onError, IResourceManager resourceManager, IStuffFactory stuffFactory) =>
        Request(ServerUrl.Http($"markets/{rId}/{lId}/{cId}/{lvl}"), onSuccess, onError, resourceManager, stuffFactory);

    public static void RequestAllHeroLots(Action<LotInfo[]> onSuccess, Action<string> onError, IResourceManager resourceManager, IStuffFactory stuffFactory) =>
        Request(ServerUrl.Hero($"lots"), onSuccess, onError, resourceManager, stuffFactory);

    /// <summary>
    /// An answer without entries gives an empty array, not an error; Buy then says that the shop is
    /// empty and leaves.
    /// </summary>
    private static void Request(
        string url, Action<LotInfo[]> onSuccess, Action<string> onError, IResourceManager resourceManager, IStuffFactory stuffFactory) =>
        WebRequest.Get(url).Run(answer => answer.Items("lots").Select(lot => Parser(lot, resourceManager, stuffFactory)).ToArray(), onSuccess, onError);

    /// <summary>A lot as it is pushed: two things have other names, and the seller is not named, being this hero.</summary>
    public static LotInfo HeroLotParser(JsonNode? json, IResourceManager resourceManager, IStuffFactory stuffFactory) =>
        Read(json, "lotId", "openTm", UserAPI.userId, resourceManager, stuffFactory);

    /// <summary>
    /// Requested lots use id and openTime where pushed ones use lotId and openTm, so the two
    /// parsers cannot stand in for each other.
    /// </summary>
    public static LotInfo Parser(JsonNode? json, IResourceManager resourceManager, IStuffFactory stuffFactory) =>
        Read(json, "id", "openTime", json.Child("seller").Text("userId"), resourceManager, stuffFactory);

    /// <summary>
    /// Item first and the time as a long pick LotInfo's second constructor, which converts Unix
    /// time to local time.
    /// </summary>
    private static LotInfo Read(JsonNode? json, string idKey, string timeKey, string seller, IResourceManager resourceManager, IStuffFactory stuffFactory) =>
        new(ReadItem(json.Child("stuff"), resourceManager, stuffFactory),
            json.Long("price"), json.Text(idKey), json.Text("currency"), json.Long(timeKey), seller, json.Text("locationId"), json.Text("cityId"));

    /// <summary>
    /// The type need only contain the word, so text before or after it does no harm. Whatever else
    /// comes is read as equipment from "thing", so a third kind would need its own branch.
    /// </summary>
    private static IItem ReadItem(JsonNode? stuff, IResourceManager resourceManager, IStuffFactory stuffFactory) =>
        stuff.Text("$type").Contains("ResourcesStuff")
            ? new ResourceItem(stuff.Text("id"), stuff.Long("count"), resourceManager)
            : new EquipmentItem(Equipment.ParseFromJson(stuff.Child("thing"), stuffFactory));
}
