/*
 * Holds one toggle for each entry of Regions and keeps at most one of them on when the choice
 * comes from a click or from SelectRegion. Both paths set the toggles first and then go through
 * InvokeEvent, which reads them back, stores SelectedRegion and raises onSelect. Toggles and
 * Regions share their indexes, so position i means the same place in both. BigRegionToggler
 * changes only the arrangement.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Filters things by where they are worn. One place is chosen, or none, and that shows all.</summary>
public class RegionToggler : Pile
{
    /// <summary>
    /// The order matters: toggles are made in it, and BigRegionToggler puts the last entry, Bag,
    /// under the resources caption.
    /// </summary>
    private static readonly (Equipment.Slot Region, string Icon)[] Regions =
    [
        (Equipment.Slot.Head, "visored-helm"), (Equipment.Slot.Neck, "gem-pendant"), (Equipment.Slot.Accessory, "diamond-ring"),
        (Equipment.Slot.LeftHand, "dragon-shield"), (Equipment.Slot.RightHand, "broadsword"), (Equipment.Slot.Torso, "breastplate"),
        (Equipment.Slot.Legs, "boots"), (Equipment.Slot.Back, "wing-cloak"), (Equipment.Slot.Bag, "wood-pile"),
    ];

    public RegionToggler()
    {
        Toggles = [.. Regions.Select(r =>
            ToggleButton(Icon(r.Icon, 24, Engine.Painting.Tone.TextGold)).Tip(Say($"stuffslot.{r.Region}")).Named($"region.{r.Region}"))];
        foreach (var (i, toggle) in Toggles.Index()) toggle.Click += () => Switch(i);
        Widgets.Add(Arrange(Toggles));
    }

    /// <summary>Of a place where things are worn.</summary>
    public static string IconOf(Equipment.Slot region) => Array.Find(Regions, r => r.Region == region).Icon ?? "knapsack";

    /// <summary>The chosen region, or none.</summary>
    public event Action<Equipment.Slot>? onSelect;

    public Equipment.Slot SelectedRegion { get; set; }
    private IReadOnlyList<Toggle> Toggles { get; }

    /// <summary>
    /// Called from the base constructor, so an override can use its argument but not what a derived
    /// constructor's body would set.
    /// </summary>
    protected virtual Widget Arrange(IReadOnlyList<Toggle> toggles) => Row(4, toggles);

    public void SelectRegion(Equipment.Slot region)
    {
        foreach (var (i, toggle) in Toggles.Index()) toggle.IsOn = Regions[i].Region == region;
        InvokeEvent(region);
    }

    public void ClearFilter() => SelectRegion(Equipment.Slot.None);

    /// <summary>Tells nobody.</summary>
    public void ClearToggleItems()
    {
        foreach (var toggle in Toggles) toggle.IsOn = false;
    }

    public bool IsFiltersNotActive() => Toggles.All(toggle => !toggle.IsOn);

    /// <summary>
    /// A region without a toggle gives index -1 and so false, before Toggles is indexed.
    /// </summary>
    public bool IsFilterActive(Equipment.Slot region) =>
        region == Equipment.Slot.None ? IsFiltersNotActive() : Array.FindIndex(Regions, r => r.Region == region) is >= 0 and var i && Toggles[i].IsOn;

    private void InvokeEvent(Equipment.Slot region)
    {
        // If Head is clicked while it is on and so goes off, IsFilterActive(Head) is false, and
        // None is stored and told.
        SelectedRegion = IsFilterActive(region) ? region : Equipment.Slot.None;
        onSelect?.Invoke(SelectedRegion);
    }

    private void Switch(int chosen)
    {
        foreach (var (i, toggle) in Toggles.Index())
            if (i != chosen) toggle.IsOn = false;
        InvokeEvent(Regions[chosen].Region);
    }
}

/// <summary>The same with captions, things and resources apart, and a way back to all.</summary>
public sealed class BigRegionToggler : RegionToggler
{
    protected override Widget Arrange(IReadOnlyList<Toggle> toggles) => Column(7,
        Text(Say("filters.items"), TextStyle.Caption),
        Table(4, 4, 4, toggles.Take(toggles.Count - 1)),
        Text(Say("filters.resources"), TextStyle.Caption),
        Row(10, toggles[^1], Button(Say("filters.reset"), ClearFilter, size: 16).Named("region.reset")));
}
