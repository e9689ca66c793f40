/*
 * Shows the row of workbenches below the recipes. CraftingSlots.Update throws all items away and
 * builds them anew from the dialog: first the running crafts, then the free places. Between such
 * updates the dialog's Ticked event only moves the rings of the items that exist, through
 * CraftingItem.UpdateProgress. Clicking a running craft selects it in the dialog, whose Changed
 * event leads back to Update by way of the page.
 */
using Engine.Painting;
using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace Crafting;

/// <summary>The hero's workbenches: what is on them, and on the first free one a pale preview of what is chosen.</summary>
internal sealed class CraftingSlots : Pile
{
    private const int Across = 7, Height0 = 98;

    private readonly CraftingDialog _dialog;
    private readonly ItemRenderer _renderer;
    private readonly RichLabel _exceptionText;
    private readonly Stack _layout;
    private readonly GameButton _addSlots;
    /// <summary>
    /// The same items as in the layout, without the button for more slots, so that a tick can reach
    /// them directly.
    /// </summary>
    private readonly List<CraftingItem> _items = [];

    public CraftingSlots(CraftingDialog dialog, ItemRenderer renderer, int width)
    {
        (_dialog, _renderer) = (dialog, renderer);
        _addSlots = RoundButton("upgrade", 40, dialog.GoToTalents, Say("crafting.slots.more")).Named("craft.more");
        Widgets.Add(Column(6,
            Row(16, Text(Say("crafting.slots.header"), TextStyle.Caption), Text(Say("crafting.notify.storage"), TextStyle.Small), Space(),
                Text("", TextStyle.Count, Tone.Bad).As(out _exceptionText)).FillWide(),
            Layers(new ScrollView(Row(10).As(out _layout))).On(Skin.Page, 10, 6).Sized(width, Height0)));
        // Reads the list anew at each tick, so it reaches the items of the latest Update.
        dialog.Ticked += () => _items.ForEach(item => item.UpdateProgress());
    }

    public void Update()
    {
        _items.Clear();
        _layout.Widgets.Clear();
        foreach (var craft in _dialog.Crafts) Add(new(_renderer, craft, craft == _dialog.Craft, () => _dialog.SelectCraft(craft.CraftId)));
        // With two crafts and five slots this adds places 2, 3 and 4, and only place 2 gets the
        // preview. If there are more crafts than slots, the loop adds nothing and the crafts are
        // still all shown.
        for (var i = _items.Count; i < _dialog.Slots; i++)
            Add(new(_renderer, i == _dialog.Crafts.Count() ? _dialog.Recipes.SelectedRecipe : null));
        // Clearing the layout took the button out as well, so the one instance is put back, behind
        // the last place.
        if (_dialog.CanHaveMoreSlots) _layout.Widgets.Add(_addSlots);
        _exceptionText.Text = _dialog.Hindrance;

        void Add(CraftingItem item)
        {
            _items.Add(item);
            _layout.Widgets.Add(item);
        }
    }
}

/// <summary>One workbench. The ring around it fills until the thing is ready.</summary>
internal sealed class CraftingItem : Pile
{
    private const int Size = 84, Card = 54;
    private static readonly CardMark InWork = new("anvil", 0xB8C8DC), Ready = new("check-mark", Tone.Good);

    private readonly ItemCard _card = new(Card);
    private readonly Ring _ring = new(Size);
    /// <summary>
    /// Null on a free workbench, which therefore has no progress.
    /// </summary>
    private readonly CraftingState? _craft;

    public CraftingItem(ItemRenderer renderer, CraftingState craft, bool isChosen, Action click)
    {
        _craft = craft;
        renderer.SetThing(_card, craft.TagId, craft.Level);
        _card.IsChosen = isChosen;
        _card.Click += click;
        Lay($"craft.{craft.CraftId}");
        UpdateProgress();
    }

    /// <param name="preview">What could be made here.</param>
    public CraftingItem(ItemRenderer renderer, Recipe? preview)
    {
        // Without a preview the card is left as it was made, empty.
        if (preview != null) renderer.SetThing(_card, preview.TagId, preview.Level).IsFaint = true;
        Lay("craft.free");
    }

    public void UpdateProgress()
    {
        if (_craft == null) return;
        // A craft that is ready gets a full ring outright, whatever its times would give.
        _ring.Share = _craft.IsReady ? 1 : CraftingState.GetProgress(_craft.TimeLeft, _craft.Duration);
        _ring.Colour = _craft.IsReady ? Tone.Good : Tone.Experience;
        _card.Mark = _craft.IsReady ? Ready : InWork;
    }

    private void Lay(string name)
    {
        _ring.Widgets.Add(_card.At(Spot.Middle).Named(name));
        Widgets.Add(_ring);
    }
}
