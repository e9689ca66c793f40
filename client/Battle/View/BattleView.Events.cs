/*
 * Turns the server's messages into what is seen. Walks start at once as routines of their own,
 * while attacks and spells go through animationQueue one after another. ActiveTroopUpdated notes
 * the model's numbers and cells in _agreed, and OnFrame applies them once nothing plays any more,
 * unless a newer move or deed has cleared them first. The same stillness lets the controls return
 * and the finish begin, each with a time limit.
 */
using System.Collections;
using Engine;
using Engine.Loop;
using QMAudio;

namespace Quillmere.Battle;

/// <summary>What the server tells, as it comes.</summary>
public sealed partial class BattleView
{
    private const float LongestFinish = 10, LongestControlsWait = 20;

    private Routine? _controls;
    /// <summary>Numbers and cells as the server had them when a turn ended, until something new happens.</summary>
    private List<(TroopBehaviour Troop, int Cell, long Biomass, int UnitHealth)>? _agreed;

    public void Moved(TroopMoved info)
    {
        _agreed = null;
        if (Find(info.troopId) is not { View.IsStanding: true } troop || !battleModel.TryGetTroopById(info.troopId, out var state)) return;
        var (map, flying) = (battleModel.Map, state.Model.IsFlying);
        // The route begins where the last ordered walk ends, not where the troop is seen now, so
        // TargetCell may change only after this.
        var route = map.GetRoute(troop.TargetCell, info.cell, flying);
        troop.TargetCell = info.cell;
        // Where no way leads it must come all the same.
        Run(new MoveAnimation(troop, BattleGrid.CellsToPositions(route.Count > 0 ? route : [info.cell]), flying && map.HasObstacles(route)).Execute());
    }

    public void Attacked(TroopAttacked info)
    {
        if (info.actions.Length == 0) return;
        _agreed = null;
        var consequences = new Consequences(info.actions, this);
        if (Find(info.troopId) is not { } attacker)
        {
            Log.Warning($"Nobody knows who strikes: {info.troopId}");
            animationQueue.Add(new ActedAnimation(consequences));
            return;
        }
        // The charge goes when the message comes, not when the queue gets to the shot.
        if (info.ranged) attacker.RemoveRangeCharge();
        animationQueue.Add(new AttackAnimation(attacker, consequences, Find, CellToPosition(info.targetCell), info.ranged));
    }

    /// <summary>Numbers of earlier deeds that are still to be shown must not come after these.</summary>
    public void TroopActed(TroopActed info)
    {
        _agreed = null;
        var consequences = new Consequences(info.actions, this);
        if (IsReady) consequences.ShowRest();
        else animationQueue.Add(new ActedAnimation(consequences));
    }

    public void Spelled(Spelled info)
    {
        _agreed = null;
        var caster = info.ParticipantId == "" ? null : info.ParticipantId == battleModel.PlayerId ? playerCaptain : opponentCaptain;
        // The effect is looked up when the animation calls this function, not when the message
        // comes; one that is not registered by then is made anew.
        animationQueue.Add(new SpellAnimation(
            () => activeSpells.Find(info.EntityId) ?? SpellFX.Make(this, _looks.Spell(info.FxId)), new(info.Actions, this), caster, activeSpells));
    }

    public void DefensiveStanceUpdated(DefensiveStanceUpdate info) => Find(info.troopId)?.SetDefensiveStanceActive(info.value);

    public void ActiveTroopUpdated(ActiveTroopUpdated info)
    {
        // The values are copied at once, because the model may have moved on by the time the
        // animations end.
        _agreed =
        [
            .. from troop in troops.Values
               let state = battleModel.GetTroopById(troop.Id)
               select (troop, state.CellIndex, state.Model.Biomass, state.Model.UnitHealth),
        ];
        // A wait left over from an earlier turn must not go on beside the new one, nor enable the
        // controls later.
        _controls?.Stop();
        if (info.ActiveParticipantId == battleModel.PlayerId) _controls = Run(WaitAndEnableControls());
        else SetControlsEnabled(false);
    }

    public void FinishBattle(BattleResult battleResult) => Run(PlayFinishAnimations(battleResult.IsLoss || battleResult.IsRetreat));

    protected override void OnFrame(float delta)
    {
        // Lights and _highlighter are set in the same step as Arena, without a yield between, so
        // this check covers them too.
        if (Arena == null) return;
        if (!NoAnimationsPlaying())
        {
            Lights.Wake();
            return;
        }
        _highlighter.Show(battleModel.BattleResult == null ? Find(battleModel.ActiveTroopId)?.View.Piece : null);
        if (_agreed == null) return;
        foreach (var (troop, cell, biomass, unitHealth) in _agreed)
        {
            troop.Align(biomass, unitHealth);
            // A troop whose TargetCell is 12 where the model had 14 is put on 14 without a walk.
            if (troop.TargetCell != cell) PlaceTroop(troop.Id, cell);
        }
        _agreed = null;
    }

    private void SetControlsEnabled(bool value)
    {
        foreach (var control in DisableOnOpponentTurn) control.SetActive(value);
    }

    /// <summary>The player orders when everything has been seen, or has taken too long.</summary>
    private IEnumerator WaitAndEnableControls()
    {
        var loop = Object.Scene.Host.Loop;
        for (var latest = loop.RealNow + LongestControlsWait; loop.RealNow <= latest && !NoAnimationsPlaying();) yield return null;
        // The wait may have ended by its time limit, and the turn may have passed meanwhile, so
        // the model is asked again.
        if (battleModel.PlayerIsActive) SetControlsEnabled(true);
    }

    private IEnumerator PlayFinishAnimations(bool isLoss)
    {
        var loop = Object.Scene.Host.Loop;
        for (var began = loop.Now; loop.Now - began <= LongestFinish && !NoAnimationsPlaying();) yield return null;
        yield return new Wait(.5f);
        Sounds.Play(isLoss ? Sounds.Defeat : Sounds.Victory);
        (isLoss ? opponentCaptain : playerCaptain)?.PlayVictoryAnimation();
    }
}
