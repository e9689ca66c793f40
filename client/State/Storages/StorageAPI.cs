/*
 * Builds the web requests for the hero's storages and turns their answers into prices, settings
 * and storage states. All addresses start from one route made of the current user and hero, so
 * both must be known before a call. Nothing is kept here: StorageController stores the states it
 * receives and passes orders through. Moves in and out share a single PUT, whose packet says what
 * is moved and which way.
 */
using System.Globalization;
using Containers;
using QMNet.Packets.Clan;
using QMNet.Packets.Hero;
using Storage;
using Utils.WebRequest;

namespace QMNet;

/// <summary>Asks for the hero's storages and moves things in and out of them.</summary>
public static class StorageAPI
{
    /// <summary>
    /// Worked out anew on each use, so a change of user or hero takes effect with the next request.
    /// </summary>
    private static string Storages => ServerUrl.Route($"users/{UserAPI.userId}/heroes/{HeroAPI.HeroId}/storages");

    public static void RequestSettings(int heroLvl, int storageLvl, Action<StorageSettings> onSuccess, Action<string> onFail) =>
        WebRequest.Get(ServerUrl.Http($"{Storages:ready}/settings?heroLevel={heroLvl}&storageLevel={storageLvl}"))
            .Run(answer => new StorageSettings(answer), onSuccess, onFail);

    /// <summary>
    /// The price comes as bare text, not as JSON. Text that is no whole number counts as a failure,
    /// reported with an empty message, so onFail must cope with one.
    /// </summary>
    public static void RequestPrice(Action<int> onSuccess, Action<string> onFail) =>
        WebRequest.Get(ServerUrl.Http($"{Storages:ready}/price")).Run(text =>
        {
            if (int.TryParse(text, CultureInfo.InvariantCulture, out var price)) onSuccess(price);
            else onFail("");
        }, onFail);

    public static void RequestState(string locationId, string cityId, Action<StorageState> onSuccess, Action<string> onFail, IStuffFactory stuffFactory) =>
        WebRequest.Get(ServerUrl.Http($"{Storages:ready}/{locationId}/{cityId}")).Run(answer => new StorageState(answer, stuffFactory), onSuccess, onFail);

    public static void RequestStates(Action<StorageState[]> onSuccess, Action<string>? onFail, IStuffFactory stuffFactory) =>
        WebRequest.Get(ServerUrl.Http($"{Storages:ready}"))
            .Run(answer => answer.Items("storages").Select(s => new StorageState(s, stuffFactory)).ToArray(), onSuccess, onFail);

    public static void BuyStorage(Action<string> onSuccess, Action<string> onFail) =>
        WebRequest.Post(ServerUrl.Http($"{Storages:ready}")).Run(onSuccess, onFail);

    /// <summary>
    /// The StorageOp decides what happens: TakeThing and StoreThing name a thing, and
    /// UpdateResource carries a signed count. The storage id is the scope, "location/city".
    /// </summary>
    public static void PutRequest(string storageId, StorageOp order, Action<string>? onSuccess, Action<string>? onFail) =>
        WebRequest.Put(ServerUrl.Http($"{Storages:ready}/{storageId:path}"), order).Run(onSuccess, onFail);

    public static void DropThing(string storageId, string thingId, Action<string>? onSuccess, Action<string>? onFail) =>
        WebRequest.Post(ServerUrl.Http($"{Storages:ready}/{storageId:path}/drop-thing"), new Drop(thingId)).Run(onSuccess, onFail);
}
