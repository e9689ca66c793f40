using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Inventory;

internal static class StorageLayout
{
    private const int Columns = 5, Rows = 6, PageWidth = 262, LoadWidth = 150, DeedWidth = 144;

    public static WindowFrame Make(StorageDialog dialog, ItemRenderer renderer, BagEmptyFilter empty)
    {
        var (storage, bag, selection) = (dialog.Storage, dialog.PlayerBag, dialog.Selection);
        var info = new ItemInfo(renderer, PageWidth).FillHigh();
        var filter = new RegionToggler();
        var storageLoad = new Bar(Tone.Experience);
        GameButton enlarge;
        Stack deeds;

        var frame = Window(Say("storage.header"), Column(10,
            Row(14, Text(Say("filters"), TextStyle.Caption), filter, Space(), empty).FillWide(),
            Columns(14,
                List("open-chest", Say("storage.header"), storage, storageLoad,
                    RoundButton("upgrade", 28, dialog.OpenBuyStorageDialog, Say("storage.buy.tip")).Named("storage.buy").As(out enlarge)),
                List("knapsack", Say("storage.bag"), bag, dialog.BagLoad, null),
                Column(8, Row(0, Text(Say("storage.item.info.header"), TextStyle.Caption)).High(28), info, Column(8).As(out deeds)).FillHigh())));

        filter.onSelect += slot =>
        {
            storage.FilterSlots(slot);
            bag.FilterSlots(slot);
        };
        empty.OnSwitch += HideEmpty;
        selection.Changed += Describe;
        dialog.Changed += () =>
        {
            if (dialog.Shown == null) filter.ClearFilter(); // the next visit shows all
            Refresh();
        };
        storage.Changed += Refresh;
        HideEmpty();
        Describe();
        Refresh();
        return frame;

        Stack List(string icon, string name, ItemStorage items, Bar load, Widget? more) => Column(8,
            Row(8, Icon(icon, 22, Tone.TextGold), Text(name, TextStyle.Caption), Space(), load.Wide(LoadWidth), more).High(28).FillWide(),
            new ItemGrid(items, renderer, Columns, Rows));

        void HideEmpty() => storage.HidesEmptySlots = bag.HidesEmptySlots = !empty.IsEnabled;

        void Refresh()
        {
            storageLoad.Visible = enlarge.Visible = dialog.Shown != null;
            if (dialog.Shown is not { Room: var room }) return;
            (storageLoad.Share, storageLoad.Text) = (room.UsedSlots / (float)Math.Max(1, room.Slots), $"{room.UsedSlots} / {room.Slots}");
            storageLoad.Colour = room.FreeSlots > 0 ? Tone.Experience : Tone.Bad;
        }

        void Describe()
        {
            StorageInfo.Show(info, dialog);
            deeds.Widgets.Clear();
            foreach (var pair in dialog.Deeds.Chunk(2))
                deeds.Widgets.Add(Row(8, pair.Select(MakeButton)));
        }
    }

    private static GameButton MakeButton(Deed deed) => Button(deed.Caption, deed.Act, deed.Style, size: 18)
        .Inside(8, 6, 8, 6).With(button => button.MinWidth = DeedWidth).Named("storage." + deed.Name);
}
