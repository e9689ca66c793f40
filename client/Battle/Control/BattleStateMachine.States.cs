/*
 * Carries out the state changes that the trigger table names: Enter runs the method of the state
 * just reached, and Fire repeats this with whatever comes back until a state returns itself.
 * Choosing states prepare the grid and keep the selection; ordering states send one packet and
 * then wait in CommandSent or SpellCast. The selection lives in fields that outlast a single
 * touch, and Rest clears them.
 */
using Engine;
using QMNet;
using QMNet.Packets.Battle;

namespace Quillmere.Battle;

/// <summary>What happens when a state begins. Each returns where it goes on to at once, or itself when it stays.</summary>
public sealed partial class BattleStateMachine
{
    /// <summary>
    /// A returned state is entered in turn: touching a free cell with no enemy beside it runs
    /// CellClicked, Move and CommandSent. States without a method of their own, such as Opponent,
    /// clear the selection and stay.
    /// </summary>
    private InputState Enter(InputState state) => state switch
    {
        InputState.Start => Start(),
        InputState.SelectCell => SelectCell(),
        InputState.CellClicked => CellClicked(),
        InputState.Move => Order(new MoveTroop(SelectedTroopId, SelectedCell)),
        InputState.Attack => Order(new Attack(SelectedTroopId, SelectedCell)),
        InputState.MoveAndAttack => MoveAndAttack(),
        InputState.MultiAttack => MultiAttack(),
        InputState.ActivateDefense => Order(new ActivateDefensiveState(SelectedTroopId)),
        InputState.Timeout => Order(new SwitchTurn()),
        InputState.SelectSpellTarget => SelectSpellTarget(),
        InputState.SelectSpellUnit => SelectSpellUnit(),
        InputState.SelectSpellCell => SelectSpellCell(),
        InputState.SpellCast => SpellCast(),
        InputState.Error => Error(),
        _ => Rest(state),
    };

    private InputState Start() => Rest(
        !battleModel.PlayerIsActive || !battleModel.IsPlayerTroopActive ? InputState.Opponent : _isAuto ? InputState.ActiveAI : InputState.SelectCell);

    private InputState SelectCell()
    {
        SelectedTroopId = battleModel.ActiveTroopId;
        gridController.SelectTroop(battleModel.GetTroopById(SelectedTroopId));
        return InputState.SelectCell;
    }

    private InputState CellClicked()
    {
        if (battleModel.IsAlliedTroop(SelectedCell, battleModel.PlayerId)) return InputState.Start;
        var troop = battleModel.GetTroopById(SelectedTroopId);
        if (battleModel.GetTroopByCellIndex(SelectedCell) == null)
            return battleModel.GetNeighourOpponentsCount(SelectedCell) == 0 ? InputState.Move : InputState.MoveAndAttack;
        // A neighbour, at distance 1, can be struck directly; farther off only an unblocked
        // shooter attacks. Otherwise Start selects the active troop anew and nothing is sent.
        return battleModel.Map.FlyingDistance(troop.CellIndex, SelectedCell) < 2 || battleModel.CanShootAndNotBlocked(troop.Model, troop.CellIndex)
            ? InputState.Attack : InputState.Start;
    }

    /// <summary>Comes back here with the target when there was one to choose.</summary>
    private InputState MoveAndAttack()
    {
        if (moveIndex is { } from) return Order(new MoveAndAttack(SelectedTroopId, from, SelectedCell));
        // Who touches an enemy out of reach means that one, though it stands beside another.
        var targets = battleModel.GetCellsAround(1, SelectedCell, battleModel.GetOpponentCells(battleModel.PlayerId)).ToArray();
        if (targets.Length > 1 && !targets.Contains(_touchedCell)) return InputState.MultiAttack;
        // Relies on at least one target, since CellClicked comes here only with an opponent beside
        // the cell. With enemies on 12 and 13, a touch on 13 strikes 13; a single enemy is struck
        // whichever cell was touched.
        return Order(new MoveAndAttack(SelectedTroopId, SelectedCell, targets.Length > 1 ? _touchedCell : targets[0]));
    }

    private InputState MultiAttack()
    {
        // The next touch overwrites SelectedCell with the enemy's cell, so the one to strike from
        // is kept here.
        moveIndex = SelectedCell;
        gridController.PrepareAttack(SelectedCell);
        return InputState.MultiAttack;
    }

    private InputState SelectSpellTarget()
    {
        gridController.RemoveHighlight();
        if (!battleModel.TryGetSpell(SelectedSpellId, out var spell)) return InputState.Error;
        if (spell.targets == Targets.TroopAndCell) return InputState.SelectSpellUnit;
        if (spell.targets == Targets.Allies) gridController.HighlightAllies(spell.range);
        else if (spell.targets == Targets.Opponents) gridController.HighlightOpponents(spell.range);
        else gridController.HighlightCells(spell.range);
        return InputState.SelectSpellTarget;
    }

    private InputState SelectSpellUnit()
    {
        gridController.HighlightAllies(0);
        return InputState.SelectSpellUnit;
    }

    private InputState SelectSpellCell()
    {
        if (battleModel.GetTroopByCellIndex(SelectedCell) is not { } troop || !battleModel.TryGetSpell(SelectedSpellId, out var spell)) return InputState.Error;
        SelectedTroopId = troop.TroopId;
        gridController.HighlightAreaAround(SelectedCell, spell.range);
        return InputState.SelectSpellCell;
    }

    private InputState SpellCast()
    {
        // SelectedCell is the last touch; for a TroopAndCell spell, SelectedTroopId is the unit
        // touched before it.
        battle.SendPacket(new Spell(SelectedSpellId, SelectedCell, SelectedTroopId));
        return Rest(InputState.SpellCast);
    }

    private InputState Error()
    {
        Log.Info($"An order was refused or lost its target: troop \"{SelectedTroopId}\", spell \"{SelectedSpellId}\", cell {SelectedCell}.");
        return InputState.Start;
    }

    /// <summary>
    /// The caller has already built the packet from the selection, so Rest may clear it after
    /// sending.
    /// </summary>
    private InputState Order(Packet order)
    {
        battle.SendPacket(order);
        return Rest(InputState.CommandSent);
    }

    private InputState Rest(InputState next)
    {
        // A moveIndex left over would make the next MoveAndAttack strike from an old cell.
        gridController.RemoveHighlight();
        (SelectedTroopId, SelectedSpellId, moveIndex) = ("", "", null);
        return next;
    }
}
