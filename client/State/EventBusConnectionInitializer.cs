using System.Collections;
using System.Text.Json.Nodes;
using Engine.Loop;
using Engine.Scenes;
using Player;
using QM.SceneManagement;
using QMNet.Packets.Reflection;

namespace QMNet;

/// <summary>
/// Brings the hero into the world: opens the event bus and then leads into the battle that is going on, or else into the
/// city or onto the map. After a lost connection the hero enters anew, for what was pushed meanwhile is lost.
/// </summary>
public sealed class EventBusConnectionInitializer : Component
{
    private const double LongestSilence = 30;

    private IConnectionInstaller _connectionInstaller = null!;
    private IScenesManager _scenesManager = null!;
    private IHeroStateHolder _heroState = null!;
    private IReflectionNetManager _reflection = null!;
    private IBattleNetManager _battle = null!;
    private IErrorHandler _errorHandler = null!;
    /// <summary>Counts the bus's connections: whatever an earlier one has begun is void.</summary>
    private int _connection;

    public void Initialize(
        IConnectionInstaller connectionInstaller, IScenesManager scenesManager, IHeroStateHolder heroState,
        IReflectionNetManager reflection, IBattleNetManager battle, IErrorHandler errorHandler) =>
        (_connectionInstaller, _scenesManager, _heroState, _reflection, _battle, _errorHandler) =
        (connectionInstaller, scenesManager, heroState, reflection, battle, errorHandler);

    protected override void OnStart() => _connectionInstaller.ConnectToEventBus(OnConnected);

    private void OnConnected()
    {
        var connection = ++_connection;
        if (connection == 1)
        {
            if (!JoinBattle()) EnterWorld();
            return;
        }
        if (_battle.IsConnected) return;
        UserAPI.GetUserState(() => HeroAPI.RequestProfile(Return, Fail), Fail);

        void Return()
        {
            if (IsCurrent(connection) && !_battle.IsConnected && !JoinBattle()) _scenesManager.LoadUI();
        }

        void Fail(string error)
        {
            if (IsCurrent(connection)) _errorHandler.HandleError(error);
        }
    }

    /// <returns>Whether there is one.</returns>
    private bool JoinBattle()
    {
        if (HeroAPI.PlayerJSON.Child("battle") is not JsonObject battle) return false;
        _connectionInstaller.ConnectToBattle(
            battle.Text("battleId"), battle.Text("aggressorId"), battle.Text("terrainId"), battle.Text("sign"), battle.Bool("isDuel"));
        Run(Await(() => _battle.BattleState != null, "2016"));
        return true;
    }

    private void EnterWorld()
    {
        var connection = _connection;
        var isKnown = false;
        _reflection.AddHandler("Reflection.FullHero", hero =>
        {
            isKnown = true;
            if (IsCurrent(connection)) ManageFullHeroProfileAndRequireLocation(hero);
        });
        _connectionInstaller.ConnectToReflection(true);
        Run(Await(() => isKnown, "2011"));
    }

    /// <summary>
    /// Meanwhile the player sees nothing but the loading screen. A server that falls silent, or a connection that drops,
    /// must not keep him there.
    /// </summary>
    private IEnumerator Await(Func<bool> hasCome, string errorCode)
    {
        var (connection, end) = (_connection, Project.Current.Loop.Now + LongestSilence);
        while (!hasCome() && IsCurrent(connection))
        {
            if (Project.Current.Loop.Now > end)
            {
                _errorHandler.HandleError(I18N.Instance.GetFatalError(errorCode));
                yield break;
            }
            yield return new Wait(1);
        }
    }

    private void ManageFullHeroProfileAndRequireLocation(JsonNode hero)
    {
        _reflection.ClearHandlers(); // the scene to come brings its own
        var cityId = hero.Text("cityId");
        _heroState.Location = new(hero.Text("locationId"), cityId);
        if (cityId.Contains("City"))
        {
            _scenesManager.LoadCity();
            return;
        }
        _scenesManager.LoadStrategicMap();
        if (cityId != "") _reflection.SendPacket(new LeaveCity());
    }

    private bool IsCurrent(int connection) => IsAlive && connection == _connection;
}
