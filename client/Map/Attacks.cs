using System.Collections;
using System.Text.Json.Nodes;
using Engine.Loop;
using Engine.Scenes;
using QM.SceneManagement;
using QMNet;
using QMNet.Packets.Battle;
using QMNet.Packets.Reflection;
using UI;

namespace StrategicalMap;

/// <summary>Another hero attacks, and the player may refuse.</summary>
/// <param name="Deadline">In real time: the server does not wait for a computer that sleeps. Silence refuses.</param>
public sealed record ChallengeOffer(string AggressorId, double Deadline);

/// <summary>
/// Battles that the own hero is drawn into. The server holds an attacked hero where it stands, so it is answered from the
/// moment the line is open, whatever the client is still loading.
/// </summary>
public sealed class Attacks
{
    public const double AnswerTime = 30;
    /// <summary>The end of the last battle comes on a line of its own, and may be told after the next attack.</summary>
    private const double LongestEnd = 5;

    private readonly IReflectionNetManager _reflection;
    private readonly IBattleNetManager _battle;
    private readonly IConnectionInstaller _connections;
    private readonly INotifier _notifier;
    private readonly GameLoop _loop;
    private readonly SceneHost _scenes;
    private readonly OwedEnds _owed;
    private bool? _answer;
    private bool _isPending;
    /// <summary>The battle to which the line was opened here, until that begins or comes to nothing.</summary>
    private string? _joined;
    private Routine? _waiting;
    /// <summary>The player's own challenge has no answer yet.</summary>
    private bool _hasChallenged;

    public Attacks(
        IReflectionNetManager reflection, IEventManager events, IBattleNetManager battle, IConnectionInstaller connections,
        INotifier notifier, GameLoop loop, SceneHost scenes)
    {
        (_reflection, _battle, _connections, _notifier, _loop, _scenes) = (reflection, battle, connections, notifier, loop, scenes);
        _owed = new(loop);
        reflection.AddPersistentHandler("Reflection.HeroIsAttacked", BeAttacked);
        reflection.AddPersistentHandler("Reflection.AttackIsCancelled", Cancelled);
        // The answer is lost with the line: a later attack that is called off must not be taken for it.
        reflection.OnLost += () => _hasChallenged = false;
        events.AddPersistentHandler("HeroEvents.BattleFinished", Finished);
        events.Restored += _owed.Restore;
        battle.AddPersistentHandler("Battle.State", _ =>
        {
            _owed.Begin(battle.BattleState?.BattleId);
            Forget();
        });
        battle.AddPersistentHandler("Battle.Finished", _ => _owed.End(isHeard: true));
        battle.AddPersistentHandler("Battle.Cancelled", _ =>
        {
            _owed.End(isHeard: false);
            Forget();
        });
    }

    /// <summary>The hero must stand still.</summary>
    public event Action? Begun;
    public event Action? OfferChanged;

    /// <summary>One that waits for the player's answer.</summary>
    public ChallengeOffer? Offer { get; private set; }
    /// <summary>The server holds the hero, and no battle is to be seen yet. Without a line none will come.</summary>
    public bool IsPending => _isPending && _battle.IsWanted;

    public void Challenge(string id)
    {
        OuterToggler.Cover(true);
        _hasChallenged = true;
        _reflection.SendPacket(new Challenge(id));
    }

    public void AcceptChallenge() => _answer = true;
    public void DeclineAchallenge() => _answer = false;

    /// <summary>The player goes, and unanswered the question would hold the hero where it stands.</summary>
    public void Leave()
    {
        if (Offer != null) _battle.SendPacket(new Cancel());
        Forget();
    }

    private void BeAttacked(JsonNode message)
    {
        var aggressorId = message.Text("aggressorId");
        if (IsPending || aggressorId == HeroAPI.HeroId) _hasChallenged = false;
        // The server repeats itself, and the battle may have begun before that was heard.
        var battleId = message.Text("battleId");
        if (IsPending || battleId == _joined || battleId == _battle.BattleState?.BattleId) return;
        Begun?.Invoke();
        _isPending = true;
        _waiting = _loop.Routines.Run(Join(message, battleId, aggressorId), Pace.Fixed);
    }

    private IEnumerator Join(JsonNode message, string battleId, string aggressorId)
    {
        for (var latest = _loop.RealNow + LongestEnd; _battle.IsFighting && _loop.RealNow < latest;) yield return null;
        _owed.End(isHeard: false); // the last battle loses its line
        _joined = battleId;
        _connections.ConnectToBattle(battleId, aggressorId, message.Text("terrainId"), message.Text("sign"), false);
        var isAsked = aggressorId != HeroAPI.HeroId && !message.Bool("indisputable");
        // How the last battle has ended can be read meanwhile, and the fallen be called back.
        OuterToggler.Cover(!isAsked || !_scenes.IsLoaded(SceneNames.Battler));
        if (isAsked) yield return WaitForAnswer(aggressorId);
        else _battle.SendPacket(new Accept());
        while (IsPending) yield return null;
        if (_isPending) Forget(); // the line was given up, and nobody else would tell
    }

    private void Cancelled(JsonNode message)
    {
        // Somebody was quicker than the player. His own challenge is refused then, and the battle that has begun goes on.
        if (IsPending && _hasChallenged)
        {
            _hasChallenged = false;
            return;
        }
        CallOff();
        _notifier.Notify(I18N.Instance.GetServerOrClientString($"error.reflection.{message.Text("reason")}"));
    }

    /// <summary>A battle that has begun ends by its own line, and the wait for a duel is none of an attack's business.</summary>
    private void Finished(JsonNode message)
    {
        if (_owed.Pay()) return;
        if (_isPending || _joined != null || !_battle.IsWanted) CallOff();
    }

    /// <summary>No battle comes of it. Another one, or a duel, that the hero has gone to meanwhile has nothing to do with that.</summary>
    private void CallOff()
    {
        var hasLine = _joined != null;
        Forget();
        if (hasLine) _connections.CloseBattleConnection();
    }

    /// <summary>An answer to this attack must not reach the next one.</summary>
    private void Forget()
    {
        (_isPending, _hasChallenged, _joined) = (false, false, null);
        OuterToggler.Cover(false);
        _waiting?.Stop();
        SetOffer(null);
    }

    private IEnumerator WaitForAnswer(string aggressorId)
    {
        _answer = null;
        SetOffer(new(aggressorId, _loop.RealNow + AnswerTime));
        while (_answer == null && _loop.RealNow < Offer?.Deadline && _battle.IsWanted) yield return null;
        _battle.SendPacket(_answer == true ? new Accept() : new Cancel());
        OuterToggler.Cover(_answer == true);
        _isPending = _answer == true; // the server may repeat its question until the battle begins
        SetOffer(null);
    }

    private void SetOffer(ChallengeOffer? offer)
    {
        if (offer == Offer) return;
        Offer = offer;
        OfferChanged?.Invoke();
    }
}
