/*
 * Builds the property window once and keeps it in step with the dialog. Make creates the widgets
 * and subscribes two local functions: Refresh follows the dialog's Changed event and sets the
 * places and the middle pane, while Describe follows SelectionChanged and sets the page about the
 * card. The search view refreshes itself on the search's own event. Buttons change nothing here
 * directly; they call the dialog, and the view follows through these events.
 */
using Engine.Painting;
using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace Property;

/// <summary>On the left all places, in the middle what lies in one of them, or the search, and on the right the chosen card.</summary>
internal static class PropertyLayout
{
    private const int Rows = 6, ListWidth = 240, MiddleWidth = 575, MiddleHeight = 500, PageWidth = 262, RowHeight = 46, ButtonHeight = 36;

    public static WindowFrame Make(PropertyDialog dialog, ItemRenderer renderer)
    {
        RichLabel name, caption;
        // The place and the search lie in the same layers, and Refresh makes just one of them
        // visible. Both are assigned inside the expression below, so the local functions may use
        // them only after it.
        Widget place;
        GameButton drop, put;
        var info = new ItemInfo(renderer, PageWidth).FillHigh();
        var search = new PropertySearchView(dialog, renderer);
        var places = new Tiles<string>(1, 0, RowHeight, 4, id => MakePlace(dialog, id));

        var frame = Window(Say("property.tab"), Ui.Columns(14,
            Column(8, Text(Say("property.places"), TextStyle.Caption),
                Layers(new ScrollView(places.Inside(6, 6, 6, 6))).On(Skin.Page, 5, 5).Wide(ListWidth).FillHigh()).FillHigh(),
            Layers(
                Column(8, Text("", TextStyle.Caption).As(out name), new ItemGrid(dialog.Items, renderer, PropertyQueryController.Columns, Rows)).As(out place),
                search.Fill()).Sized(MiddleWidth, MiddleHeight),
            Column(8, Paragraph("", PageWidth + 36, TextStyle.Caption).As(out caption), info,
                Button(Say("property.button.puton"), dialog.PutOn, ButtonStyle.Agree).Single().Named("property.puton").High(ButtonHeight).FillWide().As(out put),
                Button(Say("property.button.drop"), dialog.DropItem).Single().Named("property.drop").High(ButtonHeight).FillWide().As(out drop)).FillHigh()));

        dialog.Changed += Refresh;
        dialog.Search.Changed += search.Refresh;
        dialog.SelectionChanged += Describe;
        // The events report only later changes, so both functions run once by hand to fill the
        // labels and the list before the window is returned.
        Refresh();
        Describe();
        return frame;

        void Refresh()
        {
            // The four fixed entries come first, then the cities. "search" is not a storage:
            // MakePlace gives it its own icon, text and click.
            places.Items = [PropertyId.BAG, "search", PropertyId.CRAFT, PropertyId.MARKET, .. dialog.Storages.StorageList];
            name.Text = PropertyId.NameOf(dialog.StorageId);
            (place.Visible, search.Visible) = (!dialog.IsSearching, dialog.IsSearching);
        }

        void Describe()
        {
            // Show must come before the reason is set further down, because it initialises the
            // same panel for the card.
            caption.Text = PropertyInfo.Show(info, dialog);
            (put.Visible, drop.Visible) = (dialog.Wearable != null, dialog.CanDrop);
            // While an order is running both buttons stay visible but cannot be pressed, so a
            // second order is not given from here.
            put.Enabled = drop.Enabled = !dialog.Busy.IsBusy;
            // Leaves early when there is nothing to wear or nothing against wearing it. Otherwise
            // the button stays in sight, disabled, and the panel says why.
            if (dialog.Wearable is not { } thing || dialog.CanPutOn(thing, out var reason)) return;
            put.Enabled = false;
            info.SetInfo(reason);
        }
    }

    private static Widget MakePlace(PropertyDialog dialog, string id)
    {
        var storage = dialog.Storages.GetStorage(id);
        // What is worn counts as used in the bag, so it is taken off both numbers: 25 used of 40
        // slots with 5 worn reads 20/35. The storage is read only in the last case, for a city.
        var (icon, about) = id switch
        {
            PropertyId.BAG => ("knapsack", $"{dialog.Bag.UsedSlots - dialog.WornSlots}/<color=#F5BB26>{dialog.Bag.Slots - dialog.WornSlots}</color>"),
            "search" => ("magnifying-glass", ""),
            PropertyId.CRAFT => ("anvil", $"{dialog.Storages.GetCraftingStates().Count()}"),
            PropertyId.MARKET => ("price-tag", $"{dialog.Storages.GetMarketLots().Count()}"),
            _ => ("elven-castle", $"<sprite name=anvil> {storage.crafting.Count}  <sprite name=price-tag> {storage.GetLotCount()}"),
        };
        // The skin is chosen by a function of the dialog's present state. During a search the
        // search row is marked, although StorageId still names a place.
        var button = new GameButton(touch => id == (dialog.IsSearching ? "search" : dialog.StorageId) ? Skin.RowChosen : touch == Touch.Rest ? Skin.RowOdd : Skin.RowOver)
        {
            Content = Row(10, Icon(icon, 24, Tone.TextGold), Text(id == "search" ? Say("property.group.search") : PropertyId.NameOf(id)).FillWide(),
                Text(about, TextStyle.Count with { Size = 14 })).FillWide().At(Spot.Left).FillWide(),
        };
        button.Click += () =>
        {
            if (id == "search") dialog.StartSearch();
            else dialog.SelectStorage(id);
        };
        return button.Inside(10, 4, 10, 4).Fill().Named($"property.{id}");
    }
}
