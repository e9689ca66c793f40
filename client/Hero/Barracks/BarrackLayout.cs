/*
 * Builds the window of the barracks and keeps it in step with the dialog. Offers and details stand
 * side by side, with the hero's army below. The widgets hold no state of their own: clicks call
 * the dialog or its lists, and ShowOffers and Refresh copy the result back when the dialog raises
 * its events.
 */
using Engine.Widgets;
using UI.Troops;
using static Engine.Widgets.Ui;

namespace UI.Barracks;

internal static class BarrackLayout
{
    /// <summary>
    /// Columns hides the method of that name from the static import, which is why the call below is
    /// written Ui.Columns.
    /// </summary>
    private const int Columns = 4, Rows = 4, Gap = 7, Edge = 8, Bar = 16, Caption = 28;
    /// <summary>
    /// Gaps lie only between cards, hence one is taken off: four columns come to 4 × Size + 21,
    /// plus 16 for both edges and 16 for Bar, so 4 × Size + 53.
    /// </summary>
    private const int ListWidth = Columns * (ArmyCards.Size + Gap) - Gap + 2 * Edge + Bar, ListHeight = Rows * (ArmyCards.Size + Gap) - Gap + 2 * Edge;

    public static WindowFrame Make(Barrack dialog, ItemRenderer renderer, TroopRoom room, BarrackInfo info)
    {
        var offers = new Tiles<ArmyItem>(Columns, ArmyCards.Size, ArmyCards.Size, Gap, MakeOffer);
        RichLabel nobody, leadership;
        GameButton hire, learn, dismiss, hireAll;

        var frame = Window(Say("recruiting.header"), Column(10,
            Ui.Columns(14,
                Column(8,
                    Row(8, Icon("barracks-tent", 22), Text(Say("recruiting.offers"), TextStyle.Caption)).High(Caption),
                    Layers(new ScrollView(offers.Inside(Edge, Edge, Edge, Edge)).Sized(ListWidth, ListHeight),
                        Paragraph("", ListWidth - 60, TextStyle.Dim).Centred().At(Spot.Middle).As(out nobody)).On(Skin.Page, 5, 5)),
                Column(10, info.Fill(), Row(8,
                    Button("", dialog.Hire, ButtonStyle.Agree).Named("barrack.hire").As(out hire),
                    Button(Say("recruiting.button.learn"), dialog.OpenTalentsQuestion, ButtonStyle.Agree, "open-book").Named("barrack.learn").As(out learn),
                    Space(),
                    Button(Say("recruiting.button.dismiss"), dialog.AskToDismiss).Named("barrack.dismiss").As(out dismiss)).FillWide()).FillHigh()),
            Row(8, Icon("swords-emblem", 22), Text(Say("recruiting.army"), TextStyle.Caption), Text("", TextStyle.Count).As(out leadership), Space(),
                Button("", dialog.HireAll, ButtonStyle.Agree).Named("barrack.hire-all").As(out hireAll)).FillWide(),
            ArmyCards.MakeSlots(dialog.HeroArmy, renderer, room)));

        dialog.Barracks.Changed += ShowOffers;
        dialog.Changed += Refresh;
        dialog.WaitingChanged += Refresh;
        // Both run once by hand, as the events raised before the subscriptions were missed.
        ShowOffers();
        Refresh();
        return frame;

        Widget MakeOffer(ArmyItem item)
        {
            var card = ArmyCards.Make(item, renderer, () => dialog.Barracks.Select(item)).Named($"offer.{item.Uid}");
            // Holding a card down lights it and dims the chosen one; the choice itself changes on
            // the click.
            card.PressedChanged += isDown => dialog.Selection.Press(item, isDown);
            return card;
        }

        void ShowOffers() => offers.Items = dialog.Barracks.Cards;

        void Refresh()
        {
            var (panel, isFree) = (dialog.Panel, !dialog.Busy.IsBusy);
            // While the request runs the list is empty as well, so waiting must be ruled out
            // before saying that nobody is here.
            nobody.Visible = dialog.Barracks.Cards.Count == 0 && !dialog.IsWaiting;
            // An empty list with a place means that it hires out nobody known; without a place the
            // offers never arrived.
            nobody.Text = Say(dialog.Barracks.Place == null ? "recruiting.offers.failed" : "recruiting.offers.none");
            leadership.Text = dialog.Leadership;
            Set(hire, panel.Hiring, isFree);
            Set(hireAll, panel.HiringAll, isFree);
            (hire.Visible, learn.Visible) = (!panel.IsLearningNeeded, panel.IsLearningNeeded);
            learn.Enabled = dialog.CanLearn;
            dismiss.Enabled = panel.CanDismiss && isFree;
            Describe();
        }

        void Describe()
        {
            switch (dialog.SelectedItem)
            {
                // The order matters: empty slots are sorted out first, then offers that found no
                // slot. What remains is a troop or a preview in an army slot.
                case null or { IsEmptyItem: true }: info.ClearAll(); break;
                case { IsBarrackUnit: true, Unit: var unit }: info.ShowBarrackUnit(unit); break;
                case var troop: info.ShowHeroArmy(troop); break;
            }
            // Comes after the switch, so the hint is added to the details just shown.
            if (dialog.Panel.IsLearningNeeded) info.ShowHint(Say(dialog.CanLearn ? "recruiting.not-learned" : "recruiting.not-learned.closed"));
        }
    }

    /// <summary>
    /// The caption is set even when the button stays disabled, so the player can still read the
    /// offer while an order is under way.
    /// </summary>
    private static void Set(GameButton button, Offer offer, bool isFree) => (button.Label!.Text, button.Enabled) = (offer.Caption, offer.IsOpen && isFree);
}
