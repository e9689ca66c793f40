using System.Text.Json.Nodes;
using Containers;
using QMNet;
using QMResources;

/// <summary>One offer on a city's market.</summary>
/// <param name="TradeTime">When it was put up, in local time.</param>
/// <param name="SellerUserId">Empty when the server names nobody.</param>
public sealed record LotInfo(string Id, long Price, string Currency, IItem Item, DateTime TradeTime, string SellerUserId, string LocationId, string CityId)
{
    public LotInfo(IItem item, long price, string lotId, string currency, long tradeTime, string sellerUserId, string locationId, string cityId)
        : this(lotId, price, currency, item, TimeUtils.FromUnixToLocal(tradeTime), sellerUserId, locationId, cityId) { }

    public bool IsExpired => (long)(DateTime.UtcNow - TradeTime.ToUniversalTime()).TotalMilliseconds > PremiumAPI.LotTimeout;
}

namespace QMNet
{
    /// <summary>Reads offers. Those that are pushed name two things otherwise, and the seller not at all: they are the hero's own.</summary>
    public static partial class MarketAPI
    {
        public static LotInfo HeroLotParser(JsonNode? json, IResourceManager resourceManager, IStuffFactory stuffFactory) =>
            Read(json, "lotId", "openTm", UserAPI.userId, resourceManager, stuffFactory);

        public static LotInfo Parser(JsonNode? json, IResourceManager resourceManager, IStuffFactory stuffFactory) =>
            Read(json, "id", "openTime", json.Child("seller").Text("userId"), resourceManager, stuffFactory);

        private static LotInfo Read(JsonNode? json, string idKey, string timeKey, string seller, IResourceManager resourceManager, IStuffFactory stuffFactory) =>
            new(ReadItem(json.Child("stuff"), resourceManager, stuffFactory), json.Long("price"), json.Text(idKey), json.Text("currency"), json.Long(timeKey), seller,
                json.Text("locationId"), json.Text("cityId"));

        private static IItem ReadItem(JsonNode? stuff, IResourceManager resourceManager, IStuffFactory stuffFactory) =>
            stuff.Text("$type").Contains("ResourcesStuff")
                ? new ResourceItem(stuff.Text("id"), stuff.Long("count"), resourceManager)
                : new EquipmentItem(Equipment.ParseFromJson(stuff.Child("thing"), stuffFactory));
    }
}
