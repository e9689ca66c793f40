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
/// city or onto the map.
/// </summary>
public sealed class EventBusConnectionInitializer : Component
{
    private const double LongestSilence = 30;

    private IConnectionInstaller _connectionInstaller = null!;
    private IScenesManager _scenesManager = null!;
    private IHeroStateHolder _heroState = null!;
    private IReflectionNetManager _reflection = null!;
    private IErrorHandler _errorHandler = null!;
    private INotifier _notifier = null!;
    private Inquiry _enteringAnew = null!;
    private bool _hasEntered;

    /// <summary>The battle that goes on has shown nothing of itself yet.</summary>
    public bool IsJoining { get; private set; }
    public TutorialEnd Tutorial { get; private set; } = null!;

    public void Initialize(
        IConnectionInstaller connectionInstaller, IScenesManager scenesManager, IHeroStateHolder heroState,
        IReflectionNetManager reflection, IBattleNetManager battle, IErrorHandler errorHandler, INotifier notifier, BattleNetManager battleLine)
    {
        (_connectionInstaller, _scenesManager, _heroState, _reflection, _errorHandler, _notifier) =
            (connectionInstaller, scenesManager, heroState, reflection, errorHandler, notifier);
        Tutorial = new(battle, scenesManager);
        _enteringAnew = new(Tutorial, GiveUp);
        battleLine.EndedUnseen += wasSeen =>
        {
            // He still reads how the one before has ended, and what this one has changed is made good after that.
            if (!wasSeen && Object.Scene.Host.IsLoaded(SceneNames.Battler)) Object.Get<MissedEvents>()?.MakeGood();
            else LeaveLostBattle();
        };
        battle.AddPersistentHandler("Battle.State", _ => IsJoining = false);
        // Its last blow fell while the hero was on the way.
        battle.AddPersistentHandler("Battle.Cancelled", _ => { if (IsJoining) LeaveLostBattle(); });
    }

    /// <param name="cause">Empty when the server has not answered at all.</param>
    public void GiveUp(string cause) => _errorHandler.HandleError(cause != "" ? cause : I18N.Instance.GetFatalError("2006", cause));

    /// <returns>Whether the hero's state names one that is going on.</returns>
    public bool JoinBattle()
    {
        if (HeroAPI.PlayerJSON.Child("battle") is not JsonObject battle) return false;
        IsJoining = true;
        _connectionInstaller.ConnectToBattle(
            battle.Text("battleId"), battle.Text("aggressorId"), battle.Text("terrainId"), battle.Text("sign"), battle.Bool("isDuel"));
        Run(Await(() => !IsJoining, "2016"));
        return true;
    }

    /// <summary>What the hero has is asked for first: all of the interface is made from it.</summary>
    public void EnterAnew() => _enteringAnew.Begin(_scenesManager.LoadUI);

    protected override void OnStart() => _connectionInstaller.ConnectToEventBus(OnConnected);

    protected override void OnDestroy() => _enteringAnew.Stop();

    private void OnConnected()
    {
        if (_hasEntered) return;
        _hasEntered = true;
        if (!JoinBattle()) EnterWorld();
        LookBack();
    }

    /// <summary>
    /// What happened after the hero was asked for and before the line was open was told to nobody. Mostly that is nothing, and
    /// nothing has to be compared.
    /// </summary>
    private void LookBack()
    {
        if (HeroAPI.IsSuperHero) UserAPI.GetUserState(() => { if (IsAlive) Tutorial.Follow(); }, null);
        var known = HeroAPI.PlayerJSON as JsonObject;
        HeroAPI.RequestProfile(() =>
        {
            if (IsAlive && HeroAPI.PlayerJSON is JsonObject now && now.Any(IsNews)) Object.Get<MissedEvents>()?.MakeGood();
        }, null);

        // Two of them change by themselves.
        bool IsNews(KeyValuePair<string, JsonNode?> field) =>
            field.Key is not ("mana" or "shieldDuration") && !JsonNode.DeepEquals(field.Value, known?[field.Key]);
    }

    private void LeaveLostBattle()
    {
        IsJoining = false;
        _notifier.Notify(Say("net.battle.over"), holds: Object.Scene.Host.UntilNextBattle());
        EnterAnew();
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
