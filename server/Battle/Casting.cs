/*
 * Casts leaders' spells and wears down the effects they leave on troops or on the ground. Order is
 * the way in for a leader's own choice and takes the price; Cast does the work without asking for
 * mana. Both spells and effects act through Touch on the field, which gathers the resulting
 * actions until TakeActions hands them over for one message. Wear has to run once a round for
 * effects to act and expire.
 */
using System.Text.Json.Nodes;
using Practice.Catalogues;
using Practice.Doors;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>What leaders can do: one spell in each round. The troop whose turn it is then still has it.</summary>
internal sealed class Casting(Field field)
{
    private const double Aftereffect = 1.5;

    /// <summary>
    /// The target is checked here although Cast checks it again, because mana and the round's one
    /// spell are spent before Cast, and a refused target must cost neither.
    /// </summary>
    public Deed Order(Side side, string spellId, int cell, string troopId)
    {
        var spell = Array.Find(side.Spells, s => s.Id == spellId) ?? throw new Refusal("spell.unknown", "The hero does not know this spell.");
        if (side.SpellsCast > 0) throw new Refusal("spell.again", "One spell a round is enough.");
        if (side.Mana < spell.Spell.Mana) throw new Refusal("spell.mana", "There is not enough mana.");
        CheckTarget(side, spell.Spell, cell, troopId);
        field.Tell("Battle.ManaUpdated", new { participantId = side.Reference, value = side.Mana -= spell.Spell.Mana });
        field.Tell("Battle.SpellCountUpdated", new { participantId = side.Reference, value = ++side.SpellsCast });
        return Cast(side, spell, cell, troopId);
    }

    /// <param name="troopId">Whom to carry to the cell, for spells that carry.</param>
    public Deed Cast(Side side, Spells.Known known, int cell, string troopId)
    {
        var spell = known.Spell;
        CheckTarget(side, spell, cell, troopId);
        // The troop is moved before anything else, and Around finds no targets for this kind of
        // spell.
        if (spell.Target == "TroopAndCell") field.Teleport(Ally(side, troopId)!, cell);
        foreach (var target in Around(side, spell, cell)) Touch(side, known, target, spell.Harm, spell.Heal);
        // Targets are looked up anew after the first harm, so troops that have just fallen get no
        // lasting effect. An effect on the ground keeps only the cell, and whoever stands near it
        // is sought each round.
        if (spell.Lasting is { IsOnGround: true }) field.Add(new(known, side, null, cell));
        else if (spell.Lasting != null)
            foreach (var target in Around(side, spell, cell)) field.Add(new(known, side, target, cell));
        // Told even when it has hit nobody: the caster waits for it.
        Tell(Store.NewId("cast"), known, side, side.Reference, field.TakeActions());
        // The turn is not ended, so the troop whose turn it is can still act.
        return new(spell.Seconds, false);
    }

    /// <summary>A round has passed for all that spells have left.</summary>
    /// <returns>How many seconds there is something to see.</returns>
    public double Wear()
    {
        var seconds = 0.0;
        // Walks over a copy, because effects are removed from the field on the way.
        foreach (var effect in field.Effects.ToArray())
        {
            // Its troop may have fallen to the one before.
            if (!field.Effects.Contains(effect)) continue;
            var lasting = effect.Spell.Spell.Lasting!;
            foreach (var target in effect.Target is { } only ? [only] : Around(effect.Caster, effect.Spell.Spell, effect.Cell))
                Touch(effect.Caster, effect.Spell, target, lasting.Harm, lasting.Heal);
            // An effect with 3 rounds left acts three times and goes after the third. Its own harm
            // may have removed it already, hence the second look.
            if (--effect.RoundsLeft <= 0 && field.Effects.Contains(effect)) field.Remove(effect);
            if (field.TakeActions() is not { Length: > 0 } actions) continue;
            // Nobody casts now: the spell goes on by itself.
            Tell(effect.Id, effect.Spell, effect.Caster, null, actions);
            // Only effects that hurt or heal take time to watch: two of them with something to
            // show make 3 seconds, while one that merely runs out adds none.
            if (lasting.Harm + lasting.Heal > 0) seconds += Aftereffect;
        }
        return seconds;
    }

    private void Tell(string id, Spells.Known spell, Side caster, object? participant, JsonObject[] actions) => field.Tell("Battle.Spelled", new
    {
        id,
        fxId = spell.Spell.Id,
        spellId = spell.Spell.Id,
        spellLevel = spell.Level,
        participantId = participant,
        caster = caster.Reference,
        actions,
    });

    /// <summary>
    /// Kind spells find the caster's own side and others the enemy, within Range of the cell; a
    /// range of 0 leaves only the troop on the cell itself.
    /// </summary>
    private Fighter[] Around(Side caster, Spells.Spell spell, int cell) => spell.Target == "TroopAndCell" ? [] :
        [.. field.Living.Where(f => (f.Side == caster) == spell.IsKind && Arena.Distance(f.Cell, cell) <= spell.Range)];

    /// <summary>
    /// Harm and heal are shares of the target's whole biomass, scaled by the spell's power. With a
    /// biomass of 1000, a power of 1.2 and a harm of .5, the blow is 600 before Wound.ByMagic.
    /// Fractions are cut off.
    /// </summary>
    private void Touch(Side caster, Spells.Known spell, Fighter target, double harm, double heal)
    {
        var whole = target.WholeBiomass * spell.Power;
        if (heal > 0) field.Heal(target, (long)(whole * heal));
        if (harm > 0) field.Hurt(target, Wound.ByMagic((long)(whole * harm), target, caster));
    }

    /// <summary>
    /// Spells with any other target need only a cell within bounds, so they may be aimed at empty
    /// ground or a rock.
    /// </summary>
    private void CheckTarget(Side side, Spells.Spell spell, int cell, string troopId)
    {
        var isFit = spell.Target switch
        {
            "Ally" => field.At(cell)?.Side == side,
            "Opponent" => field.At(cell) is { } target && target.Side != side,
            "TroopAndCell" => Ally(side, troopId) != null && field.Arena.IsFree(cell) && field.At(cell) == null,
            _ => Arena.IsInside(cell),
        };
        if (!isFit) throw new Refusal("spell.target", "The spell finds nobody there.");
    }

    private static Fighter? Ally(Side side, string troopId) => side.Fighters.Find(f => f.Id == troopId && f.IsAlive);
}
