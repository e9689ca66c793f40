using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Inventory;

internal static class StorageLayout
{
    private const int Rows = 5, PageWidth = 262, LoadWidth = 124, DeedWidth = 144, DeedHeight = 34;

    /// <param name="title">Says which storage it is.</param>
    /// <param name="more">What else the storage offers, beside its bar.</param>
    public static Widget Make(StorageDesk desk, Widget title, ItemRenderer renderer, BagEmptyFilter empty, Widget? more = null, int columns = 5)
    {
        var (storage, bag, selection) = (desk.Storage, desk.PlayerBag, desk.Selection);
        var info = new ItemInfo(renderer, PageWidth).FillHigh();
        var filter = new RegionToggler();
        var storageLoad = new LoadState();
        (SellableItem?, string) offered = default;
        var deeds = Enum.GetValues<DeedPlace>().Select(_ => Layers().Sized(DeedWidth, DeedHeight)).ToArray();

        var page = Ui.Columns(14,
            Column(10,
                Row(14, Text(Say("filters"), TextStyle.Caption), filter, Space(), empty).FillWide(),
                Ui.Columns(14, List(title, storage, storageLoad, more), List(Caption("knapsack", Say("storage.bag")), bag, desk.BagLoad, null))),
            Column(8, info, Table(2, 8, 6, deeds)).FillHigh());

        filter.onSelect += slot =>
        {
            storage.FilterSlots(slot);
            bag.FilterSlots(slot);
        };
        empty.OnSwitch += HideEmpty;
        selection.Changed += Describe;
        desk.Changed += () =>
        {
            if (desk.Shown == null) filter.ClearFilter(); // the next visit shows all
            Refresh();
        };
        storage.Changed += Refresh;
        HideEmpty();
        Describe();
        Refresh();
        return page;

        Stack List(Widget caption, ItemStorage items, Bar load, Widget? beside) => Column(8,
            Row(8, caption, Space(), load.Wide(LoadWidth), beside).High(28).FillWide(),
            new ItemGrid(items, renderer, columns, Rows));

        void HideEmpty() => storage.HidesEmptySlots = bag.HidesEmptySlots = !empty.IsEnabled;

        void Refresh()
        {
            storageLoad.Visible = desk.Shown != null;
            more?.Visible = desk.Shown != null;
            if (desk.Shown is { Room: var room }) storageLoad.Show(room.ThingLoad, room.UsedSlots, room.Slots, room.Fullest);
        }

        void Describe()
        {
            StorageInfo.Show(info, desk);
            Deed[] possible = [.. desk.Deeds];
            var now = (selection.Selected, string.Join(' ', possible.Select(deed => deed.Name)));
            if (now == offered) return; // the player may be pressing one while an amount changes
            offered = now;
            foreach (var place in deeds) place.Widgets.Clear();
            foreach (var deed in possible) deeds[(int)deed.Place].Widgets.Add(MakeButton(deed));
        }
    }

    /// <summary>The name of a storage over its cards.</summary>
    public static Stack Caption(string icon, string name) => Row(8, Icon(icon, 22, Tone.TextGold), Text(name, TextStyle.Caption));

    /// <summary>The next card is chosen as soon as an order is given: the second half of a double click is not meant for it.</summary>
    private static GameButton MakeButton(Deed deed) =>
        Button(deed.Caption, deed.Act, deed.Style, size: 18).Inside(8, 4, 8, 4).Fill().Single().Named("storage." + deed.Name);
}
