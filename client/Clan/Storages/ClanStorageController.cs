/*
 * Forwards orders for the clan's storages to the server, one class through ClanAPI and the other
 * through CityhallAPI. Both add the id of the hero's clan and keep no storage contents themselves.
 * ClanStorageDialog receives both and offers one of them as its Orders, depending on whether it
 * shows the storage at home or in a city. The city's interface adds no members; it only gives the
 * second class a type of its own to be asked for.
 */
using Player;
using QMNet;

namespace UI.Clans;

/// <summary>Orders to the storages of the clan. What comes of them is pushed to all members.</summary>
public interface IClanStorageController
{
    /// <summary>
    /// onFail is the only answer a caller gets; there is no callback for success, so a view has to
    /// follow the storage's events to see the thing move.
    /// </summary>
    void TakeThing(string thingId, ClanStorageType storageType, Action<string> onFail);
    void StoreThing(string thingId, ClanStorageType storageType, Action<string> onFail);
    /// <summary>
    /// The count is passed on as given; neither implementation compares it with what the storage or
    /// the hero has.
    /// </summary>
    void TakeResource(string res, long count, ClanStorageType storageType, Action<string> onFail);
    void StoreResource(string res, long count, ClanStorageType storageType, Action<string> onFail);
    /// <summary>From the elite storage to the common one.</summary>
    void ShareResource(string res, long count, Action<string> onFail);
    /// <inheritdoc cref="ShareResource"/>
    void ShareThing(string thingId, Action<string> onFail);
}

/// <inheritdoc cref="ICityhallStorages"/>
public interface ICityhallStorageController : IClanStorageController;

public sealed class ClanStorageController(IHeroStateHolder hero) : IClanStorageController
{
    /// <summary>
    /// Read anew for each order, so after a change of clan the next one goes out with the new id.
    /// </summary>
    private string Clan => hero.Clan.ClanInfo.ClanId;

    /// <summary>
    /// The storage type travels as the name of its enum member, so renaming a member would change
    /// what is sent.
    /// </summary>
    public void TakeThing(string thingId, ClanStorageType storageType, Action<string> onFail) => ClanAPI.TakeThing(Clan, thingId, $"{storageType}", onFail);
    public void StoreThing(string thingId, ClanStorageType storageType, Action<string> onFail) => ClanAPI.StoreThing(Clan, thingId, $"{storageType}", onFail);
    public void TakeResource(string res, long count, ClanStorageType storageType, Action<string> onFail) =>
        ClanAPI.TakeResource(Clan, res, count, $"{storageType}", onFail);
    public void StoreResource(string res, long count, ClanStorageType storageType, Action<string> onFail) =>
        ClanAPI.StoreResource(Clan, res, count, $"{storageType}", onFail);
    public void ShareResource(string res, long count, Action<string> onFail) => ClanAPI.ShareResource(Clan, res, count, onFail);
    public void ShareThing(string thingId, Action<string> onFail) => ClanAPI.ShareThing(Clan, thingId, onFail);
}

/// <summary>
/// Mirrors the class above order by order; a change to the shared interface has to be made in both.
/// </summary>
public sealed class CityhallStorageController(IHeroStateHolder hero) : ICityhallStorageController
{
    private string Clan => hero.Clan.ClanInfo.ClanId;

    public void TakeThing(string thingId, ClanStorageType storageType, Action<string> onFail) => CityhallAPI.TakeThing(Clan, thingId, $"{storageType}", onFail);
    public void StoreThing(string thingId, ClanStorageType storageType, Action<string> onFail) => CityhallAPI.StoreThing(Clan, thingId, $"{storageType}", onFail);
    public void TakeResource(string res, long count, ClanStorageType storageType, Action<string> onFail) =>
        CityhallAPI.TakeResource(Clan, res, count, $"{storageType}", onFail);
    public void StoreResource(string res, long count, ClanStorageType storageType, Action<string> onFail) =>
        CityhallAPI.StoreResource(Clan, res, count, $"{storageType}", onFail);
    /// <summary>
    /// Takes no storage type, since the direction is fixed: from the elite storage to the common
    /// one.
    /// </summary>
    public void ShareResource(string res, long count, Action<string> onFail) => CityhallAPI.ShareResource(Clan, res, count, onFail);
    public void ShareThing(string thingId, Action<string> onFail) => CityhallAPI.ShareThing(Clan, thingId, onFail);
}
