using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Player;
using QMNet;
using UI;

namespace Crafting;

/// <summary>
/// One thing on the anvil, with what another blow may make of it, and what it costs. Whether it was a good one is pushed. The
/// thing stays there through any number of them.
/// </summary>
public sealed class EnhancementDialog : UIDialog
{
    private const float SecondsBetweenTries = 3;

    private IHeroResources _heroResources = null!;
    private HeroStorage _storages = null!;
    private INotifier _notifier = null!;
    private ItemRenderer _renderer = null!;
    private WindowFrame? _frame;
    private string _storageId = "";
    private bool _isForging, _hasFailed;

    /// <summary>Another offer, or other means to pay for it.</summary>
    public event Action? Changed;
    /// <summary>The blow has fallen; true when the thing is better now.</summary>
    public event Action<bool>? Forged;

    /// <summary>Null while the dialog is closed.</summary>
    public Equipment? Item { get; private set; }
    /// <summary>Null until it is known.</summary>
    public EnhancementInfo? Info { get; private set; }
    public bool CanEnhance => Info != null && !_isForging;

    protected internal override WindowFrame Frame => _frame ??= EnhancementLayout.Make(this, _renderer);

    public void Init(Equipment item, string storageId)
    {
        (Item, _storageId) = (item, storageId);
        PushWindow();
    }

    /// <summary>What lies in the storage counts, too.</summary>
    public long GetResourceCount(string resId) => _storages.GetStorage(_storageId).GetResourceCount(resId) + _heroResources.GetResourceCount(resId);

    public void Enhance() => Forge(EnhanceAPI.RequestEnhance);
    public void EnhanceSafe() => Forge(EnhanceAPI.RequestCrystalEnhance);

    protected internal override void Open()
    {
        _isForging = _hasFailed = false;
        RequestInfo();
    }

    protected internal override void Close() => (Item, Info) = (null, null);

    /// <summary>
    /// The blow may have fallen all the same: then the event tells of it. An offer is asked for until it comes, and the player hears
    /// once that it does not.
    /// </summary>
    protected override void Refuse(string error)
    {
        _isForging = false;
        if (Info != null || !_hasFailed) base.Refuse(error);
        if (Info == null && Item is { } item)
        {
            _hasFailed = true;
            Run(TryAgain(item));
        }
        Changed?.Invoke();
    }

    private IEnumerator TryAgain(Equipment item)
    {
        yield return new Wait(SecondsBetweenTries);
        if (Item == item && Info == null && !IsWaiting) RequestInfo();
    }

    private void RequestInfo()
    {
        Info = null;
        Changed?.Invoke();
        if (Item is not { CraftCount: var count } item) return;
        Ask<EnhancementInfo>((found, failed) => EnhanceAPI.RequestEnhanceInfo(item.template.modifier, (int)item.Level, item.quality, count, found, failed), info =>
        {
            if (item.CraftCount != count) return; // there is a newer question
            (Info, _hasFailed) = (info, false);
            Changed?.Invoke();
        });
    }

    private void Forge(Action<string, Action<string>, Action<string>> call)
    {
        if (!CanEnhance || Item is not { } item) return;
        _isForging = Order((taken, refused) => call(item.Id, _ => taken(), refused));
        Changed?.Invoke();
    }

    private void OnThingUpgraded(Equipment thing, int delta)
    {
        if (thing != Item) return;
        _isForging = false;
        Forged?.Invoke(delta > 0);
        RequestInfo();
    }

    private void Initialize(IHeroResources heroResources, HeroStorage storages, INotifier notifier, ItemRenderer renderer, IBagController bag,
        IStorageController storage, IResourcesController resources, IMiscController misc)
    {
        (_heroResources, _storages, _notifier, _renderer) = (heroResources, storages, notifier, renderer);
        bag.OnBagThingUpgraded += OnThingUpgraded;
        storage.OnThingUpgraded += (_, thing, delta) => OnThingUpgraded(thing, delta);
        resources.OnResourcesUpdated += () => Changed?.Invoke();
        storage.OnResourcesUpdated += (_, _) => Changed?.Invoke();
        misc.OnCrystalUpdated += () => Changed?.Invoke();
        // It may break.
        bag.OnThingDropped += thing => { if (thing == Item) Leave(); };
        storage.OnThingRemoved += (_, thing) =>
        {
            if (thing != Item) return;
            if (_isForging) _notifier.Notify(Say("stuff.broke").Fill(thing.template.Name.TrimExt()));
            Leave();
        };
    }
}
