namespace Practice.Battle;

/// <summary>How the server plays a troop: it shoots if it can, else strikes the weakest enemy within reach, else draws near.</summary>
internal static class Tactics
{
    public static Deed Act(Fight fight)
    {
        if (Wisdom.Cast(fight) is { } spell) return spell;
        var (fighter, field) = (fight.Active, fight.Field);
        var enemies = field.Enemies(fighter.Side).OrderBy(e => e.Biomass).ToArray();
        if (fight.Deeds.CanShoot(fighter, fighter.Cell))
            return fight.Deeds.Attack(fighter, enemies.MaxBy(e => fighter.Unit.Far!.Factor(Arena.Distance(fighter.Cell, e.Cell)))!.Cell);
        if (Array.Find(enemies, e => Arena.Distance(fighter.Cell, e.Cell) == 1) is { } neighbour)
            return fight.Deeds.Attack(fighter, neighbour.Cell);
        var reach = field.Reach(fighter);
        foreach (var enemy in enemies)
        {
            var beside = reach.Where(c => Arena.Distance(c.Key, enemy.Cell) == 1).ToArray();
            if (beside.Length > 0) return fight.Deeds.MoveAndAttack(fighter, beside.MinBy(c => c.Value).Key, enemy.Cell);
        }
        return Approach(fight, fighter, reach.Keys);
    }

    private static Deed Approach(Fight fight, Fighter fighter, IEnumerable<int> reach)
    {
        // Measured in steps around the rocks, or troops would stand behind them for ever.
        var ways = fight.Field.Enemies(fighter.Side).Select(e => fight.Field.Arena.Reach(e.Cell, int.MaxValue, false, [])).ToArray();
        var nearest = reach.Prepend(fighter.Cell).MinBy(c => ways.Min(w => w.GetValueOrDefault(c)));
        return nearest == fighter.Cell ? fight.Deeds.Defend(fighter) : fight.Deeds.Move(fighter, nearest);
    }
}
