using Engine;
using QMNet;

namespace Quillmere.Battle;

/// <summary>What is seen of the effects that last, by their ids. One visual may stand for several and goes with the last of them.</summary>
public sealed class ActiveSpells
{
    private readonly Dictionary<string, SpellFX> _active = [];

    public bool Holds(SpellFX spell) => _active.ContainsValue(spell);
    public SpellFX? Find(string effectId) => _active.GetValueOrDefault(effectId);

    /// <summary>A spell that has brought an effect stands for it from now on, in place of any other.</summary>
    public void Add(string effectId, SpellFX spell)
    {
        if (Find(effectId) == spell) return;
        End(effectId);
        _active[effectId] = spell;
    }

    public void Register(BattleEffect effect, Func<SpellFX> make)
    {
        if (_active.ContainsKey(effect.effectId))
        {
            // Nothing is wrong: the spell that has brought it shows it already.
            Log.Info($"trying to add existing effect {effect.effectType} - {effect.effectId}");
            return;
        }
        var spell = make();
        spell.Init(effect);
        _active[effect.effectId] = spell;
    }

    public void End(string effectId)
    {
        if (!_active.Remove(effectId, out var spell)) return;
        spell.Forget(effectId);
        if (!Holds(spell)) spell.End();
    }
}
