using Engine.Widgets;
using Player;
using QMResources;

namespace UI.Profile;

/// <summary>The hero with all that belongs to it, page by page. What a page shows is its own model's; orders go through here.</summary>
public sealed class FullProfile : UIDialog
{
    private const int EquipmentPageIndex = 0, BagPageIndex = 1;

    private IHeroStateHolder _heroState = null!;
    private Wardrobe _wardrobe = null!;
    private EquipmentSelectionDialog _selection = null!;
    private ItemRenderer _renderer = null!;
    private WindowFrame? _frame;
    private int _page;

    public EquipmentTab Equipment { get; private set; } = null!;
    public Bag Bag { get; private set; } = null!;
    internal BagLoadState BagLoad { get; private set; } = null!;

    /// <summary>The card that stands for the hero.</summary>
    internal string ModelId => _heroState.Identity.Race + _heroState.Identity.ClassId;

    protected internal override WindowFrame Frame => _frame ??= FullProfileLayout.Make(this, _renderer);

    protected internal override void Open() => BagLoad.UpdateBagLoadState();
    protected internal override void Close() => LeavePage();

    /// <summary>Another page is opened.</summary>
    internal void Turn(int page)
    {
        LeavePage();
        _page = page;
    }

    internal void Choose(EquipmentSlot slot)
    {
        slot.Badge.Count = 0;
        _selection.ShowDialog(slot.Slot, slot.Equipment);
    }

    internal void Put(Equipment thing) => Order((done, failed) => _wardrobe.Put(thing, done, failed));
    internal void TakeOff(Equipment thing) => Order((done, failed) => _wardrobe.TakeOff(thing, done, failed));

    internal void PutOnChosen()
    {
        if (Bag.CanPutOn(out _)) Put(Bag.Selected!.Thing!);
    }

    private void LeavePage()
    {
        if (_page == EquipmentPageIndex) Equipment.MarkBadgesAsSeen();
        else if (_page == BagPageIndex) Bag.ClearFilter();
    }

    private void Initialize(IHeroStateHolder heroState, IHeroEquipment heroEquipment, IHeroSkills heroSkills, IHeroBag heroBag,
        IHeroResources heroResources, IResourceManager resourceManager, IResourcesController resources, IBagController bag, ItemRenderer renderer)
    {
        (_heroState, _renderer, _wardrobe) = (heroState, renderer, new(heroEquipment));
        Equipment = new(heroState, heroEquipment, heroSkills, heroBag);
        Bag = new(heroState, heroEquipment, heroBag, resourceManager);
        BagLoad = new BagLoadState(heroResources, heroBag, heroSkills).Follow(resources, bag, Life);
        News.AddChild(Equipment.News);
        _selection = Object.Get<EquipmentSelectionDialog>()!;
        _selection.OnPut += Put;
        _selection.OnTakeOff += TakeOff;
    }
}
