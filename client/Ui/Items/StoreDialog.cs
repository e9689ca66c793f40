using Engine.Widgets;
using QMResources;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>
/// Moves things between the hero and a storage. For a thing there is nothing to ask; of a resource the player says how much.
/// Who opens it sends the order.
/// </summary>
public sealed class StoreDialog() : PopupDialog("store")
{
    /// <param name="itemId">Of the thing or of the resource.</param>
    /// <param name="count">Of a resource; 0 for a thing.</param>
    public readonly record struct Action(string itemId, long count);

    private readonly ItemCard _item = new(84);
    private readonly UltimateCountChooser _countChooser = new("store.count");
    private readonly RichLabel _countLabel = Text("");
    private ItemRenderer _renderer = null!;
    private System.Action? _confirm;

    public event Action<Action>? OnStoreResource, OnTakeResource, OnShareResource, OnStoreEquipment, OnTakeEquipment, OnShareEquipment;

    public void StoreEquipment(Equipment thing) => OnStoreEquipment?.Invoke(new(thing.Id, 0));
    public void TakeEquipment(Equipment thing) => OnTakeEquipment?.Invoke(new(thing.Id, 0));
    public void ShareEquipment(Equipment thing) => OnShareEquipment?.Invoke(new(thing.Id, 0));

    /// <param name="capacity">The room on the other side; below 0 there is no limit.</param>
    public void StoreResource(ResourceValueTuple resource, long capacity) =>
        Open("storage.put.header", resource, capacity, action => OnStoreResource?.Invoke(action));
    public void TakeResource(ResourceValueTuple resource, long capacity) =>
        Open("storage.take.header", resource, capacity, action => OnTakeResource?.Invoke(action));
    public void ShareResource(ResourceValueTuple resource, long capacity) =>
        Open("storage.share.header", resource, capacity, action => OnShareResource?.Invoke(action));

    public void Hide() => Box.Hide();

    protected override Widget Body => Row(22, _item, Column(10, _countLabel, _countChooser)).At(Spot.Top);

    protected override void Accept()
    {
        if (!_countChooser.Confirm()) return;
        Hide();
        _confirm?.Invoke();
    }

    private void Initialize(ItemRenderer renderer)
    {
        _renderer = renderer;
        Box.CancelText = Say("cancel");
    }

    private void Open(string header, ResourceValueTuple resource, long capacity, Action<Action> confirmed)
    {
        _renderer.SetResource(_item, resource);
        Box.Header = Box.AcceptText = Say(header);
        var most = capacity < 0 ? resource.value : Math.Min(resource.value, capacity);
        _countLabel.Text = Say("storage.quantity.max").Fill(Say("shop.quantity"), ResourceHolderFormat.PriceFormat(most));
        _countChooser.Init(1, most);
        _confirm = () => confirmed(new(resource.resId, _countChooser.Value));
        Box.Show();
    }
}
