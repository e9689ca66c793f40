using Engine.Painting;
using Engine.Widgets;
using Player;
using QMNet;
using QMNet.Analytics;
using QMNet.Packets.Hero;
using UI;

namespace StrategicalMap;

/// <summary>Where a portal leads, what holds the hero back, and the jump.</summary>
public sealed class TeleportDialog : UIDialog
{
    private WindowFrame? _frame;
    private Doorway _doorway = null!;
    private Journey _journey = null!;
    private IHeroStateHolder _heroState = null!;
    private IWarningMessage _warning = null!;
    private MapManager _charts = null!;
    private PictureTable _pictures = null!;
    private bool inCity;

    /// <summary>The lands or the chosen way are others now.</summary>
    internal event Action? Changed;

    public IReadOnlyList<LocationInfo> Locations { get; private set; } = [];
    public LocationInfo? SelectedLocation { get; private set; }
    public TeleportInfo? SelectedTeleport { get; private set; }
    /// <summary>The ways are known; before that there is nothing to show but that one has to wait.</summary>
    public bool IsReady { get; private set; }
    /// <summary>In crystals; 0 where the way is free.</summary>
    public int Price => inCity ? SelectedTeleport?.price ?? 0 : 0;
    public bool HasEnoughCrystals => UserAPI.crystals >= Price;

    protected internal override WindowFrame Frame => _frame ??= TeleportLayout.Make(this, _charts, _pictures);

    private void Initialize(Doorway doorway, Journey journey, IHeroStateHolder heroState, IStateController state, IMiscController balances,
        IWarningMessage warning, MapManager charts, PictureTable pictures)
    {
        (_doorway, _journey, _heroState, _warning, _charts, _pictures) = (doorway, journey, heroState, warning, charts, pictures);
        balances.OnCrystalUpdated += Refresh;
        state.OnLevelUpped += AskAnew;
    }

    /// <summary>The city's own portal: the way costs crystals, and nothing else counts.</summary>
    public void CityDialog() => Show(inCity: true);

    /// <summary>From a portal of the map the hero must already stand in it.</summary>
    public void Show(bool inCity)
    {
        this.inCity = inCity;
        UIManager.TryToPush(this);
    }

    public void OnLocationSelected(string locationId)
    {
        SelectedLocation = Locations.FirstOrDefault(land => land.LocationId == locationId);
        SelectedTeleport = SelectedLocation?.Teleports[0];
        Changed?.Invoke();
    }

    public void OnDestinationSelected(string teleportId)
    {
        if (Locations.SelectMany(land => land.Teleports).FirstOrDefault(way => way.teleportId == teleportId) is not { } chosen) return;
        SelectedTeleport = chosen;
        Changed?.Invoke();
    }

    /// <summary>Why the hero cannot go there; empty when it can.</summary>
    public string GetAvailabilityInfo() => SelectedTeleport switch
    {
        null => "",
        _ when inCity => HasEnoughCrystals ? "" : Say("warning.notenoughcrystal"),
        { isAvailable: false, failedFilters: [var first, ..] } => first.Info,
        _ => "",
    };

    public void PortButtonClicked()
    {
        if (SelectedTeleport is not { } way || Busy.IsBusy) return;
        if (GetAvailabilityInfo() is { Length: > 0 } reason) _warning.Show(reason);
        else DoPort(way, Price);
    }

    public void ShowMap()
    {
        if (SelectedLocation is { } land) UIManager.GetComponent<MiniMap>()?.OpenSpecificMap(land.LocationId);
    }

    public void ShowWorldMap() => UIManager.GetComponent<MiniMap>()?.OpenGlobalMap();

    protected internal override void Open()
    {
        Take([]);
        IsReady = false;
        Changed?.Invoke();
        AskForRoutes();
    }

    protected internal override void Close()
    {
        if (!inCity && !Busy.IsBusy) _doorway.Leave();
    }

    protected internal override void Accept() => PortButtonClicked();

    /// <summary>Without the ways there is no reason to stay.</summary>
    protected override void Refuse(string error)
    {
        _warning.Show(Markup.Escape(I18N.Instance.GetFailure(error)));
        if (!IsReady) Leave();
    }

    private void Refresh() => Changed?.Invoke();

    /// <summary>A way may have opened to a hero who has grown while he looks.</summary>
    private void AskAnew()
    {
        if (IsReady && IsShowing()) AskForRoutes();
    }

    private void AskForRoutes() => Ask<TeleportInfo[]>((found, failed) => TeleportAPI.RequestTeleports(TeleportInfo.Read, found, failed), routes =>
    {
        IsReady = true;
        Take(routes);
    });

    /// <summary>What the player has chosen stays chosen.</summary>
    private void Take(IEnumerable<TeleportInfo> routes)
    {
        var (land, way) = (SelectedLocation?.LocationId, SelectedTeleport?.teleportId);
        Locations = LocationInfo.Sort(routes);
        OnLocationSelected((Locations.FirstOrDefault(one => one.LocationId == land) ?? Locations.FirstOrDefault())?.LocationId ?? "");
        if (way != null) OnDestinationSelected(way);
    }

    private void DoPort(TeleportInfo way, int price)
    {
        var start = _heroState.Location;
        Order((taken, refused) =>
        {
            UIManager.Close();
            OuterToggler.Cover(true);
            HeroAPI.SendHeroData(new PortHero(way.teleportId).json, "port-hero", _ => Arrive(), error =>
            {
                // The server tells of the new place before it answers: only the answer was lost.
                if (_heroState.Location != start)
                {
                    Arrive();
                    return;
                }
                OuterToggler.Cover(false);
                refused(error);
                // The hero still stands where it stood; who closes the dialog leads it out.
                // A battle that has begun meanwhile comes first.
                if (IsAlive) UIManager.GetComponent<Occasions>()?.Await(this, open: () => Show(inCity));
            });

            void Arrive()
            {
                if (inCity) Purchases.Tell("city-teleport", price, way.teleportId);
                taken();
                OuterToggler.Cover(false);
                if (IsAlive) _journey.Arrive(start, way.locationId);
            }
        });
    }
}
