using System.Text.Json.Nodes;
using QMResources;
using Utils.WebRequest;

namespace QMNet;

/// <summary>Sieges of cities by clans.</summary>
public static class SiegeAPI
{
    /// <summary>The same for every siege; all times in milliseconds.</summary>
    public readonly record struct SiegeOptions(long openDelay, long startDelay, long siegeTime, long coolDown, ResourceValueTuple price);

    /// <param name="ownerId">The clan that holds the city, if any.</param>
    /// <param name="offenseId">The clan that attacks it; without a siege empty, and the times 0.</param>
    /// <param name="startTime">This and the other times in milliseconds from the answer on.</param>
    public readonly record struct CityState(string ownerId, string offenseId, long startTime, long openTime, long coolDownTime);

    /// <summary>Which city a pushed event tells of.</summary>
    public readonly record struct SiegeUpdateInfo(string CityId, string LocationId)
    {
        public SiegeUpdateInfo(JsonNode? json) : this(json.Child("cityId").Text("cityId"), json.Child("cityId").Text("locationId")) { }
    }

    /// <summary>Without a resource in the price until they have been asked for.</summary>
    public static SiegeOptions Options => Project.Get<SiegeRules>().Known ?? default;

    public static void RequestOptions(Action<SiegeOptions> onSuccess, Action<string> onFail)
    {
        var rules = Project.Get<SiegeRules>();
        if (rules.Known is { } options) onSuccess(options);
        else
            WebRequest.Get(ServerUrl.Http($"siege")).Run(ParseOptions, answer =>
            {
                rules.Known = answer;
                onSuccess(answer);
            }, onFail);
    }

    public static void RequestCityState(string locationId, string cityId, Action<CityState, SiegeOptions> onSuccess, Action<string> onFail) =>
        RequestOptions(options =>
            WebRequest.Get(ServerUrl.Http($"locations/{locationId}/cities/{cityId}")).Run(ParseCityState, city => onSuccess(city, options), onFail), onFail);

    /// <summary>Hands over in how many milliseconds the siege starts; 0 when the server does not say.</summary>
    public static void RegisterSiege(string clanId, string locationId, string cityId, Action<long> onSuccess, Action<string> onFail) =>
        WebRequest.Post(ClanUrl(clanId), GetSiegeCommand(locationId, cityId)).Run(answer => answer.Child("siege").Long("startTime"), onSuccess, onFail);

    public static void EnterSiege(string clanId, string locationId, string cityId, Action<string> onSuccess, Action<string> onFail) =>
        WebRequest.Put(ClanUrl(clanId), GetSiegeCommand(locationId, cityId)).Run(onSuccess, onFail);

    private static string ClanUrl(string clanId) => ServerUrl.Http($"clans/{clanId}/siege?{ServerUrl.Me}");
    private static string GetSiegeCommand(string locationId, string cityId) => PacketText.WriteQuoted(("locationId", locationId), ("cityId", cityId));

    private static SiegeOptions ParseOptions(JsonNode answer)
    {
        var price = answer.Child("price");
        return new(
            answer.Long("openDelay"), answer.Long("startDelay"), answer.Long("siegeTime"), answer.Long("coolDown"),
            new(price.Text("resourceId"), price.Long("count")));
    }

    private static CityState ParseCityState(JsonNode answer)
    {
        var siege = answer.Child("siege");
        return new(answer.Text("ownerId"), siege.Text("offenseId"), siege.Long("startTime"), siege.Long("openTime"), siege.Long("coolDownTime"));
    }
}

/// <summary>They stay true for the whole run.</summary>
public sealed class SiegeRules
{
    public SiegeAPI.SiegeOptions? Known { get; set; }
}
