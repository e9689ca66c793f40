using System.Collections;
using Engine.Boards;
using Engine.Loop;
using Engine.Scenes;
using QMNet;

namespace Quillmere.Battle;

/// <summary>
/// How a spell or a lasting effect is seen. It decides when each consequence is shown; what it leaves out is shown when
/// <see cref="Execute"/> has ended, which also lets the next deed begin.
/// </summary>
public abstract class SpellFX : Component
{
    protected BattleView View { get; private set; } = null!;
    protected SpellLook Look { get; private set; } = null!;

    public static SpellFX Make(BattleView view, SpellLook look)
    {
        SpellFX spell = look.Kind switch { "healing" => new HealingEffect(), "lasting" => new LastingEffect(), _ => new EmptyFX() };
        (spell.View, spell.Look) = (view, look);
        return view.Object.Add("spell").Add(spell);
    }

    /// <summary>Stays with an effect from now on.</summary>
    public virtual void Init(BattleEffect effect) { }

    public virtual IEnumerator Execute(Consequences actions, BattleCaptain? caster)
    {
        actions.ShowRest();
        yield return null;
    }

    /// <summary>Nothing is left of it, or of the last effect for which it stands.</summary>
    public virtual void End() => Object.Destroy();

    /// <summary>Light on whom the action is about.</summary>
    protected void Shine(string? light, BattleAction action)
    {
        var troop = action switch
        {
            BiomassUpdateAction wound => wound.troopId,
            EffectAddedAction added => added.effect.troopId,
            SpellTeleportAction teleport => teleport.troopId,
            _ => "",
        };
        if (light == null) return;
        if (View.Find(troop) is { } target) View.Lights.Play(light, target.View.Piece);
        else if (action is EffectAddedAction { effect.IsCellEffect: true } onCell) View.Lights.Play(light, MovementGrid.ToBoard(View.CellToPosition(onCell.effect.cellInd)));
    }

    protected IEnumerator Cast(BattleCaptain? caster)
    {
        if (caster == null) yield break;
        caster.PlayAttackAnimation();
        if (Look.Cast != null && caster.Piece is { } piece) View.Lights.Play(Look.Cast, piece);
        yield return new Wait(Look.CastTime);
    }
}

/// <summary>For spells that nobody has given a look: all that they do is seen at once, in a flash of light.</summary>
public sealed class EmptyFX : SpellFX
{
    public override IEnumerator Execute(Consequences actions, BattleCaptain? caster)
    {
        yield return Cast(caster);
        foreach (var action in actions.All) Shine(Look.Hit, action);
        yield return base.Execute(actions, caster);
    }
}

/// <summary>Shines on each who is healed, one after the other.</summary>
public sealed class HealingEffect : SpellFX
{
    public override IEnumerator Execute(Consequences actions, BattleCaptain? caster)
    {
        yield return Cast(caster);
        foreach (var heal in actions.All.OfType<BiomassUpdateAction>())
        {
            Shine(Look.Hit, heal);
            actions.Show(heal);
            yield return new Wait(Look.HitDelay);
        }
    }
}

/// <summary>Stays on a troop or a cell until the effect is taken away.</summary>
public sealed class LastingEffect : SpellFX
{
    private Emitter? _light;

    public override void Init(BattleEffect effect)
    {
        if (Look.Stay == null) return;
        _light = View.Find(effect.troopId) is { } troop ? View.Lights.Play(Look.Stay, troop.View.Piece)
            : View.Lights.Play(Look.Stay, MovementGrid.ToBoard(View.CellToPosition(effect.cellInd)));
    }

    public override void End()
    {
        if (_light != null) View.Lights.StopLooping(_light);
        base.End();
    }
}
