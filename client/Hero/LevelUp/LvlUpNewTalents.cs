/*
 * Shows a card for each talent group in which the gained levels open something the hero has not
 * learned. The dialog calls UpdateContent with the span of levels; the old table is thrown away, a
 * new one is built, and the block hides itself when no group qualifies.
 */
using Engine.Widgets;
using Skills;
using UI.Talents;
using static Engine.Widgets.Ui;

namespace UI.LevelUp;

/// <summary>What the hero can learn more of with the new level.</summary>
public sealed class LvlUpNewTalents : Pile
{
    private const int Columns = 6, Card = 76, Gap = 8;

    private readonly ITalentManager _talentManager;
    private readonly Scholar _scholar;
    private readonly ItemRenderer _renderer;
    private readonly Pile _content = Layers();

    public LvlUpNewTalents(ITalentManager talentManager, Scholar scholar, ItemRenderer renderer)
    {
        (_talentManager, _scholar, _renderer) = (talentManager, scholar, renderer);
        Widgets.Add(LvlUpDialogLayout.Block(Text(Say("levelup.talents.caption"), TextStyle.Name), _content));
    }

    public void UpdateContent(LevelSpan levels)
    {
        // A group needs a talent tagged Skill, since Make takes its picture from the first of
        // these, and at least one unlearned talent whose level is among those gained. ToArray runs
        // this test once, for both the table and Visible.
        var groups = _talentManager.GetAllTalentGroups()
            .Where(group => group.GetTalentCount(TalentTag.Skill) > 0
                && group.GetAllTalents().Any(talent => levels.Gains(talent.level) && !_scholar.HasTalent(talent.id))).ToArray();
        _content.Widgets.Clear();
        _content.Widgets.Add(Table(Columns, Gap, Gap, groups.Select(group => Make(group, levels.To))));
        Visible = groups.Length > 0;
    }

    private ItemCard Make(TalentGroup group, int level)
    {
        var talent = new TalentDetailed(group, _scholar);
        var about = $"<color=#FFC327><b>{Markup.Escape(group.Name)}</b></color>\n{Markup.Escape(group.Info)}";
        return _renderer.SetCustom(new ItemCard(Card).Named($"levelup.{group.Id}"), group.GetFirst(TalentTag.Skill).Image, talent.Tier, 0, level).Tip(about);
    }
}
