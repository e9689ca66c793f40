using Practice.Catalogues;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>What a spell has left on a troop or, where there is none, on a cell and around it.</summary>
internal sealed class Effect(Spells.Known spell, Side caster, Fighter? target, int cell)
{
    public string Id { get; } = Store.NewId("effect");

    public Spells.Known Spell => spell;

    public Side Caster => caster;

    public Fighter? Target => target;

    public int Cell => target?.Cell ?? cell;

    public int RoundsLeft { get; set; } = spell.Spell.Lasting!.Rounds;

    public object Shown => new
    {
        effectId = Id,
        effectType = spell.Spell.Id,
        target = target == null ? (object)new { cellIndex = cell } : new { troopId = target.Id },
        spellInfo = new { spellTypeId = spell.Spell.Id, range = target == null ? spell.Spell.Range : 0, caster = caster.Reference },
    };
}
