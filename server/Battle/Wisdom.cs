/*
 * Decides what a leader casts and where. Cast is asked before a troop acts, and null leaves the
 * turn to the troop. It and Aim both take the first target from Worthy's sorted list; when that is
 * empty Cast tries the next spell, while Aim settles for a living troop of the fitting side.
 */
using Practice.Catalogues;

namespace Practice.Battle;

/// <summary>How the server has its leaders cast: where a spell does most, and not at all where it would do little.</summary>
internal static class Wisdom
{
    private const double Eagerness = .35, WorthHealing = .8;

    public static Deed? Cast(Fight fight)
    {
        var side = fight.Active.Side;
        // A side that has cast gets no further spell here; otherwise about 35 calls in 100 go on.
        if (side.SpellsCast > 0 || Random.Shared.NextDouble() > Eagerness) return null;
        foreach (var spell in side.Spells.Where(s => s.Spell.Mana <= side.Mana && s.Spell.Target != "TroopAndCell"))
            if (Worthy(fight.Field, side, spell.Spell).FirstOrDefault() is { } target) return fight.Casting.Order(side, spell.Id, target.Cell, "");
        return null;
    }

    /// <summary>Some target, be it worth it or not.</summary>
    public static (int Cell, string TroopId) Aim(Field field, Side side, Spells.Spell spell)
    {
        var target = Worthy(field, side, spell).FirstOrDefault() ?? field.Living.First(f => (f.Side == side) == spell.IsKind);
        if (spell.Target != "TroopAndCell") return (target.Cell, "");
        var ally = field.Living.First(f => f.Side == side);
        var free = field.Arena.Reach(ally.Cell, Arena.Columns, true, [.. field.Living.Select(f => f.Cell)]).Keys;
        return (free.MaxBy(c => Arena.Distance(c, ally.Cell)), ally.Id);
    }

    /// <summary>
    /// Healing takes the greatest loss first, harm the greatest biomass. A troop at 700 of 1000 may
    /// be healed (below 800), one at 850 not. Troops already under the same spell are left out, so
    /// its lasting effect is not laid on twice.
    /// </summary>
    private static IEnumerable<Fighter> Worthy(Field field, Side side, Spells.Spell spell) => field.Living
        .Where(f => (f.Side == side) == spell.IsKind)
        .Where(f => spell.Heal == 0 || f.Biomass < f.WholeBiomass * WorthHealing)
        .Where(f => !field.Effects.Any(e => e.Target == f && e.Spell.Spell == spell))
        .OrderByDescending(f => spell.Heal > 0 ? f.WholeBiomass - f.Biomass : f.Biomass);
}
