/*
 * Shows one talent card as a page: picture, initial and name, description, and below them either
 * the figures of a creature or a bar of stars. The constructor builds all widgets once and hides
 * them; Show fills them from a card and reveals them, choosing the variant by the talent's type.
 * Lay then divides the width between picture and text. Flare runs apart from this, as a routine
 * that fades light over the picture Show has set.
 */
using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Skills;
using static Engine.Widgets.Ui;

namespace UI.Talents;

/// <summary>The chosen talents like a page of an illuminated book: a large picture, what they are good for, and what the next one brings.</summary>
public sealed class TalentInfo : Pile
{
    /// <summary>Creatures have more to tell, so their picture is smaller.</summary>
    private const int UnitHeight = 200, PictureHeight = 264;
    private const int Gap = 14, InitialGap = 4, Emblem = 72, Edge = 25;
    private const float FlareTime = 1.2f;

    private readonly PictureTable _pictures = Engine.Project.Get<PictureTable>();
    private readonly Drawn _talentImage, _radiance, _flare, _initialGround;
    private readonly StarsIndicator _stars;
    private readonly RichLabel _initial, _talentName, _description;
    private readonly TalentProgressBar _starsBar;
    private readonly TalentUnitInfo _unitInfo;
    private readonly TalentTierPanel _tiers;
    private readonly Widget _content, _emblem;
    private readonly int _width;
    private Routine? _flaring;

    public TalentInfo(Scholar scholar, ITroopFactory troops, ITalentManager talentManager, Action showTable, int width)
    {
        // Comes first because the unit info, the bar and the tier panel are all built to this
        // inner width.
        _width = width - 2 * Edge;
        // Made before the tree below, which places its Stats beside the picture and the rest of it
        // underneath.
        _unitInfo = new TalentUnitInfo(troops, talentManager, _width);
        Widgets.Add(new Drawn(Illumination.Border, 0, 0) { Width = null, Height = null }.Fill());
        Widgets.Add(Layers(
            Icon("spell-book", Emblem, Tone.ParchmentShade).At(Spot.Bottom).With(emblem => emblem.Tint *= .6f).As(out _emblem),
            Column(12,
                Ui.Columns(Gap,
                    Layers(
                        new Drawn(Illumination.Radiance, 0, 0).Hidden().As(out _radiance),
                        new Drawn(null, 0, 0).As(out _talentImage),
                        new Drawn(null, 0, 0).Hidden().As(out _flare),
                        new StarsIndicator().At(Spot.Bottom).As(out _stars)),
                    Column(7,
                        Row(InitialGap,
                            Illumination.Initial(out _initial, out _initialGround),
                            Paragraph("", 0, TextStyle.InkTitle with { Size = 27 }).As(out _talentName)),
                        Paragraph("", 0, TextStyle.Ink).As(out _description),
                        _unitInfo.Stats)),
                new TalentProgressBar().Wide(_width).As(out _starsBar),
                _unitInfo),
            new TalentTierPanel(scholar, showTable, _width).At(Spot.BottomLeft).As(out _tiers))
            .Wide(width).FillHigh().Inside(Edge, Edge - 3, Edge, Edge - 3).Hidden().As(out _content));
        this.On(Skin.Parchment);
    }

    public void Show(TalentDetailed card)
    {
        var (talents, talent) = (card.talentGroup, card.currentTalent);
        _content.Visible = true;
        // Split before escaping, or the cut could fall inside an escape sequence.
        var (initial, rest) = Illumination.Split(talents.Name);
        (_initial.Text, _talentName.Text, _description.Text) = (Markup.Escape(initial), Markup.Escape(rest), Markup.Escape(talents.Info));
        _initialGround.Picture = Illumination.Ground(talent.Type switch { TalentType.Unit => 0x8A2418, TalentType.Spell => 0x5A3A92, _ => 0x234F8E });
        // Tiers beyond the end of the palette keep its last colour.
        var side = Tone.Mix(Tone.Rarity[Math.Min(card.Tier, Tone.Rarity.Count - 1)], Tone.Ink, .4f);
        // The flare is the same picture, so its light has the outline of the card.
        _talentImage.Picture = _flare.Picture = Skin.StandingCard(_pictures[talent.Image.ToString()], side);
        _stars.SetStarsCount(card.Stars);
        var isUnit = talent.Type == TalentType.Unit;
        // Stats stands in another column than _unitInfo and would not vanish with it, so both are
        // switched.
        _unitInfo.Visible = _unitInfo.Stats.Visible = isUnit;
        _starsBar.Visible = !isUnit;
        // The tier panel hides itself when there are no tier talents, and the emblem then fills
        // the foot of the page.
        _emblem.Visible = talents.GetTalentCount(TalentTag.Tier) == 0;
        Lay(isUnit ? UnitHeight : PictureHeight);
        if (isUnit) _unitInfo.SetInfo(card);
        else _starsBar.SetStars(card);
        _tiers.InitWith(card);
    }

    /// <summary>Something was learned.</summary>
    public void Flare()
    {
        // Two fades at once would fight over the tints, and the older would hide the light before
        // the younger is done.
        _flaring?.Stop();
        _flaring = Engine.Project.Current.Loop.Routines.Run(Fade());
    }

    private void Lay(int height)
    {
        // The width follows from the height in the proportions of Standee; picture, rays and flare
        // must get the same size to cover each other.
        var wide = (int)(height * Standee.Width / Standee.Height);
        _talentImage.Sized(wide, height);
        _radiance.Sized(wide, height);
        _flare.Sized(wide, height);
        // What the picture leaves goes to the text: of 450, a picture 150 wide leaves 286 for the
        // description and 236 for the name beside its initial.
        _description.Width = _width - wide - Gap;
        _talentName.Width = _description.Width - Illumination.InitialSize - InitialGap;
    }

    private IEnumerator Fade()
    {
        var loop = Engine.Project.Current.Loop;
        _flare.Visible = _radiance.Visible = true;
        // One pass per frame. The share falls from 1 and is .5 when .6 is left; the loop ends
        // before it could drop below 0, and the widgets are hidden again.
        for (var left = FlareTime; left > 0; left -= loop.Delta)
        {
            var share = left / FlareTime;
            (_flare.Tint, _radiance.Tint) = (Tone.Light(0xFFF0B0, share), Color.White * share);
            yield return null;
        }
        _flare.Visible = _radiance.Visible = false;
    }
}
