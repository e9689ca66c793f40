/*
 * Turns each action on a clan into one web request: an address under "clans" and, where there are
 * details, a packet as its body. Most orders go through Post, PutStorage or Share, which give Run
 * no success handler, so only a failure is reported back. Most questions go through Ask, which
 * CityhallAPI uses too and which calls its handler even on failure. CreateClan, GetProfile and
 * TakeGreetings run their requests themselves and hand onFail straight on, without the extra null.
 */
using System.Text.Json.Nodes;
using QMNet.Packets.Clan;
using Utils.WebRequest;

namespace QMNet;

/// <summary>
/// Clans: their members, storages and log. What an order changes comes as a pushed event; its answer only says that it was
/// taken. Questions that fail also hand over null, so that a screen can show that there is nothing.
/// </summary>
public static class ClanAPI
{
    private const string EliteStorage = "eliteStorage";
    /// <summary>
    /// The number of entries RequestLog asks the server for, sent as count in the address.
    /// </summary>
    private const int LogLength = 50;

    /// <summary>
    /// Filled by GetProfile from the fields of the same names in the answer; created stays the bare
    /// number that the server sends.
    /// </summary>
    public readonly record struct ClanProfile(string id, string title, string description, int points, int count, int level, long created);

    /// <summary>
    /// The answer's content is dropped, so the caller learns that the clan was made but gets no id
    /// of it from here.
    /// </summary>
    public static void CreateClan(string title, string description, Action onSuccess, Action<string> onFail) =>
        WebRequest.Post(ServerUrl.Http($"clans?{ServerUrl.Me}"), new Creation(title, description)).Run(_ => onSuccess(), onFail);

    public static IAsyncOperation DisbandClan(string clanId, Action<string> onFail) => Post($"{clanId}/remove", onFail);

    /// <summary>Also how a hero leaves: with its own ids.</summary>
    public static IAsyncOperation KickFromClan(string clanId, string userId, string heroId, Action<string> onFail) =>
        Post($"{clanId}/left", onFail, new Request(userId, heroId));

    /// <summary>
    /// Has no body: who is asking is told only by ServerUrl.Me in the address. Accepting and
    /// rejecting need a body, since there the hero concerned is named apart from the one who
    /// decides.
    /// </summary>
    public static IAsyncOperation SendClanRequest(string clanId, Action<string> onFail) => Post($"{clanId}/request", onFail);

    public static IAsyncOperation AcceptClanRequest(string clanId, string requesterUserId, string requesterHeroId, Action<string> onFail) =>
        Post($"{clanId}/accept", onFail, new Request(requesterUserId, requesterHeroId));

    /// <summary>Also how a hero takes its own request back.</summary>
    public static IAsyncOperation RejectClanRequest(string clanId, string requesterUserId, string requesterHeroId, Action<string> onFail) =>
        Post($"{clanId}/reject", onFail, new Request(requesterUserId, requesterHeroId));

    public static IAsyncOperation TakeThing(string clanId, string thingId, string storageType, Action<string> onFail) =>
        PutStorage(clanId, storageType, new TakeThing(thingId), onFail);

    public static IAsyncOperation StoreThing(string clanId, string thingId, string storageType, Action<string> onFail) =>
        PutStorage(clanId, storageType, new StoreThing(thingId), onFail);

    /// <summary>
    /// Taking and storing share one packet and differ in sign: a count of 20 is sent as -20 here
    /// and as 20 by StoreResource. A negative count from a caller would turn the order round.
    /// </summary>
    public static IAsyncOperation TakeResource(string clanId, string resId, long count, string storageType, Action<string> onFail) =>
        PutStorage(clanId, storageType, new UpdateResource(resId, -count), onFail);

    public static IAsyncOperation StoreResource(string clanId, string resId, long count, string storageType, Action<string> onFail) =>
        PutStorage(clanId, storageType, new UpdateResource(resId, count), onFail);

    public static IAsyncOperation ShareResource(string clanId, string resId, long count, Action<string> onFail) =>
        Share(clanId, new ShareResource(resId, count), onFail);

    public static IAsyncOperation ShareThing(string clanId, string thingId, Action<string> onFail) => Share(clanId, new ShareThing(thingId), onFail);

    public static IAsyncOperation SetDescription(string clanId, string description, Action<string> onFail) =>
        Post($"{clanId}/description", onFail, new Description(description));

    public static IAsyncOperation ChangeRoleHero(string clanId, string userId, string heroId, string roleId, Action<string> onFail) =>
        WebRequest.Put(Url($"{clanId}/role"), new Role(userId, heroId, roleId)).Run(null, onFail);

    /// <summary>
    /// The first function makes a typed profile of the answer before onSuccess sees it, so callers
    /// need not know the field names.
    /// </summary>
    public static void GetProfile(string clanId, Action<ClanProfile> onSuccess, Action<string> onFail) =>
        WebRequest.Get(Url($"{clanId}/profile")).Run(
            clan => new ClanProfile(
                clan.Text("id"), clan.Text("title"), clan.Text("description"),
                clan.Int("points"), clan.Int("count"), clan.Int("level"), clan.Long("created")),
            onSuccess, onFail);

    public static void GetPrivileges(Action<JsonNode?> handler, Action<string> onFail) =>
        Ask(ServerUrl.Http($"clans/roles?userId={UserAPI.userId}"), handler, onFail);

    public static void RequestClanInfo(string clanId, Action<JsonNode?> handler, Action<string> onFail) => Ask(Url($"{clanId}"), handler, onFail);

    public static void RequestStorageState(string clanId, string storageType, Action<JsonNode?> handler, Action<string> onFail) =>
        Ask(StorageUrl(clanId, storageType), handler, onFail);

    /// <summary>
    /// Writes out its whole address, because Url would put ServerUrl.Me behind the route, and here
    /// the query is the user's id and the count.
    /// </summary>
    public static void RequestLog(string clanId, Action<JsonNode?> handler, Action<string> onFail) =>
        Ask(ServerUrl.Http($"clans/{clanId}/log?userId={UserAPI.userId}&count={LogLength}"), handler, onFail);

    public static IAsyncOperation GreetHero(string clanId, string targetUserId, string targetHeroId, Action<string> onFail) =>
        Post($"{clanId}/greetings", onFail, new Greet(targetUserId, targetHeroId));

    /// <summary>
    /// Passes by Ask because its handler takes no null: a failure goes to onFail alone.
    /// </summary>
    public static IAsyncOperation TakeGreetings(string clanId, Action<JsonNode> handler, Action<string> onFail) =>
        WebRequest.Get(Url($"{clanId}/greetings")).Run(answer => answer, handler, onFail);

    public static IAsyncOperation SetAutoAccept(string clanId, bool isAutoAccept, Action<string> onFail) =>
        WebRequest.Put(Url($"{clanId}/settings"), new UpdateSettings(isAutoAccept)).Run(null, onFail);

    /// <summary>
    /// The shared way to put a question. The answer is handed on unchanged; after an error the
    /// handler is still called, so it can finish what it began when asking.
    /// </summary>
    internal static void Ask(string url, Action<JsonNode?> handler, Action<string> onFail) =>
        WebRequest.Get(url).Run(answer => answer, handler, error =>
        {
            // The error comes first and the null second. ClanLogController shows the error in the
            // first call and ends its loading in the second; without the null its loading would
            // stay under way, and Refresh would not ask again.
            onFail(error);
            handler(null);
        });

    /// <summary>
    /// The address already has its query when it leaves here, so whatever is appended must begin
    /// with "&amp;".
    /// </summary>
    private static string Url(ServerUrl.Path route) => ServerUrl.Http($"clans/{route}?{ServerUrl.Me}");
    /// <summary>
    /// For clan "c1" and storage "eliteStorage" this gives clans/c1/storages, then the query with
    /// ServerUrl.Me, then &amp;storage=eliteStorage.
    /// </summary>
    private static string StorageUrl(string clanId, string storageType) => Url($"{clanId}/storages") + ServerUrl.Route($"&storage={storageType}");

    /// <summary>
    /// Without a body the request gets null for its bytes, as when a clan is disbanded.
    /// </summary>
    private static WebRequest Post(ServerUrl.Path route, Action<string> onFail, Packet? body = null) =>
        new WebRequest(Url(route), WebRequest.RequestType.Post, body?.bytes).Run(null, onFail);

    private static WebRequest PutStorage(string clanId, string storageType, StorageOp order, Action<string> onFail) =>
        WebRequest.Put(StorageUrl(clanId, storageType), order).Run(null, onFail);

    /// <summary>
    /// The storage is fixed, since sharing takes from the elite storage only; that is why
    /// ShareThing and ShareResource ask for no storage type.
    /// </summary>
    private static WebRequest Share(string clanId, StorageOp order, Action<string> onFail) =>
        WebRequest.Put(Url($"{clanId}/share-from-elite-storage") + $"&storage={EliteStorage}", order).Run(null, onFail);
}
