using System.Collections;
using ContentManagers;
using Engine.Loop;
using Engine.Widgets;
using Player;
using QMNet;
using StrategicalMap;
using UI;

namespace Dungeon;

/// <summary>Before the mouth of a dungeon: which are open and can be joined, which can be opened, and at what price.</summary>
public sealed class DungeonDialog : UIDialog
{
    private readonly List<DungeonAbstractElement> _elements = [];
    private WindowFrame? _frame;
    private Doorway _doorway = null!;
    private Journey _journey = null!;
    private LevelGates _gates = null!;
    private IHeroStateHolder _heroState = null!;
    private IHeroResources _resources = null!;
    private IWarningMessage _warning = null!;
    private MapManager _charts = null!;
    private GameLoop _loop = null!;
    private Routine? _clock;
    private bool _isPersonal;

    /// <summary>The list or the chosen one is another now.</summary>
    internal event Action? Changed;
    /// <summary>Another second has passed for those that will close.</summary>
    internal event Action? Ticked;

    public IReadOnlyList<DungeonAbstractElement> Elements => _elements;
    public DungeonAbstractElement? Selected { get; private set; }
    /// <summary>The list is there; before that one has to wait.</summary>
    public bool IsReady { get; private set; }
    public double Now => _loop.RealNow;

    protected internal override WindowFrame Frame => _frame ??= DungeonLayout.Make(this, _charts);

    private void Initialize(Doorway doorway, Journey journey, LevelGates gates, IHeroStateHolder heroState, IHeroResources resources,
        IWarningMessage warning, MapManager charts, GameLoop loop)
    {
        (_doorway, _journey, _gates, _heroState) = (doorway, journey, gates, heroState);
        (_resources, _warning, _charts, _loop) = (resources, warning, charts, loop);
        Busy.Changed += () => Changed?.Invoke();
    }

    /// <summary>The hero must already stand in the entrance.</summary>
    /// <param name="isPersonal">Dungeons where everybody is alone.</param>
    public void Show(bool isPersonal)
    {
        _isPersonal = isPersonal;
        UIManager.TryToPush(this);
    }

    /// <summary>From which level on a hero may go there.</summary>
    public int GetRestrictionLevel(string locationId) => _gates.LevelOf(locationId);

    /// <summary>The server may refuse all the same: a dungeon can fill up in the meantime.</summary>
    public bool CanAct => !Busy.IsBusy && Selected is { IsAvailable: true } chosen
        && (chosen is not DungeonRoute || _heroState.Stats.Level >= GetRestrictionLevel(chosen.LocationId));
    public bool CanJoin(DungeonAbstractElement element) => element.CanJoin(_resources.HasEnoughResource);

    public void SelectDestination(DungeonAbstractElement element)
    {
        Selected = element;
        Changed?.Invoke();
    }

    public void JoinButtonClickHandler()
    {
        if (!CanAct) return;
        switch (Selected)
        {
            case DungeonRoute { IsPersonal: false } route:
                Order((taken, refused) => DungeonAPI.OpenDungeon(route.Id, opened =>
                {
                    if (opened) taken();
                    // It may be open all the same, by this hero whose answer was lost, or by another who was quicker.
                    else if (IsShowing()) Request();
                }, refused), Request);
                break;
            case DungeonRoute route when !CanJoin(route):
                _warning.Show(Say("warning.notenoughresources.name").Fill(Equipment.GetCountedName(route.RouteInfo.priceInfo.resId, 0)));
                break;
            case DungeonRoute route: Enter(route, (entered, refused) => DungeonAPI.EnterPersonalDungeon(route.Id, entered, refused)); break;
            case { } open: Enter(open, (entered, refused) => DungeonAPI.JoinDungeon(open.Id, entered, refused)); break;
        }
    }

    protected internal override void Open()
    {
        IsReady = false;
        _clock = Run(Count());
        Request();
    }

    protected internal override void Close()
    {
        _clock?.Stop();
        _doorway.Leave();
    }

    protected internal override void Accept() => JoinButtonClickHandler();

    protected override void Refuse(string error)
    {
        base.Refuse(error);
        // Nothing to choose from will come any more.
        if (_elements.Count == 0) Leave();
    }

    /// <summary>Once the server has let the hero in it is there, whether or not the player still looks at this.</summary>
    private void Enter(DungeonAbstractElement dungeon, Action<DungeonAPI.DungeonHandler, Action<string>> call)
    {
        var start = _heroState.Location;
        Order((taken, refused) =>
        {
            call(entered => { if (entered) Arrive(); }, error =>
            {
                // The server tells of the new place before it answers: only the answer was lost.
                if (_heroState.Location.LocationId != start.LocationId) Arrive();
                else refused(error);
            });

            void Arrive()
            {
                taken();
                if (!IsAlive) return;
                if (UIManager.IsOpen(this)) UIManager.Close(); // else a battle has closed it, whose windows are not to go
                _journey.Arrive(start, dungeon.LocationId);
            }
        });
    }

    private void Request()
    {
        Take([]);
        if (_isPersonal) Ask<IReadOnlyList<DungeonRouteInfo>>(DungeonAPI.RequestPersonalDungeons, OnParsedPersonalDungeons);
        else Ask<(IReadOnlyList<DungeonInfo> Open, IReadOnlyList<DungeonRouteInfo> Routes)>(
            (found, failed) => DungeonAPI.RequestDungeons((open, routes) => found((open, routes)), failed),
            dungeons => OnParsedDungeons(dungeons.Open, dungeons.Routes));
    }

    private void OnParsedDungeons(IReadOnlyList<DungeonInfo> destinations, IReadOnlyList<DungeonRouteInfo> routes) => Offer([
        .. destinations.Select(open => new DungeonDestination(open, Now + open.timeout / 1000.0)),
        .. routes.Select(route => new DungeonRoute(route, route.lvl, route.maxLevel, false))]);

    private void OnParsedPersonalDungeons(IReadOnlyList<DungeonRouteInfo> routes) =>
        Offer([.. routes.Select(route => new DungeonRoute(route, GetRestrictionLevel(route.locationId), 0, true))]);

    private void Offer(DungeonAbstractElement[] elements)
    {
        IsReady = elements.Length > 0;
        Take(elements);
        if (IsReady) return;
        _warning.Show(Say("dungeon.no-available"));
        Leave();
    }

    private void Take(IEnumerable<DungeonAbstractElement> elements)
    {
        _elements.Clear();
        _elements.AddRange(elements);
        Selected = _elements.FirstOrDefault();
        Changed?.Invoke();
    }

    private IEnumerator Count()
    {
        while (true)
        {
            yield return new Wait(1);
            if (_elements.RemoveAll(e => e is DungeonDestination open && open.ClosesAt <= Now) == 0)
            {
                Ticked?.Invoke();
                continue;
            }
            // Nothing takes its place by itself: a click meant for it would open, and pay for, something else.
            if (Selected != null && !_elements.Contains(Selected)) Selected = null;
            if (_elements.Count == 0) Request();
            else Changed?.Invoke();
        }
    }
}
