/*
 * Lays out the bag as a filtered grid beside a panel for the chosen thing and a button to put it
 * on. Choices flow from the filter and the grid into dialog.Bag, whose events come back to two
 * local handlers: Refresh decides on the message for an empty filter, Describe on the panel and
 * the button. Both run once by hand at the end, so that the page starts out matching the bag.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;
using Slot = Equipment.Slot;

namespace UI.Profile;

/// <summary>The bag, and on parchment beside it the thing that is chosen there.</summary>
internal static class BagPage
{
    private const int Columns = 7, Rows = 5, InfoWidth = 250, HintWidth = 180, LoadWidth = 150, MessageWidth = 300;

    public static Widget Make(FullProfile dialog, ItemRenderer renderer)
    {
        var bag = dialog.Bag;
        var info = new ItemInfo(renderer, InfoWidth).Fill();
        var filter = new RegionToggler();
        RichLabel nothing, hint;
        GameButton equip;
        Widget place;

        var page = Column(12,
            Row(14, Text(Say("filters"), TextStyle.Caption), filter, Space(), Icon("knapsack", 22), dialog.BagLoad.Wide(LoadWidth)).FillWide(),
            Ui.Columns(14,
                Layers(new ItemGrid(bag.Things, renderer, Columns, Rows),
                    Paragraph(Say("bag.filter.empty"), MessageWidth, TextStyle.Dim).Centred().At(Spot.Middle).As(out nothing)),
                Column(12,
                    Layers(info, Paragraph(Say("bag.info"), HintWidth, TextStyle.Ink).Centred().At(Spot.Bottom, bottom: 34).As(out hint)).FillHigh(),
                    Layers(Button(Say("bag.equipment.equip"), dialog.PutOnChosen, ButtonStyle.Agree).Named("bag.equip").As(out equip))
                        .High(46).As(out place)).FillHigh())).At(Spot.Top);

        filter.onSelect += bag.FilterItems;
        // The bag also drops its filter by itself when a thing is taken off, so the toggles must
        // follow it here.
        bag.FilterCleared += filter.ClearToggleItems;
        bag.Things.Changed += Refresh;
        bag.SelectionChanged += Describe;
        dialog.WaitingChanged += Describe;
        Refresh();
        Describe();
        return page;

        // An empty bag without a filter brings no message; it is meant for a filter that nothing
        // passes.
        void Refresh() => nothing.Visible = bag.Filter != Slot.None && bag.Things.Cards.Count == 0;

        void Describe()
        {
            var thing = bag.Selected?.Thing;
            (place.Visible, hint.Visible) = (thing != null && thing.slot != Slot.Bag, thing == null);
            // CanPutOn stands first so that the reason is filled in even while the dialog is busy;
            // the panel shows it below. With nothing chosen it returns false.
            equip.Enabled = bag.CanPutOn(out var reason) && !dialog.Busy.IsBusy;
            if (thing == null)
            {
                info.SetEmpty();
                return;
            }
            info.Init(thing, false);
            info.SetInfo(reason);
        }
    }
}
