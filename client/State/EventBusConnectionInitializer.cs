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
/// city or onto the map. What was pushed while the connection was lost is lost too: if it changed the hero, all is made anew.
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
    private EventManager _bus = null!;
    private Func<IEnumerable<ICatchUp>> _features = null!;
    private INotifier _notifier = null!;
    private Reconnection _catchingUp = null!, _enteringAnew = null!;
    /// <summary>Counts the bus's connections: what is asked for an earlier one proves nothing.</summary>
    private int _connection;
    private string _purse = "";
    /// <summary>The battle that goes on has shown nothing of itself yet.</summary>
    private bool _isJoining;

    /// <summary>Also while its outcome is being read.</summary>
    private bool IsInBattle => _battle.IsConnected || _battle.BattleState != null;

    public void Initialize(
        IConnectionInstaller connectionInstaller, IScenesManager scenesManager, IHeroStateHolder heroState,
        IReflectionNetManager reflection, IBattleNetManager battle, IErrorHandler errorHandler, INotifier notifier,
        EventManager bus, BattleNetManager battleLine, Func<IEnumerable<ICatchUp>> features)
    {
        (_connectionInstaller, _scenesManager, _heroState, _reflection, _battle, _errorHandler, _notifier, _bus, _features) =
            (connectionInstaller, scenesManager, heroState, reflection, battle, errorHandler, notifier, bus, features);
        battleLine.EndedUnseen += LeaveLostBattle;
        battle.AddPersistentHandler("Battle.State", _ => _isJoining = false);
        // Its last blow fell while the hero was on the way.
        battle.AddPersistentHandler("Battle.Cancelled", _ => { if (_isJoining) LeaveLostBattle(); });
    }

    protected override void OnCreate() =>
        (_catchingUp, _enteringAnew) = (new(CatchUp, GiveUp), new(EnterAnew, GiveUp));

    protected override void OnStart() => _connectionInstaller.ConnectToEventBus(OnConnected);

    protected override void OnDestroy()
    {
        _catchingUp.Stop();
        _enteringAnew.Stop();
    }

    private void OnConnected()
    {
        if (++_connection > 1) Run(AwaitQuiet(_connection));
        else if (!JoinBattle()) EnterWorld();
    }

    /// <summary>A line that breaks off again at once is not worth a question, and a battle is not disturbed.</summary>
    private IEnumerator AwaitQuiet(int connection)
    {
        while (connection == _connection && (IsInBattle || !_bus.Reconnection.HasHeld)) yield return new Wait(.5f);
        if (connection != _connection) yield break;
        _purse = HeroLikeness.Purse;
        _catchingUp.Begin();
        CatchUp();
    }

    private void CatchUp()
    {
        var connection = _connection;
        UserAPI.GetUserState(() => HeroAPI.RequestProfile(Compare, Fail), Fail);

        void Compare()
        {
            if (!IsAlive || connection != _connection) return;
            _catchingUp.Stop();
            if (IsInBattle || JoinBattle()) return;
            if (_purse != HeroLikeness.Purse) _scenesManager.LoadUI();
            else Ask(new(_features()));
        }

        void Ask(Queue<ICatchUp> features)
        {
            if (features.TryDequeue(out var feature)) feature.CatchUp(isTrue =>
            {
                if (!IsAlive || connection != _connection || IsInBattle) return;
                if (isTrue) Ask(features);
                else _scenesManager.LoadUI();
            });
        }

        void Fail(string error)
        {
            if (IsAlive && connection == _connection) _catchingUp.Lost(error);
        }
    }

    private void LeaveLostBattle()
    {
        _isJoining = false;
        _notifier.Notify(Say("net.battle.over"));
        _enteringAnew.Begin();
        EnterAnew();
    }

    /// <summary>What the hero has is asked for first: all of the interface is made from it.</summary>
    private void EnterAnew() => HeroAPI.RequestProfile(
        () =>
        {
            if (!IsAlive) return;
            _enteringAnew.Stop();
            _scenesManager.LoadUI();
        },
        error => { if (IsAlive) _enteringAnew.Lost(error); });

    /// <param name="cause">Empty when the server has not answered at all.</param>
    private void GiveUp(string cause) => _errorHandler.HandleError(cause != "" ? cause : I18N.Instance.GetFatalError("2006", cause));

    /// <returns>Whether there is one.</returns>
    private bool JoinBattle()
    {
        if (HeroAPI.PlayerJSON.Child("battle") is not JsonObject battle) return false;
        _isJoining = true;
        _connectionInstaller.ConnectToBattle(
            battle.Text("battleId"), battle.Text("aggressorId"), battle.Text("terrainId"), battle.Text("sign"), battle.Bool("isDuel"));
        Run(Await(() => !_isJoining, "2016"));
        return true;
    }

    private void EnterWorld()
    {
        var isKnown = false;
        _reflection.AddHandler("Reflection.FullHero", hero =>
        {
            isKnown = true;
            ManageFullHeroProfileAndRequireLocation(hero);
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
        var end = Project.Current.Loop.Now + LongestSilence;
        while (!hasCome())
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
}
