using System.Collections;
using System.Text.Json.Nodes;
using Engine.Loop;
using Player;
using QM.SceneManagement;
using QMNet;
using QMNet.Packets.Battle;
using UI;
using UI.StrategicMap;

namespace Quillmere.Battle;

/// <summary>Answers challenges to duels, and leads into every battle and out of those that come to nothing.</summary>
public sealed class DuelController : IDisposable
{
    /// <summary>In seconds; the server waits a little longer.</summary>
    private const double AnswerTime = 25;
    /// <summary>No duel begins later. Its end may go unheard: another battle takes its line.</summary>
    private const double LongestWait = 45;

    private readonly IScenesManager scenesManager;
    private readonly IBattleNetManager battle;
    private readonly IConnectionInstaller connectionInstaller;
    private readonly INotifier notifier;
    private readonly ILocationSceneManager _lands;
    private readonly GameLoop _loop;
    /// <summary>The one request that the player is thinking about.</summary>
    private BattleInfo? _considered;
    private Routine? _patience;
    private double _duelUntil;
    /// <summary>The outcome of the battle that is shown is known, and its scene leads out.</summary>
    private bool _hasEnded;

    public DuelController(
        IScenesManager scenesManager, IMiscController misc, IBattleNetManager battle, IConnectionInstaller connections, INotifier notifier, GameLoop loop,
        ILocationSceneManager lands)
    {
        (this.scenesManager, this.battle, connectionInstaller, this.notifier, _loop, _lands) = (scenesManager, battle, connections, notifier, loop, lands);
        misc.OnDuelReuestAdded += ManageDuelRequest;
        battle.AddPersistentHandler("Battle.Cancelled", ManageBattleCancelled);
        battle.AddPersistentHandler("Battle.State", ManageBattleState);
        battle.AddPersistentHandler("Battle.Finished", ManageOpponentCancel);
    }

    /// <summary>What the server wants back unchanged.</summary>
    private sealed record BattleInfo(string aggrUserId, string aggressor, string battleId, string sign, string terrain);

    /// <summary>A battle has a scene of its own from its state on.</summary>
    private bool HasBegun => battle.BattleState != null;

    /// <summary>The player has agreed to a duel that is still to begin.</summary>
    private bool ExpectsDuel => _loop.RealNow < _duelUntil;

    public void Dispose() => _patience?.Stop();

    private void ManageDuelRequest(JsonNode json)
    {
        var info = new BattleInfo(json.Text("aggressorUserId"), json.Text("aggressorHeroId"), json.Text("battleId"), json.Text("sign"), json.Text("terrainId"));
        if (battle.IsConnected || HasBegun || ExpectsDuel || _considered != null) RefuseBattle(info);
        else if (info.aggressor == HeroAPI.HeroId) AcceptBattle(info);
        else ShowDuelDialog(info);
    }

    private void ShowDuelDialog(BattleInfo info)
    {
        if (UIManager.GetComponent<ScoutDialog>() is not { } scouting)
        {
            RefuseBattle(info);
            return;
        }
        _considered = info;
        scouting.ShowDuel();
        scouting.OnAcceptDuel += () =>
        {
            Decide();
            AcceptBattle(info);
        };
        scouting.OnCancelDuel += () => Decline(info);
        _patience = _loop.Routines.Run(DelayedClose(scouting, info), Pace.Fixed);
        DuelAPI.RequestProfile(info.aggrUserId, info.aggressor, info.battleId, info.aggressor, info.sign,
            hero => { if (_considered == info) scouting.OnDuelProfile(hero); },
            error => { if (_considered == info) notifier.Notify(SayFailure(error)); });
    }

    /// <summary>Silence refuses, as does whatever else closes the dialog. One that goes with its scene tells nobody.</summary>
    private IEnumerator DelayedClose(ScoutDialog scouting, BattleInfo info)
    {
        for (var end = _loop.RealNow + AnswerTime; _loop.RealNow < end && scouting.IsAlive;) yield return null;
        scouting.Leave();
        if (_considered == info) Decline(info);
    }

    private void Decline(BattleInfo info)
    {
        Decide();
        RefuseBattle(info);
    }

    private void Decide()
    {
        _considered = null;
        _patience?.Stop();
    }

    private void AcceptBattle(BattleInfo info)
    {
        OuterToggler.Cover(true);
        _duelUntil = _loop.RealNow + LongestWait;
        connectionInstaller.ConnectToBattle(info.battleId, info.aggressor, info.terrain, info.sign, true);
        battle.SendPacket(new Accept());
    }

    private void RefuseBattle(BattleInfo info) => battle.RefuseBattle(info.battleId, HeroAPI.HeroId, info.aggressor, info.sign);

    private void ManageBattleState(JsonNode message)
    {
        OuterToggler.Cover(false);
        (_duelUntil, _hasEnded) = (0, false);
        // Another battle was quicker than the player's answer.
        if (_considered != null) UIManager.GetComponent<ScoutDialog>()?.Leave();
        scenesManager.LoadBattler();
        // Nobody sees it now, and it takes as much memory as the field. One that is still on its way would go on telling so.
        _lands.UnloadLocation();
    }

    private void ManageBattleCancelled(JsonNode message)
    {
        if (HasBegun)
        {
            if (!_hasEnded) LeaveUnseenEnd();
            return;
        }
        // Of an attack that comes to nothing the map tells more.
        if (ExpectsDuel) notifier.Notify(Say("duel.cancelled"));
        Leave();
    }

    /// <summary>
    /// Whoever comes back to a battle after its last blow learns only that it is over. He may have lost it and wake up elsewhere,
    /// which the map learns when it connects anew.
    /// </summary>
    private void LeaveUnseenEnd()
    {
        notifier.Notify(Say("duel.over"), holds: () => !HasBegun);
        Leave();
        connectionInstaller.CloseReflectionConnection();
        scenesManager.LeaveBattler();
    }

    /// <summary>Once it has begun the scene shows the result, as soon as it can.</summary>
    private void ManageOpponentCancel(JsonNode message)
    {
        _hasEnded = HasBegun;
        if (!HasBegun) Leave();
    }

    private void Leave()
    {
        OuterToggler.Cover(false);
        _duelUntil = 0;
        connectionInstaller.CloseBattleConnection();
    }
}
