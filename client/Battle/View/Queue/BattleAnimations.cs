using System.Collections;
using Microsoft.Xna.Framework;

namespace Quillmere.Battle;

/// <summary>A deed that takes time on the screen. It is made for one event and shown once.</summary>
public abstract class BattleAnimation(Consequences actions)
{
    protected const float LongestWait = 3;

    protected Consequences Actions => actions;

    public abstract IEnumerator Execute();

    /// <summary>Also after it has failed.</summary>
    public virtual void Finish() => actions.ShowRest();

    /// <summary>A moment longer than a troop should need.</summary>
    protected static IEnumerator WaitFor(Func<bool> isReady)
    {
        var loop = Project.Current.Loop;
        for (var deadline = loop.Now + LongestWait; !isReady() && loop.Now <= deadline;) yield return null;
    }
}

/// <summary>What happens without a deed of its own, in its turn.</summary>
public sealed class ActedAnimation(Consequences actions) : BattleAnimation(actions)
{
    public override IEnumerator Execute() { yield break; }
}

/// <summary>Goes from cell to cell, after the walk that it is on.</summary>
public sealed class MoveAnimation(TroopBehaviour troop, IEnumerable<Vector3> path, bool shouldFly) : BattleAnimation(Consequences.None)
{
    public override IEnumerator Execute()
    {
        troop.Walks++;
        try
        {
            yield return null;
            yield return WaitFor(() => !troop.View.IsBusy);
            yield return troop.View.MoveByPath(path, shouldFly);
        }
        finally { troop.Walks--; }
    }
}

/// <summary>A blow or a shot; what it does is seen when it lands.</summary>
public sealed class AttackAnimation(TroopBehaviour actor, Consequences actions, Func<string, TroopBehaviour?> find, Vector3 targetPos, bool ranged)
    : BattleAnimation(actions)
{
    public override IEnumerator Execute()
    {
        yield return null;
        yield return WaitFor(() => actor.IsReady);
        var wounds = Actions.All.OfType<BiomassUpdateAction>().ToArray();
        foreach (var wound in wounds)
            if (find(wound.troopId) is { } hurt && hurt != actor) yield return WaitFor(() => hurt.IsReady);
        yield return actor.View.Attack(targetPos, ranged, wounds.Any(wound => wound.IsCriticalStrike));
    }
}

/// <param name="find">Asked when its turn comes: until then earlier spells may bring what it goes on with, or take it away.</param>
public sealed class SpellAnimation(Func<SpellFX> find, Consequences actions, BattleCaptain? caster, ActiveSpells active) : BattleAnimation(actions)
{
    private SpellFX? _spell;

    public override IEnumerator Execute() => (_spell = find()).Execute(Actions, caster);

    /// <summary>A spell that stands for no effect has nothing left to do.</summary>
    public override void Finish()
    {
        base.Finish();
        if (_spell != null && !active.Holds(_spell)) _spell.End();
    }
}
