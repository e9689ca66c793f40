/*
 * Sends the player's orders about storages to the server and loads the storage that the store
 * shows. UpdateCurrentCityStorages alone dispatches actions here; the other methods leave the
 * store untouched, which changes when Store hears the server's events. Taking and storing a thing
 * go through StorageAPI with the id from GetStorageId, so a storage has to be loaded first.
 * Upgrading and dropping chain two requests, the second sent from the success callback of the
 * first.
 */
using Containers;
using Player;
using QMNet;
using QMNet.Packets.Clan;
using QMNet.Packets.Hero;
using Utils.WebRequest;

namespace QMStore;

/// <summary>
/// Loads a city storage into the store, and gives orders about stored things and offers. What comes of an order is pushed;
/// a refusal is told to the player.
/// </summary>
public sealed class StorageStateActionCreatorGenerators(IStore store, INotifier notifier, IHeroStateHolder heroState)
{
    /// <summary>
    /// The body of orders whose route already names the thing and the step.
    /// </summary>
    private const string Nothing = " ";

    public void UpdateCurrentCityStorages(IStuffFactory stuffFactory)
    {
        // Read once before the request, so that the callbacks use the same location object and
        // store even if the holder has another location by then.
        var (location, global) = (heroState.Location, store.GlobalStore);
        // Also clears an earlier error, while the old storage stays in the state. Either outcome
        // below sets the flag back to false.
        global.Dispatch(new SetIsLoading(true));
        WebRequest.Get(ServerUrl.Http($"users/{UserAPI.userId}/heroes/{HeroAPI.HeroId}/storages")).Run(
            answer => StorageParser.ParseStorages(answer, $"{location.LocationId}/{location.CityId}", stuffFactory),
            storage => global.Dispatch(new SetStorage(storage)), error => global.Dispatch(new SetStorageError(error)));
    }

    /// <summary>Of the storage that was loaded last; empty before.</summary>
    public string GetStorageId() => store.GlobalStore.GetState().StorageState.Storage.Id;

    /// <summary>
    /// Goes to the storage loaded last, which need not be that of the hero's city: ParseStorages
    /// falls back to the first one.
    /// </summary>
    public void TakeThingFromStorage(string thingId, Action<string>? onSuccess, Action<string>? onFail) =>
        StorageAPI.PutRequest(GetStorageId(), new TakeThing(thingId), onSuccess, onFail);

    public void AddThingToStorage(Equipment thing) => StorageAPI.PutRequest(GetStorageId(), new StoreThing(thing.Id), null, HandleError);
    public void StoreResource(string storageId, string resId, long count) =>
        StorageAPI.PutRequest(storageId, new UpdateResource(resId, count), null, HandleError);

    /// <summary>
    /// The thing must leave the storage first; if that is refused, no upgrade is started.
    /// </summary>
    public void UpgradeThing(string thingId) =>
        TakeThingFromStorage(thingId, _ => Order(Nothing, ServerUrl.Route($"things/{thingId}/upgrade/start")), HandleError);

    /// <param name="isForced">The player pays for what the enhancement still needed; only then <paramref name="onSuccess"/> is called.</param>
    public void TakeUpgradedThing(Equipment thing, bool isForced, int price, Action<string, int>? onSuccess)
    {
        var route = isForced ? ServerUrl.Route($"things/{thing.Id}/upgrade/finish?isForced=1") : ServerUrl.Route($"things/{thing.Id}/upgrade/finish");
        // The thing is stored only once the server has finished the upgrade; a refusal leaves it
        // where it is.
        HeroAPI.SendHeroData(Nothing, route, _ =>
        {
            // Runs before the request to store the thing is sent, so the caller cannot take it as
            // a sign that the thing is in the storage.
            if (isForced) onSuccess?.Invoke(thing.Id, price);
            AddThingToStorage(thing);
        }, HandleError);
    }

    public void DropThing(string thingId) => TakeThingFromStorage(thingId, _ => Order(new Drop(thingId).json, "drop-thing"), HandleError);

    /// <param name="onFail">Otherwise the player is told.</param>
    public void SellThing(string thingId, long price, string currency, Action<string>? onFail = null) =>
        Order(new OfferThing(thingId, price, currency).json, "offer-thing-from-storage", onFail);

    /// <summary>
    /// Sends the same body as SellThing; only the route tells the server where the thing lies.
    /// </summary>
    public void SellThingFromBag(string thingId, long price, string currency, Action<string>? onFail = null) =>
        Order(new OfferThing(thingId, price, currency).json, "offer-thing", onFail);

    public void CancelLot(string lotId, Action<string>? onFail = null) => Order(new CancelLot(lotId).json, "cancel-lot-in-storage", onFail);

    public void SellResource(string resId, long quantity, long price, string currency, Action<string>? onFail = null) =>
        Order(new OfferResource(resId, quantity, price, currency).json, "offer-resources-from-storage", onFail);

    public void SellResourceFromBag(string resId, long quantity, long price, string currency, Action<string>? onFail = null) =>
        Order(new OfferResource(resId, quantity, price, currency).json, "offer-resources", onFail);

    public void HandleError(string err) => notifier.Notify(SayFailure(err));

    /// <summary>
    /// A caller's own onFail replaces the notice to the player, it does not add to it.
    /// </summary>
    private void Order(string body, string route, Action<string>? onFail = null) => HeroAPI.SendHeroData(body, route, null, onFail ?? HandleError);
}
