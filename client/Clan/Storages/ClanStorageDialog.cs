using Player;
using UI.Inventory;

namespace UI.Clans;

/// <summary>Where a clan keeps things: at home, or in the hall of a city. So the names of the storages begin.</summary>
public enum StorageTypePrefix { Reward, City }

/// <summary>One storage of the clan beside the hero's bag, and the choice between them.</summary>
public sealed class ClanStorageDialog(StorageTypePrefix typePrefix) : UIComponent
{
    private IClanStorages _storages = null!;
    private IClanStorageEmitter _emitter = null!;
    private IClanContentAwaiter _content = null!;
    private bool _isOpen;
    /// <summary>The player waits for this storage; whatever else changes it comes unasked.</summary>
    private bool _isWanted;

    /// <summary>Another storage, other numbers, or whether there is anything to see.</summary>
    public event Action? Changed;

    public StorageDesk Desk { get; private set; } = null!;
    public IClanStorageController Orders { get; private set; } = null!;
    public ClanStorageType CurrentType { get; private set; }

    /// <summary>At home the clan keeps what it was rewarded with; only in cities members add to it.</summary>
    public bool TakesGoods => typePrefix == StorageTypePrefix.City;
    /// <summary>Those that the hero's role opens.</summary>
    public IEnumerable<ClanStorageType> Types => _storages.Storages.Keys;
    public bool IsReady => _content.IsInitialized() && _storages.IsLoaded();
    /// <summary>Why there is nothing to see; empty while it may still come.</summary>
    public string Error => IsReady ? "" : _storages.Error != "" ? _storages.Error : _content.Error;

    public string GetName(ClanStorageType type) => Say($"clan.{typePrefix}.{type}".ToLowerInvariant());
    /// <summary>Things and kinds of resources.</summary>
    public int GetCount(ClanStorageType type) => _storages.GetStorage(type).GetNonEmptySlotsCount();
    public Room GetRoom(ClanStorageType type) => new ClanStorageRoom(_storages.GetStorage(type));

    public void LoadStorage(ClanStorageType type)
    {
        (CurrentType, _isWanted) = (type, true);
        UpdateStorage();
    }

    /// <summary>What could not be had on the last visit is asked for again.</summary>
    internal void Open()
    {
        _content.Refresh();
        _emitter.Refresh();
        _isOpen = true;
        Desk.Open();
        LoadStorage(ClanStorageType.storage);
    }

    internal void Close()
    {
        _isOpen = false;
        Desk.Close();
    }

    private void Initialize(IClanStorages home, IClanStorageEmitter homeEmitter, IClanStorageController homeOrders, ICityhallStorages hall,
        ICityhallStorageEmitter hallEmitter, ICityhallStorageController hallOrders, IClanContentAwaiter content, IStateController state)
    {
        (Desk, _content) = (Object.Get<StorageDesk>()!, content);
        (_storages, Orders, _emitter) = typePrefix == StorageTypePrefix.Reward ? (home, homeOrders, homeEmitter) : (hall, hallOrders, hallEmitter);
        content.Ready(UpdateStorage);
        _emitter.OnStoragesLoaded += UpdateStorage;
        _emitter.OnLoadFailed += UpdateStorage;
        content.OnFailed += UpdateStorage;
        // A new role opens other storages, and another clan has others.
        state.OnClanUpdated += UpdateStorage;
        _emitter.OnThingsAdd += (things, type) => Follow(type, cards => Array.ForEach(things, cards.ThingAdded));
        _emitter.OnThingAdd += (thing, type) => Follow(type, cards => cards.ThingAdded(thing));
        _emitter.OnThingRemove += (id, type) => Follow(type, cards => cards.ThingDropped(id));
        _emitter.OnResourcesUpdated += (_, type) => Follow(type, cards => cards.ResourcesUpdated(_storages.GetStorage(type).GetResourceList()));
    }

    /// <summary>All of it may be different.</summary>
    private void UpdateStorage()
    {
        if (!_isOpen) return;
        if (!IsReady) Desk.Close();
        else
        {
            if (!Types.Contains(CurrentType)) CurrentType = ClanStorageType.storage;
            var (storage, room) = (_storages.GetStorage(CurrentType), GetRoom(CurrentType));
            var isOther = Desk.Shown?.Id != $"{CurrentType}";
            Desk.Show($"{CurrentType}", room, cards =>
                cards.Init(storage.GetItems(), storage.GetResourceList(), room.GetFilled, () => room.FreeSlots, showOnlyTradeable: true));
            // A click that was meant for what was chosen before must not hit the first card here.
            if (isOther && !_isWanted) Desk.Selection.ClearSelection();
            _isWanted = false;
        }
        Changed?.Invoke();
    }

    private void Follow(ClanStorageType type, Action<ItemStorage> change)
    {
        if (Desk.Shown == null) return;
        if (type == CurrentType) change(Desk.Storage);
        Changed?.Invoke();
    }
}
