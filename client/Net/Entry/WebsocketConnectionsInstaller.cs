/*
 * Turns the ids and token of the current hero, read anew at each call, into calls on the three
 * connection managers. It keeps no connection state of its own. Each manager is handed the shared
 * error handler, or its HandleError method, as the way to report failure.
 */
namespace QMNet;

/// <summary>Knows the address and the failure path of each connection.</summary>
public sealed class WebsocketConnectionsInstaller(
    EventManager eventManager, ReflectionNetManager reflection, BattleNetManager battle, IErrorHandler errorHandler) : IConnectionInstaller
{
    public void ConnectToEventBus(Action onSuccess) => eventManager.ConnectTo(
        ServerUrl.Socket($"stream/users/{UserAPI.userId}/heroes/{HeroAPI.HeroId}?token={LoginAPI.Token}"), onSuccess, errorHandler.HandleError);

    public void CloseEventBusConnection() => eventManager.CloseConnection();

    public void ConnectToReflection(bool requireProfile)
    {
        CloseReflectionConnection();
        reflection.StartConnection(UserAPI.userId, HeroAPI.HeroId, LoginAPI.Token, errorHandler, requireProfile);
    }

    public void CloseReflectionConnection() => reflection.CloseConnection();

    /// <summary>
    /// The flag travels as text: isDuel becomes "true" or "false" in lower case, where
    /// bool.ToString would give "True".
    /// </summary>
    public void ConnectToBattle(string battleId, string aggressorId, string terrainId, string sign, bool isDuel) =>
        battle.ConnectToBattle(battleId, HeroAPI.HeroId, aggressorId, terrainId, sign, isDuel ? "true" : "false", errorHandler.HandleError);

    public void CloseBattleConnection() => battle.CloseConnection();
}
