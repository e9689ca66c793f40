/*
 * Builds the web requests for the clan storages of the city where the hero is. Each order pairs an
 * address from Url or ShareUrl with a packet and is sent by Put, while the one question goes
 * through ClanAPI.Ask. No address names a city, so the same arguments can mean another storage
 * once the hero has moved.
 */
using System.Text.Json.Nodes;
using QMNet.Packets.Clan;
using Utils.WebRequest;

namespace QMNet;

/// <summary>The clan's storages in the city where the hero is; the server knows which city that is.</summary>
public static class CityhallAPI
{
    /// <summary>
    /// On failure ClanAPI.Ask calls onFail and then handler with null, so the handler must cope
    /// with null.
    /// </summary>
    public static void RequestStorageState(string clanId, string storageType, Action<JsonNode?> handler, Action<string> onFail) =>
        ClanAPI.Ask(Url(clanId, storageType), handler, onFail);

    public static IAsyncOperation TakeThing(string clanId, string thingId, string storageType, Action<string> onFail) =>
        Put(Url(clanId, storageType), new TakeThing(thingId), onFail);

    public static IAsyncOperation StoreThing(string clanId, string thingId, string storageType, Action<string> onFail) =>
        Put(Url(clanId, storageType), new StoreThing(thingId), onFail);

    /// <summary>
    /// The sign tells the direction: taking 5 sends -5, and StoreResource sends 5 in the same kind
    /// of packet. Callers pass the plain amount.
    /// </summary>
    public static IAsyncOperation TakeResource(string clanId, string resId, long count, string storageType, Action<string> onFail) =>
        Put(Url(clanId, storageType), new UpdateResource(resId, -count), onFail);

    public static IAsyncOperation StoreResource(string clanId, string resId, long count, string storageType, Action<string> onFail) =>
        Put(Url(clanId, storageType), new UpdateResource(resId, count), onFail);

    public static IAsyncOperation ShareThing(string clanId, string thingId, Action<string> onFail) => Put(ShareUrl(clanId), new ShareThing(thingId), onFail);

    public static IAsyncOperation ShareResource(string clanId, string resId, long count, Action<string> onFail) =>
        Put(ShareUrl(clanId), new ShareResource(resId, count), onFail);

    private static string Url(string clanId, string storageType) =>
        ServerUrl.Http($"locations/current-city-storages?clanId={clanId}&{ServerUrl.Me}&storage={storageType}");

    private static string ShareUrl(string clanId) => ServerUrl.Http($"locations/current-city-storages/share?clanId={clanId}&{ServerUrl.Me}");

    /// <summary>
    /// No success handler is given to Run, so a caller hears only of failure, through onFail.
    /// </summary>
    private static WebRequest Put(string url, StorageOp order, Action<string> onFail) => WebRequest.Put(url, order).Run(null, onFail);
}
