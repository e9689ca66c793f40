/*
 * Builds the widgets of the talents page and keeps them in step with the selector. The player's
 * clicks go to the selector or the dialog, and their events come back to three local functions:
 * Arrange refills the tiles, Reveal scrolls to a card and Describe fills the panel on the right.
 * These functions share the widgets that Make catches in local variables while it puts the page
 * together.
 */
using Engine.Painting;
using Engine.Widgets;
using Skills;
using UI.Profile;
using static Engine.Widgets.Ui;

namespace UI.Talents;

/// <summary>All that can be learned on the left, and on parchment beside it what is chosen there.</summary>
internal static class TalentsPage
{
    /// <summary>
    /// In pixels. The list is 4 * (88 + 8) - 8 + 2 * 8 + 16 = 408 wide: four cards with three gaps,
    /// an edge on both sides and the scroll bar.
    /// </summary>
    private const int Columns = 4, Card = 88, Gap = 8, Edge = 8, ScrollBar = 16, Foot = 34, InfoWidth = 460;

    /// <summary>
    /// The order matters: buttons are made from this list one by one, and the index of a button is
    /// used to look up its type here.
    /// </summary>
    private static readonly (TalentType Type, string Icon, string Text)[] Filters =
    [
        (TalentType.None, "spell-book", "reset"), (TalentType.Unit, "swords-emblem", "units"),
        (TalentType.Spell, "magic-swirl", "spells"), (TalentType.Skill, "round-star", "skills"),
    ];

    public static Widget Make(FullProfile dialog, ItemRenderer renderer, ITroopFactory troops, ITalentManager talentManager)
    {
        var (talents, selector) = (dialog.Talents, dialog.Talents.Selector);
        var routines = Engine.Project.Current.Loop.Routines;
        var tiles = new Tiles<TalentDetailed>(Columns, Card, Card, Gap, MakeCard);
        var choice = new Choice();
        // Assigned by the As calls while the page is built, so the functions below may run only
        // after that.
        TalentInfo info;
        GameButton learn;
        ScrollView view;
        RichLabel warning, price;

        var page = Ui.Columns(14,
            Column(10,
                Row(8, Filters.Select(filter => choice.Add(ToggleButton(Icon(filter.Icon, 22, Tone.TextGold), staysOn: true)
                    .Named($"talents.{filter.Text}").Tip(Say($"talents.filter.{filter.Text}"))))),
                new ScrollView(tiles.Inside(Edge, Edge, Edge, Edge)) { IsModest = true }.Wide(Columns * (Card + Gap) - Gap + 2 * Edge + ScrollBar).As(out view)).FillHigh(),
            Column(12,
                new TalentInfo(talents.Scholar, troops, talentManager, talents.ShowTalentTable, InfoWidth).Wide(InfoWidth).FillHigh().As(out info),
                Row(12,
                    Text("", TextStyle.Count).FillWide().As(out warning),
                    Text("", TextStyle.Count).Tip(Say("talents.price.tip")).As(out price),
                    Button(Say("talents.learn"), talents.LearnClicked, ButtonStyle.Agree).Named("talents.learn").As(out learn))
                    .FillWide().High(Foot)).FillHigh()).FillHigh();

        // Set before the handler is attached, so this cannot start a filtering. Arrange soon
        // replaces it with the filter that the selector has.
        choice.Selected = 0;
        choice.Changed += index => selector.FilterTalents(Filters[index].Type);
        selector.Arranged += Arrange;
        selector.TalentSelected += Describe;
        selector.Sought += Reveal;
        talents.Learner.Learned += info.Flare;
        dialog.WaitingChanged += Describe;
        // The events tell only of later changes, so the present state is shown once by hand.
        Arrange();
        Describe();
        return page;

        Widget MakeCard(TalentDetailed item)
        {
            var card = new ItemCard(Card).Named($"talent.{item.talentGroup.Id}").Tip(() => Tooltip(Markup.Escape(item.talentGroup.Name)));
            card.Click += () => selector.SelectCard(item);
            // An item has one Looks, so the widget made last is the one that follows it.
            item.Looks = () => item.Show(renderer, card);
            item.Looks();
            var badged = Badged(card, out var mark);
            mark.At(Spot.BottomRight); // the stars stand above
            item.Mark?.Dispose(); // that of the widget which scrolled out of sight
            item.Mark = new(item.Badge, mark, routines);
            return badged;
        }

        void Arrange()
        {
            // Found anew from the selector, since the filter may have been changed by other means
            // than these buttons.
            choice.Selected = Array.FindIndex(Filters, filter => filter.Type == selector.Filter);
            tiles.Update(selector.Cards);
            // Back to the top, so a card can be revealed only after the arranging, not before.
            view.Offset = 0;
        }

        void Reveal(TalentDetailed card)
        {
            view.Desktop?.UpdateLayout();
            // The division drops the remainder and so gives the row: the card at index 9 is in row
            // 9 / 4 = 2, and the offset is 2 * 96 = 192. The card must be among those arranged, or
            // First throws.
            view.Offset = selector.Cards.Index().First(at => at.Item == card).Index / Columns * (Card + Gap);
        }

        void Describe()
        {
            // Hidden both for a learned talent and when nothing is selected. In the latter case
            // the other widgets keep what they last showed.
            learn.Visible = selector.Selected is { Learned: false };
            if (selector.Selected is not { } card) return;
            learn.Label!.Text = TalentsDialog.CaptionFor(card);
            // WaitingChanged calls Describe again, which is how the button comes back once the
            // dialog is no longer busy.
            learn.Enabled = !dialog.Busy.IsBusy;
            warning.Text = card.GetNotAvailableWarning();
            warning.Colour = card.Learned ? Tone.Good : Tone.Bad;
            price.Visible = !card.Learned;
            price.Text = talents.Scholar.DescribePrice(card.currentTalent);
            info.Show(card);
        }
    }
}
