using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Skills;
using static Engine.Widgets.Ui;

namespace UI.Talents;

/// <summary>The chosen talents like a page of an illuminated book: a large picture, what they are good for, and what the next one brings.</summary>
public sealed class TalentInfo : Pile
{
    private const int CardHeight = 196, Gap = 16, Emblem = 96;
    private const float FlareTime = .9f;
    private static readonly int _cardWidth = (int)(CardHeight * Standee.Width / Standee.Height);

    private readonly PictureTable _pictures = Engine.Project.Get<PictureTable>();
    private readonly Scholar _scholar;
    private readonly Drawn _talentImage, _flare;
    private readonly StarsIndicator _stars;
    private readonly RichLabel _talentName, _description;
    private readonly Bar _tierBar;
    private readonly TalentProgressBar _starsBar;
    private readonly TalentUnitInfo _unitInfo;
    private readonly Widget _content;
    private Routine? _flaring;

    public TalentInfo(Scholar scholar, ITroopFactory troops, ITalentManager talentManager, int width)
    {
        _scholar = scholar;
        var textWidth = width - _cardWidth - Gap;
        Widgets.Add(Icon("spell-book", Emblem, Tone.ParchmentShade).At(Spot.BottomRight).With(emblem => emblem.Tint *= .6f));
        Widgets.Add(Column(14,
            Ui.Columns(Gap,
                Layers(
                    new Drawn(null, _cardWidth, CardHeight).As(out _talentImage),
                    new Drawn(Skin.Plain(0xFFF0B0), _cardWidth, CardHeight).Hidden().As(out _flare),
                    new StarsIndicator().At(Spot.Bottom).As(out _stars)),
                Column(8,
                    Paragraph("", textWidth, TextStyle.InkTitle).As(out _talentName),
                    Paragraph("", textWidth, TextStyle.Ink).As(out _description),
                    new Bar(Tone.Experience, 21).Wide(textWidth).Tip(Say("talents.price.tip")).As(out _tierBar))),
            new TalentProgressBar().Wide(width).As(out _starsBar),
            new TalentUnitInfo(troops, talentManager, width).As(out _unitInfo)).Wide(width).Hidden().As(out _content));
        this.On(Skin.Parchment, 18, 15);
    }

    public void Show(TalentDetailed card)
    {
        var (talents, talent) = (card.talentGroup, card.currentTalent);
        _content.Visible = true;
        (_talentName.Text, _description.Text) = (Markup.Escape(talents.Name), Markup.Escape(talents.Info));
        _talentImage.Picture = Skin.StandingCard(_pictures[talent.Image.ToString()], Tone.Mix(Tone.Rarity[Math.Min(card.Tier, Tone.Rarity.Count - 1)], Tone.Ink, .4f));
        _stars.SetStarsCount(card.Stars);
        var isUnit = talent.Type == TalentType.Unit;
        (_unitInfo.Visible, _starsBar.Visible) = (isUnit, !isUnit);
        if (isUnit) _unitInfo.SetInfo(card);
        else _starsBar.SetStars(card, talent.Type == TalentType.Skill ? TalentProgressBar.GetLastLevel(talents, talent) : TalentProgressBar.MostStars);
        ShowPrice(card);
    }

    /// <summary>Something was learned.</summary>
    public void Flare()
    {
        _flaring?.Stop();
        _flaring = Engine.Project.Current.Loop.Routines.Run(Fade());
    }

    private void ShowPrice(TalentDetailed card)
    {
        var price = card.currentTalent.price;
        _tierBar.Visible = !card.Learned;
        var has = Math.Min(_scholar.Has(price.resId), price.value);
        _tierBar.Share = price.value > 0 ? has / (float)price.value : 0;
        _tierBar.Text = $"<sprite name={price.resId}> {ResourceHolderFormat.PriceFormat(has)} / {ResourceHolderFormat.PriceFormat(price.value)}";
    }

    private IEnumerator Fade()
    {
        var loop = Engine.Project.Current.Loop;
        _flare.Visible = true;
        for (var left = FlareTime; left > 0; left -= loop.Delta)
        {
            _flare.Tint = Tone.Light(0xFFF0B0, left / FlareTime);
            yield return null;
        }
        _flare.Visible = false;
    }
}
