using System.Text.Json.Nodes;
using Practice.Doors;

namespace Practice.Battle;

/// <summary>
/// Who stands where and how many are left. Every change is told twice, as clients expect it: at once, for their knowledge,
/// and within the deed that caused it, for their eyes. The second form is what the methods give back.
/// </summary>
internal sealed class Field(Side[] sides, Arena arena, Action<string, object> tell)
{
    public Arena Arena => arena;

    public Side[] Sides => sides;

    public IEnumerable<Fighter> Living => sides.SelectMany(s => s.Fighters).Where(f => f.IsAlive);

    public void Tell(string type, object fields) => tell(type, fields);

    public IEnumerable<Fighter> Enemies(Side side) => Living.Where(f => f.Side != side);

    public Fighter? At(int cell) => Living.FirstOrDefault(f => f.Cell == cell);

    public Dictionary<int, int> Reach(Fighter fighter) => arena.Reach(fighter.Cell, fighter.Speed, fighter.Unit.IsFlying, [.. Living.Select(f => f.Cell)]);

    public JsonObject Place(Fighter fighter, int cell)
    {
        fighter.Cell = cell;
        return Both("Battle.TroopCellIndexUpdated", new { troopId = fighter.Id, value = cell });
    }

    public JsonObject Hurt(Fighter target, Wound wound)
    {
        var before = target.Biomass;
        target.Biomass = Math.Max(0, before - wound.Loss(target));
        var shown = TellBiomass(target, wound.Shown(target, before));
        if (!target.IsAlive) tell("Battle.TroopDestroyed", new { troopId = target.Id });
        return shown;
    }

    private JsonObject TellBiomass(Fighter target, JsonObject info)
    {
        tell("Battle.TroopBiomassUpdated", new { troopId = target.Id, value = target.Biomass });
        return Json.Named("Battle.TroopBiomassUpdated", new { troopId = target.Id, value = target.Biomass, info });
    }

    private JsonObject Both(string type, object fields)
    {
        tell(type, fields);
        return Json.Named(type, fields);
    }
}
