using System.Collections;
using Engine;
using Engine.Loop;
using Engine.Scenes;
using QMNet;

namespace Quillmere.Battle;

/// <summary>
/// How a spell is seen, from its leader's gesture to what it leaves behind; its row of the table tells the rest. It decides
/// when each consequence is shown; what it leaves out is shown when <see cref="Execute"/> has ended, which also lets the
/// next deed begin.
/// </summary>
public sealed class SpellFX : Component
{
    private readonly BattleView _view;
    private readonly SpellLook _look;
    private readonly Dictionary<string, SpellTrace> _traces = [];
    private readonly List<Emitter> _going = [];

    private SpellFX(BattleView view, SpellLook look) => (_view, _look) = (view, look);

    public static SpellFX Make(BattleView view, SpellLook look)
    {
        if (look.Name == SpellLook.Empty) Log.Info("creating empty fx");
        return view.Object.Add("spell").Add(new SpellFX(view, look));
    }

    /// <summary>Stays with an effect from now on.</summary>
    public void Init(BattleEffect effect)
    {
        Forget(effect.effectId);
        _traces[effect.effectId] = new(_view, _look, effect.troopId, effect.cellInd);
    }

    /// <param name="caster">None when the spell goes on by itself: then there is no gesture, and nothing flies.</param>
    public IEnumerator Execute(Consequences actions, BattleCaptain? caster)
    {
        var wounds = actions.All.OfType<BiomassUpdateAction>().ToArray();
        if (caster != null)
        {
            caster.PlayAttackAnimation();
            var gathering = _look.Cast == null ? null : _view.Lights.Play(_look.Cast, caster.Place);
            yield return new Wait(_look.CastTime);
            if (gathering != null) _view.Lights.StopLooping(gathering);
            if (_look.Missile != null && Victim(actions) is { } victim) yield return Throw(_look.Missile, caster, victim);
            StayWith(actions);
        }
        if (actions.All.Count == 0) yield break;
        if (_look.Sky != null) _going.Add(_view.Lights.Play(_look.Sky, _view.Arena!.Back));
        if (caster != null || wounds.Length > 0) Burst(actions);
        if (_look.Missile != null && caster == null) actions.ShowRest();
        else if (_look.Before > 0) yield return new Wait(_look.Before);
        if (wounds.Length > 0)
        {
            if (_look is { Each: 0, Volley: 0 }) Shake();
            yield return new Wait(_look.HitDelay);
            if (_look.Volley > 0) Shake();
        }
        yield return Strike(actions);
        yield return new Wait(_look.After);
    }

    /// <summary>One of the effects for which it stands is over.</summary>
    public void Forget(string effectId)
    {
        if (_traces.Remove(effectId, out var trace)) trace.End();
    }

    /// <summary>Nothing is left of it, or of the last effect for which it stands.</summary>
    public void End()
    {
        foreach (var trace in _traces.Values) trace.End();
        _traces.Clear();
        foreach (var light in _going) _view.Lights.StopLooping(light);
        Object.Destroy();
    }

    private static string TroopOf(BattleAction? action) => action switch
    {
        BiomassUpdateAction wound => wound.troopId,
        SpellTeleportAction teleport => teleport.troopId,
        EffectAddedAction added => added.effect.troopId,
        _ => "",
    };

    /// <summary>The first one hurt, else the first on whom something stays.</summary>
    private TroopBehaviour? Victim(Consequences actions) =>
        _view.Find(TroopOf(actions.All.FirstOrDefault(a => a is BiomassUpdateAction) ?? actions.All.FirstOrDefault(a => a is EffectAddedAction)));

    private IEnumerator Throw(string missile, BattleCaptain caster, TroopBehaviour victim) =>
        new ProjectileFx(_view.Arena!, _view.Lights, _view.Looks.Missile(missile)).Fire(caster.Position, victim.View.Position, Object.Scene.Host.Loop);

    /// <summary>What the spell brings along it shows itself, instead of a second visual.</summary>
    private void StayWith(Consequences actions)
    {
        foreach (var added in actions.All.OfType<EffectAddedAction>())
        {
            Init(added.effect);
            _view.AddActiveSpell(added.effect.effectId, this);
        }
        // Whoever was frozen stays so, also when what lasts belongs to others: then until the last of them is free.
        if (!_look.IsFrozen || Victim(actions) is not { } victim) return;
        if (actions.All.OfType<EffectAddedAction>().Any(added => added.effect.troopId == victim.Id)) return;
        Forget("");
        _traces[""] = new(_view, _look, victim.Id, 0, isWhole: false);
    }

    /// <summary>Where it stays, else where it strikes first.</summary>
    private void Burst(Consequences actions)
    {
        if (_look.Burst == null) return;
        foreach (var trace in _traces.Values) _going.Add(trace.Play(_look.Burst));
        if (_traces.Count > 0) return;
        var touched = actions.All.Select(action => _view.Find(TroopOf(action))).FirstOrDefault(troop => troop != null);
        if (touched != null) _going.Add(_view.Lights.Play(_look.Burst, touched.View.Piece));
    }

    /// <summary>All at once, or one after the other: each is struck when its number appears.</summary>
    private IEnumerator Strike(Consequences actions)
    {
        foreach (var action in actions.All)
        {
            var isWound = action is BiomassUpdateAction;
            if (isWound && _look.Each + _look.Volley > 0) yield return new Wait(_look.Each + _look.Volley / actions.All.Count);
            if (isWound && _look.Each > 0) Shake();
            var isSeen = isWound || action is SpellTeleportAction || _look.Stay == null;
            if (isSeen && _look.Hit != null && _view.Find(TroopOf(action)) is { } troop) _view.Lights.Play(_look.Hit, troop.View.Piece);
            actions.Show(action);
        }
        foreach (var light in _going) _view.Lights.StopLooping(light);
        _going.Clear();
    }

    private void Shake()
    {
        if (_look.Shake > 0) _view.Arena!.Shaker.ShakeMainCamera(_look.Shake, _look.ShakeTime);
    }
}
