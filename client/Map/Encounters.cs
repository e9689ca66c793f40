using System.Collections;
using System.Text.Json.Nodes;
using Engine.Loop;
using QMNet;
using QMNet.Packets.Battle;
using QMNet.Packets.Reflection;
using UI;
using UI.StrategicMap;

namespace StrategicalMap;

/// <summary>Another hero attacks, and the player may refuse.</summary>
/// <param name="Aggressor">Null when the map does not know him.</param>
/// <param name="Deadline">In game time; silence refuses.</param>
public sealed record ChallengeOffer(ActiveBehaviour? Aggressor, double Deadline)
{
    public string AggressorName => Aggressor is { Name.Length: > 0 } known ? known.Name : I18N.Instance.GetString("battler.screen.opponent");
}

/// <summary>How the own hero gets into battles: it runs after somebody and challenges him, or is attacked.</summary>
public sealed class Encounters(
    Crowd crowd, HeroWalk walk, HeroBehaviour hero, IReflectionNetManager reflection, IBattleNetManager battle, IConnectionInstaller connectionInstaller,
    INotifier notifier, GameLoop loop, Func<IEnumerator, Routine> run)
{
    private const int InteractionRadius = 3;
    internal const double AnswerTime = 30;

    private enum ChallengeAnswers { None, Accept, Decline }

    private ActiveBehaviour? chaseTarget;
    private ChallengeAnswers challengeAnswer;
    private Routine? _waiting;
    private bool preBattle;

    /// <summary>An attack that waits for the player's answer.</summary>
    public ChallengeOffer? Offer { get; private set; }
    public event Action? OfferChanged;

    /// <summary>Runs after a hero or bot until the two can meet.</summary>
    public void Chase(string id)
    {
        chaseTarget = crowd.Find(id);
        Chase(isUrgent: true);
    }

    public void EndChase() => chaseTarget = null;

    public void FollowStep(ActiveBehaviour who)
    {
        if (who == chaseTarget) Chase(isUrgent: false);
    }

    public void Lose(ActiveBehaviour who)
    {
        if (who == chaseTarget) StopHero();
    }

    /// <summary>The hero has arrived where it was sent.</summary>
    public void Arrive()
    {
        if (chaseTarget != null) Challenge(chaseTarget);
    }

    public void StopHero()
    {
        EndChase();
        walk.Stop();
    }

    public void Answer(bool accepts) => challengeAnswer = accepts ? ChallengeAnswers.Accept : ChallengeAnswers.Decline;

    public void BeAttacked(JsonNode message)
    {
        if (preBattle) return;
        StopHero();
        Wait(true);
        preBattle = true;
        connectionInstaller.CloseBattleConnection();
        var aggressorId = message.Text("aggressorId");
        connectionInstaller.ConnectToBattle(message.Text("battleId"), aggressorId, message.Text("terrainId"), message.Text("sign"), false);
        if (aggressorId == HeroAPI.HeroId || message.Bool("indisputable")) battle.SendPacket(new Accept());
        else _waiting = run(WaitForChallengeAnswer(crowd.Find(aggressorId)));
    }

    public void BeRefused(JsonNode message)
    {
        End();
        notifier.Notify(I18N.Instance.GetServerOrClientString($"error.reflection.{message.Text("reason")}"));
    }

    /// <summary>No battle comes of it, or it is over.</summary>
    public void End()
    {
        Forget();
        connectionInstaller.CloseBattleConnection();
    }

    /// <summary>The map goes, and with it the question: unanswered it would hold the hero where it stands.</summary>
    public void Leave()
    {
        if (Offer != null) battle.SendPacket(new Cancel());
        Forget();
    }

    /// <summary>An answer to this attack must not reach the next one.</summary>
    public void Forget()
    {
        preBattle = false;
        Wait(false);
        _waiting?.Stop();
        SetOffer(null);
    }

    private static void Wait(bool waits) => UIManager.GetComponent<OuterToggler>()?.SetActive(waits);

    private void Chase(bool isUrgent)
    {
        if (chaseTarget is not { } target) return;
        if (hero.Position.Magnitude(target.Position) < InteractionRadius) Challenge(target);
        else walk.Follow(target.Position, isUrgent);
    }

    private void Challenge(ActiveBehaviour target)
    {
        EndChase();
        if (hero.HasShield && target is HeroBehaviour) UIManager.GetComponent<AttackConfirmDialog>()?.Show(target.id);
        else if (hero.Position.Magnitude(target.Position) < InteractionRadius)
        {
            Wait(true);
            reflection.SendPacket(new Challenge(target.id));
        }
    }

    private IEnumerator WaitForChallengeAnswer(ActiveBehaviour? aggressor)
    {
        challengeAnswer = ChallengeAnswers.None;
        SetOffer(new(aggressor, loop.Now + AnswerTime));
        while (challengeAnswer == ChallengeAnswers.None && loop.Now < Offer?.Deadline) yield return null;
        var accepts = challengeAnswer == ChallengeAnswers.Accept;
        battle.SendPacket(accepts ? new Accept() : new Cancel());
        if (!accepts) Wait(false);
        preBattle = false;
        SetOffer(null);
    }

    private void SetOffer(ChallengeOffer? offer)
    {
        Offer = offer;
        OfferChanged?.Invoke();
    }
}
