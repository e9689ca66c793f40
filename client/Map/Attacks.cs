using System.Collections;
using System.Text.Json.Nodes;
using Engine.Loop;
using QMNet;
using QMNet.Packets.Battle;
using QMNet.Packets.Reflection;
using UI;

namespace StrategicalMap;

/// <summary>Another hero attacks, and the player may refuse.</summary>
/// <param name="Deadline">In game time; silence refuses.</param>
public sealed record ChallengeOffer(string AggressorId, double Deadline);

/// <summary>
/// Battles that the own hero is drawn into. The server holds an attacked hero where it stands, so it is answered from the
/// moment the line is open, whatever the client is still loading.
/// </summary>
public sealed class Attacks
{
    public const double AnswerTime = 30;

    private readonly IReflectionNetManager _reflection;
    private readonly IBattleNetManager _battle;
    private readonly IConnectionInstaller _connections;
    private readonly INotifier _notifier;
    private readonly GameLoop _loop;
    private bool? _answer;
    private Routine? _waiting;
    /// <summary>The player's own challenge has no answer yet.</summary>
    private bool _hasChallenged;

    public Attacks(
        IReflectionNetManager reflection, IEventManager events, IBattleNetManager battle, IConnectionInstaller connections,
        INotifier notifier, GameLoop loop)
    {
        (_reflection, _battle, _connections, _notifier, _loop) = (reflection, battle, connections, notifier, loop);
        reflection.AddPersistentHandler("Reflection.HeroIsAttacked", BeAttacked);
        reflection.AddPersistentHandler("Reflection.AttackIsCancelled", Cancelled);
        // The answer is lost with the line: a later attack that is called off must not be taken for it.
        reflection.OnLost += () => _hasChallenged = false;
        // One that is being shown ends by its own line.
        events.AddPersistentHandler("HeroEvents.BattleFinished", _ => { if (_battle.BattleState == null) End(); });
        battle.AddPersistentHandler("Battle.State", _ => Forget());
        battle.AddPersistentHandler("Battle.Cancelled", _ => Forget());
    }

    /// <summary>The hero must stand still.</summary>
    public event Action? Begun;
    public event Action? OfferChanged;

    /// <summary>One that waits for the player's answer.</summary>
    public ChallengeOffer? Offer { get; private set; }
    /// <summary>The server holds the hero, and no battle is to be seen yet.</summary>
    public bool IsPending { get; private set; }

    public void Challenge(string id)
    {
        OuterToggler.Cover(true);
        _hasChallenged = true;
        _reflection.SendPacket(new Challenge(id));
    }

    public void Answer(bool accepts) => _answer = accepts;

    /// <summary>The map goes, and with it the question: unanswered it would hold the hero where it stands.</summary>
    public void Leave()
    {
        if (Offer != null) _battle.SendPacket(new Cancel());
        Forget();
    }

    private void BeAttacked(JsonNode message)
    {
        var aggressorId = message.Text("aggressorId");
        if (IsPending || aggressorId == HeroAPI.HeroId) _hasChallenged = false;
        if (IsPending) return;
        Begun?.Invoke();
        OuterToggler.Cover(true);
        IsPending = true;
        _connections.CloseBattleConnection();
        _connections.ConnectToBattle(message.Text("battleId"), aggressorId, message.Text("terrainId"), message.Text("sign"), false);
        if (aggressorId == HeroAPI.HeroId || message.Bool("indisputable")) _battle.SendPacket(new Accept());
        else _waiting = _loop.Routines.Run(WaitForAnswer(aggressorId), Pace.Fixed);
    }

    private void Cancelled(JsonNode message)
    {
        // Somebody was quicker than the player. His own challenge is refused then, and the battle that has begun goes on.
        if (IsPending && _hasChallenged)
        {
            _hasChallenged = false;
            return;
        }
        End();
        _notifier.Notify(I18N.Instance.GetServerOrClientString($"error.reflection.{message.Text("reason")}"));
    }

    /// <summary>No battle comes of it, or it is over.</summary>
    private void End()
    {
        Forget();
        _connections.CloseBattleConnection();
    }

    /// <summary>An answer to this attack must not reach the next one.</summary>
    private void Forget()
    {
        (IsPending, _hasChallenged) = (false, false);
        OuterToggler.Cover(false);
        _waiting?.Stop();
        SetOffer(null);
    }

    private IEnumerator WaitForAnswer(string aggressorId)
    {
        _answer = null;
        SetOffer(new(aggressorId, _loop.Now + AnswerTime));
        while (_answer == null && _loop.Now < Offer?.Deadline) yield return null;
        _battle.SendPacket(_answer == true ? new Accept() : new Cancel());
        if (_answer != true) OuterToggler.Cover(false);
        IsPending = false;
        SetOffer(null);
    }

    private void SetOffer(ChallengeOffer? offer)
    {
        Offer = offer;
        OfferChanged?.Invoke();
    }
}
