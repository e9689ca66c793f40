using UI;
using UI.StrategicMap;

namespace StrategicalMap;

/// <summary>
/// How the own hero seeks battles: it runs after somebody and challenges him. Also whoever has gone meanwhile, or cannot be
/// reached: the server has a word for it, and silence would look like a fault.
/// </summary>
public sealed class Encounters(Crowd crowd, HeroWalk walk, HeroBehaviour hero, Attacks attacks)
{
    private const int InteractionRadius = 3;

    private ActiveBehaviour? chaseTarget;

    /// <summary>Runs after a hero or bot until the two can meet.</summary>
    public void Chase(string id)
    {
        chaseTarget = crowd.Find(id);
        if (chaseTarget == null) attacks.Challenge(id);
        else Chase(isUrgent: true);
    }

    public void EndChase() => chaseTarget = null;

    public void FollowStep(ActiveBehaviour who)
    {
        if (who == chaseTarget) Chase(isUrgent: false);
    }

    public void Lose(ActiveBehaviour who)
    {
        if (who != chaseTarget) return;
        StopHero();
        attacks.Challenge(who.id);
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
        else attacks.Challenge(target.id);
    }
}
