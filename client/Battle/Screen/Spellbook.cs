using Containers;
using Engine.Widgets;
using Player;
using QMNet;
using Skills;
using UI;

namespace Quillmere.Battle;

/// <summary>The player's spells. The chosen one then looks for its target on the field.</summary>
public sealed class Spellbook : BattleWindow
{
    private BattleModel battleModel = null!;
    private BattleStateMachine _input = null!;
    private IWarningMessage warningMessage = null!;
    private ITalentManager talentManager = null!;
    private IHeroTalents heroTalents = null!;
    private ItemRenderer _renderer = null!;
    private ImagesContainer spellImages = null!;
    private SpellbookLayout? _layout;

    /// <summary>Another spell was chosen.</summary>
    internal event Action? Changed;

    internal IReadOnlyList<SpellInfo> Spells { get; private set; } = [];
    internal SpellInfo? SelectedSpell { get; private set; }
    internal (int Now, int Most) Mana => (battleModel.PlayerMana, battleModel.PlayerMaxMana);
    internal bool IsEnoughMana => SelectedSpell is { } spell && battleModel.PlayerMana >= spell.cost;

    protected override WindowFrame Frame => (_layout ??= new(this)).Frame;

    private void Initialize(BattleModel model, BattleStateMachine input, IWarningMessage warnings, ITalentManager talents, IHeroTalents learned,
        ItemRenderer renderer, PictureNames pictures)
    {
        (battleModel, _input, warningMessage, talentManager, heroTalents, _renderer) = (model, input, warnings, talents, learned, renderer);
        spellImages = new(pictures, "spells");
        Spells = model.Spells;
    }

    /// <summary>At the first spell that the mana suffices for.</summary>
    public void Open()
    {
        if (Spells.Count == 0)
        {
            warningMessage.Show(Say("spell.empty-error"));
            return;
        }
        if (!_input.CanCast) return;
        Show();
        Select(Spells.FirstOrDefault(s => s.cost <= battleModel.PlayerMana, Spells[0]));
    }

    internal void Select(SpellInfo spell)
    {
        SelectedSpell = spell;
        Changed?.Invoke();
    }

    internal void Cast()
    {
        if (SelectedSpell is not { } spell) return;
        if (!IsEnoughMana)
        {
            warningMessage.Show(Say("battler.spell.nomana"));
            return;
        }
        Hide();
        _input.SpellSelected(spell.spellId);
    }

    protected override void Accept() => Cast();

    /// <summary>How far the hero has learned it: stars within a tier. A spell that nobody teaches has neither.</summary>
    internal (int Stars, int Tier) GetStarsAndTier(SpellInfo spell) => talentManager.GetTalentGroup(spell.typeId) is { } group
        ? (group.GetProgressionIndexes(heroTalents.HasTalent).Item1, Math.Max(0, group.GetCurrentTier(heroTalents.HasTalent))) : (0, 0);

    internal ItemCard Show(ItemCard card, SpellInfo spell)
    {
        var (stars, tier) = GetStarsAndTier(spell);
        return _renderer.SetCustom(card, spellImages.Get(spell.typeId), tier, stars, 0);
    }
}
