/*
 * Lets the player choose among the things in the bag that belong to one slot, together with the
 * one worn there. ShowDialog fills the storage and selects its first item; each selection updates
 * the info panel and the caption of the accept button. Accept then raises OnTakeOff for the worn
 * thing or OnPut for another, and does not change the equipment itself.
 */
using Engine.Widgets;
using Player;
using QMResources;
using static Engine.Widgets.Ui;

namespace UI.Profile;

/// <summary>Shows what the hero could wear in one place, beginning with what is worn there. Who opens it sends the orders.</summary>
public sealed class EquipmentSelectionDialog() : PopupDialog("wear")
{
    private const int Columns = 4, Rows = 4;

    private readonly Pile _body = new();
    private EquipmentStorage _equipmentStorage = null!;
    private IHeroBag _heroBag = null!;
    private IHeroStateHolder _heroState = null!;
    private IWarningMessage _warningMessage = null!;
    private Equipment? _currentEquipment;
    private SellableItem? _selected;

    public event Action<Equipment>? OnPut, OnTakeOff;

    protected override Widget Body => _body;

    public void ShowDialog(Equipment.Slot slot, Equipment? worn)
    {
        (_currentEquipment, _selected) = (worn, null);
        // An empty slot has null for worn. The worn thing is handed over apart from the bag's
        // things, which are narrowed to this slot.
        _equipmentStorage.Init(_heroBag.BagContents.Where(thing => thing.slot == slot), worn);
        if (_equipmentStorage.GetVisibleItemsCount() == 0)
        {
            _warningMessage.Show(Say("profile.equipment.error.there-are-no-items"));
            return;
        }
        Box.Header = $"{Say("profile.equipment.bag")}: {Equipment.GetSlotName(slot)}";
        _equipmentStorage.SelectFirstItem();
        Box.Show();
    }

    public void Hide() => Box.Hide();

    protected override void Accept()
    {
        if (_selected?.Thing is not { } thing) return;
        // The worn thing is taken off without a look at its level. Another one above the hero's
        // level, say 12 for a hero of level 10, only brings a warning and leaves the box open, so
        // that the player can choose again.
        if (thing == _currentEquipment) OnTakeOff?.Invoke(thing);
        else if (_heroState.Stats.Level < thing.Level)
        {
            _warningMessage.Show(Say("profile.equipment.high-item-error").Fill(thing.Level));
            return;
        }
        else OnPut?.Invoke(thing);
        Box.Hide();
    }

    private void Initialize(IHeroBag heroBag, IHeroStateHolder heroState, IResourceManager resourceManager,
        IWarningMessage warningMessage, ItemRenderer renderer)
    {
        (_heroBag, _heroState, _warningMessage) = (heroBag, heroState, warningMessage);
        _equipmentStorage = new(heroState, resourceManager);
        var itemInfo = new ItemInfo(renderer).FillHigh();
        _equipmentStorage.OnItemSelected += card =>
        {
            // The old mark goes first, so choosing the same card twice leaves it marked.
            _selected?.Selected = false;
            (_selected = card).Selected = true;
            itemInfo.Init(card.Thing!, false);
            Box.AcceptText = Say(card.Thing == _currentEquipment ? "profile.equipment.take-off" : "profile.equipment.put-on");
        };
        Box.CancelText = Say("profile.army.cancel");
        _body.Widgets.Add(Ui.Columns(14, new ItemGrid(_equipmentStorage, renderer, Columns, Rows), itemInfo));
    }
}
