using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Player;
using QMAudio;
using QMNet;
using QMNet.Analytics;

namespace UI.Inventory;

/// <summary>The account's chests. Each opens for nothing when its time has come, and most of them sooner for a price.</summary>
public sealed class GachaHelper : UIDialog
{
    /// <summary>The window has room for no more.</summary>
    public const int Slots = 5;
    /// <summary>An account with no more than these may get others.</summary>
    private const int Few = 2;
    /// <summary>Seconds. So little is left of no wait; and so long the dialog sleeps at most while nobody looks.</summary>
    private const float Moment = .1f, LongestNap = 60;

    /// <summary>A chest that begins anew has another time, and so is another one.</summary>
    private readonly HashSet<UserGacha> _seen = [], _taken = [];
    private IHeroGacha _heroGacha = null!;
    private IHeroResources _heroResources = null!;
    private IGachaController _controller = null!;
    private IWarningMessage _warningMessage = null!;
    private EventManager _bus = null!;
    private WindowFrame? _frame;
    private Routine? _watch;
    private bool _isWatched;

    /// <summary>A second has passed, or something else has changed.</summary>
    public event Action? Changed;

    /// <summary>In the order in which they stand.</summary>
    public IReadOnlyList<UserGacha> Gachas { get; private set; } = [];

    protected internal override WindowFrame Frame => _frame ??= GachaLayout.Make(this);

    /// <summary>In seconds, by the server's clock.</summary>
    public static double TimeLeft(UserGacha gacha) => Math.Max(0, (gacha.waitTil - ServerClock.UtcNow).TotalSeconds);
    public static bool IsReady(UserGacha gacha) => TimeLeft(gacha) <= Moment;
    internal bool CanTake(UserGacha gacha) => IsReady(gacha) && !_taken.Contains(gacha) && !Busy.IsBusy;
    /// <summary>Ready, and nobody has reached for it yet.</summary>
    internal bool Glows(UserGacha gacha) => IsReady(gacha) && !_taken.Contains(gacha);
    internal static bool IsBuyable(UserGacha gacha) => gacha.chestCost.value > 0;
    internal bool CanPay(UserGacha gacha) => _heroResources.HasEnoughResource(gacha.chestCost);

    /// <summary>What is in it is pushed, and the time that begins anew. Until then it is not to be taken twice.</summary>
    internal void Take(UserGacha gacha)
    {
        if (!CanTake(gacha)) return;
        _taken.Add(gacha);
        Sounds.Play("lid");
        Order((taken, refused) => HeroAPI.SendHeroData(PacketText.WriteQuoted(("gachaId", gacha.id)), "gacha", _ => taken(), error =>
        {
            _taken.Remove(gacha);
            refused(error);
        }));
    }

    internal void AskToBuy(UserGacha gacha)
    {
        var (resource, price) = (gacha.chestCost.resId, gacha.chestCost.value);
        if (CanPay(gacha)) _warningMessage.Show(
            Say("gacha.warning").Fill(I18N.Instance.GetServerOrClientString($"gacha.name.{gacha.id}"), ResourceUtils.GetPriceFormat(resource, price)),
            Say("gacha.buy"), Say("cancel"), () => Buy(gacha));
        else _warningMessage.Show(
            Say($"warning.notenough{resource}") is { Length: > 0 } lacking ? lacking : ResourceHolder.Lacking(resource),
            Say("gacha.bank"), Say("cancel"), () => GoToBank(resource));
    }

    /// <summary>The question was about this chest and this price. Meanwhile it may have become free, or begun anew.</summary>
    private void Buy(UserGacha gacha)
    {
        if (!Gachas.Contains(gacha) || IsReady(gacha)) return;
        if (!CanPay(gacha)) GoToBank(gacha.chestCost.resId);
        else Order((taken, refused) => HeroAPI.SendHeroData(PacketText.WriteQuoted(("itemId", gacha.chestId)), "exchange-crystals-to-chest", _ =>
        {
            if (gacha.chestCost.resId == "crystal") Purchases.Tell("buy-chest-for-crystals", gacha.chestCost.value, gacha.chestId);
            Sounds.Play("lid");
            taken();
        }, refused));
    }

    protected internal override void Open()
    {
        _taken.Clear();
        _isWatched = true;
        Watch();
    }

    protected internal override void Close() => _isWatched = false;

    private static void GoToBank(string resource) =>
        UIManager.GetComponent<Bank>()?.OpenBuyForms(resource == "gold" ? BankNames.gold : BankNames.crystal);

    private void Initialize(IHeroGacha heroGacha, IHeroResources heroResources, IGachaController controller, IWarningMessage warningMessage, EventManager bus,
        IResourcesController resources, IMiscController misc, Doors doors)
    {
        (_heroGacha, _heroResources, _controller, _warningMessage, _bus) = (heroGacha, heroResources, controller, warningMessage, bus);
        doors.Add("chests", PushWindow, News);
        controller.OnGachaAdded += Watch;
        controller.OnGachaStarted += Watch;
        controller.OnGachaReady += Watch;
        resources.OnResourcesUpdated += Refresh;
        misc.OnCrystalUpdated += Refresh;
    }

    protected override void OnStart()
    {
        Watch();
        if (_heroGacha.Gachas is { Count: <= Few }) Run(AskForMore());
    }

    /// <summary>They are pushed, so somebody has to be listening.</summary>
    private IEnumerator AskForMore()
    {
        while (!_bus.IsConnected) yield return new Wait(.5f);
        _controller.RequestGachas();
    }

    private void Refresh() => Changed?.Invoke();

    /// <summary>Others have come, or another time begins.</summary>
    private void Watch()
    {
        _watch?.Stop();
        _heroGacha.SortGachas(); // one that was taken away and came back stands where it stood
        Gachas = [.. (_heroGacha.Gachas ?? []).Take(Slots)];
        _seen.IntersectWith(Gachas);
        _watch = Run(Count());
    }

    /// <summary>Every second while somebody looks; else only when a chest becomes ready.</summary>
    private IEnumerator Count()
    {
        while (true)
        {
            var ready = Gachas.Where(IsReady).ToArray();
            if (_isWatched) _seen.UnionWith(ready);
            News.Count = ready.Count(gacha => !_seen.Contains(gacha));
            Changed?.Invoke();
            if (ready.Length == Gachas.Count) yield break;
            yield return new Wait(_isWatched ? 1 : (float)Math.Clamp(Gachas.Except(ready).Min(TimeLeft), Moment, LongestNap));
        }
    }
}
