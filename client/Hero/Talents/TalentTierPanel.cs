using Engine.Painting;
using Engine.Widgets;
using Skills;
using static Engine.Widgets.Ui;

namespace UI.Talents;

/// <summary>The tier that the hero has reached with a talent, what the next one costs, and the whole way.</summary>
public sealed class TalentTierPanel : Pile
{
    private readonly Scholar _scholar;
    private readonly RichLabel _tier;
    private readonly StarDisplay _starDisplay;
    private readonly Bar _skillSlider;
    private readonly TierSlider _tierSlider;
    private readonly GameButton _infoButton;

    public TalentTierPanel(Scholar scholar, Action showTable, int width)
    {
        _scholar = scholar;
        Widgets.Add(Column(9,
            Row(10,
                Text("", TextStyle.InkTitle with { Size = 19 }).As(out _tier),
                new StarDisplay().As(out _starDisplay),
                new Bar(Tone.Experience, 21).FillWide().Tip(Say("talents.tier.tip")).As(out _skillSlider),
                Button(Say("talents.levels"), showTable, size: 16).Named("talents.levels").As(out _infoButton)).FillWide(),
            new TierSlider(width).As(out _tierSlider)).Wide(width));
    }

    public void InitWith(TalentDetailed card)
    {
        var talents = card.talentGroup;
        var tiers = talents.GetTalentSequence(TalentTag.Tier);
        Visible = tiers.Count > 0;
        if (!Visible) return;
        _tier.Text = Say("talents.tier").Fill(card.Tier + 1);
        _starDisplay.Show(card.Stars);
        _tierSlider.InitWith(talents, _scholar.HasTalent);
        // The table tells what creatures gain; nothing is known of other things.
        _infoButton.Visible = card.currentTalent.Type == TalentType.Unit;
        var isLast = card.Tier == tiers.Count;
        // Who has not begun yet saves for the first talent.
        var price = card.IsNew ? card.currentTalent.price : tiers[Math.Min(card.Tier, tiers.Count - 1)].price;
        var has = Math.Clamp(_scholar.Has(price.resId), 0, price.value);
        _skillSlider.Share = isLast ? 1 : price.value > 0 ? has / (float)price.value : 0;
        _skillSlider.Text = isLast ? ""
            : $"<sprite name={price.resId}> {ResourceHolderFormat.PriceFormat(has)} / {ResourceHolderFormat.PriceFormat(price.value)}";
    }
}
