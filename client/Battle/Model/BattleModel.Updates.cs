/*
 * Writes each change from the server straight into the model's state: troops, effects, the queue,
 * the player's mana and the turn. Changes to a troop go through Find, which warns about an unknown
 * id and gives null, so that such a message is dropped and the battle goes on. Only ManaUpdated
 * raises an event here; other readers must look at the state themselves.
 */
using Engine;
using QMNet;

namespace Quillmere.Battle;

/// <summary>What the server changes, one message at a time.</summary>
public sealed partial class BattleModel
{
    public void TroopAttackCountUpdated(string troopId, int value) => Find(troopId)?.Model.UpdateAttacked(value);
    public void TroopFarAttackCountUpdated(string troopId, int value) => Find(troopId)?.Model.UpdateFarAttacked(value);
    public void TroopMoveCountUpdated(string troopId, int value) => Find(troopId)?.Model.UpdateMoved(value);
    public void TroopBiomassUpdated(string troopId, long value) => Find(troopId)?.Model.UpdateBiomass(value);
    public void TroopDefenseFactorUpdated(string troopId, float value) => Find(troopId)?.Model.UpdateDefenseFactor(value);
    public void TroopDefensiveStanceUpdated(string troopId, bool value) => Find(troopId)?.Model.UpdateIsInDefensive(value);
    public void TroopInitiativeUpdated(string troopId, int value) => Find(troopId)?.Model.UpdateInitiative(value);
    public void TroopParamsUpdated(string troopId, UnitParams value) => Find(troopId)?.Model.UpdateParams(value);

    public void TroopCellIndexUpdated(string troopId, int value)
    {
        // An assignment needs the troop itself, hence the check in place of the ?. used above.
        if (Find(troopId) is { } troop) troop.CellIndex = value;
    }

    /// <summary>It stays known, for there is still much to tell about it.</summary>
    public void TroopDestroyed(string troopId)
    {
        // The troop is emptied and taken out of the queue but not out of the troops, so later
        // lookups by its id still succeed.
        if (Find(troopId) is not { } troop) return;
        troop.Model.UpdateBiomass(0);
        actionQueue.Remove(troopId);
    }

    public void ManaUpdated(string participantId, int value)
    {
        // The opponent's mana is not kept. The value is set before the event so that listeners
        // read the new one.
        if (participantId != PlayerId) return;
        PlayerMana = value;
        onManaUpdated?.Invoke();
    }

    public void SpellCountUpdated(string participantId, int value)
    {
        if (participantId == PlayerId) spellCount = value;
    }

    /// <summary>
    /// Both change together, so whose turn it is and which troop acts stay in agreement.
    /// </summary>
    public void ActiveTroopUpdated(string participantId, string troopId) => (PlayerIsActive, ActiveTroopId) = (participantId == PlayerId, troopId);
    public void TurnSwitchCountUpdated(int value) => TurnCount = value;
    public void TimeoutUpdated(long value) => Timeout = value;
    public void DamageFactorUpdated(float value) => DamageFactor = value;
    /// <summary>
    /// An effect that comes again under the same id replaces the earlier one.
    /// </summary>
    public void EffectAdded(BattleEffect effect) => effects[effect.effectId] = effect;
    public void EffectRemoved(string id) => effects.Remove(id);
    public void Finished(BattleResult result) => BattleResult = result;

    public void QueueUpdated(IEnumerable<string> queue)
    {
        // Refilled in place, in the order sent. The argument must not be a view of actionQueue
        // itself, since that is emptied before it is read.
        actionQueue.Clear();
        actionQueue.AddRange(queue);
    }

    private TroopState? Find(string troopId)
    {
        if (TryGetTroopById(troopId, out var troop)) return troop;
        Log.Warning($"The battle has no troop \"{troopId}\".");
        return null;
    }
}
