/*
 * Builds the window in which things pass between the dialog's bag and its reward panel, and keeps
 * its controls in step with the dialog. Make puts the widgets together once; after that the local
 * Describe rewrites the details, the transfer label and both buttons whenever the dialog raises
 * Changed or its Busy state changes. Nothing is remembered here, as Describe reads the selection
 * and the busy state from the dialog each time.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Quests;

/// <summary>What stays on the left, what goes beside it, and the chosen thing on its page.</summary>
internal static class RewardDistributionLayout
{
    private const int GridColumns = 4, Rows = 4, PageWidth = 250;

    public static WindowFrame Make(RewardDistributionDialog dialog, ItemRenderer renderer)
    {
        var info = new ItemInfo(renderer, PageWidth).FillHigh();
        var transfer = Button("", dialog.TransferItem).Named("distribution.transfer");
        var done = Button(Say("rewardscreen.distribution.done"), dialog.AcceptReward, ButtonStyle.Primary).Named("distribution.done").Single();
        var frame = Window(Say("rewardscreen.distribution.tabheader"), Column(14,
            Text(Say("rewardscreen.distribution.description")),
            Columns(14,
                Grid("knapsack", "rewardscreen.distribution.bag", dialog.Bag),
                Grid("trash-can", "rewardscreen.distribution.yourreward", dialog.RewardPanel),
                Column(10, info, transfer.FillWide()).FillHigh()),
            done.At(Spot.Top)));
        dialog.Changed += Describe;
        dialog.Busy.Changed += Describe;
        // No event has come yet, and transfer was made with an empty label, so the first state is
        // written by hand.
        Describe();
        return frame;

        Stack Grid(string icon, string caption, ItemStorage items) => Column(8,
            Row(8, Icon(icon, 22, Tone.TextGold), Text(Say(caption), TextStyle.Caption)), new ItemGrid(items, renderer, GridColumns, Rows));

        void Describe()
        {
            if (dialog.Selected is { } thing) info.Init(thing, isCraft: false);
            else info.SetEmpty();
            transfer.Label!.Text = Say(dialog.IsSelectedInBag ? "rewardscreen.distribution.put" : "rewardscreen.distribution.take");
            transfer.Enabled = dialog.Selected != null && !dialog.Busy.IsBusy;
            done.Enabled = !dialog.Busy.IsBusy;
        }
    }
}
