/*
 * Widgets for choosing quality, slot and level, whose state callers turn into a query. The two
 * mask selectors only supply faces and bits to FilterSelector, which owns the toggles and adds up
 * those that are on. LevelFilter reads its bounds straight from the slider, and DropdownSlotFilter
 * turns the index of an option into a slot and reports it by event.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;
using Slot = Equipment.Slot;

namespace UI;

/// <summary>Toggles of which any number can be on; together they are the mask of a query.</summary>
public abstract class FilterSelector : Pile
{
    private readonly (Toggle Toggle, int Bits)[] _filters;

    protected FilterSelector(string name, IEnumerable<(Widget Face, string Tip, int Bits)> filters)
    {
        // Put into an array at once: running the query again would make other toggles than those
        // in the row, and Mask would read the wrong ones.
        _filters = [.. filters.Select(f => (ToggleButton(f.Face).Tip(f.Tip).Named($"{name}.{f.Bits}"), f.Bits))];
        Widgets.Add(Row(4, _filters.Select(f => f.Toggle)));
    }

    /// <summary>
    /// A sum equals the mask only as long as no two filters share a bit. Qualities 1 and 3 give 2 +
    /// 8 = 10; nothing on gives 0.
    /// </summary>
    protected int Mask => _filters.Where(f => f.Toggle.IsOn).Sum(f => f.Bits);

    public void Clear()
    {
        foreach (var (toggle, _) in _filters) toggle.IsOn = false;
    }
}

/// <summary>One bit for each quality.</summary>
public sealed class QualityFilterSelector() : FilterSelector("quality", Tone.Rarity.Select((_, i) =>
    ((Widget)new Drawn(Skin.Card(i, false), 22, 22), "", 1 << (i + 1))))
{
    public int GetQueryMask() => Mask;
}

/// <summary>
/// The enum values themselves serve as bits, so a new slot needs a bit of its own.
/// </summary>
public sealed class SlotFilterSelector() : FilterSelector("slot", Enum.GetValues<Slot>().Where(slot => slot is not (Slot.None or Slot.Bag)).Select(slot =>
    ((Widget)Icon(RegionToggler.IconOf(slot), 22, Tone.TextGold), Equipment.GetSlotName(slot), (int)slot)))
{
    public Slot GetQueryMask() => (Slot)Mask;
}

/// <summary>From one level to another.</summary>
public sealed class LevelFilter : Pile
{
    private const int Lowest = 1, Highest = 50;
    private readonly Slider _levelFilterSlider = new(Lowest, Highest, range: true) { Step = 1 };
    private readonly RichLabel _text = Text("", TextStyle.Count);

    public LevelFilter(int width = 190)
    {
        Widgets.Add(Row(10, _levelFilterSlider.Wide(width), _text));
        _levelFilterSlider.Changed += _ => Write();
        Clear();
    }

    public int GetMinLevel() => (int)_levelFilterSlider.Low;
    /// <summary>0 for no limits at all: with both knobs at their ends, things beyond them are not left out.</summary>
    public int GetMaxLevel() => GetMinLevel() == Lowest && (int)_levelFilterSlider.Value == Highest ? 0 : (int)_levelFilterSlider.Value;

    public void Clear()
    {
        (_levelFilterSlider.Value, _levelFilterSlider.Low) = (Highest, Lowest);
        // Fills the text at the start too, without relying on the slider to report a change.
        Write();
    }

    /// <summary>
    /// Takes the knob itself and not GetMaxLevel, which would write "1 - 0" for the full range.
    /// </summary>
    private void Write() => _text.Text = $"{GetMinLevel()} - {(int)_levelFilterSlider.Value}";
}

/// <summary>One place where things are worn, from a list.</summary>
public sealed class DropdownSlotFilter : Pile
{
    /// <summary>
    /// Options are built in this order, so an index in the list is also an index here, in both
    /// directions.
    /// </summary>
    private static readonly Slot[] Slots = Enum.GetValues<Slot>();
    private readonly DropDown _dropdown;

    public DropdownSlotFilter(int width = 170)
    {
        var options = Slots.Select(slot => new Option(Equipment.GetSlotName(slot), Skin.Icon(RegionToggler.IconOf(slot), 22)));
        Widgets.Add(new DropDown([.. options]).Wide(width).As(out _dropdown));
        _dropdown.Changed += index => onValueChanged?.Invoke(Slots[index]);
    }

    public event Action<Slot>? onValueChanged;

    public void SetValue(Slot slot) => _dropdown.Selected = Array.IndexOf(Slots, slot);
}
