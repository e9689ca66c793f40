using System.Text.Json.Nodes;
using Containers;
using Player;
using QMNet;

namespace UI.Clans;

/// <inheritdoc cref="ICityhallStorages"/>
public interface ICityhallStorageEmitter : IClanStorageEmitter;

/// <summary>Whether the clan has a hall in each city that the hero comes to, only the window of the hall has to tell.</summary>
public sealed class CityhallStorageEmitter(IEventManager network, IStuffFactory stuffFactory, ICityhallStorages storages, IClanPrivilegesList privileges,
    IHeroStateHolder heroState, IClanAccessChecker access, INotifier notifier, IStateController stateController)
    : ClanStorageEmitter(network, stuffFactory, storages, privileges, heroState, access, notifier, stateController), ICityhallStorageEmitter
{
    protected override bool AreNear => Place.CityId != "";

    protected override void SubscribeToNetwork()
    {
        On("CityEvents.ThingsAdded", AddThings);
        On("CityEvents.ThingRemoved", RemoveThing);
        On("CityEvents.ResourcesUpdated", UpdateResources);
        Network.AddClanHandler("CityEvents.OwnerUpdated", _ => Renew());
    }

    protected override void RequestStorageState(string clanId, string storageType, Action<JsonNode?> handler, Action<string> onFail) =>
        CityhallAPI.RequestStorageState(clanId, storageType, handler, onFail);

    protected override void Tell(string error) { }

    /// <summary>All members hear what happens in any city.</summary>
    protected override bool Concerns(JsonNode message) =>
        IsSame(message.Text("locationId"), Place.LocationId) && IsSame(message.Text("cityId"), Place.CityId);

    private static bool IsSame(string told, string here) => told == "" || told == here;
}
