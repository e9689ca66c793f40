/*
 * Keeps the state of a running fight: where troops stand, their biomass and the effects in force.
 * Changes go out through the tell delegate at once, while those that belong to a deed's visible
 * course also collect in a list until TakeActions empties it. Biomass changes pass through
 * SetBiomass and effect changes through Change, so that state, message and action stay in step.
 */
using System.Text.Json.Nodes;
using Practice.Doors;

namespace Practice.Battle;

/// <summary>
/// Who stands where, how many are left and what lies on them. Every change is told twice, as clients expect it: at once, for
/// their knowledge, and among the actions of the deed that caused it, for their eyes.
/// </summary>
internal sealed class Field(Side[] sides, Arena arena, Action<string, object> tell)
{
    private readonly List<Effect> _effects = [];
    private readonly List<JsonObject> _actions = [];

    public Arena Arena => arena;

    public Side[] Sides => sides;

    public IReadOnlyList<Effect> Effects => _effects;

    public IEnumerable<Fighter> Living => sides.SelectMany(s => s.Fighters).Where(f => f.IsAlive);

    public void Tell(string type, object fields) => tell(type, fields);

    /// <summary>What there is to see since this was last asked.</summary>
    public JsonObject[] TakeActions()
    {
        // The copy has to be made before the list is cleared; each action is handed out once.
        var actions = _actions.ToArray();
        _actions.Clear();
        return actions;
    }

    public IEnumerable<Fighter> Enemies(Side side) => Living.Where(f => f.Side != side);

    /// <summary>
    /// The fallen keep their cell number but are not among the living, so their cell counts as
    /// empty.
    /// </summary>
    public Fighter? At(int cell) => Living.FirstOrDefault(f => f.Cell == cell);

    public Dictionary<int, int> Reach(Fighter fighter) =>
        arena.Reach(fighter.Cell, fighter.Speed, fighter.Unit.IsFlying, [.. Living.Select(f => f.Cell)]);

    /// <summary>
    /// Records no action, unlike Teleport, so a caller that wants the step seen among the actions
    /// must add to what this does.
    /// </summary>
    public void Walk(Fighter fighter, int cell)
    {
        fighter.Cell = cell;
        tell("Battle.TroopCellIndexUpdated", new { troopId = fighter.Id, value = cell });
    }

    /// <summary>Without the steps between.</summary>
    public void Teleport(Fighter fighter, int cell)
    {
        Walk(fighter, cell);
        Act("Battle.TroopCellIndexUpdated", new { troopId = fighter.Id, value = cell });
    }

    public void Hurt(Fighter target, Wound wound)
    {
        // Kept because both the loss and the description of the wound start from the biomass
        // before the blow.
        var before = target.Biomass;
        SetBiomass(target, before - wound.Loss(target), wound.Shown(target, before));
        if (target.IsAlive) return;
        tell("Battle.TroopDestroyed", new { troopId = target.Id });
        // FindAll returns a new list, so Remove can shorten the original during the loop. The
        // target is dead by now, so Change announces each removal but leaves its factors alone.
        foreach (var effect in _effects.FindAll(e => e.Target == target)) Remove(effect);
    }

    /// <summary>The fallen rise again, but never more than there were.</summary>
    public void Heal(Fighter target, long value)
    {
        var before = target.Biomass;
        // A troop of 10 with 100 health each and 950 biomass left gains 50 from a heal of 200. At
        // full strength the total is 0 and nothing is told.
        var total = Math.Min(value, target.WholeBiomass - before);
        if (total <= 0) return;
        var info = Json.Named("Battle.HealInfo", new { critFactor = 1, total, troopDefense = 1, troopBiomass = before });
        SetBiomass(target, before + total, info);
    }

    /// <summary>
    /// Caster is not compared, so the same spell cast by the other side on the same target also
    /// replaces the old effect.
    /// </summary>
    public void Add(Effect effect)
    {
        // The same again begins anew.
        foreach (var old in _effects.FindAll(e => (e.Target, e.Cell, e.Spell.Spell) == (effect.Target, effect.Cell, effect.Spell.Spell))) Remove(old);
        Change(effect, true);
    }

    public void Remove(Effect effect) => Change(effect, false);

    private void Change(Effect effect, bool isAdded)
    {
        if (isAdded) _effects.Add(effect);
        else
            _effects.Remove(effect);
        var type = isAdded ? "Battle.EffectAdded" : "Battle.EffectRemoved";
        tell(type, new { effect = effect.Shown });
        Act(type, new { effect = effect.Shown });
        // Effects on a cell have no troop whose figures could change.
        if (effect.Target is not { IsAlive: true } target) return;
        // Worked out afresh from all remaining effects instead of undoing one: defenses of 1.2 and
        // 1.5 multiply to 1.8, speeds of 2 and -1 add up to 1, and with no effect left they return
        // to 1 and 0.
        var on = _effects.Where(e => e.Target == target).Select(e => e.Spell.Spell.Lasting!).ToArray();
        (target.SpellDefense, target.SpellSpeed) = (on.Aggregate(1.0, (all, e) => all * e.Defense), on.Sum(e => e.Speed));
        tell("Battle.TroopDefenseFactorUpdated", new { troopId = target.Id, value = target.Defense });
        if (effect.Spell.Spell.Lasting!.Speed != 0) tell("Battle.TroopParamsUpdated", new { troopId = target.Id, @params = target.ShownUnit });
    }

    private void SetBiomass(Fighter target, long value, JsonObject info)
    {
        // A blow may take more than is left; 0 is what marks a troop as fallen.
        target.Biomass = Math.Max(0, value);
        tell("Battle.TroopBiomassUpdated", new { troopId = target.Id, value = target.Biomass });
        Act("Battle.TroopBiomassUpdated", new { troopId = target.Id, value = target.Biomass, info });
    }

    private void Act(string type, object fields) => _actions.Add(Json.Named(type, fields));
}
