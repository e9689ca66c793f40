using System.Text.Json.Nodes;
using Containers;
using Player;
using QMNet;
using QMStore;

namespace UI.Clans;

public delegate void OnItemIdStorageHandler(string thingId, ClanStorageType type);
public delegate void OnItemsStorageHandler(Equipment[] things, ClanStorageType type);
public delegate void OnItemStorageHandler(Equipment thing, ClanStorageType type);
public delegate void OnStorageResourcesHandler(IReadOnlyDictionary<string, long> changes, ClanStorageType type);

/// <summary>Tells what has changed in the storages; they hold it already.</summary>
public interface IClanStorageEmitter
{
    event OnVoidHandler? OnStoragesLoaded;
    /// <summary>They are empty now and say why.</summary>
    event OnVoidHandler? OnLoadFailed;
    event OnItemIdStorageHandler? OnThingRemove;
    event OnItemsStorageHandler? OnThingsAdd;
    /// <summary>It came from the elite storage.</summary>
    event OnItemStorageHandler? OnThingAdd;
    event OnStorageResourcesHandler? OnResourcesUpdated;
    /// <summary>Asks again for what could not be had.</summary>
    void Refresh();
}

/// <summary>
/// Loads the storages whenever there may be others to look into, and keeps them as the server has them. One load at a time: a
/// newer one takes the place of the older.
/// </summary>
public class ClanStorageEmitter : IClanStorageEmitter, ICatchUp
{
    private readonly IStuffFactory _stuffFactory;
    private readonly IHeroStateHolder _heroState;
    private readonly IClanAccessChecker _access;
    private readonly INotifier _notifier;
    private readonly Loading _loading = new();

    public ClanStorageEmitter(IEventManager network, IStuffFactory stuffFactory, IClanStorages storages, IClanPrivilegesList privileges,
        IHeroStateHolder heroState, IClanAccessChecker access, INotifier notifier, IStateController stateController)
    {
        (Network, _stuffFactory, Storages, _heroState, _access, _notifier) = (network, stuffFactory, storages, heroState, access, notifier);
        SubscribeToNetwork();
        privileges.OnLoad += Load;
        stateController.OnCityEntered += Load;
        stateController.OnClanUpdated += () =>
        {
            if (heroState.Clan.PrevClanInfo != heroState.Clan.ClanInfo) Load();
        };
    }

    public event OnVoidHandler? OnStoragesLoaded, OnLoadFailed;
    public event OnItemIdStorageHandler? OnThingRemove;
    public event OnItemsStorageHandler? OnThingsAdd;
    public event OnItemStorageHandler? OnThingAdd;
    public event OnStorageResourcesHandler? OnResourcesUpdated;

    protected IEventManager Network { get; }
    protected IClanStorages Storages { get; }
    protected Location Place => _heroState.Location;
    /// <summary>Where the hero is there are such storages.</summary>
    protected virtual bool AreNear => true;

    public void Refresh()
    {
        if (!Storages.IsLoaded() && !_loading.IsUnderWay) Load();
    }

    /// <summary>Nobody has to wait for it: who shows the storages hears when they are there.</summary>
    public void CatchUp(Action<bool> done)
    {
        Renew();
        done(true);
    }

    /// <summary>They may be different now, or closed to the hero.</summary>
    protected void Renew()
    {
        if (Storages.IsLoaded()) Fetch();
        else Load();
    }

    protected virtual void SubscribeToNetwork()
    {
        On("ClanEvents.ThingsAdded", AddThings);
        On("ClanEvents.ThingsAddedEx", AddThings);
        On("ClanEvents.ThingRemoved", RemoveThing);
        On("ClanEvents.ThingRemovedEx", RemoveThing);
        On("ClanEvents.ResourcesUpdated.v1", UpdateResources);
        On("ClanEvents.ResourcesUpdatedEx", UpdateResources);
        On("ClanEvents.ThingMovedFromEliteToRegularStorageEx", m =>
        {
            var thing = Equipment.ParseFromJson(m.Child("thing"), _stuffFactory);
            Storages.GetStorage(ClanStorageType.eliteStorage).RemoveThing(thing.Id);
            Storages.GetStorage(ClanStorageType.storage).AddThing(thing);
            OnThingRemove?.Invoke(thing.Id, ClanStorageType.eliteStorage);
            OnThingAdd?.Invoke(thing, ClanStorageType.storage);
        });
        On("ClanEvents.ResourcesMovedFromEliteToRegularStorage", m =>
        {
            var gains = StorageParser.ParseResources(m);
            var losses = gains.ToDictionary(gain => gain.Key, gain => -gain.Value);
            Storages.GetStorage(ClanStorageType.eliteStorage).UpdateResources(losses);
            Storages.GetStorage(ClanStorageType.storage).UpdateResources(gains);
            OnResourcesUpdated?.Invoke(losses, ClanStorageType.eliteStorage);
            OnResourcesUpdated?.Invoke(gains, ClanStorageType.storage);
        });
    }

    protected void On(string name, PacketHandler apply) => Network.AddClanHandler(name, message =>
    {
        if (!Concerns(message)) return;
        _loading.Hear();
        apply(message);
    });

    protected virtual bool Concerns(JsonNode message) => true;

    protected void AddThings(JsonNode message)
    {
        Equipment[] things = [.. message.Items("things").Select(thing => Equipment.ParseFromJson(thing, _stuffFactory))];
        Storages.GetStorage(TypeOf(message)).AddThings(things);
        OnThingsAdd?.Invoke(things, TypeOf(message));
    }

    protected void RemoveThing(JsonNode message)
    {
        Storages.GetStorage(TypeOf(message)).RemoveThing(message.Text("thingId"));
        OnThingRemove?.Invoke(message.Text("thingId"), TypeOf(message));
    }

    protected void UpdateResources(JsonNode message)
    {
        var changes = StorageParser.ParseResources(message);
        Storages.GetStorage(TypeOf(message)).UpdateResources(changes);
        OnResourcesUpdated?.Invoke(changes, TypeOf(message));
    }

    protected virtual void RequestStorageState(string clanId, string storageType, Action<JsonNode?> handler, Action<string> onFail) =>
        ClanAPI.RequestStorageState(clanId, storageType, handler, onFail);

    /// <summary>The player shall hear of it at once, whether he looks at the storages or not.</summary>
    protected virtual void Tell(string error) => _notifier.Notify(error);

    protected void Load()
    {
        _loading.Abandon(); // its answers are for storages that are no more
        Storages.Clear();
        if (_heroState.Clan.ClanInfo.IsInClan)
        {
            Storages.AddStorage(ClanStorageType.storage);
            if (_access.CanAccessEliteStorage()) Storages.AddStorage(ClanStorageType.eliteStorage);
            Fetch();
            return;
        }
        Fail(I18N.Instance.GetServerString("ex.659") is { Length: > 0 } reason ? reason : Say("clan.cityhall.not-in-clan"));
    }

    /// <summary>What is there already stays until the answers come.</summary>
    private void Fetch()
    {
        if (!AreNear) return;
        var isNewest = _loading.Begin();
        var (clanId, missing) = (_heroState.Clan.ClanInfo.ClanId, Storages.Storages.Count);
        Storages.Error = "";
        foreach (var type in Storages.Storages.Keys.ToArray())
            RequestStorageState(clanId, type.ToString(), answer =>
            {
                if (!isNewest() || answer == null) return;
                Storages.InitStorage(type, answer);
                if (--missing == 0) Finish();
            }, error =>
            {
                if (!isNewest()) return;
                Fail(SayFailure(error));
                Tell(Storages.Error);
            });
    }

    private void Fail(string reason)
    {
        _loading.Abandon();
        Storages.Clear();
        Storages.Error = reason;
        OnLoadFailed?.Invoke();
    }

    /// <summary>Who waits has waited long enough, even if there is something newer by now.</summary>
    private void Finish()
    {
        var isWhole = _loading.End();
        OnStoragesLoaded?.Invoke();
        if (!isWhole) Fetch();
    }

    private static ClanStorageType TypeOf(JsonNode message) =>
        message.Text("storageType") == nameof(ClanStorageType.eliteStorage) ? ClanStorageType.eliteStorage : ClanStorageType.storage;
}
