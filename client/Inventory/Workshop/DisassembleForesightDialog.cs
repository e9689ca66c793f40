/*
 * Handles breaking a thing down, from the forecast to the yield. Init stores the thing and the two
 * rooms and pushes the window; Open then asks the server for the foresight, and Changed tells the
 * layout to redraw when it is cleared and again when it arrives. DisassembleRequest sends the
 * order, closes this dialog and hands the result, if one came, to DisassembleResultDialog. Both
 * dialogs make their frame once and reuse it for later things.
 */
using Engine.Widgets;
using Player;
using QMNet;
using QMResources;
using UI;
using UI.Inventory;

namespace Crafting;

/// <summary>What a thing may yield when it is broken down, and what of that would find no room.</summary>
public sealed class DisassembleForesightDialog : UIDialog
{
    private ItemRenderer _renderer = null!;
    private IHeroBag _heroBag = null!;
    private HeroStorage _storages = null!;
    private Room _storage = null!, _bag = null!;
    private WindowFrame? _frame;

    public event Action? Changed;

    public Equipment Item { get; private set; } = Equipment.CreateStub();
    /// <summary>Null until it is known.</summary>
    public DisassembleForesight? Foresight { get; private set; }

    protected internal override WindowFrame Frame => _frame ??= DisassembleLayout.Make(this, _renderer);

    public void Init(Equipment item, Room storage, Room bag)
    {
        (Item, _storage, _bag) = (item, storage, bag);
        // The window comes last, because Open asks about Item.
        PushWindow();
    }

    /// <summary>In the storage first, then in the bag; where either has no limit nothing is lost.</summary>
    public static long GetPossibleLoss(string resId, int count, Room storage, Room bag) =>
        storage.GetRoom(resId) is >= 0 and var stored && bag.GetRoom(resId) is >= 0 and var carried ? Math.Max(0, count - stored - carried) : 0;

    /// <summary>
    /// The whole total is tested against each resource, as if all of it came as that one. A total
    /// of 10 with room for 4 in the storage and 3 in the bag gives a loss of 3. Until the foresight
    /// is known the total is 0, and so is the loss.
    /// </summary>
    public long GetPossibleLossCount(string resId) => GetPossibleLoss(resId, Foresight?.TotalResCount ?? 0, _storage, _bag);

    public void DisassembleRequest()
    {
        DisassembleResult? result = null;
        // Kept apart from Item, so that both the request and the later check speak of the same
        // thing.
        var id = Item.Id;
        Order((taken, refused) => CraftingAPI.ReuqestDisassemble(id, found =>
        {
            result = found;
            taken();
        }, error =>
        {
            // An error does not prove that nothing happened. If the thing is still in the bag or a
            // storage, the order is refused; if it is gone, the order counts as done.
            if (IsThere(id)) refused(error);
            else taken(); // only the answer was lost, and with it what came of it
        }), () =>
        {
            Leave();
            // Result is still null when the answer was lost; then the dialog closes and no yield
            // is shown.
            if (result is { } known) UIManager.GetComponent<DisassembleResultDialog>()!.Init(known);
        });
    }

    protected internal override void Open()
    {
        // Drops the forecast of the previous thing before asking, so that its numbers are not
        // shown for this one.
        Foresight = null;
        Changed?.Invoke();
        Ask<DisassembleForesight>((found, failed) => CraftingAPI.RequestDisassembleForesight(Item, found, failed), foresight =>
        {
            Foresight = foresight;
            Changed?.Invoke();
        });
    }

    private bool IsThere(string thingId) => _heroBag.FindInBag(thingId) != null || _storages.All.Any(storage => storage.things.Exists(thing => thing.Id == thingId));

    private void Initialize(ItemRenderer renderer, IHeroBag heroBag, HeroStorage storages)
    {
        (_renderer, _heroBag, _storages) = (renderer, heroBag, storages);
        // The layout enables its button by Busy, so a change there must redraw it too.
        Busy.Changed += () => Changed?.Invoke();
    }
}

/// <summary>What it has yielded.</summary>
public sealed class DisassembleResultDialog : UIDialog
{
    private IResourceManager _resourceManager = null!;
    private WindowFrame? _frame;

    public event Action? Changed;

    public DisassembleResult Result { get; private set; } = new([]);

    protected internal override WindowFrame Frame => _frame ??= DisassembleLayout.Make(this, _resourceManager);

    public void Init(DisassembleResult result)
    {
        Result = result;
        // Redraws a frame made for an earlier result; a frame made only now fills itself.
        Changed?.Invoke();
        PushWindow();
    }

    protected internal override void Accept() => Leave();

    private void Initialize(IResourceManager resourceManager) => _resourceManager = resourceManager;
}
