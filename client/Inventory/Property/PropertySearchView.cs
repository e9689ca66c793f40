/*
 * Shows one of three pages over each other: the filter for items, the filter for resources, or the
 * rows that were found. The constructor builds all three, and Refresh picks one from the state of
 * the search controller. The buttons start or prepare a search there; its Changed event, which
 * PropertyLayout ties to Refresh, then turns the page. Found rows lead back to the dialog, which
 * selects a card or a storage.
 */
using Engine.Painting;
using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace Property;

/// <summary>What the player looks for, and then what was found, place by place.</summary>
internal sealed class PropertySearchView : Pile
{
    private const int RowHeight = 76, Gap = 7, Across = 8;

    private readonly PropertyDialog _dialog;
    private readonly Widget _itemFilter, _resourceFilter, _found;
    private readonly Tiles<SearchRow> _rows;

    public PropertySearchView(PropertyDialog dialog, ItemRenderer renderer)
    {
        _dialog = dialog;
        var search = dialog.Search;
        // The selectors live as long as the view and are read only when the find button is
        // clicked, so the player's choice is still there when he returns to the filters.
        var (slots, qualities, levels) = (new SlotFilterSelector(), new QualityFilterSelector(), new LevelFilter(300));
        // ToArray is needed: the table and the find button both go through this list, and a lazy
        // query would make new toggles each time, so IsOn would be read from toggles that are not
        // on screen.
        var resources = search.Resources.Select(resource =>
        {
            var picture = Project.Get<PictureTable>()[resource.Image.ToString()];
            return (resource.Id, Toggle: ToggleButton(Row(8, Icon(picture.Icon, 24, picture.Colour), Text(Markup.Escape(resource.Name)))).Named($"search.{resource.Id}"));
        }).ToArray();
        _rows = new(1, 0, RowHeight, 4, row => MakeRow(row, renderer));

        Widgets.Add(Column(20,
            Text(Say("property.search.items.caption"), TextStyle.Name),
            Column(8, Text(Say("filters.slot"), TextStyle.Caption), slots),
            Column(8, Text(Say("filters.quality"), TextStyle.Caption), qualities),
            Column(8, Text(Say("filters.level"), TextStyle.Caption), levels),
            Row(12, Find(() => search.StartItemsSearch(new(levels.GetMinLevel(), levels.GetMaxLevel(), qualities.GetQueryMask(), slots.GetQueryMask()))),
                Button(Say("property.search.resources.redirect"), () => search.Prepare(true)).Named("search.resources"))).On(Skin.Page, 24, 20).Fill().As(out _itemFilter));
        // With no toggle on, the set is empty, and ResourceQuery takes that as a wish for all
        // resources.
        Widgets.Add(Column(20,
            Text(Say("property.search.resources.caption"), TextStyle.Name),
            Column(8, Text(Say("filters.resources.caption"), TextStyle.Caption), Table(3, 8, 8, resources.Select(resource => resource.Toggle))),
            Row(12, Find(() => search.StartResourcesSearch(new(resources.Where(resource => resource.Toggle.IsOn).Select(resource => resource.Id).ToHashSet()))),
                Button(Say("property.search.items.redirect"), () => search.Prepare(false)).Named("search.items"))).On(Skin.Page, 24, 20).Fill().As(out _resourceFilter));
        // Searching again clears the results but keeps the kind of search. The ok button selects
        // the storage that the dialog already names.
        Widgets.Add(Column(8,
            Row(12, Text(Say("property.search.result.caption"), TextStyle.Caption), Space(),
                Button(Say("property.search.again"), () => search.Prepare(search.IsForResources), size: 16).Inside(12, 3, 12, 3).Named("search.again"),
                Button(Say("property.search.result.ok"), () => dialog.SelectStorage(dialog.StorageId), size: 16).Inside(12, 3, 12, 3).Named("search.ok")).FillWide(),
            Layers(new ScrollView(_rows.Inside(Across, Across, Across, Across))).On(Skin.Page, 5, 5).Fill()).Fill().As(out _found));
        Refresh();
    }

    public void Refresh()
    {
        // Results is null until something is found, and then IsForResources decides between the
        // two filters. With results, both are hidden.
        var search = _dialog.Search;
        (_itemFilter.Visible, _resourceFilter.Visible) = (search.Results == null && !search.IsForResources, search.Results == null && search.IsForResources);
        _found.Visible = search.Results != null;
        // Null results empty the list, so no rows of an earlier search stay behind the filters.
        _rows.Items = search.Results ?? [];
    }

    private static GameButton Find(Action click) => Button(Say("property.search.button"), click, ButtonStyle.Primary, "magnifying-glass").Named("search.find");

    private Widget MakeRow(SearchRow row, ItemRenderer renderer)
    {
        // A row without cards is the heading of a place. Nine cards in one city make three rows:
        // the heading, seven cards and two. The click passes on the row's StorageId, since the
        // card is made without its place.
        if (row.Cards.Count > 0) return Row(Gap, row.Cards.Select(card => ItemGrid.MakeCard(card, renderer, () => _dialog.SelectCard(card, row.StorageId))));
        var isBag = row.StorageId == PropertyId.BAG;
        return Row(12, Icon(isBag ? "knapsack" : "elven-castle", 34, Tone.TextGold), Text(PropertyId.NameOf(row.StorageId), TextStyle.Name).FillWide(),
            Button(Say(isBag ? "property.goto.bag" : "property.goto.storage"), () => _dialog.SelectStorage(row.StorageId), size: 16).Inside(12, 3, 12, 3)
                .Named($"goto.{row.StorageId}")).Fill();
    }
}
