using Containers;
using Player;
using QMResources;

namespace UI.Inventory;

/// <summary>
/// A storage beside the hero's bag: the cards of both, the chosen one, and what can be done with it, which is up to the
/// controllers on the same object. Whose storage it is only the window knows that shows it here.
/// </summary>
public sealed class StorageDesk : UIComponent
{
    private AbstractStorageController[] _controllers = [];
    private IHeroResources _heroResources = null!;
    private IHeroBag _heroBag = null!;
    private HeroMarket _heroMarket = null!;

    /// <summary>Another storage, or other numbers in it.</summary>
    public event Action? Changed;

    public ItemStorageWithBlock Storage { get; private set; } = null!;
    public ItemStorage PlayerBag { get; private set; } = null!;
    public SelectionUpdater Selection { get; private set; } = null!;
    public Room Bag { get; private set; } = null!;
    public BagLoadState BagLoad { get; private set; } = null!;
    /// <summary>Null until it has been loaded, and after the player has left.</summary>
    public ShownStorage? Shown { get; private set; }

    /// <summary>What can be done with the chosen card.</summary>
    public IEnumerable<Deed> Deeds =>
        Shown == null || Selection.Selected is not { } card ? [] : _controllers.SelectMany(c => c.GetDeeds(card, Selection.IsInBag));

    /// <summary>The hero's own offer behind a card.</summary>
    public LotInfo? GetLot(string id) => _heroMarket.TryGetLot(id, out var lot) ? lot : null;

    /// <summary>The bag is there at once; the storage stays empty until it is shown.</summary>
    public void Open()
    {
        BagLoad.UpdateBagLoadState();
        PlayerBag.Init(_heroBag.BagContents, _heroResources.Resources, Bag.GetFilled, () => Bag.FreeSlots, showOnlyTradeable: true);
        Storage.Init([], new Dictionary<string, long>(), [], [], _ => -1, () => 0, _ => false, 0, true);
    }

    /// <summary>When the same storage is shown anew, the chosen card stays the chosen one.</summary>
    public void Show(string id, Room room, Action<ItemStorageWithBlock> fill)
    {
        var (isSame, chosen, list) = (Shown?.Id == id, Selection.Selected?.Id, Selection.IsInBag ? PlayerBag : Storage);
        if (!isSame) CloseDeeds(); // they are about the storage before
        Show(new(id, room, Bag, Selection));
        fill(Storage);
        if (!isSame) Selection.SelectFirst();
        else if (chosen != null) list.SelectItem(chosen);
    }

    public void Close()
    {
        Selection.ClearSelection();
        Show(null);
        CloseDeeds();
    }

    private void Initialize(IHeroResources heroResources, IHeroBag heroBag, IHeroSkills heroSkills, HeroMarket heroMarket, IResourceManager resourceManager,
        IStuffFactory stuffFactory, IResourcesController resources, IBagController bag, IEquipmentController equipment)
    {
        (_heroResources, _heroBag, _heroMarket, _controllers) = (heroResources, heroBag, heroMarket, [.. Object.GetAll<AbstractStorageController>()]);
        (Storage, PlayerBag, Bag) = (new(resourceManager, stuffFactory), new(resourceManager), new BagRoom(heroSkills, heroResources, heroBag));
        Selection = new(Storage, PlayerBag);
        BagLoad = new BagLoadState(heroResources, heroBag, heroSkills).Follow(resources, bag, Life);
        // The lists live as long as those who tell of them.
        equipment.OnThingPutOn += PlayerBag.ThingDropped;
        equipment.OnThingTakenOff += PlayerBag.ThingAdded;
        bag.OnThingsAdded += PlayerBag.ThingAdded;
        bag.OnThingDropped += PlayerBag.ThingDropped;
        bag.OnBagThingUpgraded += (thing, _) => PlayerBag.ThingUpgraded(thing);
        resources.OnResourcesUpdated += () => PlayerBag.ResourcesUpdated(heroResources.Resources);
    }

    private void CloseDeeds()
    {
        foreach (var controller in _controllers) controller.Close();
    }

    private void Show(ShownStorage? shown)
    {
        Shown = shown;
        foreach (var controller in _controllers) controller.Shown = shown;
        Changed?.Invoke();
    }
}
