using System.Text.Json.Nodes;
using Containers;
using Player;
using QMNet;

namespace UI.Clans;

/// <inheritdoc cref="ICityhallStorages"/>
public interface ICityhallStorageEmitter : IClanStorageEmitter;

/// <summary>Outside of cities there is nothing to load: why not is only remembered for the window that would show it.</summary>
public sealed class CityhallStorageEmitter(IEventManager network, IStuffFactory stuffFactory, ICityhallStorages storages, IClanPrivilegesList privileges,
    IHeroStateHolder heroState, IClanAccessChecker access, INotifier notifier, IStateController stateController)
    : ClanStorageEmitter(network, stuffFactory, storages, privileges, heroState, access, notifier, stateController), ICityhallStorageEmitter
{
    private const string Window = "cityhall";

    protected override void SubscribeToNetwork()
    {
        OnHere("CityEvents.ThingsAdded", AddThings);
        OnHere("CityEvents.ThingRemoved", RemoveThing);
        OnHere("CityEvents.ResourcesUpdated", UpdateResources);
        OnHere("CityEvents.OwnerUpdated", _ => Load());
    }

    protected override void RequestStorageState(string clanId, string storageType, Action<JsonNode?> handler, Action<string> onFail) =>
        CityhallAPI.RequestStorageState(clanId, storageType, handler, onFail);

    protected override void Fail(string error)
    {
        Storages.Error = SayFailure(error);
        if (UIManager.GetCurrentDialog()?.Id == Window) UIManager.Close();
    }

    /// <summary>All members hear what happens in any city.</summary>
    private void OnHere(string name, PacketHandler apply) => On(name, message =>
    {
        if (IsSame(message.Text("locationId"), Place.LocationId) && IsSame(message.Text("cityId"), Place.CityId)) apply(message);
    });

    private static bool IsSame(string told, string here) => told == "" || told == here;
}
